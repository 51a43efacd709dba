// What the first login of a day brings. The amounts are in the wallets already.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

using PjSystem::JsonConverter;

class LoginBonusDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isChangeDate)  // whether this login began a new day

    std::int64_t totalChip() const { return Total("chip", "baseChip", "bonusChip"); }
    std::int64_t totalGem() const { return Total("gem", "baseGem", "bonusGem"); }
    std::int64_t totalVip() const { return Total("vip", "baseVip", "bonusVip"); }

private:
    std::int64_t Total(const char* kind, const char* base, const char* bonus) const {
        const auto amounts = Get<JsonConverter>(kind);
        return amounts ? amounts.Get<std::int64_t>(base) + amounts.Get<std::int64_t>(bonus) : 0;
    }
};

// For coming back day after day.
class ConsecutiveLoginBonusParam : public LoginBonusDataParam {
public:
    using LoginBonusDataParam::LoginBonusDataParam;
};

}  // namespace Kd521
