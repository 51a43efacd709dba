// What a spin costs. A machine or a mission names a list of bets, lowest first; the highest ones may cost
// gems as well.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"

namespace Kd521 {

class BetType : public EnumHolder<BetType> {
public:
    MEMBER_ENUM(ID, NULL_, MIN_BET, DEFAULT_MAX_BET, HIGHER_MAX_BET)
};

class BetParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    BetParam(std::int64_t price, bool higherMaxBet, std::int64_t gemPerSpinOnHigherMaxBet) {
        set_price(price);
        set_higherMaxBet(higherMaxBet);
        set_gemPerSpinOnHigherMaxBet(gemPerSpinOnHigherMaxBet);
    }

    JSON_FIELD(std::int64_t, price)
    JSON_FIELD(bool, higherMaxBet)  // has to be unlocked, and costs gems
    JSON_FIELD(std::int64_t, gemPerSpinOnHigherMaxBet)
};

class BetListParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, memo)
    JSON_LIST(BetParam, bets)

    const std::string& GetKey() const { return name(); }
    // An empty row when the list has none.
    BetParam minBet() const { return bets().empty() ? BetParam() : bets().front(); }
    BetParam higherMaxBet() const { return bets().empty() ? BetParam() : bets().back(); }
    BetParam defaultMaxBet() const { return bets().empty() ? BetParam() : bets()[defaultMaxIndex()]; }

private:
    // The last row before those that cost gems.
    std::size_t defaultMaxIndex() const {
        const auto list = bets();
        for (std::size_t i = 0; i < list.size(); ++i) {
            if (list[i].higherMaxBet()) return i == 0 ? 0 : i - 1;
        }
        return list.size() - 1;
    }
};

class BetChangeParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, playID)
    JSON_FIELD(BetParam, bet)
    JSON_FIELD(bool, hasSeenBonusGame)  // the bet has just won one
};

}  // namespace Kd521
