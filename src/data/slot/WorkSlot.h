// The way to the machine on the screen. Without one, questions have safe answers and orders do nothing, so
// that windows, effects and wallets need not know whether the player sits at a machine.
#pragma once

#include "core/WorkBase.h"
#include "data/slot/ISlotHandler.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/Reactive.h"
#include "engine/Task.h"

namespace engine {
class Atlas;
}

namespace Kd521 {

class WorkSlot : public WorkBase {
public:
    // --- the machine ---
    const Ref<ISlotHandler>& slotHandler() const { return slotHandler_; }
    void set_slotHandler(Ref<ISlotHandler> handler) { slotHandler_ = std::move(handler); }
    bool HasSlotHandler() const { return static_cast<bool>(slotHandler_); }

    // --- questions ---
    SlotMachineState::ID GetMachineState() const;
    std::int64_t GetCurrentBet() const;
    std::int64_t GetCurrentPayout() const;
    SlotMissionEndState::ID GetMissionEndState() const;
    bool IsInFreeSpinReel() const;
    bool IsInComeBossReel() const;
    bool IsInDefaultReel() const { return !IsInFreeSpinReel() && !IsInComeBossReel(); }
    bool IsInBossBattle() const;
    bool IsSummonBossMode() const;
    bool IsSpinning() const;
    bool IsAutoSpin() const;
    bool IsAttacking() const;  // from the end of a spin until bosses have had their turn
    bool IsUsingDummyComeBossReel() const;
    bool IsClosedMissionStartEffect() const;
    bool IsLoadingBossAtlas() const;

    // --- orders; times in seconds ---
    void Spin();
    void Stop();
    void AutoSpin(bool toAuto);
    void BGMClean();
    void BGMSmall();
    void BGMBackup(float fadeTime);
    void PlaySpinStartSE();
    void PlaySpinLoopSE(float fade);
    void StopSpinLoopSE(float fade);
    void UpdateSlotButton();
    void ProhibitSlotButton();
    void SetVolume(float bgmVol, float seVol);
    void CheckChip();
    void ConsumeGemForSpin();
    void UpdateScaleAttack();

    // Without a machine the callback runs at once.
    void RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback);

    // --- leaving ---
    void ChangeToLobbyScene();  // without telling the server
    void ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState);
    // Ends the play in whatever state it is, and goes to that scene.
    void ToOtherSceneEndPocessing(Rododivi_Name_Type::ID sceneID);

    // --- automatic summoning of bosses ---
    bool isAutoSummon() const { return isAutoSummon_; }
    void set_isAutoSummon(bool isAuto) { isAutoSummon_ = isAuto; }
    bool isRestoreFirstAutoSummon() const { return isRestoreFirstAutoSummon_; }
    void set_isRestoreFirstAutoSummon(bool isRestore) { isRestoreFirstAutoSummon_ = isRestore; }
    bool canChangeAutoSummonOn() const { return canChangeAutoSummonOn_; }
    void set_canChangeAutoSummonOn(bool canChange) { canChangeAutoSummonOn_ = canChange; }
    bool canChangeAutoSummonOff() const { return !canChangeAutoSummonOn_; }
    void RequestRerollBossWithFlag(std::function<void()> onConnect);
    void RequestDisableAutoSummon(std::function<void()> onConnect);

    // --- for how many spins the chips last ---
    void NotifyChipWarning();
    void NotifyChipWarning(std::int64_t chip, std::int64_t bet);
    void NotifyChipWarning(std::int64_t leftSpinCount) { SetWarningChipSubject_.Emit(leftSpinCount); }
    Stream<std::int64_t> ChipWarningNotifiedAsObservable() { return SetWarningChipSubject_.stream(); }

    // --- the chips that are shown during free spins ---
    Reactive<bool>& IsEndedFreeSpinReactiveProperty() { return isEndedFreeSpin_; }
    Reactive<std::int64_t>& FreeSpinnigChipReactiveProperty() { return freeSpinnigChip_; }
    void AddBufferToFreeSpinningChip(std::int64_t addedChip);

    // --- pictures of the machine's symbols; loaded when its scene starts, they go with the scene object ---
    const Ref<Atlas>& DefaultSymbolAtlas() const { return defaultSymbolAtlas_; }
    const Ref<SceneObject>& SymbolChangeForm() const { return symbolChangeForm_; }
    Task<void> InitDefaultSymbolAtlasAsync(Ref<SceneObject> slotObject, SlotBasicParam basic);
    Task<void> InitSymbolChangeFormAsync(Ref<SceneObject> slotObject, SlotBasicParam basic);

    // To be called when a play has ended.
    void ResetParam();

private:
    SlotSound* sound() const { return HasSlotHandler() ? slotHandler_->sound() : nullptr; }

    Ref<ISlotHandler> slotHandler_;
    bool isAutoSummon_ = false;
    bool isRestoreFirstAutoSummon_ = false;
    bool canChangeAutoSummonOn_ = true;
    Ref<Atlas> defaultSymbolAtlas_;
    Ref<SceneObject> symbolChangeForm_;
    Subject<std::int64_t> SetWarningChipSubject_;
    Reactive<bool> isEndedFreeSpin_{false};
    Reactive<std::int64_t> freeSpinnigChip_{0};
};

}  // namespace Kd521
