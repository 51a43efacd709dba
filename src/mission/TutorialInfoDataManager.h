// What the tutorials say and show.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its table; nothing reads it yet.
class TutorialInfoDataManager : public ParamDataManagerBase<TutorialInfoDataManager> {
    std::vector<std::string> GetURL() const override { return {"Json/tutorial/tutorialInfoData"}; }
};

}  // namespace Kd521
