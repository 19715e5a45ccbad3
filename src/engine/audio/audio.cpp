/*
 * Passes sounds on to the output device and reports files that cannot be used. While output_ is
 * null no sound is decoded: a file is then only looked for, and streams get no reader, but the
 * signal and the returned streams keep coming.
 */
#include "engine/audio/audio.h"

#include "core/storage/files.h"
#include "engine/audio/sound_stream.h"
#include "engine/missing_content.h"
#include "engine/sdl/audio_output.h"

namespace brimhold {

Audio::Audio(MissingContent& missing) : missing_(missing) {}

// Defined here because AudioOutput is only declared in the header, and unique_ptr needs the whole
// type to delete it.
Audio::~Audio() = default;

void Audio::open() {
    if (!output_) {
        output_ = AudioOutput::open();
    }
}

void Audio::playEffect(const std::filesystem::path& file, bool heardOut) {
    // Even a silent run looks for the file, so that scripted play finds the missing ones.
    if (!(output_ ? output_->playEffect(file, heardOut) : files::exists(file))) {
        missing_.report("sound", file.string());
    }
    onEffect.emit(file);
}

std::shared_ptr<SoundStream> Audio::loadMusic(const std::filesystem::path& file) {
    auto reader = output_ ? SoundReader::open(file) : nullptr;
    if (!(output_ ? reader != nullptr : files::exists(file))) {
        missing_.report("sound", file.string());
    }
    auto stream = std::make_shared<SoundStream>(std::move(reader));
    if (output_) {
        output_->add(stream);
    }
    return stream;
}

void Audio::setPaused(bool paused) {
    if (output_) {
        output_->setPaused(paused);
    }
}

}  // namespace brimhold
