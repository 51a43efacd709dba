// What items can be exchanged for.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class ExchangePrizeDataManager : public ParamDataManagerBase<ExchangePrizeDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/Item/ExchangePrizeData"}; }
};

}  // namespace Kd521
