/*
 * Turns the rows of the sound table into two lookups: sounds by id, and for each scene the ids it
 * needs. The second is derived from the first whenever data is loaded, and a scene's file list is
 * then made by following its ids back to their rows.
 */
#include "data/SoundDataManager.h"

#include "core/SoundNames.h"

namespace Kd521 {

std::vector<std::string> SoundParamData::listScnName() const {
    constexpr std::string_view SCENE = "scn";
    std::vector<std::string> scenes;
    for (const auto& [key, value] : *this) {
        // A flag scnCasinoLobby that is true gives CasinoLobby. The length test drops a key that
        // is just "scn", which would give an empty scene name.
        if (key.size() > SCENE.size() && key.starts_with(SCENE) && Get<bool>(key))
            scenes.push_back(key.substr(SCENE.size()));
    }
    return scenes;
}

// The file name may come from a server; the code that opens the file keeps it inside the game's folder.
std::string SoundParamData::url() const {
    return IsNull() ? "" : fmt::format("Sound/{}/{}", type() == 0 ? BGMName::BGM : SEName::SE, filename());
}

void SoundDataManager::ClearAllDic() {
    dicSoundParam_.clear();
    dicScene_.clear();
}

void SoundDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    CreateParamData(dicSoundParam_, json);
    // The lists are rebuilt from all sounds, not just the new ones; without this a second load
    // would add every id again.
    dicScene_.clear();
    for (const auto& [soundID, sound] : dicSoundParam_) {
        for (const std::string& scene : sound.listScnName()) dicScene_[scene].push_back(soundID);
    }
    for (auto& [scene, sounds] : dicScene_) std::ranges::sort(sounds);
}

std::vector<std::string> SoundDataManager::CreateSceneFileList(const std::string& sceneName) {
    std::vector<std::string> urls;
    // Before loading is complete the answer is an empty list, the same as for a scene without
    // sounds.
    if (!IsComplete()) return urls;
    const auto& scenes = instance()->dicScene_;
    const auto scene = scenes.find(sceneName);
    if (scene == scenes.end()) return urls;
    for (const std::string& soundID : scene->second) urls.push_back(GetSoundParam(soundID).url());
    return urls;
}

}  // namespace Kd521
