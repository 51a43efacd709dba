// The missions of the stages: what a play adds to them, and what a cleared stage pays.
#include "server/play/Mission.h"

#include <set>

#include "core/rules/Missions.h"
#include "server/Calendar.h"
#include "server/EventStages.h"
#include "server/Wallet.h"
#include "server/topics/Untold.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

enum EndState : std::int64_t { COMPLETE = 1, TIME_OUT = 2 };

// ---- Twice the progress, for a gem with every spin

bool IsScaled(Call& call, const Play& play) {
    const auto mission = MissionOf(call.world.data, play);
    return mission && mission->CanBeScaled() &&
           call.world.database.Has(
               "SELECT 1 FROM scaled_mission WHERE account = ? AND stage = ? AND slot = ?", call.account.id,
               play.stage, play.slot);
}

JsonValue ScaleForGems(Call& call) {
    const Play play = OpenPlay(call);
    const auto mission = MissionOf(call.world.data, play);
    const bool isOn = call.param.Bool("enable");
    if (isOn && (!mission || !mission->CanBeScaled())) throw Refusal{ErrorCode::InvalidRequest};
    call.world.database.Run(
        isOn ? "INSERT OR IGNORE INTO scaled_mission (account, stage, slot) VALUES (?, ?, ?)"
             : "DELETE FROM scaled_mission WHERE account = ? AND stage = ? AND slot = ?",
        call.account.id, play.stage, play.slot);
    return Record();
}

// An interrupted play keeps its doubled progress, a new one begins without it.
void TellScale(Call& call, Play& play, JsonValue& answer) {
    if (JsonValue* const inherited = answer.entries()->Find("inheritSlotPlayParams")) {
        inherited->entries()->Put("enableScaleMissionProgressWithGemEverySpin", IsScaled(call, play));
    } else {
        call.world.database.Run("DELETE FROM scaled_mission WHERE account = ? AND stage = ? AND slot = ?",
                                call.account.id, play.stage, play.slot);
    }
}

void TakeGem(Call& call, Play& play, PlayedSpin& spin) {
    if (!spin.isFree && spin.reels != "COME_BOSS" && IsScaled(call, play)) ++spin.gems;
}

// ---- Campaigns

// A spin counts twice that was dealt while the campaign runs, also when it is played later. Missions of
// events take no part: what they collect wins prizes.
void DealBonusProgress(Call& call, Play& play, JsonValue& result) {
    const auto mission = MissionOf(call.world.data, play);
    if (!mission || !mission->event().empty() || mission->canReplay() ||
        Fields(result).Has("bonusProgress") ||
        !IsEventOpen(call.world.data, "EVT_ID_MISSION_PROGRESS_2X", call.now)) {
        return;
    }
    constexpr std::int64_t LIMITED_TIME_FREE_CAMPAIGN = 1;
    result.entries()->Put("bonusProgress", Record({{"type", LIMITED_TIME_FREE_CAMPAIGN},
                                                   {"progressScale", Mission::CAMPAIGN_SCALE}}));
}

// ---- Counting

void CountMission(Call& call, Play& play, const std::vector<PlayedSpin>& spins) {
    const auto mission = MissionOf(call.world.data, play);
    if (!mission) return;
    MissionProgress progress = LoadProgress(call, play.stage, play.slot);
    const bool isScaled = IsScaled(call, play);
    for (const PlayedSpin& spin : spins) {
        const std::int64_t before = progress.amount;
        mission->Count(progress, spin.machine, spin);
        const std::int64_t forGems = isScaled ? rules::GemProgressScale(spin.collected.has_value()) : 1;
        progress.amount = before + (progress.amount - before) * forGems * mission->BonusScale(spin);
    }
    SaveProgress(call, play.stage, play.slot, progress);
}

// ---- The end

void CountStage(Call& call, const std::string& event) {
    if (event.empty())
        ++call.account.stage;
    else
        EventStages(call, event).Clear();
}

// If the game is closed before the reward's window has opened, the lobby shows the reward as a gift.
void KeepAsGift(Call& call, const RewardItems& rewards) {
    for (const JsonValue& reward : rewards) {
        const Fields row(reward);
        if (CategoryOf(row) != CHIP && CategoryOf(row) != GEM) continue;
        KeepUntoldAfterPlay(call, "specialGift",
                            Record({{"sendDate", call.now},
                                    {"senderType", FROM_GAME},
                                    {"cate", CategoryOf(row)},
                                    {"itemID", row.Text("id")},
                                    {"num", row.Int("num")}}));
    }
}

JsonValue Reward(Call& call, const std::string& stage, const Mission& mission) {
    const std::int64_t scale = mission.RewardScale(call.world.data, call.now);
    const RewardItems rewards = Multiplied(mission.rewards(), scale);
    Credit(call, rewards);
    KeepAsGift(call, rewards);
    if (const std::string card = mission.card(); !card.empty()) {
        Credit(call, CARD, card, 1);
    }
    return Record({
        {"stageID", stage},
        {"reward", Record({
                       {"rewardItems", List(mission.rewards())},
                       {"bonusScaleAppliedRewardItems", List(rewards)},
                       {"campaignBonusScale", scale},
                       {"totalBonusScale", scale},
                   })},
    });
}

// Challenges wait behind the last stage of the quest. The last stage of an event is none: it stays the next
// one for ever.
bool IsOpenChallenge(Call& call, const Mission& mission) {
    return mission.canReplay() && mission.event().empty() &&
           call.account.stage >= call.world.data.Parameter("NORMAL_LOBBY_STAGE_COUNT");
}

// A new round of an event pays for the last one itself.
void PayWhatEndedEventsOwe(Call& call, JsonValue&) {
    std::set<std::string> stages;
    {
        auto rows = call.world.database.Query(
            R"(SELECT stage FROM play WHERE account = ?1 AND stage LIKE 'E%'
               UNION SELECT stage FROM mission WHERE account = ?1 AND stage LIKE 'E%')",
            call.account.id);
        while (rows.Next()) stages.insert(rows.Text(0));
    }
    for (const std::string& stage : stages) {
        const std::string event = call.world.data.Find("stage/stageData", "stageID", stage).Text("eventID");
        if (!IsOpen(call.world.data, event, call.now)) PayWhatIsLeft(call, stage);
    }
}

void EndMission(Call& call, Play& play, JsonValue& answer) {
    const auto mission = MissionOf(call.world.data, play);
    if (!mission) return;
    // The phone may have slept beyond the event. Between two rounds no stage is next, and the coming login
    // pays. A new round pays as soon as it is asked for, and leaves no progress.
    const std::string next = NextStage(call, mission->event());
    const bool isReached = mission->IsReached(LoadProgress(call, play.stage, play.slot));
    const std::int64_t state = call.param.Int("missionState");
    if (state == COMPLETE && isReached && !next.empty()) {
        // A stage that was cleared elsewhere meanwhile pays no more, unless it is a challenge.
        const bool isNext = play.stage == next;
        if (isNext || IsOpenChallenge(call, *mission)) {
            answer.entries()->Put("missionClearReport", Reward(call, play.stage, *mission));
        }
        if (isNext) CountStage(call, mission->event());
        ClearStage(call, play.stage);
        if (isNext && !mission->canReplay()) PayWhatIsLeft(call, play.stage);
    } else if (state == TIME_OUT && !isReached) {  // the last spin may have won a bonus game
        SaveProgress(call, play.stage, play.slot, {});
    }
}

// ---- More spins for gems

JsonValue ExtendSpinsLeft(Call& call) {
    const Play play = OpenPlay(call);
    const auto mission = MissionOf(call.world.data, play);
    MissionProgress progress = LoadProgress(call, play.stage, play.slot);
    const auto left = mission ? mission->SpinsLeft(progress) : std::nullopt;
    if (!left || !IsOpen(call.world.data, mission->event(), call.now))
        throw Refusal{ErrorCode::InvalidRequest};

    const Fields row =
        ExtensionRow(call.world.data, "stage/spinsLeftExtensionParam_001", progress.extensions);
    const char* const price = *left > 0 ? "requireGemWhenEnoughSpinsLeft" : "requireGemWhenNoSpinsLeft";
    if (!PayGems(call.account, row.Int(price))) throw Refusal{ErrorCode::InvalidRequest};
    ++progress.extensions;
    progress.extendedSpins += row.Int("obtainedSpin");
    SaveProgress(call, play.stage, play.slot, progress);
    return Record({
        {"user", UserRecord(call)},
        {"totalExtendedSpinsLeft", progress.extendedSpins},
        {"spinsLeftExtensionCount", progress.extensions},
    });
}

// ---- Stages

JsonValue GetStageProgress(Call& call) {
    return ProgressRecords(call, call.param.Text("id"));
}

// Whoever asks for the next stage has seen what the last one has paid.
JsonValue GetStageInfo(Call& call) {
    ForgetUntold(call, "specialGift");
    const std::string& id = call.param.Text("id");
    const Fields stage = FindStage(call.world.data, id);
    std::vector<JsonValue> plays;
    for (const Play& play : PlaysOf(call, id)) {
        plays.push_back(
            Record({{"lastPlayID", play.id}, {"machineID", play.slot}, {"isFreeSpin", play.freeSpins > 0}}));
    }
    return Record({
        {"title", stage.Text("title")},
        {"stageParam", stage.record()},
        {"missionProgress", ProgressRecords(call, id)},
        {"plays", List(std::move(plays))},
    });
}

void DescribeStage(Call& call, JsonValue& user) {
    user.entries()->Put("stage", call.account.stage);
}

}  // namespace

Topic MissionTopic() {
    return {
        {
            {35, "GET_STAGE_MISSION_PROGRESS", GetStageProgress},
            {41, "EXTEND_SPINS_LEFT_WITH_GEM", ExtendSpinsLeft, Operation::Is::Transaction},
            {52, "ENABLE_SCALE_MISSION_PROGRESS_WITH_GEM_EVERY_SPIN", ScaleForGems},
            {90, "GET_STAGE_INFO", GetStageInfo},
        },
        {R"(CREATE TABLE IF NOT EXISTS mission (account INTEGER REFERENCES account, stage TEXT, slot TEXT,
            amount INTEGER, spins INTEGER, extensions INTEGER, extended_spins INTEGER, spins_in_vain INTEGER,
            PRIMARY KEY (account, stage, slot)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS scaled_mission (account INTEGER REFERENCES account, stage TEXT,
            slot TEXT, PRIMARY KEY (account, stage, slot)) WITHOUT ROWID)"},
        {.user = DescribeStage,
         .login = PayWhatEndedEventsOwe,
         .start = TellScale,
         .dealt = DealBonusProgress,
         .spin = TakeGem,
         .count = CountMission,
         .end = EndMission},
    };
}

}  // namespace server
