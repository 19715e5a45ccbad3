// The effects and tracks of content/sound, ready to be played.
#pragma once

#include <string>
#include <vector>

#include "tools/content/pipeline/job.h"
#include "tools/content/sound/instrument.h"

namespace brimhold::content {

// Decibels. The tables balance the sounds against each other, and this raises them all.
inline constexpr double kMasterLevel = 3;

struct Score {
    struct Part {
        Instrument instrument;
        std::vector<Note> notes;
    };

    std::string file;  // below assets/sound, without the extension
    std::string where;
    std::string key;  // changes with its rows, its instruments and the synthesiser
    std::vector<Part> parts;
    double reverb = 0;
    double level = 0;        // decibels
    double window = 0;       // seconds over which the level is measured
    double loopSeconds = 0;  // 0: it rings out

    Audio render() const;
};

std::vector<Score> readScores(const Workshop& workshop);

// The jobs refer to the scores.
std::vector<Job> soundJobs(const std::vector<Score>& scores);

}  // namespace brimhold::content
