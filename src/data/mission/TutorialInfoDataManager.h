// The windows that explain something new to the player.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads the table of tutorial windows and finds a row by its id or by the id's name. The rows come
// from one JSON resource and are kept in a dictionary under `GetKey`. A lookup by name turns the
// name into an id first and then takes the same path.
class TutorialInfoType : public EnumHolder<TutorialInfoType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, TUTO_WHITE_PUZZLE, TUTO_TRAP, TUTO_FREE_MAX_BET, TUTO_FEED_SCALE,
                TUTO_WHITE_PUZZLE_AND_FEED_SCALE)
};

class TutorialInfoDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    // A row without a readable id falls back to `NULL_`.
    JSON_ENUM(TutorialInfoType::ID, tutorialID, TutorialInfoType::ID::NULL_)
    JSON_FIELD(std::string, window)  // below Message/Tutorial/

    TutorialInfoType::ID GetKey() const { return tutorialID(); }
};

class TutorialInfoDataManager : public ParamDataManagerBase<TutorialInfoDataManager> {
public:
    // An empty row when there is no such window.
    static TutorialInfoDataParam GetTutorialInfoDataParam(TutorialInfoType::ID id) {
        return GetRow(&TutorialInfoDataManager::dic_, id);
    }
    static TutorialInfoDataParam GetTutorialInfoDataParam(const std::string& name) {
        return GetTutorialInfoDataParam(TutorialInfoType::NAME_TO_ID(name));
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/tutorial/tutorialInfoData"}; }
    void ClearAllDic() override { dic_.clear(); }
    // `GetURL` names a single resource, so `idx` has nothing to tell apart.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<TutorialInfoType::ID, TutorialInfoDataParam> dic_;
};

}  // namespace Kd521
