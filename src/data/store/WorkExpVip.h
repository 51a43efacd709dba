// The player's VIP rank: its points are the experience, and its level counts the ranks from 0.
#pragma once

#include "data/player/UserRecords.h"
#include "data/player/WorkExpBase.h"
#include "data/reward/LoginBonusDataParam.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class WorkExpVip : public WorkExpBase {
public:
    // The rank must not rise before the bonuses of the day have been shown.
    void SetExpForFirstLogin(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                             const ConsecutiveLoginBonusParam& consecutive);

    // Sets the rank at which the player starts, once all tables are loaded.
    void ReleaseFirstVipToLevel();

    // --- what ranks add; to a gift only when it is chips ---
    std::int32_t giftBonus() const;  // 112 for 12 percent more, like the next one
    std::int32_t timeBonus() const;
    std::int64_t CalcGiftBonus(ItemCategory::ID category, std::int64_t val) const;
    std::int64_t CalcGiftBonus(std::int32_t category, std::int64_t val) const {  // by its position
        return CalcGiftBonus(ItemCategory::IDX_TO_ID(category), val);
    }
    std::int64_t CalcNextRankGiftBonus(ItemCategory::ID category, std::int64_t val) const;
    std::int64_t CalcTimeBonus(std::int64_t val) const;

    std::int32_t GetLevel(std::int64_t exp) const override;
    std::int64_t GetExp(std::int32_t level) const override;
    bool InitByData() override;

private:
    std::int64_t firstVipWithOutLoginBonus_ = -1;  // before a login
};

}  // namespace Kd521
