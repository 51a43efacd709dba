/*
 * Hands the devices, folders and server settings to the managers that use them. The order matters:
 * FileManager comes first because the start texts are looked up under its data path, and the
 * settings are moved away last.
 */
#include "game/GameSetup.h"

#include <fstream>

#include "core/JsonText.h"
#include "data/MsgManager.h"
#include "data/player/LocalDataManager.h"
#include "data/social/FacebookManager.h"
#include "engine/device/ResourcePath.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "store/StoreIapManager.h"

namespace PjSystem {
namespace {

// What players may read before the first table is there, in all languages.
void ReadOwnTexts() {
    const auto file = FindResource(FileManager::GetDataPath(), "Json/Message/start.json");
    // Without the file no own texts are set, and the set-up goes on.
    if (!file) return;
    std::ifstream stream(*file, std::ios::binary);
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    MsgManager::SetOwnTexts(JsonList<MsgData>(text));
}

}  // namespace

void SetUpGame(Devices& devices, ServerSettings settings, std::filesystem::path data,
               std::filesystem::path assets) {
    FileManager::Configure({std::move(data), std::move(assets), settings.savePassword});
    ReadOwnTexts();
    LocalDataManager::Use(*devices.storage, settings.localDataKey);
    FacebookManager::Use(*devices.social);
    StoreIapManager::Use(*devices.store);
    // Moves the settings, so savePassword and localDataKey have to be read above.
    GameNetConfig::Use(std::move(settings));
    HookAnswers::Give();
}

}  // namespace PjSystem
