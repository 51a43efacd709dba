#include "game/GameSetup.h"

#include "data/player/LocalDataManager.h"
#include "data/social/FacebookManager.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "store/StoreIapManager.h"

namespace PjSystem {

void SetUpGame(Devices& devices, ServerSettings settings, std::filesystem::path data,
               std::filesystem::path assets) {
    FileManager::Configure({std::move(data), std::move(assets), settings.save_password});
    LocalDataManager::Use(*devices.storage, settings.local_data_key);
    FacebookManager::Use(*devices.social);
    StoreIapManager::Use(*devices.store);
    GameNetConfig::Use(std::move(settings));
    HookAnswers::Give();
}

}  // namespace PjSystem
