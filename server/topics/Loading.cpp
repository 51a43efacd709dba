// The coins that a player catches while the game is loading: once after each login.
#include "server/Wallet.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr std::int64_t MOST_CHIPS = 99'999'999;

void AllowCollecting(Call& call, JsonValue&) {
    call.world.database.Run("INSERT OR IGNORE INTO loading_chips (account) VALUES (?)", call.account.id);
}

// The client counts the coins.
JsonValue Collect(Call& call) {
    const std::int64_t chips = call.param.Int("chips");
    if (chips < 0 || chips > MOST_CHIPS) throw Refusal{ErrorCode::InvalidRequest};
    const bool is_allowed =
        call.world.database
            .Query("DELETE FROM loading_chips WHERE account = ? RETURNING account", call.account.id)
            .Next();
    if (is_allowed) AddFreeChips(call, chips);
    return UserRecord(call);
}

}  // namespace

Topic LoadingTopic() {
    return {
        {{28, "COLLECT_CHIP_RESULT", Collect, Operation::Is::Transaction}},
        {"CREATE TABLE IF NOT EXISTS loading_chips (account INTEGER PRIMARY KEY REFERENCES account)"},
        {.login = AllowCollecting},
    };
}

}  // namespace server
