/*
 * Swaps the picture behind the reels between a normal one and one for free spins. Both public
 * entries go through ChangeAsync, which picks one of three sources from the machine's parameters,
 * waits for a download if needed and then replaces the two held pictures together. Built-in and
 * downloaded pictures both end in AdjustBackground, which hangs them below this object. Since a
 * second change can begin while a download runs, a counter decides which result still matters.
 */
#include "slot/scene/BackGroundHandler.h"

#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/SortingLayerName.h"
#include "data/AddressableResourceAddress.h"
#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

REGISTER_COMPONENT(BackGroundHandler)

using Address = AddressableResourceAddress;
using Self = BackGroundHandler;

namespace {

// Stands in when a download brings nothing and neither picture is there yet.
constexpr const char* IN_NEED = "Scene/Casino000/Prefab/Slot/bg_Common.prefab";

SlotBasicParam CurrentMachine() {
    return SlotMachineDataManager::GetSlotMachineParam(Work::slotStageInfo()->curSlotID()).basic();
}

}  // namespace

// ---- One in place of the other

Task<void> BackGroundHandler::CreateDefaultBackGroundAsync() {
    // The first member receives the new picture and the second one is emptied. The three sources
    // must keep the order of the fields in Sources: built in, machine, event.
    return ChangeAsync(
        &Self::normalBg_, &Self::freeSpinBg_,
        {&Self::CreateResourcesDefaultBackground, &Self::CreateAddressableNormalDefaultBackgroundAsync,
         &Self::CreateAddressableEventDefaultBackgroundAsync});
}

Task<void> BackGroundHandler::CreateFreeSpinBackGroundAsync() {
    return ChangeAsync(
        &Self::freeSpinBg_, &Self::normalBg_,
        {&Self::CreateResourcesFreeSpinBackground, &Self::CreateAddressableNormalFreeSpinBackgroundAsync,
         &Self::CreateAddressableEventFreeSpinBackgroundAsync});
}

// The old picture stays until a download has come: the curtain does not wait for it.
Task<void> BackGroundHandler::ChangeAsync(Picture shown, Picture other, Sources sources) {
    const SlotBasicParam basic = CurrentMachine();
    if (!basic) co_return;
    // Each change takes a number before it waits. If change 4 begins while change 3 still loads,
    // change 3 wakes up to find changes_ at 4 and destroys its own copy instead of showing it.
    const std::int32_t change = ++changes_;
    ObjectRef background;
    if (basic.isBattleSlot() || basic.isAddressable()) {
        loadedAssetsReleaser.ReleaseAssets();
        // The battle flag is asked first, so a battle machine takes the event's picture even when
        // it is marked addressable as well.
        background = co_await (this->*(basic.isBattleSlot() ? sources.ofEvent : sources.ofMachine))();
        // This object can be destroyed during the wait, so its members must not be read before
        // this check.
        if (!alive()) co_return;
        if (change != changes_) co_return SafeDestroy(background);  // another one is wanted by now
        if (!background && !normalBg_ && !freeSpinBg_) background = CreateResourcesBackground(IN_NEED);
        // Nothing came, but an older picture is there: both members stay untouched.
        if (!background) co_return;
    } else {
        // A missing built-in picture gives null, and null goes on to the swap below, which then
        // clears both members.
        background = (this->*sources.builtIn)();
    }
    // The members are overwritten before the old objects are destroyed, so they do not point at a
    // picture on its way out. If the same kind was shown already, its old copy goes in the second
    // line.
    SafeDestroy(std::exchange(this->*other, nullptr));
    SafeDestroy(std::exchange(this->*shown, background));
}

// ---- Built in

ObjectRef BackGroundHandler::CreateResourcesDefaultBackground() {
    return CreateResourcesBackground(GetResourcesAddress(ResourcesAddress::SlotDefaultBackground));
}
ObjectRef BackGroundHandler::CreateResourcesFreeSpinBackground() {
    return CreateResourcesBackground(GetResourcesAddress(ResourcesAddress::SlotFreeSpinBackground));
}

// Names from tables and from the server fill the gaps of an address. It is only looked up among the files
// that the game has loaded, or in the catalogue of downloads, so a wrong name finds nothing at worst.
std::string BackGroundHandler::GetResourcesAddress(const std::string& addressTemplate) const {
    const auto file = Rododivi_Name_Type::ID_TO_FILE(SceneTransitionManager::GetNowSceneID());
    return MsgManager::Replace(MsgManager::Replace(addressTemplate, "$$_SCENE_$$", file), "$$_SLOT_$$",
                               CurrentMachine().slotName());
}

// Works on a copy, so the loaded form stays as it was and can be copied again. A path that finds
// nothing is logged and gives null.
ObjectRef BackGroundHandler::CreateResourcesBackground(const std::string& path) {
    const auto form = ResourceManager::GetRes<SceneObject>(path);
    if (!form) LogWarning("no such background: " + path);
    return form ? AdjustBackground(World::current().Copy(*form)) : nullptr;
}

// ---- Downloaded

Task<ObjectRef> BackGroundHandler::CreateAddressableNormalDefaultBackgroundAsync() {
    return CreateAddressableNormalBackgroundAsync(Address::NormalSlotDefaultBackground);
}
Task<ObjectRef> BackGroundHandler::CreateAddressableNormalFreeSpinBackgroundAsync() {
    return CreateAddressableNormalBackgroundAsync(Address::NormalSlotFreeSpinBackground);
}
Task<ObjectRef> BackGroundHandler::CreateAddressableEventDefaultBackgroundAsync() {
    return CreateAddressableEventBackgroundAsync(Address::EventSlotDefaultBackground);
}
Task<ObjectRef> BackGroundHandler::CreateAddressableEventFreeSpinBackgroundAsync() {
    return CreateAddressableEventBackgroundAsync(Address::EventSlotFreeSpinBackground);
}

Task<ObjectRef> BackGroundHandler::CreateAddressableNormalBackgroundAsync(std::string addressTemplate) {
    return DownloadAsync(MsgManager::ReplaceName(addressTemplate, CurrentMachine().slotName()));
}
Task<ObjectRef> BackGroundHandler::CreateAddressableEventBackgroundAsync(std::string addressTemplate) {
    return DownloadAsync(GetAddressableAssetAddress(addressTemplate));
}

// The event's address needs two names, the theme of the valid event first and the slot's name
// second.
std::string BackGroundHandler::GetAddressableAssetAddress(const std::string& addressTemplate) const {
    const auto look = StageEventClientConfigDataManager::GetValidStageEventClientConfigParam();
    return MsgManager::ReplaceName(addressTemplate, look.theme(), CurrentMachine().slotName());
}

// The address is taken by value because the coroutine still needs it after the wait, when a
// caller's temporary string would be gone.
Task<ObjectRef> BackGroundHandler::DownloadAsync(std::string address) {
    const auto form = co_await AddressableAssetsLoader::LoadAssetAsync<SceneObject>(address);
    if (!form) co_return nullptr;
    loadedAssetsReleaser.AddOrUpdateAssetCount(address, form);
    // The copy is hung below this object, so none is made once the object is gone.
    co_return alive() ? AdjustBackground(World::current().Copy(*form)) : nullptr;
}

// ---- Its place

ObjectRef BackGroundHandler::AdjustBackground(const ObjectRef& background) {
    if (!background) return nullptr;
    background->SetParent(&object(), SceneObject::Place::KeepLocal);
    // A picture without a Panel gets one here, so the sorting layer can be set on it in either
    // case.
    background->GetOrAddComponent<Panel>()->SetSortingLayer(std::string(SortingLayerName::Default));
    return background;
}

}  // namespace Kd521
