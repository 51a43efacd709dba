// How each stage event dresses the game, and where its art is found.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"

namespace Kd521 {

class StageEventClientConfigParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, itemAtlas)
    JSON_FIELD(std::string, bossIconAtlas)
    JSON_FIELD(std::string, theme)
    JSON_FIELD(std::string, year)
    JSON_FIELD(std::string, loadingBG)
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // its art is downloaded

    const std::string& GetKey() const { return eventID(); }

    // The labels of what all its years share, and of what belongs to this one.
    std::string GetCommonAssetsLabel() const { return theme() + "CommonAssets"; }
    std::string GetYearAssetsLabel() const { return theme() + year() + "Assets"; }
};

class StageEventClientConfigDataManager : public ParamDataManagerBase<StageEventClientConfigDataManager> {
public:
    static StageEventClientConfigParam GetStageEventClientConfigParam(const std::string& eventID) {
        return GetRow(&StageEventClientConfigDataManager::dic_, eventID);
    }
    // Of the event that is open now.
    static StageEventClientConfigParam GetValidStageEventClientConfigParam() {
        const StageEventParam event = Work::stageEvent() ? Work::stageEvent()->GetValidParam() : StageEventParam();
        return GetStageEventClientConfigParam(event.eventID());
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventClientConfig"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, StageEventClientConfigParam> dic_;
};

}  // namespace Kd521
