// The videos of content/video: still panels that the camera drifts over, with captions and music.
#pragma once

#include <vector>

#include "tools/content/art/studio.h"
#include "tools/content/sound/score.h"

namespace brimhold::content {

// The jobs refer to the studio and the scores.
std::vector<Job> videoJobs(const Workshop& workshop, const Studio& studio,
                           const std::vector<Score>& scores);

}  // namespace brimhold::content
