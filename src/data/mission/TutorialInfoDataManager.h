// What the tutorials say and show.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class TutorialInfoDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;
};

// Loads its table, but knows no tutorial yet.
class TutorialInfoDataManager : public ParamDataManagerBase<TutorialInfoDataManager> {
public:
    static std::vector<TutorialInfoDataParam> GetTutorialInfoDataParam(const std::string& name) { return {}; }

private:
    std::vector<std::string> GetURL() const override { return {"Json/tutorial/tutorialInfoData"}; }
};

}  // namespace Kd521
