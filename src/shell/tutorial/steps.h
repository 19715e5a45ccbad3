// Which step of the tutorial is due, worked out from its pages and what is done of them.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "data/specs/world_specs.h"
#include "shell/tutorial/area.h"

namespace brimhold {

// The first page of the main step that is due. Nothing once all are done.
std::optional<TutorialPage> nextMainStep(std::span<const TutorialPage> pages);

// The first step of either kind that waits in that area. Empty when there is none.
std::vector<TutorialPage> pendingStep(std::span<const TutorialPage> pages, TutorialArea area,
                                      std::optional<ChapterReached> chapter);

// Whether the step that must come before `page` is still to do. One that does not exist is not.
bool awaitsPrerequisite(std::span<const TutorialPage> pages, const TutorialPage& page);

}  // namespace brimhold
