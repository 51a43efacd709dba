#include "app/remote/AddressableAssetsUtility.h"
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

std::string OfTheme(const char* address, const std::string& theme) {
    return MsgManager::ReplaceName(address, std::vector<std::string>{theme, theme});
}

}  // namespace

Task<void> CasinoLobbyEventMap::CreateBackground() {
    const auto look =
        StageEventClientConfigDataManager::GetStageEventClientConfigParam(GetArea().lobbyMapID());
    if (!look.isAddressable()) {
        co_await CasinoLobbyStageMap::CreateBackground();
        co_return;
    }
    const std::string background = OfTheme(Address::EventLobbyMapBackground, look.theme());
    const std::string foreground = OfTheme(Address::EventLobbyMapForeground, look.theme());
    co_await AddressableAssetsUtility::LoadAndAddWidgetChildAsync(background,
                                                                  objectReference()->backGroundLocator_);
    if (alive()) TakeStand();
    for (std::size_t i = 0; alive() && i < objectReference()->foreGroundColliders_.size(); ++i) {
        const auto& collider = objectReference()->foreGroundColliders_[i];
        co_await AddressableAssetsUtility::LoadAndAddWidgetChildAsync(foreground, &collider->object());
    }
}

// The background brings the picture of what stages stand on, as a hidden sprite.
void CasinoLobbyEventMap::TakeStand() {
    const ObjectRef themed = SafeFindChildren(objectReference()->backGroundLocator_, "stand");
    const auto own = themed ? themed->GetComponent<Sprite>() : nullptr;
    const auto sprite = stand() ? stand()->GetComponentInChildren<Sprite>(true) : nullptr;
    if (!own || !sprite) return;
    sprite->SetAtlas(own->atlas());
    sprite->SetSprite(own->sprite());
}

// Begins when the map is seen: until then the lobby may still lock what is to be tapped here.
Routine CasinoLobbyEventMap::CelebrateAllMissions() {
    while (SceneTransitionManager::IsRun()) co_await NextFrame();
    const auto isClosed = std::make_shared<bool>(false);
    UIAllMissionComplete::AddMe([isClosed] { *isClosed = true; });
    while (!*isClosed) co_await NextFrame();
    PlayMusic(1);
    ControlManager::DisableTop();
}

}  // namespace Kd521
