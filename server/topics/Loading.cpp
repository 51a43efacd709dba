// The coins that a player catches while the game is loading: once after each login.
#include "server/Wallet.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr std::int64_t SECOND = 1000;
// MOST_CHIPS fill the board, and are more than several starts bring, so that players get what they have
// caught. What has been paid of it comes back with time, by CHIPS_A_SECOND, in a day about as much as all of
// the day's gifts: nobody gets rich by starting again and again.
constexpr std::int64_t MOST_CHIPS = 99'999'999;
constexpr std::int64_t CHIPS_A_SECOND = 5'000;

constexpr std::int64_t TimeFor(std::int64_t chips) {
    return (chips * SECOND + CHIPS_A_SECOND - 1) / CHIPS_A_SECOND;
}

void AllowCollecting(Call& call, JsonValue&) {
    call.world.database.Run("INSERT OR IGNORE INTO loading_chips (account) VALUES (?)", call.account.id);
}

// The moment up to which the player's time has been paid for.
std::int64_t PaidUntil(Call& call) {
    const std::int64_t earliest = call.now - TimeFor(MOST_CHIPS);
    auto row = call.world.database.Query("SELECT until FROM loading_time WHERE account = ?", call.account.id);
    const std::int64_t until = row.Next() ? row.Int(0) : earliest;
    return until > call.now ? earliest : std::max(until, earliest);
}

// The client counts the coins. What is above the chips that can have been caught by now is not paid.
JsonValue Collect(Call& call) {
    std::int64_t chips = call.param.Int("chips");
    if (chips < 0 || chips > MOST_CHIPS) throw Refusal{ErrorCode::InvalidRequest};
    Database& database = call.world.database;
    const bool isAllowed =
        database.Has("DELETE FROM loading_chips WHERE account = ? RETURNING account", call.account.id);
    if (isAllowed) {
        const std::int64_t until = PaidUntil(call);
        chips = std::min(chips, (call.now - until) * CHIPS_A_SECOND / SECOND);
        database.Run("INSERT OR REPLACE INTO loading_time (account, until) VALUES (?, ?)", call.account.id,
                     until + TimeFor(chips));
        AddFreeChips(call, chips);
    }
    return UserRecord(call);
}

}  // namespace

Topic LoadingTopic() {
    return {
        {{28, "COLLECT_CHIP_RESULT", Collect, Operation::Is::Transaction}},
        {"CREATE TABLE IF NOT EXISTS loading_chips (account INTEGER PRIMARY KEY REFERENCES account)",
         R"(CREATE TABLE IF NOT EXISTS loading_time (account INTEGER PRIMARY KEY REFERENCES account,
            until INTEGER))"},
        {.login = AllowCollecting},
    };
}

}  // namespace server
