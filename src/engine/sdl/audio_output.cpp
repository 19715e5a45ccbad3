#include "engine/sdl/audio_output.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>

#include "core/log.h"
#include "core/numbers.h"
#include "engine/audio/media_decoder.h"
#include "engine/audio/sound_stream.h"
#include "engine/sdl/quiet_libraries.h"

namespace brimhold {
namespace {

constexpr int kBufferFrames = 1024;  // 23 ms
constexpr int kEffectChannels = 32;
constexpr int kAllChannels = -1;
constexpr int kAnyChannel = -1;

// Effects take the same way as music, so both may come in the same formats.
std::vector<std::int16_t> decodeWhole(const std::filesystem::path& file) {
    auto decoder = MediaDecoder::open(file, MediaDecoder::Track::Sound);
    if (!decoder) {
        return {};
    }
    SoundStream stream(std::move(decoder));
    stream.play(0);
    std::vector<std::int16_t> samples;
    while (stream.playing()) {
        constexpr std::size_t kPiece = std::size_t{kBufferFrames} * kSoundChannels;
        samples.resize(samples.size() + kPiece);
        stream.mixInto(std::span(samples).last(kPiece));
    }
    return samples;
}

bool openDevice() {
    const QuietLibraries quiet;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        return false;
    }
    // No change of format is allowed: SDL converts behind us when the device wants another.
    if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, kSoundChannels, kBufferFrames, nullptr, 0) !=
        0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    return true;
}

}  // namespace

std::unique_ptr<AudioOutput> AudioOutput::open() {
    if (!openDevice()) {
        log::info("playing without sound: {}", SDL_GetError());
        return nullptr;
    }
    std::unique_ptr<AudioOutput> output(new AudioOutput);
    Mix_AllocateChannels(kEffectChannels);
    // The mixer itself plays only one piece of music at a time.
    Mix_HookMusic(&AudioOutput::mixStreams, output.get());
    return output;
}

AudioOutput::~AudioOutput() {
    Mix_HookMusic(nullptr, nullptr);
    for (const auto& entry : effects_) {
        Mix_FreeChunk(entry.second.chunk);
    }
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

Mix_Chunk* AudioOutput::effect(const std::filesystem::path& file) {
    const auto [entry, isNew] = effects_.try_emplace(file);
    Effect& effect = entry->second;
    if (isNew) {
        effect.samples = decodeWhole(file);
        if (!effect.samples.empty()) {
            effect.chunk =
                Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(effect.samples.data()),
                                  static_cast<Uint32>(std::span(effect.samples).size_bytes()));
        }
    }
    return effect.chunk;
}

bool AudioOutput::playEffect(const std::filesystem::path& file, float volume) {
    Mix_Chunk* chunk = effect(file);
    if (chunk == nullptr) {
        return false;
    }
    // When a battle fills every channel, the oldest effect gives way.
    int channel = Mix_GroupAvailable(kAnyChannel);
    if (channel < 0) {
        channel = Mix_GroupOldest(kAnyChannel);
    }
    Mix_Volume(channel, std::clamp(roundToInt(volume * MIX_MAX_VOLUME), 0, MIX_MAX_VOLUME));
    Mix_PlayChannel(channel, chunk, 0);
    return true;
}

void AudioOutput::add(const std::shared_ptr<SoundStream>& stream) {
    const std::lock_guard lock(mutex_);
    std::erase_if(streams_, [](const auto& weak) { return weak.expired(); });
    streams_.push_back(stream);
}

void AudioOutput::setPaused(bool paused) {
    if (paused) {
        Mix_Pause(kAllChannels);
    } else {
        Mix_Resume(kAllChannels);
    }
    const std::lock_guard lock(mutex_);
    paused_ = paused;
}

void AudioOutput::mixStreams(void* output, std::uint8_t* bytes, int length) {
    auto& self = *static_cast<AudioOutput*>(output);
    const std::span samples(reinterpret_cast<std::int16_t*>(bytes), length / sizeof(std::int16_t));
    const std::lock_guard lock(self.mutex_);
    for (const auto& weak : self.streams_) {
        if (const auto stream = weak.lock(); stream && !self.paused_) {
            stream->mixInto(samples);
        }
    }
}

}  // namespace brimhold
