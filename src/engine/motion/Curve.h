// How a value changes over time.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/Enum.h"

namespace engine {

class FieldReader;

// Ways from 0 to 1 in one unit of time.
ENUM(Ease, Linear,
     EaseIn,      // begins slowly
     EaseOut,     // ends slowly
     EaseInOut,   // both
     Overshoot,   // goes a tenth too far and comes back
     Anticipate,  // draws back a tenth first
     Bounce)      // falls and bounces at its end

// Copies of a curve share its keys. In a template's text it is the name of an ease, or a list of keys, each
// of them [time, value], [time, value, slope] or [time, value, slope before, slope after]. Where no slope is
// given the way to the next key is straight.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        std::optional<float> before = std::nullopt;  // slopes, in values per unit of time
        std::optional<float> after = std::nullopt;
    };

    Curve(Ease ease = Ease::Linear);
    explicit Curve(const std::vector<Key>& keys);  // ordered by time
    static Curve Constant(float value) { return Curve({Key{0, value}}); }

    // Before the first key and after the last one their values hold.
    float At(float time) const;

    void ReadFrom(FieldReader& reader);

private:
    // A cubic of the time since its start.
    struct Piece {
        float start, a, b, c, d;
    };
    using Pieces = std::vector<Piece>;
    static std::shared_ptr<const Pieces> Join(const std::vector<Key>& keys);

    std::shared_ptr<const Pieces> pieces_;
};

}  // namespace engine
