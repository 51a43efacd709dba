// The older tables of the lobby. They describe it as a chain of stages, each a scene with machines and
// decorations, and hold the banners that show while a condition holds.
#pragma once

#include <optional>

#include "data/lobby/LobbyBannerRecords.h"

namespace Kd521 {

class LobbyWorldType : public EnumHolder<LobbyWorldType> {
public:
    MEMBER_ENUM(ID, NULL_ = 1, NORMAL, VIP)
};

class LobbyStageParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, stageID)
    JSON_FIELD(std::string, prevStageID)  // none for the first one
    JSON_FIELD(std::string, nextStageID)  // none for the last one
    JSON_ENUM(LobbyWorldType::ID, worldType, LobbyWorldType::ID::NULL_)
    JSON_LOOSE(bool, isDisabled)
    JSON_FIELD(std::string, scheduleID)  // the term in which it is open
    JSON_LOOSE(std::int32_t, locCount)   // how many levels of the player it covers, and one more
    JSON_FIELD(std::string, sceneName)
    JSON_FIELD(std::string, objectID)  // of its machines
    JSON_FIELD(std::string, deco2D)    // its decoration

    const std::string& GetKey() const { return stageID(); }
    bool IsNull() const { return stageID().empty(); }
    bool isNormal() const { return worldType() == LobbyWorldType::ID::NORMAL; }
    bool isVIP() const { return worldType() == LobbyWorldType::ID::VIP; }
    bool isFirst() const { return prevStageID().empty(); }
    bool isTerminal() const { return nextStageID().empty(); }
    bool isValid() const;
};

// A machine of a stage. Rows without an id belong to the one before them.
class LobbyObjectParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, objectID)
    JSON_LOOSE(std::int32_t, index)  // below 0 for the tutorial's machine
    JSON_FIELD(std::string, gameID)  // the name of the machine and its scene

    bool IsInvalid() const { return gameID().empty(); }
};

class LobbyDecorationParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "decorationID")
    JSON_FIELD(std::string, partName)
    JSON_LIST(std::string, partNames)  // of its row and those that follow it without an id

    bool IsNull() const { return id().empty(); }
};

// A look-up without a result gives none, or an empty row for the id of a machine or a banner.
class LobbyDataManager : public ParamDataManagerBase<LobbyDataManager> {
public:
    using Objects = std::vector<LobbyObjectParamData>;

    // --- stages ---
    static LobbyStageParamData GetStageParam();  // in which the player is
    static LobbyStageParamData GetStageParam(const std::string& stageID);
    static LobbyStageParamData GetStageParamFromSceneName(const std::string& sceneName);
    static LobbyStageParamData GetStageParamFromObjectID(const std::string& objectID);
    static std::string GetSceneName(const std::string& gameID);  // where that machine stands
    static bool IsOpenedStage(const std::string& stageID);

    // --- the chain of normal stages, counted from 0 ---
    static LobbyStageParamData GetFirstNormalStage();
    static LobbyStageParamData GetNormalStage(std::int32_t idx);
    static std::int32_t GetNormalStageCount();
    static std::int32_t GetNormalStageIndex(const std::string& sceneName);
    // The furthest that a player of that level reaches.
    static std::int32_t CalcExistStageIdx(std::int32_t level);

    // --- machines ---
    static std::optional<Objects> GetObjectList(const std::string& objectID);
    static Objects GetObjectListWithoutTutorial(const std::string& objectID);
    static LobbyObjectParamData GetFirstNormalObject();
    static LobbyObjectParamData GetObjectParam(const std::string& gameID);

    static LobbyDecorationParamData GetDecorationParam(const std::string& decorationID);

    static LobbyBannerParamData GetBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyDataManager::banners_, bannerID);
    }
    static std::vector<LobbyBannerParamData> GetBannerParams() {
        return GetRows(&LobbyDataManager::banners_);
    }

private:
    enum JSON_URL_TYPE { STAGE_PARAM, OBJECT_PARAM, DECORATION_PARAM, BANNER_PARAM };

    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/LobbyStageData", "Json/lobby/LobbyObjectData", "Json/lobby/LobbyDecorationData",
                "Json/lobby/LobbyBannerData"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    void CreateObjects(const JsonValue& json);
    void CreateDecorations(const JsonValue& json);

    static LobbyStageParamData FindStage(const std::function<bool(const LobbyStageParamData&)>& holds);
    static std::vector<LobbyStageParamData> NormalStages();

    Dictionary<std::string, LobbyStageParamData> stages_;
    Dictionary<std::string, Objects> objects_;
    Dictionary<std::string, LobbyDecorationParamData> decorations_;
    Dictionary<std::string, LobbyBannerParamData> banners_;
};

}  // namespace Kd521
