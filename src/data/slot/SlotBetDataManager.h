// The bet lists of the game, by name.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/slot/SlotBetParam.h"

namespace Kd521 {

class SlotBetDataManager : public ParamDataManagerBase<SlotBetDataManager> {
public:
    static BetListParam GetSlotBetListParam(const std::string& betListID) {
        return GetRow(&SlotBetDataManager::dicBetList_, betListID);
    }

    // A game without bets cannot be played: a change of scene asks the game server for them once more.
    static bool IsMissingLoadJson() { return instance() && instance()->dicBetList_.empty(); }
    static Task<void> RecreateDicWithAPIAsync() {
        if (instance()) co_await instance()->RecreateDicAsync(0);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/slot/bet/betPriceList"}; }
    void ClearAllDic() override { dicBetList_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dicBetList_, json); }

    Dictionary<std::string, BetListParam> dicBetList_;
};

}  // namespace Kd521
