/*
 * Hands the devices, keys and folders to the parts of the game that keep them for static use, then
 * connects the hooks and declares the sorting layers.
 */
#include "app/GameSetup.h"

#include "app/link/ExternalLink.h"
#include "core/SortingLayerName.h"
#include "data/GameHookAnswers.h"
#include "data/LocalDataManager.h"
#include "engine/ui/Sorting.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"
#include "social/FacebookManager.h"

namespace PjSystem {

void SetUpGame(Devices& devices, ServerSettings settings, std::filesystem::path data,
               std::filesystem::path assets) {
    FileManager::Configure({std::move(data), std::move(assets), settings.save_password});
    LocalDataManager::Use(*devices.storage, settings.local_data_key);
    FacebookManager::Use(*devices.social);
    // Has to stay behind the lines that read save_password and local_data_key, because settings is
    // moved from here.
    GameNetConfig::Use(std::move(settings));
    AnswerGameHooks();
    DeclareSortingLayers({std::begin(SortingLayerName::ALL), std::end(SortingLayerName::ALL)});
    gameHooks.openStorePage = &AppLink::OpenStorePage;
}

}  // namespace PjSystem
