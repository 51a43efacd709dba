/*
 * Turns the name of an ease or a list of keys into cubic pieces and evaluates them. Both
 * constructors go through Join, which makes a piece for each stretch between two keys and a flat
 * one after the last. At picks the piece by its start and needs no case of its own for times
 * outside the keys. Pieces are not changed once joined, so copies share them, and ReadFrom
 * replaces the whole curve.
 */
#include "engine/motion/Curve.h"

#include "engine/FieldReader.h"

namespace engine {
namespace {

// Each of these is exact: the pieces are cubics, as the curves themselves are.
std::vector<Curve::Key> KeysOf(Ease ease) {
    constexpr float BEYOND = 4.70158F;  // the slope that leads to 1.1
    switch (ease) {
        case Ease::EaseIn:
            return {{0, 0, {}, 0}, {1, 1, 2}};
        case Ease::EaseOut:
            return {{0, 0, {}, 2}, {1, 1, 0}};
        case Ease::EaseInOut:
            return {{0, 0, {}, 0}, {1, 1, 0}};
        case Ease::Overshoot:
            return {{0, 0, {}, BEYOND}, {1, 1, 0}};
        case Ease::Anticipate:
            return {{0, 0, {}, 0}, {1, 1, BEYOND}};
        case Ease::Bounce: {
            // Each bounce lasts half as long as the one before and leaves with half the slope. So
            // all four stretches come out as parabolas with the factor 7.5625, and the dips reach
            // 0.75, 0.9375 and 0.984.
            constexpr float STEP = 1 / 2.75F;
            return {{0, 0, {}, 0},
                    {STEP, 1, 5.5F, -2.75F},
                    {2 * STEP, 1, 2.75F, -1.375F},
                    {2.5F * STEP, 1, 1.375F, -0.6875F},
                    {1, 1, 0.6875F}};
        }
        default:
            return {{0, 0}, {1, 1}};
    }
}

}  // namespace

Curve::Curve(Ease ease) {
    // Joined once, at the first use, and then shared by all curves of an ease. The lookup below
    // needs the enum's values to count up from 0 in the order of its members.
    static const auto eases = [] {
        std::vector<std::shared_ptr<const Pieces>> all;
        for (const auto& member : EnumMembers<Ease>()) all.push_back(Join(KeysOf(Ease{member.value})));
        return all;
    }();
    pieces_ = eases.at(static_cast<std::size_t>(ease));
}

Curve::Curve(const std::vector<Key>& keys) : pieces_(Join(keys)) {}

std::shared_ptr<const Curve::Pieces> Curve::Join(const std::vector<Key>& keys) {
    auto pieces = std::make_shared<Pieces>();
    for (std::size_t i = 0; i + 1 < keys.size(); ++i) {
        const Key &from = keys[i], &to = keys[i + 1];
        const float length = to.time - from.time;
        // It also keeps the divisions below from dividing by zero. At the moment of the jump the
        // later key holds: [0, 0], [1, 1], [1, 5] gives 5 at 1.
        if (length <= 0) continue;  // a jump
        const float straight = (to.value - from.value) / length;
        const float out = from.after.value_or(straight), in = to.before.value_or(straight);
        // The cubic meets both values and both slopes. With two straight slopes a and b vanish;
        // with 0 and 0 from 0 to 1 they are -2 and 3.
        pieces->push_back({from.time, (out + in - 2 * straight) / (length * length),
                           (3 * straight - 2 * out - in) / length, out, from.value});
    }
    // There is at least one piece in any case, which At relies on when it starts from the last.
    // Without keys the curve is 0 everywhere.
    if (keys.empty())
        pieces->push_back({0, 0, 0, 0, 0});
    else
        pieces->push_back({keys.back().time, 0, 0, 0, keys.back().value});
    return pieces;
}

float Curve::At(float time) const {
    const Pieces& pieces = *pieces_;
    std::size_t i = pieces.size() - 1;
    while (i > 0 && time < pieces[i].start) --i;
    const Piece& piece = pieces[i];
    // Before the first key the search ends at piece 0, and no time passes in it, so its first
    // value holds.
    const float t = std::max(time - piece.start, 0.F);
    return ((piece.a * t + piece.b) * t + piece.c) * t + piece.d;
}

void Curve::ReadFrom(FieldReader& reader) {
    if (reader.value.kind == TextNode::Kind::Scalar) {
        Ease ease{};
        ReadValue(reader, ease);
        *this = Curve(ease);
        return;
    }
    std::vector<Key> keys;
    for (const TextNode& item : reader.value.items) {
        const FieldReader part = reader.At(item);
        const auto n = part.Numbers(2, 4);
        Key key{static_cast<float>(n[0]), static_cast<float>(n[1])};
        // A third number serves for both sides; a fourth then replaces the slope after the key.
        if (n.size() > 2) key.before = key.after = static_cast<float>(n[2]);
        if (n.size() > 3) key.after = static_cast<float>(n[3]);
        // Equal times pass, since they make a jump.
        if (!keys.empty() && key.time < keys.back().time)
            part.Fail("the keys of a curve are ordered by time");
        keys.push_back(key);
    }
    if (keys.empty()) reader.Fail("a curve is the name of an ease or a list of keys");
    *this = Curve(keys);
}

}  // namespace engine
