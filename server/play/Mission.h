// The stages of the quest map and how far a player has come in them. The server counts a mission for itself;
// what the client says about its end only counts when both agree.
#pragma once

#include <cstdint>
#include <string>

#include "core/rules/Missions.h"
#include "server/Operation.h"
#include "server/play/Play.h"

namespace server {

struct MissionProgress {
    std::int64_t amount = 0;
    std::int64_t spins = 0;          // outside free spins
    std::int64_t extensions = 0;     // purchases of more spins
    std::int64_t extendedSpins = 0;  // spins that these purchases have brought
    std::int64_t spinsInVain = 0;    // outside free spins, since the last that has added to the amount
};

class Mission {
public:
    // Campaigns double the progress of missions, or their rewards. Stages that can be won again and again
    // take no part: they would be worth more than all gifts of the day.
    static constexpr std::int64_t CAMPAIGN_SCALE = 2;

    // The mission at that position of a stage; refuses the call when there is none.
    Mission(MasterData& data, const std::string& stage, std::int64_t index);

    const std::string& slot() const { return record_.Text("slotID"); }
    const std::string& betList() const { return record_.Text("bet"); }
    std::int64_t defaultBet() const { return record_.Int("defaultBet"); }  // with which it begins
    bool isFree() const { return record_.Bool("isFree"); }                 // its spins cost nothing
    bool canReplay() const { return canReplay_; }  // a challenge, or the end of an event: it pays every time
    // The event during which the mission can be played; empty for always.
    const std::string& event() const { return stage_.Text("eventID"); }

    // Whether the mission stands still until luck brings free spins, or a bonus game.
    bool NeedsFreeSpins() const;
    bool NeedsBonusGame() const;

    // Whether its progress can be doubled for gems.
    bool CanBeScaled() const;

    void Count(MissionProgress& progress, const Machine& machine, const PlayedSpin& spin) const;
    // How many times the progress of a spin counts: once, unless it was dealt with a "bonusProgress".
    std::int64_t BonusScale(const PlayedSpin& spin) const;
    bool IsReached(const MissionProgress& progress) const;
    // Spins that are left; none without a limit.
    std::optional<std::int64_t> SpinsLeft(const MissionProgress& progress) const;
    const RewardItems& rewards() const { return stage_.Items("rewards"); }
    // How many times the chips and gems of the rewards are paid at that time.
    std::int64_t RewardScale(MasterData& data, std::int64_t time) const;
    // The card that the stage gives beside its rewards; empty for none.
    std::string card() const { return Fields(stage_.Items("missions").front()).Text("rewardCard"); }

private:
    rules::MissionType type() const;

    Fields stage_;
    Fields record_;
    bool canReplay_ = false;
};

// The same rewards, with `scale` times the chips and gems.
RewardItems Multiplied(const RewardItems& rewards, std::int64_t scale);

Fields FindStage(MasterData& data, const std::string& stage);
// The mission that is played; none in free play.
std::optional<Mission> MissionOf(MasterData& data, const Play& play);
// The first stage that the player has not cleared, on the map of the event or the quest's own.
std::string NextStage(Call& call, const std::string& event);

MissionProgress LoadProgress(Call& call, const std::string& stage, const std::string& slot);
void SaveProgress(Call& call, const std::string& stage, const std::string& slot,
                  const MissionProgress& progress);
void ClearStage(Call& call, const std::string& stage);
// For stages to whose machines nobody can come back. What waits there goes into the gift box: the reward of a
// mission that was complete when the player left, and the wins of free spins or a bonus game that are left.
void PayWhatIsLeft(Call& call, const std::string& stage);
// The progress in all missions of the stage that the player has begun, by machine.
JsonValue ProgressRecords(Call& call, const std::string& stage);

}  // namespace server
