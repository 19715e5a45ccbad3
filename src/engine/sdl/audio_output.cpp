#include "engine/sdl/audio_output.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <fmt/core.h>

#include <algorithm>

#include "core/log.h"
#include "engine/audio/sound_stream.h"
#include "engine/sdl/quiet_libraries.h"

namespace brimhold {
namespace {

constexpr int kBufferFrames = 1024;  // 23 ms
constexpr int kEffectChannels = 32;
constexpr int kAllChannels = -1;
constexpr int kAnyChannel = -1;

// Blows of one volley are heard as one. Equal sounds that begin together would only add up, until
// they drown everything else and clip.
constexpr std::chrono::milliseconds kVolley{50};

// Effects take the same way as music, so both may come in the same formats.
std::vector<std::int16_t> decodeWhole(const std::filesystem::path& file) {
    std::vector<std::int16_t> samples;
    if (const auto reader = SoundReader::open(file)) {
        for (auto more = reader->next(); !more.empty(); more = reader->next()) {
            samples.insert(samples.end(), more.begin(), more.end());
        }
    }
    return samples;
}

std::chrono::milliseconds lengthOf(std::span<const std::int16_t> samples) {
    return std::chrono::milliseconds(samples.size() * 1000 / (kSampleRate * kSoundChannels));
}

std::filesystem::path takeOf(std::filesystem::path file, int number) {
    return number == 1 ? file : file.replace_extension(fmt::format(".take{}.ogg", number));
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
    for (const auto& [file, effect] : effects_) {
        for (const Take& take : effect.takes) {
            Mix_FreeChunk(take.chunk);
        }
    }
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

AudioOutput::Effect& AudioOutput::effect(const std::filesystem::path& file) {
    const auto [entry, isNew] = effects_.try_emplace(file);
    Effect& effect = entry->second;
    if (isNew) {
        for (int number = 1;; ++number) {
            Take take{decodeWhole(takeOf(file, number))};
            if (take.samples.empty()) {
                break;
            }
            take.chunk = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(take.samples.data()),
                                           std::span(take.samples).size_bytes());
            effect.takes.push_back(std::move(take));
        }
    }
    return effect;
}

bool AudioOutput::playEffect(const std::filesystem::path& file, bool heardOut) {
    Effect& effect = this->effect(file);
    if (effect.takes.empty()) {
        return false;
    }
    const auto now = std::chrono::steady_clock::now();
    if (now < effect.next) {
        return true;
    }
    const int count = static_cast<int>(effect.takes.size());
    effect.last = (effect.last + random_.between(1, count - 1)) % count;
    const Take& take = effect.takes[effect.last];
    effect.next = now + (heardOut ? lengthOf(take.samples) : kVolley);
    // When a battle fills every channel, the oldest effect gives way.
    int channel = Mix_GroupAvailable(kAnyChannel);
    if (channel < 0) {
        channel = Mix_GroupOldest(kAnyChannel);
    }
    Mix_PlayChannel(channel, take.chunk, 0);
    return true;
}

void AudioOutput::add(std::shared_ptr<SoundStream> stream) {
    const std::lock_guard lock(mutex_);
    streams_.push_back(std::move(stream));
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
    // One that nobody else holds any more fades out before it goes.
    std::erase_if(self.streams_, [&](const std::shared_ptr<SoundStream>& stream) {
        const bool held = stream.use_count() > 1;
        return !stream->mixInto(samples, held && !self.paused_) && !held;
    });
}

}  // namespace brimhold
