// Every sound: its file, how it is played, and the scenes that need it.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class SoundParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, soundID, "name")
    JSON_FIELD(std::int32_t, type)
    JSON_FIELD(std::string, mixerGroup, "group")
    JSON_FIELD(bool, isLoop, "loop")
    JSON_FIELD(std::string, filename)  // with its ending
    JSON_FIELD(bool, isAddressable)    // one of the remote assets
    JSON_FIELD(bool, isEvent)          // a remote one that goes with the theme of the running event

    const std::string& GetKey() const { return soundID(); }
    bool isBGM() const { return type() == 0; }
    bool isSE() const { return type() == 1; }
    float volume() const { return Get<float>("vol") / 100; }
    std::vector<std::string> listScnName() const;  // the files of the scenes that need it
    std::string url() const;                       // "Sound/SE/click.ogg"
    std::string GetFileNameWithoutExtension() const { return filename().substr(0, filename().find('.')); }
};

class SoundDataManager : public ParamDataManagerBase<SoundDataManager> {
public:
    static SoundParamData GetSoundParam(const std::string& soundID) {
        return GetRow(&SoundDataManager::dicSoundParam_, soundID);
    }
    static bool GetSoundParam(const std::string& soundID, SoundParamData& param) {
        param = GetSoundParam(soundID);
        return !param.IsNull();
    }
    // The addresses of all sounds of a scene file.
    static std::vector<std::string> CreateSceneFileList(const std::string& sceneName);

private:
    std::vector<std::string> GetURL() const override { return {"Json/Sound/SoundParam"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, SoundParamData> dicSoundParam_;
    Dictionary<std::string, std::vector<std::string>> dicScene_;  // sound ids, sorted
};

}  // namespace Kd521
