/*
 * Renders one note of a table-defined instrument and mixes it into the audio. For each note, play
 * makes a fresh Voice and walks through blocks of kBlock samples: tune sets the pitch, the filter
 * and the block of sines, sample then gives one value after another, and play applies envelope and
 * panning. Sines go straight to the output, while saws and noise pass through the filter and the
 * formants. Phases, filter states and the random generator live in the Voice, so its blocks must
 * be rendered in order.
 */
#include "tools/content/sound/instrument.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <random>
#include <utility>

#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;
// Partials above this are left out and filters are held to it, well under half the sample rate,
// where the tangent in Filter::tune runs off to infinity.
constexpr double kHighestPitch = 14000;
constexpr double kVibratoRate = 5.4;
constexpr double kDropSeconds = 0.03;
constexpr double kFormantResonance = 6;
constexpr double kBreathPitch = 5000;
constexpr double kBreathResonance = 0.7;
constexpr double kBreathGain = 0.08;
// Factors on the pitch: at 440 Hz the saws run at about 440, 441.9 and 438.3 Hz and beat slowly.
// The size also caps the number of saws.
constexpr std::array kSawDetunings{1.0, 1.0043, 0.9961};

// Pitch, filters and envelope are worked out once for this many samples.
constexpr std::size_t kBlock = 32;

double cell(const Row& row, std::string_view column) {
    return row.optional(column).empty() ? 0 : row.number(column);
}

double numberIn(const Row& row, const std::string& text) {
    const auto number = parseNumber(text);
    if (!number) {
        row.fail("\"" + text + "\" is not a number");
    }
    return *number;
}

// A state-variable filter with trapezoidal integrators, which stays stable while it is swept.
class Filter {
public:
    // Changes the coefficients and leaves the integrator states alone, so that a sweep carries on
    // from the sound so far.
    void tune(double hertz, double resonance) {
        slope_ = std::tan(kTurn / 2 * std::min(hertz, kHighestPitch) / kSampleRate);
        damping_ = 1 / resonance;
        scale_ = 1 / (1 + slope_ * (slope_ + damping_));
    }

    // low and band both advance the state by one sample, so call just one of them per sample.
    double low(double sample) { return step(sample).first; }
    double band(double sample) { return step(sample).second * damping_; }

private:
    std::pair<double, double> step(double sample) {
        const double band = scale_ * (bandState_ + slope_ * (sample - lowState_));
        const double low = lowState_ + slope_ * band;
        bandState_ = 2 * band - bandState_;
        lowState_ = 2 * low - lowState_;
        return {low, band};
    }

    double slope_ = 0;
    double damping_ = 1;
    double scale_ = 1;
    double bandState_ = 0;
    double lowState_ = 0;
};

// A sawtooth whose jump is rounded off, because a sharp one aliases.
double saw(double phase, double step) {
    // The phase runs from 0 to 1 and the step is its advance per sample. On both sides of the jump
    // the wave is bent towards 0: at step 0.01, phase 0.005 gives -0.99 + 0.25 = -0.74.
    const double wave = 2 * phase - 1;
    if (phase < step) {
        const double after = 1 - phase / step;
        return wave + after * after;
    }
    if (phase > 1 - step) {
        const double before = 1 - (1 - phase) / step;
        return wave - before * before;
    }
    return wave;
}

// One note while it sounds.
class Voice {
public:
    Voice(const Instrument& instrument, const Note& note)
        : instrument_(instrument),
          note_(note),
          chance_(samplesIn(note.start) + std::lround(note.from)),
          formants_(instrument.formants.size()) {
        // The generator is seeded from the note's start and pitch, so a note sounds the same from
        // run to run. Random phases keep the saws from starting in step.
        for (double& phase : sawPhases_) {
            phase = (noise() + 1) / 2;
        }
        for (std::size_t i = 0; i < formants_.size(); ++i) {
            formants_[i].tune(instrument.formants[i], kFormantResonance);
        }
        breath_.tune(kBreathPitch, kBreathResonance);
    }

    // A linear rise, an exponential fall towards sustain, and a squared fade once the note is let
    // go. A note released during its attack keeps the rise it had reached. With length 1 and
    // release 0.5 the fade is 0.25 at 1.25 seconds and 0 at 1.5, where play stops.
    double envelope(double time) const {
        const double held = std::min(time, note_.length);
        const double rise = std::min(1.0, held / instrument_.attack);
        const double fall =
            std::lerp(std::exp(-time / instrument_.decay), 1.0, instrument_.sustain);
        const double left = std::max(0.0, 1 - (time - held) / instrument_.release);
        return rise * fall * left * left;
    }

    void tune(double time) {
        // Equal ratios in equal times: 220 to 440 Hz passes 311 Hz halfway. The length and `from`
        // must be above 0.
        const double glide = std::pow(note_.to / note_.from, std::min(1.0, time / note_.length));
        const double wobble =
            instrument_.vibrato * std::min(1.0, 3 * time) * std::sin(kTurn * kVibratoRate * time);
        const double pitch =
            note_.from * glide * (1 + wobble + instrument_.drop * std::exp(-time / kDropSeconds));
        step_ = pitch / kSampleRate;
        playPartials(time, pitch);
        // A louder note is brighter.
        const double brightness = 0.45 + 0.55 * envelope(time);
        // Both filter settings are multiples of the pitch. With lowpass 8 at 200 Hz the cutoff is
        // 1600 Hz at full envelope and 720 Hz near silence.
        filter_.tune(pitch * std::max(instrument_.bandpass, instrument_.lowpass * brightness),
                     std::max(instrument_.resonance, 0.7));
    }

    // Call once per sample and in order, as saws, noise and filters move on with it. Instruments
    // of sines alone skip the filter, and formants do nothing for them.
    double sample(std::size_t i) {
        const bool isPure = instrument_.saws == 0 && instrument_.noise == 0;
        return tone_[i] + (isPure ? 0 : filtered(sawtooth() + instrument_.noise * noise()));
    }

private:
    // Each sine follows from its last two samples, which costs far less than working it out.
    void playPartials(double time, double pitch) {
        tone_.fill(0);
        for (const auto& [ratio, gain] : instrument_.partials) {
            if (pitch * ratio > kHighestPitch) {
                continue;
            }
            // Like those of real things, high partials die first.
            const double fading =
                instrument_.sustain > 0 ? 0 : (ratio - 1) * 0.5 / instrument_.decay;
            const double level = gain * std::exp(-time * fading);
            // phase_ counts turns of the ground tone and is not wrapped, because ratios need not
            // be whole: 1.5 turns at ratio 2.5 make 3.75, angle 0.75, but a wrapped 0.5 would give
            // 0.25. Starting from it in each block keeps rounding errors from building up.
            const double angle = kTurn * std::fmod(phase_ * ratio, 1);
            const double turn = kTurn * step_ * ratio;
            const double factor = 2 * std::cos(turn);
            double last = level * std::sin(angle - turn);
            double now = level * std::sin(angle);
            for (double& sample : tone_) {
                sample += now;
                // Uses sin(a + t) = 2 cos(t) sin(a) - sin(a - t), with t the turn per sample.
                last = std::exchange(now, factor * now - last);
            }
        }
        phase_ += step_ * kBlock;
    }

    double noise() { return 2.0 * chance_() / std::minstd_rand::max() - 1; }

    double sawtooth() {
        double sum = 0;
        for (std::size_t i = 0; i < std::min<std::size_t>(instrument_.saws, sawPhases_.size());
             ++i) {
            sawPhases_[i] += step_ * kSawDetunings[i];
            sawPhases_[i] -= sawPhases_[i] >= 1 ? 1 : 0;
            sum += saw(sawPhases_[i], step_) / std::sqrt(instrument_.saws);
        }
        return sum;
    }

    double filtered(double sample) {
        if (instrument_.bandpass > 0) {
            sample = filter_.band(sample);
        } else if (instrument_.lowpass > 0) {
            sample = filter_.low(sample);
        }
        if (formants_.empty()) {
            return sample;
        }
        // A vowel has nothing above its last resonance, but the breath does.
        double vowel = kBreathGain * breath_.band(noise());
        for (Filter& formant : formants_) {
            vowel += 2 * formant.band(sample);
        }
        return vowel;
    }

    const Instrument& instrument_;
    const Note& note_;
    std::minstd_rand chance_;
    std::array<double, kBlock> tone_{};  // the partials together
    std::vector<Filter> formants_;
    Filter breath_;
    std::array<double, kSawDetunings.size()> sawPhases_{};
    Filter filter_;
    double phase_ = 0;
    double step_ = 0;
};

}  // namespace

Instrument::Instrument(const Row& row)
    : saws(cell(row, "saws")),
      noise(cell(row, "noise")),
      attack(row.number("attack")),
      decay(row.number("decay")),
      sustain(cell(row, "sustain")),
      release(row.number("release")),
      lowpass(cell(row, "lowpass")),
      bandpass(cell(row, "bandpass")),
      resonance(cell(row, "resonance")),
      vibrato(cell(row, "vibrato")),
      drop(cell(row, "drop")) {
    // envelope divides by these three.
    if (std::min({attack, decay, release}) <= 0) {
        row.fail("attack, decay and release must be above 0");
    }
    for (const std::string& partial : words(row.optional("partials"))) {
        // "2:0.5" is a sine at twice the pitch with half the gain.
        const auto pair = explode(":", partial);
        partials.push_back({numberIn(row, pair.front()), numberIn(row, pair.back())});
    }
    for (const std::string& formant : words(row.optional("formants"))) {
        formants.push_back(numberIn(row, formant));
    }
}

void Instrument::play(const Note& note, Audio& audio) const {
    const std::size_t first = samplesIn(note.start);
    const std::size_t count = samplesIn(note.length + release);
    audio.resize(std::max(audio.size(), first + count));
    // Equal-power panning: the squares add up to the gain squared, so the centre gives 0.707 of it
    // to both sides.
    const double left = note.gain * std::sqrt((1 - note.pan) / 2);
    const double right = note.gain * std::sqrt((1 + note.pan) / 2);

    Voice voice(*this, note);
    for (std::size_t block = 0; block < count; block += kBlock) {
        const double time = static_cast<double>(block) / kSampleRate;
        voice.tune(time);
        const double level = voice.envelope(time);
        // The envelope is drawn as a straight line across the block, since a step at each block's
        // edge could be heard.
        const double change =
            (voice.envelope(time + double{kBlock} / kSampleRate) - level) / kBlock;
        for (std::size_t i = 0; i < std::min(kBlock, count - block); ++i) {
            const double sample = voice.sample(i) * (level + change * i);
            audio[first + block + i].left += static_cast<float>(sample * left);
            audio[first + block + i].right += static_cast<float>(sample * right);
        }
    }
}

}  // namespace brimhold::content
