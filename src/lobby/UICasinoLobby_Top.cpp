/*
 * Holds the lobby screen back until it is marked ready, then hangs the decoration under it and
 * starts the parts found among its children. One list of parts, gathered once, serves both to
 * start them and to switch them all on or off.
 */
#include "lobby/UICasinoLobby_Top.h"

#include "app/resource/ResourceLoader.h"
#include "data/lobby/LobbyDataManager.h"
#include "data/lobby/RododiviEventManager.h"
#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(UICasinoLobby_Top)

const RefList<UIPartsBase>& UICasinoLobby_Top::uiParts() {
    // The search runs on the first call alone, so a part added under the screen afterwards is not
    // in the list.
    if (!uiParts_) {
        uiParts_.emplace();
        for (const auto& part : object().GetComponentsInChildren<UIPartsBase>(true))
            uiParts_->push_back(part);
    }
    return *uiParts_;
}

void UICasinoLobby_Top::SetActiveParts(bool isActive) {
    for (const auto& part : uiParts()) {
        if (part) part->set_isEnabled(isActive);
    }
}

void UICasinoLobby_Top::UpdateInit() {
    // The base step waits as well, so the decoration is made before the board goes on.
    if (!isReady) return;
    Guarded("the decoration of the lobby", [this] { CreateDecoration(); });
    UIBoardBase::UpdateInit();
}

// The decoration of the season.
void UICasinoLobby_Top::CreateDecoration() {
    const LobbyStageParamData stage = LobbyDataManager::GetStageParam();
    const LobbyDecorationParamData decoration =
        stage ? LobbyDataManager::GetDecorationParam(stage.deco2D()) : LobbyDecorationParamData(nullptr);
    if (!decoration || decoration.isEmpty()) return;
    for (const std::string& part : decoration.partNames()) {
        const std::string path = RododiviEventManager::GetPath(part);
        if (!path.empty())
            ResourceLoader::CreateSceneObject("Scene/CasinoLobby/" + path + ".prefab", &object());
    }
}

void UICasinoLobby_Top::UpdateOpen() {
    // Parts that are already initialised are passed over, so a repeated call starts none of them
    // twice.
    for (const auto& part : uiParts()) {
        if (part && !part->isInit()) Guarded("a part of the lobby", [&part] { part->Init(); });
    }
    UIBoardBase::UpdateOpen();
}

}  // namespace Kd384
