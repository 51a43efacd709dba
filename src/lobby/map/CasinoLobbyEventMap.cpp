/*
 * Gives an event's map its look and celebrates when all its missions are done. The event's client
 * config decides whether the ordinary prefabs are used or themed pictures are loaded: first the
 * background, which also brings the stand, then one foreground for each collider. The map can go
 * during each load, so it is checked for being alive before its references are used again.
 */
#include "app/remote/AddressableAssetsUtility.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/AddressableResourceAddress.h"
#include "data/MsgManager.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "engine/motion/Animator.h"
#include "lobby/map/CasinoLobbyStageMap.h"
#include "mission/UIAllMissionComplete.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

namespace {

using Address = AddressableResourceAddress;

// The theme is handed over twice, as the first and as the second value to be filled in.
std::string OfTheme(const char* address, const std::string& theme) {
    return MsgManager::ReplaceName(address, std::vector<std::string>{theme, theme});
}

// The picture is released when its place goes.
Task<void> AddPicture(std::string address, ObjectRef place) {
    LoadedAddressableAssetsReleaser releaser(*place);
    const auto picture = co_await AddressableAssetsUtility::LoadAndAddWidgetChildAsync(address, place);
    // Only a picture that did load is counted for the release.
    if (picture.source) releaser.AddOrUpdateAssetCount(address, picture.source);
}

}  // namespace

Task<void> CasinoLobbyEventMap::CreateBackground() {
    const DicAreaDataParam area = GetArea();
    const auto look = StageEventClientConfigDataManager::GetStageEventClientConfigParam(area.lobbyMapID());
    if (!look.isAddressable()) {
        co_await CasinoLobbyStageMap::CreateBackground();
        co_return;
    }
    if (!area.background().empty()) {
        co_await AddPicture(OfTheme(Address::EventLobbyMapBackground, look.theme()),
                            objectReference()->backGroundLocator_);
        if (alive()) TakeStand();
    }
    if (!alive() || area.foreground().empty()) co_return;
    const std::string foreground = OfTheme(Address::EventLobbyMapForeground, look.theme());
    // alive() is asked before the size in each round, since the load of the round before may have
    // outlasted the map.
    for (std::size_t i = 0; alive() && i < objectReference()->foreGroundColliders_.size(); ++i)
        co_await AddPicture(foreground, &objectReference()->foreGroundColliders_[i]->object());
}

// The background brings the picture of what stages stand on, as a hidden sprite.
void CasinoLobbyEventMap::TakeStand() {
    const ObjectRef themed = SafeFindChildren(objectReference()->backGroundLocator_, "stand");
    const auto own = themed ? themed->GetComponent<Sprite>() : nullptr;
    const auto sprite = stand() ? stand()->GetComponentInChildren<Sprite>(true) : nullptr;
    // The stand keeps its own picture unless both sprites are found.
    if (!own || !sprite) return;
    sprite->SetAtlas(own->atlas());
    sprite->SetSprite(own->sprite());
}

// Begins when the map is seen: until then the lobby may still lock what is to be tapped here.
Routine CasinoLobbyEventMap::CelebrateAllMissions() {
    while (SceneTransitionManager::IsRun()) co_await NextFrame();
    // Shared with the callback, which may still be held when this routine has ended with its map;
    // a reference to a local would then dangle.
    const auto isClosed = std::make_shared<bool>(false);
    UIAllMissionComplete::AddMe([isClosed] { *isClosed = true; });
    while (!*isClosed) co_await NextFrame();
    PlayMusic(1);
    // The stage-clear sequence waiting for this routine still has the way to show; EnableMap gives
    // the controls back at its end.
    ControlManager::DisableTop();
}

}  // namespace Kd521
