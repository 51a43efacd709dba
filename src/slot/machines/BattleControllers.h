// The controllers of battle machines, on which the player fights bosses.
#pragma once

#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// Every spin takes hit points from the boss, and brings it nearer to its escape.
class SlotHandlerBossBattle : public SlotHandler {
public:
    using SlotHandler::SendClientLog;
    // These overrides would hide the other overloads of the base; the using line above keeps them
    // callable on a battle machine.
    void SendClientLog(ClientLogCode::ID id, const JsonConverter& log) override;
    void SendClientLog(ClientLogCode::ID id) override;
    void SendExceptionClientLog(ClientLogCode::ID id, const std::string& className,
                                const std::string& logString, const std::string& stackTrace) override;

    std::vector<std::string> GetFreeSpin3SpinResult() override { return {"1,3,4,5", "1,6,5,4", "1,3,4,5"}; }
    std::vector<std::string> GetBonus3SpinResult() override { return {"", "", ""}; }

protected:
    Task<void> InitUIAsync() override;
    void OnExtendFreeSpinWithGem(const Action& callback,
                                 const ExtendFreeSpinWithGemResponseParam& res) override;
    using SlotHandler::CheckHighRollerEnd;
    // Hides the base overload that takes a spin result, which the body of this one calls; the
    // using line above brings it back.
    bool CheckHighRollerEnd() override;
    void UpdatePerformance() override;
    void UpdateSpinFinish() override;
    // Replaces the base sequence instead of extending it.
    void PrepareToStart(bool playGemConsumeEffect) override;
    Task<void> OnCloseMissionStartAsync() override;

private:
    Task<void> InitBossBattleAsync();
    void MoveMissionAside();
};

class SlotHandlerDesertBattle01 : public SlotHandlerBossBattle {
public:
    // Also holds for the hunter and ocean machines, which derive from this class and do not
    // override it.
    std::vector<std::string> GetDebugSpinResult() override { return {"18,18,18,3", "4,5,6,7", "5,6,7,8"}; }
};

// Battle machines whose free spins begin and end in fog.
class SlotHandlerHunterBattle01 : public SlotHandlerDesertBattle01 {
protected:
    void PerformFreeSpinStartEffect() override;
    void PerformFreeSpinEndEffect() override;
};
// Adds nothing of its own; the separate type lets the machine be registered under its own name.
class SlotHandlerOceanBattle01 : public SlotHandlerHunterBattle01 {};

// Battle machines whose bosses stand for other players.
class SlotHandlerBossBattleTarget : public SlotHandlerBossBattle {
public:
    // Shared by the three machines at the end, which take over everything from this class.
    std::vector<std::string> GetDebugSpinResult() override { return {"3,3,3,3", "4,5,6,7", "4,4,4,8"}; }

protected:
    void SlotPanelStart(std::int32_t reachStart, std::int32_t reachEnd) override;
    Task<void> OnCloseMissionStartAsync() override;

private:
    static constexpr const char* GUIDE_PATH = "Scene/Casino000/Prefab/Tutorial/MultipleAttackGuide.prefab";

    void ShowScaleAttackGuide(const Callback<>& onClose);
    // Names the base version on purpose: the override would open the guide again while the stage
    // has no progress. A plain callback cannot await the task, so StartGuarded runs it.
    void GoOnAfterGuide() { StartGuarded(SlotHandlerBossBattle::OnCloseMissionStartAsync()); }
};
class SlotHandlerAssassinBattle01 : public SlotHandlerBossBattleTarget {};
class SlotHandlerFertilityBattle01 : public SlotHandlerBossBattleTarget {};
class SlotHandlerPiratesBattle01 : public SlotHandlerBossBattleTarget {};

}  // namespace Kd521
