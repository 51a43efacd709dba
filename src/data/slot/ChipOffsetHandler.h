// Chips that were bet and won in a play but are not part of the wallet yet: the server settles them with the
// next play update. They pass three stages: not reported, reported and on the way, confirmed and dropped.
#pragma once

#include "core/Numbers.h"

namespace Kd521 {

class ChipOffset {
public:
    void Add(std::int64_t chips) { unreflected_ = SaturatedSum(unreflected_, chips); }
    std::int64_t sum() const { return SaturatedSum(unreflected_, reflecting_); }

    // Counts all chips but `rest` as reported.
    void TransReflecting(std::int64_t rest = 0) {
        unreflected_ -= rest;
        Move(unreflected_, reflecting_);
        unreflected_ = rest;
    }
    void TransReflected() { Move(reflecting_, reflected_); }
    void ResetReflected() { reflected_ = 0; }

private:
    static void Move(std::int64_t& from, std::int64_t& to) {
        to = SaturatedSum(to, from);
        from = 0;
    }

    std::int64_t unreflected_ = 0;
    std::int64_t reflecting_ = 0;
    std::int64_t reflected_ = 0;
};

class ChipOffsetHandler {
public:
    void Bet(std::int64_t chips) { bet_.Add(lastBet_ = chips); }
    void Win(std::int64_t chips) { win_.Add(chips); }

    std::int64_t bet() const { return bet_.sum(); }
    std::int64_t win() const { return win_.sum(); }
    std::int64_t difference() const { return win() - bet(); }
    std::int64_t lastBet() const { return lastBet_; }  // 0 after a free spin

    // A play update goes out. It does not tell of a spin under way, whose bet is still to be settled.
    void TransReflecting(std::int64_t betUnderWay = 0) {
        bet_.TransReflecting(betUnderWay), win_.TransReflecting();
    }
    void TransReflected() { bet_.TransReflected(), win_.TransReflected(); }  // the update's answer has come
    void ResetReflected() { bet_.ResetReflected(), win_.ResetReflected(); }

private:
    ChipOffset bet_;
    ChipOffset win_;
    std::int64_t lastBet_ = 0;
};

}  // namespace Kd521
