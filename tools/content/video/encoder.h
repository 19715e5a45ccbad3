// Writes an MP4 file with the two encoders that every FFmpeg has built in: MPEG-4 and AAC.
#pragma once

#include <functional>

#include "tools/content/raster/image.h"
#include "tools/content/sound/audio.h"

namespace brimhold::content {

inline constexpr int kFramesPerSecond = 24;

// Lasts as long as the audio. `draw` fills `screen` for a time in seconds.
void writeVideo(const Path& file, const Audio& audio, const Image& screen,
                const std::function<void(double seconds)>& draw);

}  // namespace brimhold::content
