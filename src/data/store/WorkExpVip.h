// The player's VIP rank: its points are the experience, and its level counts the ranks from 0.
#pragma once

#include "data/player/UserRecords.h"
#include "data/player/WorkExpBase.h"
#include "data/reward/LoginBonusDataParam.h"

namespace Kd521 {

class WorkExpVip : public WorkExpBase {
public:
    // The rank must not rise before the bonuses of the day have been shown.
    void SetExpForFirstLogin(const UserCoreDataParam& core, const LoginBonusDataParam& daily,
                             const ConsecutiveLoginBonusParam& consecutive);

    // The rank at which the player starts, once all tables are there.
    void ReleaseFirstVipToLevel();

    std::int32_t GetLevel(std::int64_t exp) const override;
    std::int64_t GetExp(std::int32_t level) const override;
    bool InitByData() override;

private:
    std::int64_t firstVipWithOutLoginBonus_ = -1;  // before a login
};

}  // namespace Kd521
