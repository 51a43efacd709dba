// A machine without the rest of its scene: for whoever draws, tunes or tests its reels.
//
//     ./play --scene Reels
//
// It deals the spins itself, by the rules of the local server, and costs nothing.
#pragma once

#include <map>

#include "battle/ScaleSelectModels.h"
#include "data/slot/ISlotHandler.h"
#include "engine/device/Storage.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "server/GameServer.h"
#include "server/play/Machine.h"
#include "slot/SlotSound.h"
#include "slot/reels/SlotPanel.h"
#include "slot/reels/SpinResultHandler.h"

namespace game {

using namespace Kd521;

// Stands in for the slot scene wherever the game asks for an ISlotHandler. Spins, results and
// sound are real; bets, missions, bosses and gems get fixed answers or empty methods, so that the
// reels run without them.
class ReelStand : public ISlotHandler {
public:
    // --- the machine on the stand; none while it is being put there ---
    void ShowMachine(const std::string& slotID);
    // Goes through machines_ in order and begins again after the last.
    void ShowNextMachine();
    // Null from the start of ShowMachine until the machine is ready, so check it before use.
    const Ref<SlotPanel>& panel() const { return panel_; }
    // Needs a machine that has been shown before. While the next one loads, it is still the last
    // one.
    const server::Machine& machine() const { return *machine_; }

    // --- spins: what a player can do, and one on a given grid ---
    void Spin() override { Spin(machine_->Draw("DEFAULT", machine_->DrawRate(random_), random_), false); }
    // A name without overloads, under which templates can call the spin.
    void SpinNormally() { Spin(); }
    void SpinFast() { Spin(machine_->Draw("DEFAULT", machine_->DrawRate(random_), random_), true); }
    // Plays a given result instead of a drawn one, such as a grid that a test wants to see. It
    // does nothing while the reels turn or no machine is ready.
    void Spin(const server::Spin& spin, bool isFast);
    void Stop() override;

    const SlotGrid& grid() const { return grid_; }     // of the last spin
    bool isRevealing() const { return isRevealing_; }  // whether that one has something to reveal

    // --- the rest of what the game expects of a machine ---
    SlotMachineState::ID machineState() const override { return SlotMachineState::ID::IDLE; }
    // Spin also passes this state to CreateResult, so each spin is worked out as a normal one.
    FreeSpinState::ID freeSpinState() const override { return FreeSpinState::ID::NORMAL; }
    bool IsAutoSpin() const override { return false; }
    std::int32_t leftFreeSpinCount() const override { return 0; }
    std::int32_t leftFreeSpinCountInSpining() const override { return 0; }
    // No bet and no payout, as the stand keeps no balance.
    std::int64_t GetCurrentBet() const override { return 0; }
    std::int64_t GetCurPayout() const override { return 0; }
    SlotMissionEndState::ID GetMissionEndState() const override { return SlotMissionEndState::ID::NULL_; }
    bool isSummonBossMode() const override { return false; }
    bool useDummyComeBossReel() const override { return false; }
    bool isClosedMissionStartEffect() const override { return false; }
    // Null until the first machine area has been created; a new one replaces it with each machine.
    Ref<SpinResultHandler> spinResultHandler() override { return results_; }
    // There are no boss battles here, so callers get null.
    Ref<BossBattleHandler> bossBattleHandler() override { return nullptr; }
    SlotSound* sound() override { return &sound_; }
    ScaleAttackSelectModel& scaleAttackSelectModel() override { return scaleAttack_; }
    ScaleCollectSelectModel& scaleCollectSelectModel() override { return scaleCollect_; }
    ScaleMissionProgressWithGemEverySpinSwitch& scaleMissionProgressWithGemEverySpinSwitch() override {
        return gemSwitch_;
    }
    const std::vector<std::string>& symbolChangeBlackList() const override { return blackList_; }
    void AutoSpin(bool toAuto) override {}
    void FastStart() override {}
    void FastEnd() override {}
    void UpdateSlotButton() override {}
    void ProhibitSlotButton() override {}
    void SetVolume(float bgmVol, float seVol) override {}
    void CheckChip() override {}
    void ConsumeGemForSpin(bool playGemConsumeEffect) override {}
    // The callbacks of these requests are dropped without being called, so nothing that waits for
    // one goes on.
    void RequestPlayUpdate(bool doAddSpinResult, std::function<void()> callback) override {}
    void RequestExtendSpinsLeftWithGem(std::int64_t, std::int32_t, std::function<void()>) override {}
    void RequestExtendFreeSpinWithGem(std::int64_t, std::int32_t, std::function<void()>) override {}
    void RerollBossWithFlag(bool enable, std::function<void()> onComplete) override {}
    void DisableAutoSummon(std::function<void()> onComplete) override {}
    void ChangeToLobbyScene(Rododivi_Name_Type::ID sceneID) override {}
    void ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID, Rododivi_Name_Type::ID) override {}
    void SendClientLog(ClientLogCode::ID id, const JsonConverter& log) override;
    void DisplayErrorWindowException(const std::string& className, const std::string& logString,
                                     const std::string& stackTrace) override;
    void SetErrorMachineState() override {}

protected:
    void OnCreate() override;
    // Puts the first machine up once OnCreate has filled the tables and all_.
    void OnStart() override { ShowNextMachine(); }
    void OnRemove() override;

private:
    void LoadTable(const std::string& path, const std::filesystem::path& folder);
    Task<void> ShowMachineAsync(std::string slotID);
    void StartSpin(bool isFast);
    Task<void> PresentAsync();
    CellList WinningCells(const std::vector<std::int32_t>& payLine) const;

    // Optional because its options are only known in OnCreate.
    std::optional<server::GameServer> server_;
    // The slotIDs to go through, from the template. Each needs a row in the machine table, or
    // showing it throws.
    std::vector<std::string> machines_;
    // The parent of the loaded machine area. ShowMachine destroys its first child, so nothing else
    // should stand there first.
    ObjectRef area_;
    // Counts up without end; ShowNextMachine takes the remainder.
    std::size_t next_ = 0;
    // Belongs to the load that is under way, and is replaced by each ShowMachine.
    Cancellation load_;

    Ref<SlotPanel> panel_;
    Ref<SpinResultHandler> results_;
    // Shared with all_, and set just before panel_.
    std::shared_ptr<const server::Machine> machine_;
    std::map<std::string, std::shared_ptr<const server::Machine>> all_;
    // Both the rate and the grid of a spin are drawn from this one generator, so an extra draw
    // changes the spins that follow.
    Random random_{1};
    SlotGrid grid_;
    // The number of the current spin, by which PresentAsync notices that it is out of date.
    std::int32_t spins_ = 0;
    bool isRevealing_ = false;

    SlotSound sound_;
    ScaleAttackSelectModel scaleAttack_;
    ScaleCollectSelectModel scaleCollect_;
    ScaleMissionProgressWithGemEverySpinSwitch gemSwitch_;
    // Goes to the panel's Init, and to game code that asks the handler.
    std::vector<std::string> blackList_{"BONUS", "SCATTER", "WILD"};

    TEMPLATE_FIELDS(ReelStand, machines_, area_)
    TEMPLATE_OPERATIONS(ReelStand, Stop, SpinFast, SpinNormally, ShowNextMachine)
};

}  // namespace game
