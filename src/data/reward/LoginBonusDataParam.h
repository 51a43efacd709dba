// What the first login of a day brings. The amounts are in the wallets already.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"

namespace Kd521 {

class LoginBonusType : public EnumHolder<LoginBonusType> {
public:
    MEMBER_ENUM(ID, NULL_, JUMPSTART, ROULETTE)
};

class LoginBonusDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isChangeDate)  // whether this login began a new day

    // The bonus of the day, and what the VIP rank adds.
    std::int64_t baseChip() const { return Amount("chip", "baseChip"); }
    std::int64_t bonusChip() const { return Amount("chip", "bonusChip"); }
    std::int64_t baseGem() const { return Amount("gem", "baseGem"); }
    std::int64_t bonusGem() const { return Amount("gem", "bonusGem"); }
    std::int64_t baseVip() const { return Amount("vip", "baseVip"); }
    std::int64_t bonusVip() const { return Amount("vip", "bonusVip"); }

    std::int64_t totalChip() const { return baseChip() + bonusChip(); }
    std::int64_t totalGem() const { return baseGem() + bonusGem(); }
    std::int64_t totalVip() const { return baseVip() + bonusVip(); }

private:
    std::int64_t Amount(const char* kind, const char* part) const {
        const auto amounts = Get<JsonConverter>(kind);
        return amounts ? amounts.Get<std::int64_t>(part) : 0;
    }
};

// One day of the calendar.
class ConsecutiveLoginBonusDailyParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, chip)
    JSON_FIELD(std::int64_t, gem)
    JSON_FIELD(std::int64_t, vip)
};

// The bonus for logging in day after day.
class ConsecutiveLoginBonusParam : public LoginBonusDataParam {
public:
    using LoginBonusDataParam::LoginBonusDataParam;

    JSON_FIELD(std::int32_t, bonusIndex)  // today's place in the list, from 0
    JSON_LIST(ConsecutiveLoginBonusDailyParam, bonusList)
};

}  // namespace Kd521
