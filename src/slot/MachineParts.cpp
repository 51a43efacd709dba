// What the game wants of the parts of the machine on the screen: its sounds, its boss, its pictures.
#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "battle/BossBattleHandler.h"
#include "data/slot/WorkSlot.h"
#include "engine/art/Atlas.h"
#include "slot/SlotSound.h"
#include "slot/reels/SpinResultHandler.h"

namespace Kd521 {
namespace {

// Throws when the asset cannot be had, and also when the player has left the machine meanwhile: the next one
// keeps its pictures.
template <class T>
Task<AssetHandle<T>> LoadForAsync(Ref<SceneObject> owner, std::string address) {
    const auto asset = co_await AddressableAssetsLoader::LoadForAsync<T>(owner, address);
    if (!owner) throw Cancelled();
    if (!asset) throw RemoteContentError("cannot be had: " + address);
    co_return asset;
}

}  // namespace

// ---- Sounds

void WorkSlot::BGMClean() {
    if (sound()) sound()->BGMClean();
}
void WorkSlot::BGMSmall() {
    if (sound()) sound()->BGMSmall();
}
void WorkSlot::BGMBackup(float fadeTime) {
    if (sound()) sound()->BGMBackup(fadeTime);
}
void WorkSlot::PlaySpinStartSE() {
    if (sound()) sound()->PlaySpinStartSE();
}
void WorkSlot::PlaySpinLoopSE(float fade) {
    if (sound()) sound()->PlaySpinLoopSE(fade);
}
void WorkSlot::StopSpinLoopSE(float fade) {
    if (sound()) sound()->StopSpinLoopSE(fade);
}

// ---- The boss

bool WorkSlot::IsLoadingBossAtlas() const {
    return IsInComeBossReel() && slotHandler_->bossBattleHandler()->IsLoadingBossAtlas();
}
void WorkSlot::UpdateScaleAttack() {
    if (!HasSlotHandler()) return;
    if (const auto results = slotHandler_->spinResultHandler()) results->UpdateScaleAttack();
}

// ---- Pictures

Task<void> WorkSlot::InitDefaultSymbolAtlasAsync(Ref<SceneObject> slotObject, SlotBasicParam basic) {
    const std::string address = AddressUtility::GetSymbolAllAtlasAddress(basic);
    // With ?: in its place GCC 14 would download the atlas in either case, unlike Clang.
    if (basic.isAddressable()) {
        defaultSymbolAtlas_ = co_await LoadForAsync<Atlas>(slotObject, address);
    } else {
        defaultSymbolAtlas_ = ResourceManager::GetRes<Atlas>(address);
    }
}

Task<void> WorkSlot::InitSymbolChangeFormAsync(Ref<SceneObject> slotObject, SlotBasicParam basic) {
    if (!basic.isAddressable() || basic.isBattleSlot()) co_return;
    symbolChangeForm_ =
        co_await LoadForAsync<SceneObject>(slotObject, AddressUtility::GetSymbolChangeFormAddress(basic));
}

}  // namespace Kd521
