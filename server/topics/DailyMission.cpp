// Small missions that are new each day. The client tells what it has counted; wins and completed missions the
// server counts itself.
#include <fmt/chrono.h>

#include "server/Calendar.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/play/Play.h"
#include "server/topics/Puzzle.h"

namespace server {
namespace {

constexpr std::string_view WINS = "PAYOUT_CHIP", MISSIONS = "COMPLETE_DAILY_MISSIONS";

struct DailyMission {
    std::int64_t index;
    Fields row;
    std::int64_t progress = 0;
    bool isRewarded = false;

    const std::string& id() const { return row.Text("dailyMissionID"); }
    bool Counts(std::string_view type) const { return row.Text("missionType") == type; }
    bool isCleared() const { return progress >= row.Int("requiredNum"); }
};

std::string DateID(std::int64_t day) {
    return fmt::format("{:%Y%m%d}", fmt::gmtime(static_cast<std::time_t>(day * DAY / 1000)));
}

// Whether an event runs from the day's first moment to its last: missions that need one are dealt for a whole
// day.
bool HasEvent(Call& call, std::int64_t day) {
    const auto event = CurrentStageEvent(call.world.data, day * DAY);
    return event && event->round.span.end >= (day + 1) * DAY;
}

// Whether the player can win a puzzle piece on that day of an event. Whoever wins the last one keeps the
// mission for it.
bool HasPieces(Call& call, std::int64_t day, const std::vector<Fields>& rows) {
    const auto isDealtAlready = [&](const Fields& row) {
        return row.Text("while") == "PIECES" &&
               call.world.database.Number(
                   "SELECT count(*) FROM daily_mission WHERE account = ? AND day = ? AND id = ?",
                   call.account.id, day, row.Text("dailyMissionID")) > 0;
    };
    return !HasWholePuzzle(call) || std::ranges::any_of(rows, isDealtAlready);
}

JsonValue RecordOf(const DailyMission& mission) {
    return Record({
        {"index", mission.index},
        {"dailyMissionID", mission.id()},
        {"missionType", mission.row.Text("missionType")},
        {"messageID", mission.row.Text("messageID")},
        {"rewarded", mission.isRewarded},
        {"requiredNum", mission.row.Int("requiredNum")},
        {"rewardChips", mission.row.Int("rewardChips")},
        {"rewardGems", mission.row.Int("rewardGems")},
        {"cleared", mission.isCleared()},
        {"progress", mission.progress},
        {"isSuccess", true},
    });
}

// A mission with a slip in its row is dealt to nobody. The others come all the same.
std::vector<Fields> ReadableRows(Call& call) {
    std::vector<Fields> rows = call.world.data.Rows("mission/dailyMission");
    std::erase_if(rows, [&](const Fields& row) {
        return !RunApart(call, [&] {
            row.Int("set");
            row.Text("while");
            RecordOf({.index = 0, .row = row});
        });
    });
    return rows;
}

std::vector<DailyMission> MissionsOf(Call& call, std::int64_t day) {
    const std::vector<Fields> rows = ReadableRows(call);
    std::int64_t sets = 1;
    for (const Fields& row : rows) sets = std::max(sets, row.Int("set") + 1);

    const bool hasEvent = HasEvent(call, day), hasPieces = hasEvent && HasPieces(call, day, rows);
    const auto isDealt = [&](const std::string& wanted) {
        return wanted.empty() || wanted == (hasEvent ? "EVENT" : "NO_EVENT") ||
               wanted == (hasPieces ? "PIECES" : "NO_PIECES");
    };
    std::vector<DailyMission> missions;
    for (const Fields& row : rows) {
        if (row.Int("set") == day % sets && isDealt(row.Text("while")))
            missions.push_back({std::ssize(missions), row});
    }
    for (DailyMission& mission : missions) {
        auto known = call.world.database.Query(
            "SELECT progress, rewarded FROM daily_mission WHERE account = ? AND day = ? AND id = ?",
            call.account.id, day, mission.id());
        if (!known.Next()) continue;
        mission.progress = known.Int(0);
        mission.isRewarded = known.Int(1) != 0;
    }
    return missions;
}

std::vector<DailyMission> MissionsOfToday(Call& call) {
    return MissionsOf(call, call.now / DAY);
}

void Save(Call& call, std::int64_t day, const DailyMission& mission) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO daily_mission (account, day, id, progress, rewarded)
            VALUES (?, ?, ?, ?, ?))",
        call.account.id, day, mission.id(), mission.progress, std::int64_t{mission.isRewarded});
}

void Save(Call& call, std::vector<DailyMission>& missions) {
    const auto cleared = std::ranges::count_if(
        missions, [](const auto& one) { return one.isCleared() && !one.Counts(MISSIONS); });
    for (DailyMission& mission : missions) {
        if (mission.Counts(MISSIONS)) mission.progress = cleared;
        mission.progress = std::min(mission.progress, mission.row.Int("requiredNum"));
        Save(call, call.now / DAY, mission);
    }
}

// ---- The end of a day

void PutIntoGiftBox(Call& call, const DailyMission& mission) {
    constexpr const char* MESSAGE = "MSG_ID_GAME_DAILY_MISSIONS";
    const std::int64_t chips = mission.row.Int("rewardChips"), gems = mission.row.Int("rewardGems");
    if (chips > 0) GiveByGame(call, CHIP, "ITEM_FCHIP", chips, MESSAGE);
    if (gems > 0) GiveByGame(call, GEM, "ITEM_FGEM", gems, MESSAGE);
}

// Completed missions of earlier days without their reward, each with its day. The table may deal others for
// that day by now.
std::vector<std::pair<std::int64_t, DailyMission>> FindUnpaid(Call& call, std::int64_t today) {
    std::vector<std::pair<std::int64_t, DailyMission>> unpaid;
    auto known = call.world.database.Query(
        "SELECT day, id, progress FROM daily_mission WHERE account = ? AND day < ? AND rewarded = 0",
        call.account.id, today);
    while (known.Next()) {
        const Fields row = call.world.data.Find("mission/dailyMission", "dailyMissionID", known.Text(1));
        const DailyMission mission{.index = 0, .row = row, .progress = known.Int(2)};
        if (row && mission.isCleared()) unpaid.emplace_back(known.Int(0), mission);
    }
    return unpaid;
}

// Puts the rewards of completed missions of earlier days into the gift box. Yesterday's rows are kept in case
// the clock goes back over midnight.
void CloseEarlierDays(Call& call) {
    const std::int64_t today = call.now / DAY;
    for (auto& [day, mission] : FindUnpaid(call, today)) {
        mission.isRewarded = true;
        PutIntoGiftBox(call, mission);
        Save(call, day, mission);
    }
    call.world.database.Run("DELETE FROM daily_mission WHERE account = ? AND day < ?", call.account.id,
                            today - 1);
}

// Clients ask for the daily missions once the lobby has handed out what waited for the player.
JsonValue GetDailyMissions(Call& call) {
    RunHooks(call, &Topic::Hooks::arrived);
    RunApart(call, [&] { CloseEarlierDays(call); });
    std::vector<DailyMission> missions = MissionsOfToday(call);
    Save(call, missions);
    std::vector<JsonValue> records;
    for (const DailyMission& mission : missions) records.push_back(RecordOf(mission));
    const std::int64_t day = call.now / DAY;
    return Record(
        {{"dailyMissions", List(std::move(records))}, {"dateID", DateID(day)}, {"limit", (day + 1) * DAY}});
}

// ---- Counting

JsonValue Achieve(Call& call) {
    std::vector<DailyMission> missions = MissionsOfToday(call);
    const auto find = [&](const Fields& sent) {
        return std::ranges::find(missions, sent.Text("dailyMissionID"), &DailyMission::id);
    };
    const std::vector<JsonValue>& sent = call.param.Items("params");
    for (const JsonValue& entry : sent) {
        const auto mission = find(Fields(entry));
        if (mission == missions.end() || mission->Counts(WINS) || mission->Counts(MISSIONS)) continue;
        const std::int64_t missing = mission->row.Int("requiredNum") - mission->progress;
        mission->progress += std::clamp<std::int64_t>(Fields(entry).Int("add"), 0, missing);
    }
    Save(call, missions);

    std::vector<JsonValue> answer;
    for (const JsonValue& entry : sent) {
        const auto mission = find(Fields(entry));
        answer.push_back(mission == missions.end() ? Record({{"isSuccess", false}}) : RecordOf(*mission));
    }
    return Record({{"achievementList", List(std::move(answer))}});
}

// Wins count from the stage on which the game opens daily missions: before, the client counts nothing for
// them either.
void CountWins(Call& call, Play&, const std::vector<PlayedSpin>& spins) {
    if (call.account.stage < call.world.data.Parameter("TUTORIAL_STAGE_COUNT")) return;
    std::int64_t won = 0;
    for (const PlayedSpin& spin : spins) won += spin.win;
    if (won <= 0) return;
    std::vector<DailyMission> missions = MissionsOfToday(call);
    for (DailyMission& mission : missions) {
        if (mission.Counts(WINS)) mission.progress += won;
    }
    Save(call, missions);
}

// ---- Rewards

// Pays for one completed mission or, with "isAll", for all.
JsonValue Reward(Call& call) {
    std::vector<JsonValue> rewarded;
    std::vector<DailyMission> missions = MissionsOfToday(call);
    const bool isToday = call.param.Text("dateID") == DateID(call.now / DAY);
    for (DailyMission& mission : missions) {
        const bool isMeant = call.param.Bool("isAll") || call.param.Int("index") == mission.index;
        if (!isToday || !isMeant || !mission.isCleared() || mission.isRewarded) continue;
        mission.isRewarded = true;
        AddFreeChips(call, mission.row.Int("rewardChips"));
        call.account.freeGems += mission.row.Int("rewardGems");
        rewarded.push_back(RecordOf(mission));
    }
    Save(call, missions);
    return Record({{"balance", BalanceRecord(call.account)}, {"rewardList", List(std::move(rewarded))}});
}

}  // namespace

Topic DailyMissionTopic() {
    using enum Operation::Is;
    return {
        {
            {102, "GET_DAILY_MISSION_LIST", GetDailyMissions},
            {103, "ACHIEVEMENT_DAILY_MISSION", Achieve, Transaction},
            {104, "GET_DAILY_MISSION_REWARD", Reward, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS daily_mission (account INTEGER REFERENCES account, day INTEGER,
            id TEXT, progress INTEGER, rewarded INTEGER, PRIMARY KEY (account, day, id)) WITHOUT ROWID)"},
        {.due = CloseEarlierDays, .count = CountWins},
    };
}

}  // namespace server
