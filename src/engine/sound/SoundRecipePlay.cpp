// Turns the notes of a recipe into samples.
#include <cmath>
#include <numbers>

#include "engine/sound/SoundRecipe.h"

namespace engine {
namespace {

constexpr std::int32_t RATE = 44'100;
// At 44,100 samples a second this is about 0.73 ms. Fill makes exactly one such block and moves
// the phases on by it, so PlayInto has to advance in the same steps.
constexpr std::int32_t STEP = 32;  // samples between two looks at envelopes, filters and pitches
constexpr double FALL = 6.9;       // exp(-FALL) is -60 dB
// FALL times HEARD is 9.2, and exp(-9.2) is about 0.0001, which is -80 dB.
constexpr double HEARD = 4.0 / 3;  // a decay is followed down to -80 dB

// The part after the point; std::floor is far slower.
float Fraction(float number) {
    // The cast cuts towards zero, so -1.25 leaves -0.25 and needs the 1 added to become 0.75. The
    // number has to fit into 32 bits.
    const float part = number - static_cast<float>(static_cast<std::int32_t>(number));
    return part < 0 ? part + 1 : part;
}

// By the first terms of its series, which is exact to a hundred thousandth within a quarter turn.
float Sine(float turns) {
    // Shifting by half a turn flips the sign, which the negative factor below undoes. Folding at a
    // quarter turn keeps the series in its exact range: 0.1 turns gives -0.4, folded to -0.1, then
    // 0.628 radians and a sine of 0.588.
    float x = Fraction(turns) - 0.5f;
    if (std::abs(x) > 0.25f) x = std::copysign(0.5f, x) - x;
    x *= -2 * std::numbers::pi_v<float>;
    const float square = x * x;
    return x * (1 - square / 6 * (1 - square / 20 * (1 - square / 42 * (1 - square / 72))));
}

// Rounds the corner that a jump at phase 0 leaves, so that high notes do not alias.
float Corner(float phase, float step) {
    // Just after the jump this runs from -1 to 0, and just before it from 0 to 1. Added to a saw
    // that falls from 1 to -1, it brings both ends of the jump to 0. The step has to stay below
    // 0.5 or the two ranges would overlap.
    if (phase < step) {
        const float x = phase / step;
        return x + x - x * x - 1;
    }
    if (phase > 1 - step) {
        const float x = (phase - 1) / step;
        return x * x + x + x + 1;
    }
    return 0;
}

// Rises in a straight line during the attack, then nears the sustain level, with a thousandth of
// the way left after `decay` seconds. Time stops at the note's length for this part, so a note of
// 0.05 s with an attack of 0.1 s is released from 0.5, without a jump.
double LevelAt(const Note& note, double seconds) {
    const auto& [attack, decay, sustain, release] = note.instrument.envelope;
    const double held = std::min(seconds, note.length);
    double level = held < attack ? held / attack : 1;
    if (held >= attack)
        level = sustain + (1 - sustain) * std::exp(-FALL * (held - attack) / std::max(decay, 1e-4f));
    if (seconds > note.length) level *= std::exp(-FALL * (seconds - note.length) / std::max(release, 1e-4f));
    return level;
}

// A state-variable filter that stays stable while its frequency moves.
class Filter {
public:
    // Sets only the coefficients and leaves the state alone, so the sound goes on unbroken when
    // Player retunes between blocks. The clamp keeps the tangent away from its pole at half the
    // sample rate. The resonance must not be 0.
    void Tune(double frequency, double resonance) {
        const double g = std::tan(std::numbers::pi * std::clamp(frequency, 10.0, RATE * 0.45) / RATE);
        damping_ = static_cast<float>(1 / resonance);
        a1_ = static_cast<float>(1 / (1 + g * (g + 1 / resonance)));
        a2_ = static_cast<float>(g) * a1_;
        a3_ = static_cast<float>(g) * a2_;
    }

    // Takes one step in time, so it has to be called once for each sample and in order. Both
    // states move to twice the new output less the old state, the trapezoidal rule.
    float operator()(FilterKind kind, float in) {
        const float v3 = in - low_;
        const float band = a1_ * band_ + a2_ * v3;
        const float low = low_ + a2_ * band_ + a3_ * v3;
        band_ = 2 * band - band_;
        low_ = 2 * low - low_;
        if (kind == FilterKind::Low) return low;
        // The damping brings the band to a gain of 1 at its centre. What low and damped band leave
        // of the input is the high part.
        return kind == FilterKind::Band ? band * damping_ : in - damping_ * band - low;
    }

private:
    float damping_ = 1, a1_ = 1, a2_ = 0, a3_ = 0;
    float band_ = 0, low_ = 0;
};

// Left and right in turn. In a loop, what is written past the end goes on at the start.
struct MixedSound {
    // Frame n is at 2 * n and 2 * n + 1, so this is twice as long as `room`, whose size is the
    // length in frames.
    std::vector<float> direct;
    std::vector<float> room;  // one channel, what the hall gets to hear
};

// One voice of one note, added to what the mix already holds. It refers to the note and its
// instrument, which must outlive it, and carries its phases, noise and filter state from block to
// block, so each voice needs a Player of its own.
class Player {
public:
    // Pan runs from -1 to 1 and becomes an angle from 0 to a quarter turn. The squares of cosine
    // and sine add up to 1, so the power stays the same at each place; the middle gives 0.707 on
    // both sides.
    Player(const Note& note, float cents, float pan, float phase)
        : note_(note),
          instrument_(note.instrument),
          cents_(cents),
          phase_(phase),
          left_(std::cos((pan + 1) * std::numbers::pi_v<float> / 4)),
          right_(std::sin((pan + 1) * std::numbers::pi_v<float> / 4)) {}

    void PlayInto(MixedSound& mix, bool loops) {
        const std::size_t length = mix.room.size();
        // The start must not be negative, as it would wrap to a huge index.
        std::size_t place = static_cast<std::size_t>(std::llround(note_.start * RATE));
        const auto count = static_cast<std::size_t>(SecondsOf(note_) * RATE);
        const float gain = note_.level * std::pow(10.0f, instrument_.volume / 20);
        // Starting from 0 lets even a note without attack rise over its first block instead of
        // clicking.
        float level = 0;
        for (std::size_t done = 0; done < count; done += STEP) {
            const double seconds = static_cast<double>(done) / RATE;
            Tune(seconds);
            const double next = static_cast<double>(done + STEP) / RATE;
            // Leads in a straight line to the level due at the end of the block. Since it counts
            // from the level really reached, rounding errors do not pile up.
            const float slope =
                (static_cast<float>(LevelAt(note_, next)) * Tremolo(next) * gain - level) / STEP;
            std::array<float, STEP> samples;
            Fill(samples);
            for (const float sample : samples) {
                if (place >= length && !loops) return;
                // The length comes off once a sample, so in a loop a note has to start before
                // twice the length.
                if (place >= length) place -= length;
                level += slope;
                mix.direct[2 * place] += sample * level * left_;
                mix.direct[2 * place + 1] += sample * level * right_;
                mix.room[place] += sample * level * instrument_.hall;
                ++place;
            }
        }
    }

private:
    float Tremolo(double seconds) const {
        const auto [rate, depth] = instrument_.tremolo;
        // Swings between 1 - depth and 1: a depth of 0.4 gives 0.6 to 1. A depth above 1 is cut so
        // that the gain does not turn negative.
        return 1 - std::min(depth, 1.0f) * (0.5f - 0.5f * Sine(static_cast<float>(seconds * rate)));
    }

    void Tune(double seconds) {
        double key = note_.key + cents_ / 100;
        // The offset shrinks with the square of the time left: 12 semitones are 3 at half time. A
        // time of 0 skips the division.
        if (const auto [off, time] = instrument_.glide; seconds < time) {
            const double left = 1 - seconds / time;
            key += off * left * left;
        }
        // The vibrato grows to its full width over the first third of a second.
        if (const auto [rate, cents] = instrument_.vibrato; cents > 0) {
            key += cents / 100 * Sine(static_cast<float>(seconds * rate)) * std::min(seconds * 3, 1.0);
        }
        // Key 69 is 440 Hz and 12 keys double it, so key 81 steps by 880 / 44,100, about 0.02
        // turns a sample. The cap stays below half the sample rate and keeps the two ranges of
        // Corner apart.
        step_ = static_cast<float>(std::min(440 * std::exp2((key - 69) / 12) / RATE, 0.45));
        const auto [ratio, depth, decay] = instrument_.fm;
        // Dividing by about 2 pi turns a depth in radians into the turns that Sine takes.
        bend_ = static_cast<float>(depth * std::exp(-FALL * seconds / std::max(decay, 1e-4f))) / 6.2832f;
        bendStep_ = step_ * ratio;
        if (instrument_.filter != FilterKind::None) {
            const auto [from, to, time] = instrument_.sweep;
            // The frequency moves by equal ratios in equal times: from 200 to 3200 it is at 800
            // half-way. Without a time or a target it stays at `from`.
            const double part = time > 0 ? std::min(seconds / time, 1.0) : 0;
            const double target = to > 0 ? to : from;
            filter_.Tune(from * std::pow(target / std::max(from, 1.0f), part), instrument_.resonance);
        }
    }

    // Each sample is worked out from the phase at the start, so that the compiler can take several at once.
    void Fill(std::array<float, STEP>& samples) {
        const auto fill = [&](auto&& shape) {
            for (std::int32_t i = 0; i < STEP; ++i) {
                const auto n = static_cast<float>(i);
                samples[i] = shape(Fraction(phase_ + n * step_), n);
            }
        };
        switch (instrument_.wave) {
            case Wave::Sine:
                fill([&](float phase, float n) {
                    return Sine(phase + bend_ * Sine(bendPhase_ + n * bendStep_));
                });
                break;
            case Wave::Triangle:
                fill([](float phase, float) { return 4 * std::abs(phase - 0.5f) - 1; });
                break;
            case Wave::Saw:
                fill([&](float phase, float) { return 1 - 2 * phase + Corner(phase, step_); });
                break;
            case Wave::Square:
                // The square jumps up at phase 0 and down at 0.5, so the second corner is taken
                // half a turn on and with the opposite sign.
                fill([&](float phase, float) {
                    const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
                    return (phase < 0.5f ? 1.0f : -1.0f) + Corner(phase, step_) - Corner(half, step_);
                });
                break;
            case Wave::Noise:
                for (float& sample : samples) {
                    // Unsigned overflow is wanted here: it wraps at 32 bits. Read as signed and
                    // divided by 2 to the 31st, the number lies from -1 to 1.
                    noise_ = noise_ * 1'664'525 + 1'013'904'223;
                    sample = static_cast<float>(static_cast<std::int32_t>(noise_)) / 2'147'483'648.0f;
                }
                break;
        }
        phase_ = Fraction(phase_ + STEP * step_);
        bendPhase_ = Fraction(bendPhase_ + STEP * bendStep_);
        if (instrument_.filter == FilterKind::None) return;
        for (float& sample : samples) sample = filter_(instrument_.filter, sample);
    }

    const Note& note_;
    const Instrument& instrument_;
    float cents_;
    float phase_;
    float left_;
    float right_;
    float step_ = 0;
    float bend_ = 0;
    float bendStep_ = 0;
    float bendPhase_ = 0;
    // Seeded by the start of the note, so that a recipe gives the same noise at each playing.
    std::uint32_t noise_ = static_cast<std::uint32_t>(note_.start * RATE) * 2'654'435'761u + 1;
    Filter filter_;
};

// Eight echoes that feed each other.
class Hall {
public:
    // Each gain is chosen so that its line, long or short, falls by 60 dB in `seconds`: at 2 s the
    // line of 1031 samples keeps about 0.92 a round. The lengths are primes, so that their echoes
    // seldom fall together.
    explicit Hall(float seconds) {
        static constexpr std::size_t LENGTHS[] = {1031, 1327, 1523, 1871, 2131, 2503, 2843, 3191};
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            lines_[i].resize(LENGTHS[i]);
            gains_[i] =
                static_cast<float>(std::exp(-FALL * static_cast<double>(LENGTHS[i]) / (seconds * RATE)));
        }
    }

    std::array<float, 2> operator()(float in) {
        std::array<float, 8> out;
        float sum = 0;
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            float& kept = kept_[i];
            kept += 0.6f * (lines_[i][places_[i]] - kept);  // walls swallow the highs
            out[i] = kept;
            sum += kept;
        }
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            // Taking a quarter of the sum from each of eight values mixes the lines without
            // changing their total energy, so only the gains and the damping above make the hall
            // fade. All outputs must be read before the first line is written.
            lines_[i][places_[i]] = in + gains_[i] * (out[i] - sum / 4);
            if (++places_[i] == lines_[i].size()) places_[i] = 0;
        }
        return {out[0] - out[2] + out[4] - out[6], out[1] - out[3] + out[5] - out[7]};
    }

private:
    std::array<std::vector<float>, 8> lines_;
    std::array<std::size_t, 8> places_{};
    std::array<float, 8> gains_{};
    std::array<float, 8> kept_{};
};

// Takes out what swings too slowly to be heard.
class RumbleFilter {
public:
    // A steady input fades to 0, because only the change of the input is added.
    float operator()(float in) {
        out_ = in - in_ + 0.9964f * out_;  // below 25 Hz
        in_ = in;
        return out_;
    }

private:
    float in_ = 0;
    float out_ = 0;
};

void AddHall(MixedSound& mix, const SoundRecipe& recipe) {
    Hall hall(recipe.hall);
    std::array<RumbleFilter, 2> rumble;
    const std::size_t length = mix.room.size();
    // In a loop, the room still rings from the round before.
    const auto before =
        recipe.loops ? std::min(length, static_cast<std::size_t>(recipe.hall * 1.5 * RATE)) : 0;
    // With a length of 10 and 3 samples before, the places run 7, 8, 9 and then 0 to 9. The first
    // three only fill the hall and the rumble filters; nothing is written until the real round, so
    // they read the unchanged mix.
    for (std::size_t n = 0; n < before + length; ++n) {
        const std::size_t place = n < before ? length - before + n : n - before;
        const auto ringing = hall(mix.room[place]);
        for (std::size_t side = 0; side < 2; ++side) {
            float& sample = mix.direct[2 * place + side];
            const float whole = rumble[side](sample + 0.35f * ringing[side]);
            if (n >= before) sample = whole;
        }
    }
}

}  // namespace

// A note of 1 s with a release of 0.3 s takes 1.4 s. Without sustain it may end sooner, once its
// decay has died away.
double SecondsOf(const Note& note) {
    const auto& [attack, decay, sustain, release] = note.instrument.envelope;
    const double whole = note.length + release * HEARD;
    return sustain > 0 ? whole : std::min(whole, attack + decay * HEARD);
}

Samples Play(const SoundRecipe& recipe, const std::stop_token& unwanted) {
    const auto length = static_cast<std::size_t>(std::llround(recipe.seconds * RATE));
    MixedSound mix{std::vector<float>(2 * length), std::vector<float>(length)};
    for (const Note& note : recipe.notes) {
        // Asked only between notes; a stop gives back empty samples.
        if (unwanted.stop_requested()) return {};
        const float detune = note.instrument.detune;
        // Two voices, half the detuning below and above, stand apart to the left and right. The
        // second starts at another phase so that they do not begin in step.
        if (detune > 0) {
            Player(note, -detune / 2, std::max(note.pan - 0.6f, -1.0f), 0).PlayInto(mix, recipe.loops);
            Player(note, detune / 2, std::min(note.pan + 0.6f, 1.0f), 0.37f).PlayInto(mix, recipe.loops);
        } else {
            Player(note, 0, note.pan, 0).PlayInto(mix, recipe.loops);
        }
    }
    AddHall(mix, recipe);

    // The floor keeps a silent mix from dividing by 0.
    float loudest = 1e-6f;
    for (const float sample : mix.direct) loudest = std::max(loudest, std::abs(sample));
    // Brings the loudest sample to `peak` decibels: 0 gives 32,767 and -6 about 16,422. A peak
    // above 0 would leave the range of 16 bits.
    const float scale = 32'767 * std::pow(10.0f, recipe.peak / 20) / loudest;
    Samples samples{RATE, std::vector<std::int16_t>(2 * length)};
    for (std::size_t i = 0; i < mix.direct.size(); ++i) {
        samples.stereo[i] = static_cast<std::int16_t>(std::lround(mix.direct[i] * scale));
    }
    return samples;
}

}  // namespace engine
