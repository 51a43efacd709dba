// The player's experience and the rank that it makes.
#pragma once

#include "data/player/WorkExpBase.h"

namespace Kd521 {

class WorkExpPlayer : public WorkExpBase {
public:
    std::int32_t GetLevel(std::int64_t exp) const override;
    std::int64_t GetExp(std::int32_t level) const override;
    bool InitByData() override;

    static std::int32_t CalcPurchaseBonus() { return 0; }  // percent more for purchases
};

// The same with a bonus for purchases that grows with the level. Nothing in the game uses it.
class WorkExpPlayer_Game : public WorkExpPlayer {
public:
    std::int32_t CalcPurchaseBonus() const { return std::max(level(), 0) / 10 * 10; }
};

}  // namespace Kd521
