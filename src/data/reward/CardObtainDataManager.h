// Where each card can be found.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class CardObtainDataManager : public ParamDataManagerBase<CardObtainDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/card/CardObtainParam"}; }
};

}  // namespace Kd521
