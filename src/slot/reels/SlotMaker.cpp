/*
 * Creates the reels of the current machine once, at the start of the scene, under the place that
 * fits their grid. Battle machines come first, then those with addressable reels, which load
 * asynchronously, and the rest are created at once from their own prefab path. A machine without
 * basic data, or whose normal or addressable reels cannot be loaded, ends in LeaveAsync.
 */
#include "slot/reels/SlotMaker.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/AddressableResourceAddress.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotMaker)

void SlotMaker::OnStart() {
    const auto machine = SlotMachineDataManager::GetSlotMachineParam(Work::slotStageInfo()->curSlotID());
    const SlotBasicParam basic = machine.basic();
    if (!basic) {
        LogError("no such slot machine: " + Work::slotStageInfo()->curSlotID());
        LeaveAsync();
        return;
    }
    const ObjectRef locator = locatorHandler->GetSlotLocator(machine);
    if (basic.isBattleSlot())
        CreateBattleSlot(machine.reels().Get(DefaultReel).prefab(), locator);
    else if (basic.isAddressable())
        CreateRemoteSlotAsync(basic.slotName(), locator);
    else if (!CreateSlot(machine.reels().Get(DefaultReel).prefab(), locator))
        LeaveAsync();
}

// Battle machines share their reels, unless one has its own.
void SlotMaker::CreateBattleSlot(const std::string& own, const ObjectRef& locator) const {
    // The shared reels also step in when a path is given but no resource exists there.
    const bool hasOwn = !own.empty() && ResourceManager::IsExist(own);
    CreateSlot(hasOwn ? own : BattleSlotPath, locator);
}

ObjectRef SlotMaker::CreateSlot(const std::string& path, const ObjectRef& locator) const {
    const ObjectRef slot = ResourceManager::CreateObject(path, locator);
    if (slot) slot->SetName(ObjectName);
    return slot;
}

// Name and place are taken by value, since the caller returns while the load is still running.
Task<void> SlotMaker::CreateRemoteSlotAsync(std::string slotName, ObjectRef locator) {
    const std::string address = MsgManager::ReplaceName(AddressableResourceAddress::NormalSlotReel, slotName);
    const auto form = co_await AddressableAssetsLoader::LoadAssetAsync<SceneObject>(address);
    if (!form) {
        // The error is for a player who is still here; once the place is gone, there is nothing to
        // leave.
        if (locator) LeaveAsync();
        co_return;
    }
    if (!locator) {  // the player has left
        // No copy was made that could carry the asset, so it has to be released here.
        AddressableAssetsUnloader::ReleaseAsset(form);
        co_return;
    }
    const ObjectRef slot = AddCopy(*form, locator);
    slot->SetName(ObjectName);
    // The releaser sits on the new reels, and is told of the asset they were copied from.
    LoadedAddressableAssetsReleaser(*slot).AddOrUpdateAssetCount(address, form);
}

// For a machine that cannot be had: the scene stops waiting for it, and the player goes back to the lobby.
// The play itself goes on the next time.
Task<void> SlotMaker::LeaveAsync() {
    GameSceneTransition::SetReady();
    // The window opens only once no scene transition is running.
    co_await Until([] { return !SceneTransitionManager::IsRun(); }).With(this);
    // The last function tells whether this object still exists, so it holds a Ref, which turns
    // false, and not a bare pointer.
    ServerErrorWindow::OpenErrorWindow(
        ClientLogCode::ID::FILE_LOAD_ERROR,
        [] { GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true); },
        [self = Ref(this)] { return static_cast<bool>(self); });
}

}  // namespace Kd521
