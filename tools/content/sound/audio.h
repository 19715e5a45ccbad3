// Stereo samples, and what is done to a whole piece of them.
#pragma once

#include <cstddef>
#include <vector>

#include "tools/content/base/files.h"

namespace brimhold::content {

inline constexpr int kSampleRate = 44100;

struct Sample {
    float left = 0;
    float right = 0;
};

using Audio = std::vector<Sample>;

std::size_t samplesIn(double seconds);

// Lengthens the audio by the sound of the room. `amount` 0.1 is a small room and 0.4 a hall.
void addReverb(Audio& audio, double amount);

// Cuts the audio to `length` and lays what rang on over its start, so that it loops without a seam.
void wrapAround(Audio& audio, std::size_t length);

// Removes the end that cannot be heard.
void trimSilence(Audio& audio);

// Brings the loudest stretch of `window` seconds to that many decibels (RMS, below full scale), or
// to less where the peak would leave no room for other sounds to mix with it.
void setLoudness(Audio& audio, double decibels, double window);

void writeOgg(const Audio& audio, const Path& file);

}  // namespace brimhold::content
