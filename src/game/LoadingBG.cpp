/*
 * Checks each frame whether the game, the resources and Work are ready, then chooses a loading
 * picture once. An event look marked addressable is downloaded, another is loaded as a resource,
 * and without a look the game's parameter gives the name. Both ways end at tip 0 of the viewer.
 */
#include "game/LoadingBG.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "data/AddressableResourceAddress.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/event/WorkStageEvent.h"
#include "engine/FieldReader.h"
#include "game/GameMain.h"

namespace Kd521 {

REGISTER_COMPONENT(LoadingBG)

std::string LoadingBG::GetStageEventLoadingBG() {
    if (!Work::stageEvent()) return {};
    const std::string event = Work::stageEvent()->GetValidDisplayParam().eventID();
    return StageEventClientConfigDataManager::GetStageEventClientConfigParam(event).loadingBG();
}

void LoadingBG::FrameUpdate() {
    if (isInited_ || !GameMain::IsRun() || !ResourceManager::IsComplete() || !Work::instance()) return;
    // Set before the loading begins, so the choice is made once and a picture that fails to load
    // is not asked for again.
    isInited_ = true;
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    if (look.isAddressable()) {
        DownloadAsync(MsgManager::ReplaceName(AddressableResourceAddress::LoadingScreen, look.loadingBG()));
    } else {
        Load(!look.isEmpty() ? look.loadingBG()
                             : GameDataManager::GetParam(GameParamType::ID::LOADING_BG, std::string()));
    }
}

void LoadingBG::Load(const std::string& name) {
    ResourceManager::Load(MsgManager::ReplaceName(BG_PATH_BASE, name),
                          [viewer = viewer_](const EventBase& event) {
                              // The callback holds its own reference to the viewer, not `this`, so
                              // it does not depend on this component. Without a texture the tip
                              // stays as it is.
                              const auto texture = Cast<ResourceData>(event.target)->res<Bitmap>();
                              if (texture) viewer->SetTipTexture(0, texture);
                          });
}

Task<void> LoadingBG::DownloadAsync(std::string address) {
    const auto texture = co_await AddressableAssetsLoader::LoadForAsync<Bitmap>(&object(), address);
    if (texture) viewer_->SetTipTexture(0, texture);
}

}  // namespace Kd521
