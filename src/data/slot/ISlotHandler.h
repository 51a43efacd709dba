// The machine on the screen, as the rest of the game sees it. The controller of the slot scene is one; it
// makes itself known with `Work::slot()->set_slotHandler(this)` when its scene starts.
// Most callers go through `WorkSlot`.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/JsonConverter.h"
#include "core/SceneObjectBase.h"
#include "data/Rododivi_Name_Type.h"
#include "data/mission/SlotMissionType.h"
#include "data/slot/SlotStates.h"
#include "net/ClientLogCode.h"

namespace Kd521 {

class BossBattleHandler;
class ScaleAttackSelectModel;
class ScaleCollectSelectModel;
class ScaleMissionProgressWithGemEverySpinSwitch;
class SlotSound;
class SpinResultHandler;

class ISlotHandler : public SceneObjectBase {
public:
    static constexpr std::int32_t PLAY_UPDATE_INTERVAL = 5;  // spins after which the server is told of them

    // --- what the machine is doing ---
    virtual SlotMachineState::ID machineState() const = 0;
    virtual FreeSpinState::ID freeSpinState() const = 0;
    virtual bool IsAutoSpin() const = 0;
    virtual std::int32_t leftFreeSpinCount() const = 0;
    virtual std::int32_t leftFreeSpinCountInSpining() const = 0;  // the spin under way included
    virtual std::int64_t GetCurrentBet() const = 0;               // chips that the next spin costs
    virtual std::int64_t GetCurPayout() const = 0;                // chips that the current one wins
    virtual SlotMissionEndState::ID GetMissionEndState() const = 0;
    virtual bool isSummonBossMode() const = 0;
    virtual bool useDummyComeBossReel() const = 0;  // while the real grid of a coming boss is still awaited
    virtual bool isClosedMissionStartEffect() const = 0;

    bool IsInFreeSpinReel() const {
        return freeSpinState() == FreeSpinState::ID::WAIT_TOTAL_BIGWIN ||
               freeSpinState() == FreeSpinState::ID::FREE;
    }

    // --- the machine's parts; the first three can be none ---
    virtual Ref<SpinResultHandler> spinResultHandler() = 0;
    virtual Ref<BossBattleHandler> bossBattleHandler() = 0;
    virtual SlotSound* sound() = 0;
    virtual ScaleAttackSelectModel& scaleAttackSelectModel() = 0;
    virtual ScaleCollectSelectModel& scaleCollectSelectModel() = 0;
    virtual ScaleMissionProgressWithGemEverySpinSwitch& scaleMissionProgressWithGemEverySpinSwitch() = 0;
    // Symbols that no hidden cell may show.
    virtual const std::vector<std::string>& symbolChangeBlackList() const = 0;

    // --- what the player's buttons do ---
    virtual void Spin() = 0;
    virtual void Stop() = 0;
    virtual void AutoSpin(bool toAuto) = 0;
    virtual void FastStart() = 0;
    virtual void FastEnd() = 0;
    virtual void UpdateSlotButton() = 0;
    virtual void ProhibitSlotButton() = 0;
    virtual void SetVolume(float bgmVol, float seVol) = 0;
    virtual void CheckChip() = 0;
    virtual void ConsumeGemForSpin(bool playGemConsumeEffect) = 0;

    // --- the play with the server; callbacks can be empty ---
    // Reports the spins since the last report. Without any the callback runs at once.
    virtual void RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback) = 0;
    virtual void RequestExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft,
                                               std::function<void()> onSuccess) = 0;
    virtual void RequestExtendFreeSpinWithGem(std::int64_t useGem, std::int32_t freeSpinCnt,
                                              std::function<void()> callback) = 0;
    virtual void RerollBossWithFlag(bool enable, std::function<void()> onComplete) = 0;
    virtual void DisableAutoSummon(std::function<void()> onComplete) = 0;

    // --- the way out ---
    virtual void ChangeToLobbyScene(Rododivi_Name_Type::ID sceneID) = 0;
    virtual void ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState,
                                                Rododivi_Name_Type::ID sceneID) = 0;

    // --- failures ---
    virtual void SendClientLog(ClientLogCode::ID id, const JsonConverter& log) = 0;
    virtual void DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                             const std::string& stackTrace) = 0;
    virtual void SetErrorMachineState() = 0;

    // --- missions, bosses and tools for developers, which the machines of ReelStand do without ---
    virtual bool IsAutoPlayMode() const { return false; }  // the next spin starts by itself
    // The player has bought more spins for a mission that had failed.
    virtual void ResurrectFromMissionFailed() {}
    // Items of one spin from which on collecting them sounds large, and very large.
    virtual std::int32_t middleItemCollectCount() const { return 10; }
    virtual std::int32_t bigItemCollectCount() const { return 20; }
    // Calls a boss for gems.
    virtual void OnSummonConfirm(std::function<void()> callback) {
        if (callback) callback();
    }
    virtual void OnBossBattleAttack() {}  // what the spin has collected has struck the boss
    // Grids to start from, row by row: any, one that wins free spins, and one that wins a bonus game.
    virtual std::vector<std::string> GetDebugSpinResult() { return {}; }
    virtual std::vector<std::string> GetFreeSpin3SpinResult() { return {}; }
    virtual std::vector<std::string> GetBonus3SpinResult() { return {}; }
    virtual std::string GetTemplateSpinResultExplainMessage() { return {}; }
};

}  // namespace Kd521
