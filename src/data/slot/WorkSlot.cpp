#include "data/slot/WorkSlot.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "app/resource/ResourceManager.h"
#include "battle/BossBattleHandler.h"
#include "data/Work.h"
#include "data/slot/SlotUtil.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "slot/SlotSound.h"
#include "slot/reels/SpinResultHandler.h"

namespace Kd521 {

using State = SlotMachineState::ID;

namespace {

// A downloaded asset that is given back when its owner goes; none when the owner has gone meanwhile.
template <class T>
engine::Task<AssetHandle<T>> LoadForAsync(engine::Ref<engine::SceneObject> owner, std::string address) {
    const auto asset = co_await AddressableAssetsLoader::LoadAssetAsync<T>(address);
    if (!asset) throw engine::StateError("cannot load " + address);
    if (!owner) {
        AddressableAssetsUnloader::ReleaseAsset(asset);
        co_return nullptr;
    }
    LoadedAddressableAssetsReleaser(*owner).AddOrUpdateAssetCount(address, asset);
    co_return asset;
}

}  // namespace

// ---- Questions

State WorkSlot::GetMachineState() const {
    return HasSlotHandler() ? slotHandler_->machineState() : State::NULL_;
}
std::int64_t WorkSlot::GetCurrentBet() const {
    return HasSlotHandler() ? slotHandler_->GetCurrentBet() : 0;
}
std::int64_t WorkSlot::GetCurrentPayout() const {
    return HasSlotHandler() ? slotHandler_->GetCurPayout() : 0;
}
SlotMissionEndState::ID WorkSlot::GetMissionEndState() const {
    return HasSlotHandler() ? slotHandler_->GetMissionEndState() : SlotMissionEndState::ID::NULL_;
}
bool WorkSlot::IsInFreeSpinReel() const {
    return HasSlotHandler() && slotHandler_->IsInFreeSpinReel();
}
bool WorkSlot::IsInComeBossReel() const {
    return Work::slotStageInfo()->IsInComeBossReel();
}
bool WorkSlot::IsInBossBattle() const {
    return Work::slotStageInfo()->IsInBossBattle();
}
bool WorkSlot::IsSummonBossMode() const {
    return HasSlotHandler() && slotHandler_->isSummonBossMode();
}

bool WorkSlot::IsSpinning() const {
    const State state = GetMachineState();
    return state == State::SPINNING || state == State::SPIN_STOPPING;
}
bool WorkSlot::IsAttacking() const {
    const State state = GetMachineState();
    return state >= State::SPIN_FINISH && state <= State::BOSS_BATTLE_ESCAPE;
}

bool WorkSlot::IsUsingDummyComeBossReel() const {
    return !HasSlotHandler() || slotHandler_->useDummyComeBossReel();
}
bool WorkSlot::IsClosedMissionStartEffect() const {
    return HasSlotHandler() && slotHandler_->isClosedMissionStartEffect();
}
bool WorkSlot::IsLoadingBossAtlas() const {
    return IsInComeBossReel() && slotHandler_->bossBattleHandler()->IsLoadingBossAtlas();
}

// ---- Orders

void WorkSlot::Spin() {
    if (HasSlotHandler()) slotHandler_->Spin();
}
void WorkSlot::Stop() {
    if (HasSlotHandler()) slotHandler_->Stop();
}
void WorkSlot::AutoSpin(bool toAuto) {
    if (HasSlotHandler()) slotHandler_->AutoSpin(toAuto);
}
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
void WorkSlot::UpdateSlotButton() {
    if (HasSlotHandler()) slotHandler_->UpdateSlotButton();
}
void WorkSlot::ProhibitSlotButton() {
    if (HasSlotHandler()) slotHandler_->ProhibitSlotButton();
}
void WorkSlot::SetVolume(float bgmVol, float seVol) {
    if (HasSlotHandler()) slotHandler_->SetVolume(bgmVol, seVol);
}
void WorkSlot::CheckChip() {
    if (HasSlotHandler()) slotHandler_->CheckChip();
}
void WorkSlot::ConsumeGemForSpin() {
    if (HasSlotHandler()) slotHandler_->ConsumeGemForSpin(true);
}

void WorkSlot::UpdateScaleAttack() {
    if (!HasSlotHandler()) return;
    if (const auto results = slotHandler_->spinResultHandler()) results->UpdateScaleAttack();
}

void WorkSlot::RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback) {
    if (HasSlotHandler())
        slotHandler_->RequestPlayUpdate(doAddSpinResult, std::move(callback));
    else if (callback)
        callback();
}

// ---- Leaving

void WorkSlot::ChangeToLobbyScene() {
    if (HasSlotHandler()) slotHandler_->ChangeToLobbyScene(SlotUtil::GetReturnLobbySceneID());
}

void WorkSlot::ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState) {
    if (HasSlotHandler())
        slotHandler_->ChangeToLobbySceneAfterPlayEnd(endState, SlotUtil::GetReturnLobbySceneID());
}

void WorkSlot::ToOtherSceneEndPocessing(Rododivi_Name_Type::ID sceneID) {
    if (!HasSlotHandler()) return;
    const bool isFreePlay = Work::slotStageInfo()->isFreePlayMode();
    slotHandler_->ChangeToLobbySceneAfterPlayEnd(
        isFreePlay ? SlotMissionEndState::ID::NULL_ : slotHandler_->GetMissionEndState(), sceneID);
}

// ---- Summoning

void WorkSlot::RequestRerollBossWithFlag(std::function<void()> onConnect) {
    if (!HasSlotHandler()) return;
    const bool enable = !IsInFreeSpinReel() && canChangeAutoSummonOn_;
    slotHandler_->RerollBossWithFlag(enable, [work = engine::Ref(this), onConnect = std::move(onConnect)] {
        if (onConnect) onConnect();
        work->canChangeAutoSummonOn_ = false;
    });
}

void WorkSlot::RequestDisableAutoSummon(std::function<void()> onConnect) {
    if (!HasSlotHandler()) return;
    slotHandler_->DisableAutoSummon([work = engine::Ref(this), onConnect = std::move(onConnect)] {
        if (onConnect) onConnect();
        work->canChangeAutoSummonOn_ = true;
    });
}

// ---- Chips

void WorkSlot::NotifyChipWarning() {
    NotifyChipWarning(Work::chip()->GetChipInCurrentScene(), GetCurrentBet());
}

void WorkSlot::NotifyChipWarning(std::int64_t chip, std::int64_t bet) {
    constexpr std::int64_t ENOUGH = 1000;  // for a bet that costs nothing
    NotifyChipWarning(bet < 1 ? ENOUGH : chip / bet);
}

void WorkSlot::AddBufferToFreeSpinningChip(std::int64_t addedChip) {
    if (IsInFreeSpinReel()) freeSpinnigChip_ = PjSystem::SaturatedSum(freeSpinnigChip_, addedChip);
}

// ---- Pictures

engine::Task<void> WorkSlot::InitDefaultSymbolAtlasAsync(engine::Ref<engine::SceneObject> slotObject,
                                                         SlotBasicParam basic) {
    const std::string address = AddressUtility::GetSymbolAllAtlasAddress(basic);
    defaultSymbolAtlas_ = basic.isAddressable() ? co_await LoadForAsync<engine::Atlas>(slotObject, address)
                                                : ResourceManager::GetRes<engine::Atlas>(address);
}

engine::Task<void> WorkSlot::InitSymbolChangeFormAsync(engine::Ref<engine::SceneObject> slotObject,
                                                       SlotBasicParam basic) {
    if (!basic.isAddressable() || basic.isBattleSlot()) co_return;
    symbolChangeForm_ = co_await LoadForAsync<engine::SceneObject>(
        slotObject, AddressUtility::GetSymbolChangeFormAddress(basic));
}

void WorkSlot::ResetParam() {
    canChangeAutoSummonOn_ = true;
    isAutoSummon_ = isRestoreFirstAutoSummon_ = false;
    defaultSymbolAtlas_ = nullptr;
    symbolChangeForm_ = nullptr;
}

}  // namespace Kd521
