/*
 * Edits whole stereo pieces in memory and writes them as Ogg Vorbis through libsndfile. The
 * editing functions change the caller's audio in place and keep nothing between calls. Their order
 * matters to the result: wrapAround folds back the tail that addReverb appends, and the gain from
 * setLoudness fits just the samples it measured. Failures surface as std::runtime_error.
 */
#include "tools/content/sound/audio.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace brimhold::content {
namespace {

constexpr double kHighestPeak = 0.56;
constexpr double kOggQuality = 0.4;

// A ring buffer: oldest() reads the slot that the next push overwrites, so a sample comes back
// after `length` pushes. Read before pushing, and keep the length above 0.
class Delay {
public:
    explicit Delay(std::size_t length) : samples_(length) {}

    float oldest() const { return samples_[at_]; }
    void push(float sample) {
        samples_[at_] = sample;
        at_ = at_ + 1 == samples_.size() ? 0 : at_ + 1;
    }

private:
    std::vector<float> samples_;
    std::size_t at_ = 0;
};

// Damped echoes side by side, then all-pass filters that smear them. The lengths are primes, so
// that the echoes do not pile up on one pitch.
class Room {
public:
    Room(std::size_t offset, double seconds) {
        for (const std::size_t length : {1051, 1201, 1327, 1483, 1621, 1789}) {
            // An echo makes seconds * kSampleRate / length trips in the given time, and this
            // factor brings it down to 0.001, or -60 dB, by then. For 0.8 seconds and length 1051
            // it is about 0.81.
            const double feedback = std::pow(0.001, length / (seconds * kSampleRate));
            echoes_.push_back({Delay(length + offset), static_cast<float>(feedback)});
        }
        for (const std::size_t length : {587, 389, 211}) {
            smears_.emplace_back(length + offset);
        }
    }

    float answer(float sample) {
        constexpr float kDamping = 0.45F;
        constexpr float kSmear = 0.6F;
        constexpr float kAgainstDenormals = 1e-15F;
        float sum = 0;
        for (Echo& echo : echoes_) {
            // A one-pole low-pass inside the loop, so high tones die sooner than low ones.
            echo.damped = std::lerp(echo.delay.oldest(), echo.damped, kDamping);
            sum += echo.damped / echoes_.size();
            // The tiny constant keeps a dying echo out of denormal floats, which many processors
            // handle slowly.
            echo.delay.push(sample + echo.damped * echo.feedback + kAgainstDenormals);
        }
        for (Delay& smear : smears_) {
            const float fed = sum + kSmear * smear.oldest();
            sum = smear.oldest() - kSmear * fed;
            smear.push(fed);
        }
        return sum;
    }

private:
    struct Echo {
        Delay delay;
        float feedback = 0;
        float damped = 0;
    };
    std::vector<Echo> echoes_;
    std::vector<Delay> smears_;
};

float magnitude(const Sample& sample) {
    return std::max(std::abs(sample.left), std::abs(sample.right));
}

float peakOf(const Audio& audio) {
    float peak = 0;
    for (const Sample& sample : audio) {
        peak = std::max(peak, magnitude(sample));
    }
    return peak;
}

using OwnedSound = std::unique_ptr<SNDFILE, decltype(&sf_close)>;

OwnedSound openSound(const Path& file, int mode, SF_INFO& format) {
    OwnedSound sound(sf_open(file.c_str(), mode, &format), sf_close);
    if (!sound) {
        throw std::runtime_error(sf_strerror(nullptr));
    }
    return sound;
}

double power(const Sample& sample) {
    return (sample.left * sample.left + sample.right * sample.right) / 2;
}

}  // namespace

std::size_t samplesIn(double seconds) {
    return std::lround(seconds * kSampleRate);
}

void addReverb(Audio& audio, double amount) {
    if (amount <= 0) {
        return;
    }
    constexpr std::size_t kStereoOffset = 36;
    // Amount 0.1 gives 0.8 seconds and a wet level of 0.2; 0.4 gives 2.3 seconds and 0.8.
    const double seconds = 0.3 + 5 * amount;
    const float wet = static_cast<float>(2 * amount);
    Room left(0, seconds);
    Room right(kStereoOffset, seconds);
    // The new samples are silent, which gives the rooms time to ring out.
    audio.resize(audio.size() + samplesIn(seconds));
    for (Sample& sample : audio) {
        // Taken before either side changes, since both rooms must hear the dry sound.
        const float middle = (sample.left + sample.right) / 2;
        sample.left += wet * left.answer(middle);
        sample.right += wet * right.answer(middle);
    }
}

void wrapAround(Audio& audio, std::size_t length) {
    // A tail longer than the loop folds over repeatedly: with length 100, sample 230 lands on 30.
    // Shorter audio is padded with silence by the resize.
    for (std::size_t i = length; i < audio.size(); ++i) {
        audio[i % length].left += audio[i].left;
        audio[i % length].right += audio[i].right;
    }
    audio.resize(length);
}

void trimSilence(Audio& audio) {
    // About 54 dB below the peak. In wholly silent audio the limit is 0 and nothing is removed.
    const float faintest = peakOf(audio) / 500;
    while (!audio.empty() && magnitude(audio.back()) < faintest) {
        audio.pop_back();
    }
}

void setLoudness(Audio& audio, double decibels, double window) {
    const std::size_t length = samplesIn(window);
    double energy = 0;
    double loudest = 0;
    for (std::size_t i = 0; i < audio.size(); ++i) {
        energy += power(audio[i]) - (i >= length ? power(audio[i - length]) : 0);
        loudest = std::max(loudest, energy);
    }
    if (!(loudest > 0)) {
        throw std::runtime_error("the sound is silent");
    }
    const double wanted = std::pow(10, decibels / 20) / std::sqrt(loudest / length);
    // At -20 decibels and a measured RMS of 0.05 the wanted gain is 2, but a peak of 0.4 allows
    // 0.56 / 0.4 = 1.4, so 1.4 is used.
    const auto gain = static_cast<float>(std::min(wanted, kHighestPeak / peakOf(audio)));
    for (Sample& sample : audio) {
        sample = {sample.left * gain, sample.right * gain};
    }
}

void writeOgg(const Audio& audio, const Path& file) {
    SF_INFO format{
        .samplerate = kSampleRate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    OwnedSound ogg = openSound(file, SFM_WRITE, format);
    double quality = kOggQuality;
    sf_command(ogg.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    // The encoder keeps what it is given on the stack, so it gets a little at a time.
    constexpr std::size_t kChunk = 4096;
    for (std::size_t at = 0; at < audio.size(); at += kChunk) {
        const auto count = static_cast<sf_count_t>(std::min(kChunk, audio.size() - at));
        if (sf_writef_float(ogg.get(), &audio[at].left, count) != count) {
            throw std::runtime_error(sf_strerror(ogg.get()));
        }
    }
    // The library does not tell when the disk is full.
    ogg.reset();
    // Closing has finished the file, so its frame count can now be compared with what was given.
    SF_INFO written{};
    openSound(file, SFM_READ, written);
    if (written.frames != std::ssize(audio)) {
        throw std::runtime_error("the sound was cut short; is the disk full?");
    }
}

}  // namespace brimhold::content
