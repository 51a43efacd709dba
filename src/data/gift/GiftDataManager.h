// What friends can give each other.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class GiftDataManager : public ParamDataManagerBase<GiftDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/gift/giftData"}; }
};

}  // namespace Kd521
