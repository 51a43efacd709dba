// The items that players can hold.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class ItemDataManager : public ParamDataManagerBase<ItemDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/Item/ItemData"}; }
};

}  // namespace Kd521
