// Operations for developers, refused like unknown ones unless the server was told to allow them.
#include "server/topics/Debug.h"

#include "engine/Log.h"
#include "server/Days.h"
#include "server/EventStages.h"
#include "server/play/Mission.h"
#include "server/topics/Flags.h"
#include "server/topics/Players.h"
#include "server/topics/Puzzle.h"

namespace server {
namespace {

// Overwrites or deletes a player's saved state directly, for the developers' operations and,
// through SetOwned, for other code. Amounts, level and cleared stages are set on the account,
// while most resets delete the account's rows from tables that other topics create, which then see
// a player who has not begun. Table names cannot be bound as SQL parameters and are formatted into
// the statement, so they must be constants from this code and never come from a call.
void Forget(Call& call, const std::vector<const char*>& tables) {
    for (const char* const table : tables)
        call.world.database.Run(fmt::format("DELETE FROM {} WHERE account = ?", table), call.account.id);
}

// ---- What is saved

// Sets the amounts that the call names and leaves the others.
void SetWallet(Call& call) {
    const struct {
        const char* key;
        std::int64_t Account::* amount;
    } AMOUNTS[] = {
        {"chip", &Account::freeChips},   {"purchasedChip", &Account::purchasedChips},
        {"freeGem", &Account::freeGems}, {"purchasedGem", &Account::purchasedGems},
        {"vip", &Account::purchasedVip}, {"exp", &Account::exp},
    };
    for (const auto& [key, amount] : AMOUNTS) {
        // A negative amount becomes 0.
        if (call.param.Has(key)) call.account.*amount = std::max<std::int64_t>(call.param.Int(key), 0);
    }
    // The amount given is meant as the whole: with 300 free and "vip" 500, the player has 500
    // purchased and 0 free.
    if (call.param.Has("vip")) call.account.freeVip = 0;
    if (!call.param.Text("name").empty()) call.account.name = call.param.Text("name");
}

// All flags at once, as bytes.
void SetFlags(Call& call) {
    // Enough for the flags 0 to 1023.
    constexpr std::size_t BYTES = 128;
    const std::vector<JsonValue>& bytes = call.param.Items("flags");
    if (bytes.size() > BYTES) throw Refusal{ErrorCode::InvalidRequest};
    // The loop below only turns flags on, so the old ones must go first for the sent bytes to
    // replace them.
    Forget(call, {"flag"});
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        const bool isByte = bytes[i].kind() == JsonValue::Kind::Integer && bytes[i].integer() >= 0 &&
                            bytes[i].integer() < 256;
        if (!isByte) throw Refusal{ErrorCode::InvalidRequest};
        for (std::size_t bit = 0; bit < 8; ++bit) {
            // The lowest bit comes first: a 5 at index 2 turns on the flags 16 and 18.
            if ((bytes[i].integer() >> bit & 1) != 0)
                TurnOnFlag(call, static_cast<std::int64_t>(i * 8 + bit));
        }
    }
}

JsonValue Save(Call& call) {
    SetWallet(call);
    if (call.param.Has("flags")) SetFlags(call);
    // Each key that is true empties its tables for this account; a new table that belongs to such
    // a state must be added to its list.
    const std::pair<const char*, std::vector<const char*>> RESETS[] = {
        {"resetAchievement", {"daily_mission", "card_reward"}},
        {"resetLoginBonus", {"login_streak", "day"}},  // the next login is the first one of the day
        {"resetTimeStamps", {"time_bonus", "rewarded_ad", "loading_time", "loading_chips"}},
        {"resetBank", {"purchase", "shop_purchase"}},  // offers for one purchase are there again
        {"resetVote", {"opinion"}},
        {"resetUpdateInfoRead", {"opened_info"}},
    };
    for (const auto& [key, tables] : RESETS) {
        if (call.param.Bool(key)) Forget(call, tables);
    }
    return Record();
}

// ---- Logins and stages

// Logs in as if it were the first time today.
JsonValue LoginOnNewDay(Call& call) {
    // The login streak stays, unlike with "resetLoginBonus", so the login can continue it.
    Forget(call, {"day"});
    return LoginAgain(call);
}

bool IsNormalMap(const std::string& event) {
    return event.empty() || event == "NORMAL";
}

// Forgets what was begun in stages whose names start with `begin`.
void ForgetStages(Call& call, const char* begin) {
    for (const char* const table : {"mission", "play", "battle"}) {
        // The stage pattern is bound as a parameter, e.g. "S%" for every stage whose name starts
        // with S.
        call.world.database.Run(fmt::format("DELETE FROM {} WHERE account = ? AND stage LIKE ?", table),
                                call.account.id, begin + std::string("%"));
    }
}

JsonValue ResetStages(Call& call) {
    const std::string& event = call.param.Text("eventID");
    if (IsNormalMap(event)) {
        call.account.stage = 0;
        ForgetStages(call, "S");
    } else {
        EventStages(call, event).Set(0);
        // Goes by the first letter alone, so it is not limited to the stages of the event named in
        // the call.
        ForgetStages(call, "E");
    }
    return Record();
}

// "stageNo" stages are cleared; or with -1 the mission of a stage is as far as "progress" says.
JsonValue SetStage(Call& call) {
    const std::int64_t cleared = call.param.Int("stageNo");
    const std::string &event = call.param.Text("eventID"), &stage = call.param.Text("stageID");
    if (cleared >= 0) {
        if (IsNormalMap(event)) {
            call.account.stage = cleared;
        } else {
            EventStages(call, event).Set(cleared);
        }
        return Record();
    }
    for (const JsonValue& row : FindStage(call.world.data, stage).Items("missions")) {
        const std::string& slot = Fields(row).Text("slotID");
        // Without a "missionID" the first mission of the stage is taken.
        if (!call.param.Text("missionID").empty() && call.param.Text("missionID") != slot) continue;
        // Loaded before it is changed, so that whatever else the progress holds is saved back as
        // it was.
        MissionProgress progress = LoadProgress(call, stage, slot);
        progress.amount = std::max<std::int64_t>(call.param.Int("progress"), 0);
        SaveProgress(call, stage, slot, progress);
        return Record();
    }
    // Reached when the stage has no missions or none has that slot.
    throw Refusal{ErrorCode::DataNotFound};
}

JsonValue ResetCards(Call& call) {
    // Without card_reward rows the rewards can be collected again. Cards that OwnsCard grants for
    // cleared stages remain the player's.
    Forget(call, {"card", "card_reward"});
    return Record();
}

JsonValue ResetEvents(Call& call) {
    // Without a prize_round row the next BeginRound during an event knows no last round: it gives
    // no prizes for one, takes away the event items and, with round_item empty, puts none back.
    Forget(call,
           {"event_stage", "earlier_event_stage", "puzzle", "theft", "prize", "prize_round", "round_item"});
    ForgetStages(call, "E");
    return Record();
}

void SetLevel(Call& call, std::int64_t value) {
    for (const Fields& level : call.world.data.Rows("player/PlayerLevelTable")) {
        if (level.Int("level") != value) continue;
        call.account.level = value;
        // Experience moves along with the level, so that both match the same row of the table.
        call.account.exp = level.Int("exp");
        return;
    }
    throw engine::ArgumentError(fmt::format("there is no level {}", value));
}

}  // namespace

void SetOwned(Call& call, const std::string& key, std::int64_t value) {
    Account& account = call.account;
    // Puts everything into one part and clears the other: "gems" 50 means 50 free and 0 purchased,
    // whatever there was before.
    const auto set = [value](std::int64_t& part, std::int64_t& other) {
        part = value;
        other = 0;
    };
    if (key == "stage") {
        account.stage = value;
    } else if (key == "event_stage") {
        // While no event runs, this does nothing and reports no error.
        if (const auto event = CurrentStageEvent(call.world.data, call.now))
            EventStages(call, *event).Set(value);
    } else if (key == "pieces") {
        SetPieces(call, value);
    } else if (key == "welcomed") {
        constexpr std::int64_t WELCOME = 110;
        TurnOnFlag(call, WELCOME);
        for (const Fields& flag : call.world.data.Rows("flag/userFlagParam")) {
            if (flag.Text("name").starts_with("USER_FLAG_TUT_FIRST_PLAY_")) TurnOnFlag(call, flag.Int("bit"));
        }
        // Called for its effect, not its answer: asking uses up the day's first time, so the login
        // bonus does not greet the player today.
        IsFirstToday(call, "loginBonus");
        for (const Fields& info : call.world.data.Rows("updateInfo/updateInfoParam")) {
            // IGNORE keeps the rows of notices that are already opened, so this can be repeated.
            call.world.database.Run("INSERT OR IGNORE INTO opened_info (account, info) VALUES (?, ?)",
                                    account.id, info.Int("id"));
        }
    } else if (key == "level") {
        SetLevel(call, value);
    } else if (key == "chips") {
        set(account.freeChips, account.purchasedChips);
    } else if (key == "gems") {
        set(account.freeGems, account.purchasedGems);
    } else if (key == "vip") {
        set(account.purchasedVip, account.freeVip);
    } else if (key.starts_with("CARD_ID_")) {
        // Sets the count instead of adding to it. A 0 leaves a row that OwnsCard does not take for
        // a card.
        call.world.database.Run("INSERT OR REPLACE INTO card (account, id, count) VALUES (?, ?, ?)",
                                account.id, key, value);
    } else if (call.world.data.Find("Item/ItemData", "itemID", key)) {
        call.world.database.Run("INSERT OR REPLACE INTO item (account, id, count) VALUES (?, ?, ?)",
                                account.id, key, value);
    } else {
        throw engine::ArgumentError("players own nothing called " + key);
    }
}

Topic DebugTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    // Two codes share Save. The topic has neither tables nor hooks of its own.
    return {{
        {3, "DEBUG_SAVE", Save, Plain, Developers},
        {25, "DEBUG_UPDATE", Save, Plain, Developers},
        {27, "DEBUG_LOGIN", LoginOnNewDay, Plain, Developers},
        {36, "DEBUG_STAGE_RESET", ResetStages, Plain, Developers},
        {37, "DEBUG_STAGE_SET", SetStage, Plain, Developers},
        {58, "DEBUG_RESET_CARD_COLLECTION", ResetCards, Plain, Developers},
        {59, "DEBUG_RESET_EVENT", ResetEvents, Plain, Developers},
    }};
}

}  // namespace server
