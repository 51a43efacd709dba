// A play without a screen: at a scripted server, on a machine that only notes what it is told.
#pragma once

#include "battle/BossBattleHandler.h"
#include "battle/ScaleSelectModels.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/reels/SpinResultHandler.h"
#include "tests/data/DataTest.h"

namespace Kd521 {

// Stands in for the slot machine wherever tested code asks for an ISlotHandler. Its getters answer
// from public fields that a test fills or with fixed quiet values, and a part of its commands adds
// a word to orders in place of acting. SlotTest::Sit obtains one, registers it with Work::slot()
// and returns it, so the test and the tested code share one object. A test sets the fields, runs
// the code and then reads orders. Callbacks that are answered at all run before the method
// returns, so no frame has to pass for them.
class TestSlotHandler : public ISlotHandler {
public:
    // --- what it answers ---
    SlotMachineState::ID state = SlotMachineState::ID::IDLE;
    FreeSpinState::ID freeSpin = FreeSpinState::ID::NORMAL;
    std::int64_t bet = 0;
    Ref<BossBattleHandler> battle;
    ScaleAttackSelectModel scaleAttack;
    ScaleCollectSelectModel scaleCollect;
    ScaleMissionProgressWithGemEverySpinSwitch gemSwitch;
    std::vector<std::string> blackList;

    // Entries stand in the order of the calls, and nothing here clears them, so a test of a second
    // step has to clear the list or count from the earlier entries. Methods with empty bodies
    // leave no trace in it.
    std::vector<std::string> orders;  // what it was told

    SlotMachineState::ID machineState() const override { return state; }
    FreeSpinState::ID freeSpinState() const override { return freeSpin; }
    bool IsAutoSpin() const override { return false; }
    std::int32_t leftFreeSpinCount() const override { return 0; }
    std::int32_t leftFreeSpinCountInSpining() const override { return 0; }
    std::int64_t GetCurrentBet() const override { return bet; }
    std::int64_t GetCurPayout() const override { return 0; }
    SlotMissionEndState::ID GetMissionEndState() const override { return SlotMissionEndState::ID::TIME_OUT; }
    bool isSummonBossMode() const override { return false; }
    bool useDummyComeBossReel() const override { return false; }
    bool isClosedMissionStartEffect() const override { return false; }

    Ref<SpinResultHandler> spinResultHandler() override { return nullptr; }
    Ref<BossBattleHandler> bossBattleHandler() override { return battle; }
    SlotSound* sound() override { return nullptr; }
    // The models are handed out by reference: what the tested code changes in them stays in this
    // object, where the test can read it.
    ScaleAttackSelectModel& scaleAttackSelectModel() override { return scaleAttack; }
    ScaleCollectSelectModel& scaleCollectSelectModel() override { return scaleCollect; }
    ScaleMissionProgressWithGemEverySpinSwitch& scaleMissionProgressWithGemEverySpinSwitch() override {
        return gemSwitch;
    }
    const std::vector<std::string>& symbolChangeBlackList() const override { return blackList; }

    void Spin() override { orders.emplace_back("spin"); }
    void Stop() override { orders.emplace_back("stop"); }
    void AutoSpin(bool toAuto) override { orders.emplace_back(toAuto ? "auto" : "by hand"); }
    void FastStart() override {}
    void FastEnd() override {}
    void UpdateSlotButton() override {}
    void ProhibitSlotButton() override {}
    void SetVolume(float bgmVol, float seVol) override {}
    void CheckChip() override {}
    void ConsumeGemForSpin(bool playGemConsumeEffect) override {}

    // Answers at once, as if the server had already replied. An empty callback is allowed, and the
    // call is not noted in orders.
    void RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback) override {
        if (callback) callback();
    }
    // Both requests for an extension drop their callbacks, so code that waits for an answer goes
    // on waiting.
    void RequestExtendSpinsLeftWithGem(std::int64_t useGem, std::int32_t obtainedSpinsLeft,
                                       std::function<void()> onSuccess) override {}
    void RequestExtendFreeSpinWithGem(std::int64_t useGem, std::int32_t freeSpinCnt,
                                      std::function<void()> callback) override {}
    // The note is written before the callback runs, so orders caused by the callback come after
    // it. A callback is required here, since calling an empty std::function throws.
    void RerollBossWithFlag(bool enable, std::function<void()> onComplete) override {
        orders.emplace_back(enable ? "reroll" : "reroll by hand");
        onComplete();
    }
    void DisableAutoSummon(std::function<void()> onComplete) override { onComplete(); }
    void ChangeToLobbyScene(Rododivi_Name_Type::ID sceneID) override {
        orders.push_back("to " + std::string(Rododivi_Name_Type::ID_TO_NAME(sceneID)));
    }
    void ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID endState,
                                        Rododivi_Name_Type::ID sceneID) override {
        // Notes how the play ended but not the scene that follows, which a test therefore can't
        // check through orders.
        orders.push_back("end as " + std::string(SlotMissionEndState::ID_TO_NAME(endState)));
    }
    void SendClientLog(ClientLogCode::ID id, const JsonConverter& log) override {}
    void DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                     const std::string& stackTrace) override {}
    // From here on machineState() answers ERROR, until the test sets another state.
    void SetErrorMachineState() override { state = SlotMachineState::ID::ERROR; }
};

class SlotTest : public DataTest {
protected:
    // Has to run before the tested code asks Work::slot() for its handler.
    Ref<TestSlotHandler> Sit() {
        const auto machine = Add<TestSlotHandler>();
        Work::slot()->set_slotHandler(machine);
        return machine;
    }
    static WorkSlotStageInfo& Stage() { return *Work::slotStageInfo(); }
    static SlotResults& Results() { return *Work::slotStageInfo()->slotResults(); }
};

}  // namespace Kd521
