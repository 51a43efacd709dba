// Which resources a scene loads before it shows, and which ones it holds back to load them by itself.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/Rododivi_Name_Type.h"

namespace Kd521 {

class ManualLoadCondType : public EnumHolder<ManualLoadCondType> {
public:
    MEMBER_ENUM(ID, NULL_, DEFAULT, SUB_SCENE_NAME, SCHEDULE, SEASON_EVENT, USER_FLAG, SP_OFFER)
};

// One atlas file of a scene's set.
class PreloadListParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, paramID)  // the set; rows without a name belong to the set above them
    JSON_FIELD(std::string, fileName)
    JSON_FIELD(bool, isNeverUnload)
};

class PreloadParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, sceneType)
    JSON_FIELD(std::string, listID)
    JSON_LIST(PreloadListParamData, listParams)  // rows of the table preloadAtlasListData

    const std::string& GetKey() const { return id(); }
    Rododivi_Name_Type::ID sceneTypeID() const { return Rododivi_Name_Type::NAME_TO_ID(sceneType()); }
};

// The lists of paths that a scene does not load with its other resources.
class ManualLoadParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::string, sceneName)   // empty for every scene
    JSON_LIST(std::string, pathListIDs)  // from the rows below this one

    const std::string& GetKey() const { return id(); }
};

class ManualLoadListParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "pathListID")
    JSON_FIELD(std::string, type)
    JSON_ENUM(ManualLoadCondType::ID, condType, ManualLoadCondType::ID::NULL_)
    JSON_FIELD(std::string, condParam)
    JSON_LIST(std::string, pathList)  // from the rows below this one

    const std::string& GetKey() const { return id(); }
    bool IsValid() const;  // whether the list is held back now
};

class PreloadDataManager : public ParamDataManagerBase<PreloadDataManager> {
public:
    // The atlas files of a scene; with `isUnload`, only those that may be unloaded.
    static std::vector<std::string> GetPreloadAtlas(Rododivi_Name_Type::ID sceneTypeID, bool isUnload);
    static std::vector<std::string> GetPreloadAtlas(const std::string& sceneFile, bool isUnload) {
        return GetPreloadAtlas(Rododivi_Name_Type::FILE_TO_ID(sceneFile), isUnload);
    }

    // The paths that a scene does not load with its other resources.
    static std::vector<std::string> GetManualLoadPathList(const std::string& sceneName);
    // The paths in those of the given lists that the scene's own rows name.
    static std::vector<std::string> GetManualLoadPathList(const std::string& sceneName,
                                                          const std::vector<std::string>& pathListIDs);

private:
    std::vector<std::string> GetURL() const override;
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    void AddAtlasFiles(const JsonValue& json);
    void AddPathsOf(const std::string& pathListID, std::vector<std::string>& paths) const;

    Dictionary<std::string, PreloadParamData> dicAtlasParam_;
    Dictionary<std::string, ManualLoadParam> dicManualLoadParam_;
    Dictionary<std::string, ManualLoadListParam> dicManualLoadListParam_;
};

}  // namespace Kd521
