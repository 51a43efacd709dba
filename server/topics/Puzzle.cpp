// Puzzles whose pieces are won from bosses, and stolen by other players. The server counts pieces and traps;
// which pieces they are, clients work out from the sheet's seed. What a player has belongs to the event's
// round.
#include "server/topics/Puzzle.h"

#include <algorithm>

#include "core/JsonText.h"
#include "server/Calendar.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/play/Contest.h"
#include "server/play/Mission.h"
#include "server/play/Residents.h"
#include "server/topics/Players.h"

namespace server {
namespace {

// The grades of bosses whose fall changes the puzzle: see src/data/battle/BossDataParam.h.
enum Grade : std::int64_t { PIECE = 5, RIVAL = 6, TRAP = 7 };

constexpr std::int64_t BRONZE_MAX = 3;  // traps; from the next piece on there can be gold ones
constexpr std::int64_t GOLD_MAX = 12;
constexpr std::int32_t SEEDS = 1'000'000;

constexpr const char* STOLE_PIECE = "STOLE_PIECE";

struct Puzzle {
    std::string event;
    std::int64_t round = 0;
    std::int64_t sheet = 1, seed = 0, num = 0;  // the present sheet, its seed, and its pieces that are won
    std::int64_t bronze = 0, gold = 0;          // traps
    std::int64_t raided = 0;                    // up to when others have tried their luck
    std::int64_t finished = 0;  // the sheet that the last piece completed, until the player is told

    std::int64_t goldMax() const { return std::clamp<std::int64_t>(num - BRONZE_MAX, 0, GOLD_MAX); }
};

// ---- Sheets

Fields FindSheet(Call& call, const std::string& event, std::int64_t sheet) {
    for (const Fields& group : call.world.data.Rows("puzzle/puzzleGroupData")) {
        if (group.Text("eventID") != event) continue;
        for (const Fields& row : call.world.data.Rows("puzzle/puzzleData")) {
            if (row.Text("puzzleGroupID") == group.Text("puzzleGroupID") && row.Int("sheet") == sheet)
                return row;
        }
    }
    return {};
}

bool IsComplete(Call& call, const Puzzle& puzzle) {
    return puzzle.num >= FindSheet(call, puzzle.event, puzzle.sheet).Int("requiredNum");
}

void Begin(Call& call, Puzzle& puzzle, std::int64_t sheet) {
    puzzle.sheet = sheet;
    puzzle.seed = call.world.random.Range(1, SEEDS);
    puzzle.num = puzzle.bronze = puzzle.gold = 0;
}

// ---- What is remembered

std::optional<Puzzle> FindPuzzle(Call& call, const std::string& event, std::int64_t round) {
    auto row = call.world.database.Query(
        R"(SELECT sheet, seed, num, bronze, gold, raided, finished FROM puzzle
           WHERE account = ? AND event = ? AND round = ?)",
        call.account.id, event, round);
    if (!row.Next()) return std::nullopt;
    return Puzzle{event,      round,      row.Int(0), row.Int(1), row.Int(2),
                  row.Int(3), row.Int(4), row.Int(5), row.Int(6)};
}

Puzzle Load(Call& call, const std::string& event, std::int64_t round) {
    if (const auto known = FindPuzzle(call, event, round)) return *known;
    Puzzle puzzle{.event = event, .round = round, .raided = call.now};
    Begin(call, puzzle, 1);
    return puzzle;
}

void Save(Call& call, const Puzzle& puzzle) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO puzzle (account, event, round, sheet, seed, num, bronze, gold, raided,
           finished) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?))",
        call.account.id, puzzle.event, puzzle.round, puzzle.sheet, puzzle.seed, puzzle.num, puzzle.bronze,
        puzzle.gold, puzzle.raided, puzzle.finished);
}

// The puzzle of the stage's event, if it has one.
std::optional<Puzzle> PuzzleOf(Call& call, const Play& play) {
    if (play.stage.empty()) return std::nullopt;
    const std::string event = FindStage(call.world.data, play.stage).Text("eventID");
    const auto round = FindRound(call.world.data, event, call.now);
    if (!round || !FindSheet(call, event, 1)) return std::nullopt;
    return Load(call, event, round->number);
}

// The puzzle of the event that runs, or has just ended.
std::optional<Puzzle> CurrentPuzzle(Call& call) {
    const auto event = CurrentStageEvent(call.world.data, call.now);
    if (!event || !FindSheet(call, event->id, 1)) return std::nullopt;
    return Load(call, event->id, event->round.number);
}

// ---- Rivals who have fallen

// Fallen rivals wait until the player has chosen a piece of theirs, also while the game is closed.
struct Rival {
    std::int64_t id = 0;
    JsonValue boss;  // that stood for them, as clients know it
};

void AddRival(Call& call, const Puzzle& puzzle, const JsonValue& boss) {
    call.world.database.Run("INSERT INTO fallen_rival (account, event, round, boss) VALUES (?, ?, ?, ?)",
                            call.account.id, puzzle.event, puzzle.round, PjSystem::WriteJson(boss));
}

// The rival who has fallen last.
std::optional<Rival> FindRival(Call& call, const Puzzle& puzzle) {
    auto row = call.world.database.Query(
        R"(SELECT id, boss FROM fallen_rival WHERE account = ? AND event = ? AND round = ?
           ORDER BY id DESC LIMIT 1)",
        call.account.id, puzzle.event, puzzle.round);
    if (!row.Next()) return std::nullopt;
    return Rival{row.Int(0), PjSystem::ReadJson(row.Text(1)).value()};
}

// Tells of a rival again if the game was closed before the player could choose a piece.
void TellRival(Call& call, Play& play, JsonValue& answer) {
    const auto puzzle = PuzzleOf(call, play);
    if (!puzzle || IsComplete(call, *puzzle)) return;  // nothing is left to win
    if (const auto rival = FindRival(call, *puzzle)) answer.entries()->Put("fallenRival", rival->boss);
}

// ---- Winning

// The last piece brings the sheet's reward, and the next sheet begins.
void WinPiece(Call& call, Puzzle& puzzle) {
    if (IsComplete(call, puzzle)) return;  // it was the last sheet
    ++puzzle.num;
    if (!IsComplete(call, puzzle)) return;
    const Fields sheet = FindSheet(call, puzzle.event, puzzle.sheet);
    if (CategoryOf(sheet) != CARD)
        throw engine::ArgumentError("a puzzle gives cards only: " + sheet.Text("puzzleID"));
    GiveCard(call, sheet.Text("itemID"), sheet.Int("num"), "MSG_ID_GAME_CARD_DETAIL_OBTAIN_PUZZLE");
    puzzle.finished = puzzle.sheet;
    if (sheet.Int("nextSheet") > 0) Begin(call, puzzle, sheet.Int("nextSheet"));
}

void WinTrap(Puzzle& puzzle) {
    if (puzzle.bronze < BRONZE_MAX && puzzle.bronze + puzzle.gold < puzzle.num) ++puzzle.bronze;
}

// The sheet that the player sees: one that was just completed is told of once.
JsonValue Tell(Call& call, Puzzle& puzzle) {
    if (const std::int64_t finished = std::exchange(puzzle.finished, 0)) {
        const Fields sheet = FindSheet(call, puzzle.event, finished);
        return Record({
            {"puzzleID", sheet.Text("puzzleID")},
            {"seedNum", puzzle.seed},
            {"num", sheet.Int("requiredNum")},
            {"bronzeTrapCount", 0},
            {"goldTrapCount", 0},
            {"itemId", sheet.Text("itemID")},
            {"category", "CARD"},
            {"rewardNum", sheet.Int("num")},
        });
    }
    return Record({
        {"puzzleID", FindSheet(call, puzzle.event, puzzle.sheet).Text("puzzleID")},
        {"seedNum", puzzle.seed},
        {"num", puzzle.num},
        {"bronzeTrapCount", puzzle.bronze},
        {"goldTrapCount", puzzle.gold},
        {"rewardNum", 0},
    });
}

void CountBoss(Call& call, Play& play, PlayedSpin& spin) {
    if (!spin.defeatsBoss) return;
    auto puzzle = PuzzleOf(call, play);
    if (!puzzle) return;
    const Fields boss(spin.goneBoss);
    switch (boss.Int("grade")) {
        case PIECE:
            WinPiece(call, *puzzle);
            break;
        case RIVAL:
            if (IsComplete(call, *puzzle)) return;  // nothing is left to win
            AddRival(call, *puzzle, spin.goneBoss);
            break;
        case TRAP:
            WinTrap(*puzzle);
            break;
        default:
            return;
    }
    Save(call, *puzzle);
}

void TellPuzzle(Call& call, Play& play, const std::vector<PlayedSpin>& spins, JsonValue& answer) {
    const auto leavesSomething = [](const PlayedSpin& spin) {
        const std::int64_t grade = spin.defeatsBoss ? Fields(spin.goneBoss).Int("grade") : 0;
        return grade == PIECE || grade == TRAP;
    };
    if (std::ranges::none_of(spins, leavesSomething)) return;
    auto puzzle = PuzzleOf(call, play);
    if (!puzzle || (!puzzle->finished && IsComplete(call, *puzzle))) return;  // nothing is left to win
    answer.entries()->Put("puzzle", Tell(call, *puzzle));
    Save(call, *puzzle);
}

// ---- The others

// Random numbers that are the same whenever somebody asks.
engine::Random LuckOf(std::int64_t who, std::int64_t hour) {
    return engine::Random(static_cast<std::int32_t>((who * 1'000'003 + hour * 7919) & 0x7FFF'FFFF));
}

// Now and then a resident who is awake tries to take a piece, at most three times while the player is away.
// The first three pieces are safe, and no theft leaves more gold traps than there may be: they were paid for.
void Raid(Call& call, Puzzle& puzzle) {
    constexpr std::int64_t MOST_HOURS = 48;
    constexpr std::int32_t ONE_IN = 8, MOST_RAIDS = 3;
    const auto& residents = ResidentsOf(call.world);
    std::int64_t hour = std::max(puzzle.raided / HOUR, call.now / HOUR - MOST_HOURS);
    for (std::int32_t raids = 0; ++hour <= call.now / HOUR && raids < MOST_RAIDS;) {
        engine::Random luck = LuckOf(call.account.id, hour);
        if (luck.Range(0, ONE_IN) != 0 || puzzle.num <= BRONZE_MAX || IsComplete(call, puzzle)) continue;
        std::vector<std::int64_t> awake;
        for (const Resident& resident : residents) {
            if (IsAwake(resident, hour * HOUR)) awake.push_back(resident.account);
        }
        if (awake.empty()) continue;
        const std::int64_t thief =
            awake[static_cast<std::size_t>(luck.Range(0, static_cast<std::int32_t>(awake.size())))];

        const std::int64_t piece = luck.Range(0, static_cast<std::int32_t>(puzzle.num));
        const char* message = STOLE_PIECE;
        if (piece < puzzle.bronze) {
            message = "BROKE_BRONZE_TRAP";
            --puzzle.bronze;
        } else if (piece < puzzle.bronze + puzzle.gold) {
            message = "BROKE_GOLD_TRAP";
            --puzzle.gold;
        } else if (puzzle.gold < puzzle.goldMax()) {
            --puzzle.num;
        } else {
            continue;
        }
        ++raids;
        call.world.database.Run(
            R"(INSERT INTO theft (account, event, round, thief, time, message, revenged)
               VALUES (?, ?, ?, ?, ?, ?, 0))",
            call.account.id, puzzle.event, puzzle.round, thief, hour * HOUR, message);
    }
    puzzle.raided = call.now;
}

// How many pieces the thief has today.
std::int64_t PiecesOf(const Call& call, std::int64_t thief) {
    return LuckOf(thief, call.now / DAY).Range(0, 12);
}

// The thefts from the player that fulfil the condition, in the order that it ends with.
template <class Describe>
JsonValue Thefts(Call& call, const char* condition, const Describe& describe) {
    std::vector<JsonValue> list;
    if (const auto puzzle = CurrentPuzzle(call)) {
        const std::string thefts =
            "SELECT id, thief, time, message, revenged FROM theft WHERE account = ? AND event = ? AND round "
            "= ?";
        auto rows = call.world.database.Query(thefts + condition + " LIMIT 30", call.account.id,
                                              puzzle->event, puzzle->round);
        while (rows.Next()) {
            const auto thief = call.world.accounts.Find(rows.Int(1));
            if (!thief) continue;
            JsonValue entry = Record({
                {"name", thief->name},
                {"facebookID", thief->socialID},
                {"searchID", thief->searchID},
                {"time", rows.Int(2)},
            });
            describe(*entry.entries(), rows);
            list.push_back(std::move(entry));
        }
    }
    return Record({{"list", List(std::move(list))}});
}

// Counts the thefts of which the player has not read yet.
std::int64_t CountNewThefts(Call& call, const Puzzle& puzzle) {
    return call.world.database.Number(
        R"(SELECT count(*) FROM theft WHERE account = ?1 AND event = ?2 AND round = ?3
           AND id > coalesce((SELECT theft FROM theft_read WHERE account = ?1), 0))",
        call.account.id, puzzle.event, puzzle.round);
}

// ---- Operations

JsonValue GetPuzzle(Call& call) {
    auto puzzle = CurrentPuzzle(call);
    if (!puzzle)
        return Record(
            {{"seedNum", 0}, {"num", 0}, {"sheet", 0}, {"bronzeTrapCount", 0}, {"goldTrapCount", 0}});
    Raid(call, *puzzle);
    // Only a sheet that was completed with a login is still to be told. The client knows the present one from
    // now on, and the old one would hide its first piece.
    puzzle->finished = 0;
    Save(call, *puzzle);
    return Record({
        {"seedNum", puzzle->seed},
        {"num", puzzle->num},
        {"sheet", puzzle->sheet},
        {"bronzeTrapCount", puzzle->bronze},
        {"goldTrapCount", puzzle->gold},
        {"newThefts", CountNewThefts(call, *puzzle)},
    });
}

JsonValue GetRevengeUsers(Call& call) {
    return Thefts(call, " AND message = 'STOLE_PIECE' ORDER BY revenged, time DESC, id DESC",
                  [&](auto& entry, auto& row) {
                      entry.Put("cardID", FavoritesOf(call, row.Int(1)).card);
                      entry.Put("isDummyUser", false);
                      entry.Put("dummySpriteName", "");
                      entry.Put("puzzleNum", PiecesOf(call, row.Int(1)));
                      entry.Put("revengeID", std::to_string(row.Int(0)));
                      entry.Put("revenged", row.Int(4) != 0);
                  });
}

JsonValue GetStolenHistory(Call& call) {
    call.world.database.Run(
        "INSERT OR REPLACE INTO theft_read (account, theft) SELECT ?1, max(id) FROM theft WHERE account = ?1",
        call.account.id);
    return Thefts(call, " ORDER BY time DESC, id DESC",
                  [](auto& entry, auto& row) { entry.Put("message", row.Text(3)); });
}

// How many pieces the player may take one of: the rival's, or a thief's.
std::int64_t PiecesToWin(Call& call, const Puzzle& puzzle, const Rival& rival, const std::string& revenge) {
    if (revenge.empty()) return Fields(rival.boss).Int("puzzleNum");
    auto theft = call.world.database.Query(
        R"(SELECT thief FROM theft
           WHERE CAST(id AS TEXT) = ? AND account = ? AND event = ? AND round = ? AND message = ?
           AND revenged = 0)",
        revenge, call.account.id, puzzle.event, puzzle.round, STOLE_PIECE);
    return theft.Next() ? PiecesOf(call, theft.Int(0)) : 0;
}

JsonValue StealPiece(Call& call) {
    const Play play = OpenPlay(call);
    auto puzzle = PuzzleOf(call, play);
    const std::string revenge = call.param.Has("revengeID") ? call.param.Text("revengeID") : "";
    const auto rival = puzzle ? FindRival(call, *puzzle) : std::nullopt;
    const auto pieces = rival ? static_cast<std::int32_t>(PiecesToWin(call, *puzzle, *rival, revenge)) : 0;
    // The client reports no error, but lets the player go on.
    if (pieces <= 0) throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};

    call.world.database.Run("DELETE FROM fallen_rival WHERE id = ?", rival->id);  // one fight for each
    engine::Random& random = call.world.random;
    const std::int32_t traps = random.Range(0, pieces / 2 + 1);
    const bool isSuccess = !IsComplete(call, *puzzle) && random.Range(0, pieces) >= traps;
    if (isSuccess) {
        WinPiece(call, *puzzle);
        if (!revenge.empty())
            call.world.database.Run("UPDATE theft SET revenged = 1 WHERE CAST(id AS TEXT) = ?", revenge);
    }
    const JsonValue told = Tell(call, *puzzle);
    Save(call, *puzzle);
    return Record({{"isSuccess", isSuccess}, {"puzzle", told}});
}

JsonValue AddGoldTrap(Call& call) {
    auto puzzle = CurrentPuzzle(call);
    const char* problem = "";
    if (!puzzle || !IsOpen(call.world.data, puzzle->event, call.now))
        problem = "EVENT_ENDED";
    else if (IsComplete(call, *puzzle) || puzzle->gold >= puzzle->goldMax())
        problem = "MAX_TRAPS";
    else if (!PayGems(call.account, call.world.data.Parameter("PUT_TRAP_GEMS")))
        problem = "NOT_ENOUGH_GEMS";

    const bool isSuccess = *problem == 0;
    if (isSuccess) {
        ++puzzle->gold;
        Save(call, *puzzle);
    }
    return Record({
        {"isSuccess", isSuccess},
        {"message", problem},
        {"bronzeTrapCount", puzzle ? puzzle->bronze : 0},
        {"goldTrapCount", puzzle ? puzzle->gold : 0},
        {"balance", BalanceRecord(call.account)},
    });
}

}  // namespace

bool HasWholePuzzle(Call& call) {
    const auto event = CurrentStageEvent(call.world.data, call.now);
    const auto puzzle = event ? FindPuzzle(call, event->id, event->round.number) : std::nullopt;
    return puzzle && IsComplete(call, *puzzle);
}

void SetPieces(Call& call, std::int64_t count) {
    auto puzzle = CurrentPuzzle(call);
    if (!puzzle || count >= FindSheet(call, puzzle->event, puzzle->sheet).Int("requiredNum"))
        throw engine::ArgumentError(fmt::format("no puzzle can have {} pieces and go on", count));
    puzzle->num = count;
    puzzle->bronze = puzzle->gold = 0;
    Save(call, *puzzle);
}

Topic PuzzleTopic() {
    using enum Operation::Is;
    return {
        {
            {70, "GET_USER_PUZZLE", GetPuzzle},
            {74, "GET_REVENGE_USER_LIST", GetRevengeUsers, Transaction},
            {75, "STEAL_PIECE", StealPiece, Transaction},
            {76, "ADD_GOLD_TRAP", AddGoldTrap, Transaction},
            {78, "GET_PIECE_STOLEN_HISTORY", GetStolenHistory},
        },
        {R"(CREATE TABLE IF NOT EXISTS puzzle (account INTEGER REFERENCES account, event TEXT,
            round INTEGER, sheet INTEGER, seed INTEGER, num INTEGER, bronze INTEGER, gold INTEGER,
            raided INTEGER, finished INTEGER,
            PRIMARY KEY (account, event, round)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS fallen_rival (id INTEGER PRIMARY KEY,
            account INTEGER REFERENCES account, event TEXT, round INTEGER, boss TEXT))",
         "CREATE INDEX IF NOT EXISTS fallen_rival_account ON fallen_rival (account, event, round)",
         R"(CREATE TABLE IF NOT EXISTS theft (id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER REFERENCES account, event TEXT, round INTEGER, thief INTEGER, time INTEGER,
            message TEXT, revenged INTEGER))",
         "CREATE INDEX IF NOT EXISTS theft_account ON theft (account, event, round)",
         R"(CREATE TABLE IF NOT EXISTS theft_read (account INTEGER PRIMARY KEY REFERENCES account,
            theft INTEGER))"},
        {.start = TellRival, .spin = CountBoss, .update = TellPuzzle},
    };
}

}  // namespace server
