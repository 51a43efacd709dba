// The prizes of all stage events.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/reward/ExchangePrizeDataParam.h"

namespace Kd521 {

// Holds each prize under two keys: its own id for single look-ups, and its event's id for lists
// that are ready to show. CreateDic fills both from the same rows, and ClearAllDic empties both,
// so they must change together.
class ExchangePrizeDataManager : public ParamDataManagerBase<ExchangePrizeDataManager> {
public:
    static ExchangePrizeDataParam GetParam(const std::string& prizeID) {
        return GetRow(&ExchangePrizeDataManager::paramDic_, prizeID);
    }
    // In the order of `sortID`.
    static std::vector<ExchangePrizeDataParam> GetPrizeList(const std::string& eventID) {
        return GetRow(&ExchangePrizeDataManager::paramListDic_, eventID);
    }
    // Taken from the dictionary of single prizes, which is not sorted by `sortID`.
    static std::vector<ExchangePrizeDataParam> GetAllPrizeList() {
        return GetRows(&ExchangePrizeDataManager::paramDic_);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/Item/ExchangePrizeData"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, ExchangePrizeDataParam> paramDic_;
    // Sorted once at loading, so readers need not sort.
    Dictionary<std::string, std::vector<ExchangePrizeDataParam>> paramListDic_;
};

}  // namespace Kd521
