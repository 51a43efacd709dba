#include "slot/scene/BackGroundHandler.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/AddressableResourceAddress.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SortingLayerName.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "engine/FieldReader.h"
#include "engine/ui/Panel.h"
#include "event/StageEventClientConfigDataManager.h"
#include "slot/rules/SlotMachineDataManager.h"
#include "slot/rules/WorkSlotStageInfo.h"

namespace Kd521 {

REGISTER_COMPONENT(BackGroundHandler)

using Address = AddressableResourceAddress;

const BackGroundHandler::Templates BackGroundHandler::NORMAL{
    "Scene/$$_SCENE_$$/Prefab/BG/bg_$$_SLOT_$$_Base.prefab", Address::NormalSlotDefaultBackground,
    Address::EventSlotDefaultBackground};
const BackGroundHandler::Templates BackGroundHandler::FREE_SPIN{
    "Scene/$$_SCENE_$$/Prefab/BG/bg_$$_SLOT_$$_FreeSpin.prefab", Address::NormalSlotFreeSpinBackground,
    Address::EventSlotFreeSpinBackground};

namespace {

SlotBasicParam CurrentMachine() {
    return SlotMachineDataManager::GetSlotMachineParam(Work::slotStageInfo()->curSlotID()).basic();
}

}  // namespace

// ---- One in place of the other

engine::Task<void> BackGroundHandler::CreateDefaultBackGroundAsync() {
    SafeDestroy(std::exchange(freeSpinBg_, nullptr));
    const ObjectRef background = co_await CreateBackgroundAsync(NORMAL);
    SafeDestroy(std::exchange(normalBg_, background));
}

engine::Task<void> BackGroundHandler::CreateFreeSpinBackGroundAsync() {
    SafeDestroy(std::exchange(normalBg_, nullptr));
    const ObjectRef background = co_await CreateBackgroundAsync(FREE_SPIN);
    SafeDestroy(std::exchange(freeSpinBg_, background));
}

engine::Task<ObjectRef> BackGroundHandler::CreateBackgroundAsync(Templates addresses) {
    const SlotBasicParam basic = CurrentMachine();
    if (!basic) co_return nullptr;
    if (!basic.isBattleSlot() && !basic.isAddressable()) {
        co_return CreateResourcesBackground(GetResourcesAddress(addresses.packaged));
    }
    loadedAssetsReleaser.ReleaseAssets();
    const std::string address = basic.isBattleSlot()
                                    ? GetAddressableAssetAddress(addresses.event)
                                    : MsgManager::ReplaceName(addresses.machine, basic.slotName());
    co_return co_await CreateAddressableBackgroundAsync(address);
}

// ---- Built in

// Names from tables and from the server only fill gaps. What they make of the address is looked up among the
// game's own files, so it can at most not be found.
std::string BackGroundHandler::GetResourcesAddress(const std::string& addressTemplate) const {
    const auto file = Rododivi_Name_Type::ID_TO_FILE(SceneTransitionManager::GetNowSceneID());
    return MsgManager::Replace(MsgManager::Replace(addressTemplate, "$$_SCENE_$$", file), "$$_SLOT_$$",
                               CurrentMachine().slotName());
}

ObjectRef BackGroundHandler::CreateResourcesBackground(const std::string& path) {
    if (path.empty() || !ResourceManager::IsExist(path)) {
        engine::LogWarning("no such background: " + path);
        return nullptr;
    }
    const auto form = ResourceManager::GetRes<engine::SceneObject>(path);
    return form ? AdjustBackground(World::current().Copy(*form)) : nullptr;
}

// ---- Downloaded

std::string BackGroundHandler::GetAddressableAssetAddress(const std::string& addressTemplate) const {
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    return MsgManager::ReplaceName(addressTemplate, look.theme(), CurrentMachine().slotName());
}

engine::Task<ObjectRef> BackGroundHandler::CreateAddressableBackgroundAsync(std::string address) {
    const auto form = co_await AddressableAssetsLoader::LoadAssetAsync<engine::SceneObject>(address);
    if (!form) co_return nullptr;
    loadedAssetsReleaser.AddOrUpdateAssetCount(address, form);
    co_return alive() ? AdjustBackground(World::current().Copy(*form)) : nullptr;
}

// ---- Its place

ObjectRef BackGroundHandler::AdjustBackground(const ObjectRef& background) {
    if (!background) return nullptr;
    background->SetParent(&object(), SceneObject::Place::KeepLocal);
    auto panel = background->GetComponent<engine::Panel>();
    if (!panel) panel = background->AddComponent<engine::Panel>();
    panel->SetSortingLayer(std::string(SortingLayerName::Default));
    return background;
}

}  // namespace Kd521
