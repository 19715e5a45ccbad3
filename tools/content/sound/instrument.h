// The one synthesiser. A row of content/sound/instruments.tsv makes it a harp, a drum or a gust.
#pragma once

#include <vector>

#include "tools/content/base/table.h"
#include "tools/content/sound/audio.h"

namespace brimhold::content {

struct Note {
    double start = 0;   // seconds
    double length = 0;  // seconds until it is let go
    double from = 0;    // hertz
    double to = 0;      // hertz at its end
    double gain = 1;
    double pan = 0;  // -1 left to 1 right
};

// The members are the columns of the table, which explains them.
struct Instrument {
    struct Partial {
        double ratio = 1;
        double gain = 1;
    };

    explicit Instrument(const Row& row);

    // Adds the note to the audio, which grows as needed.
    void play(const Note& note, Audio& audio) const;

    std::vector<Partial> partials;
    double saws = 0;
    double noise = 0;
    double attack = 0;
    double decay = 0;
    double sustain = 0;
    double release = 0;
    double lowpass = 0;
    double bandpass = 0;
    double resonance = 0;
    std::vector<double> formants;
    double vibrato = 0;
    double drop = 0;
};

}  // namespace brimhold::content
