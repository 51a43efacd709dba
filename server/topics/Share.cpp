// What players share with others outside the game, and the thanks for it.
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/topics/Flags.h"

namespace server {
namespace {

// The client makes up the id of a post. Each post gives once, and each kind of post so many times a day.
JsonValue Shared(Call& call) {
    constexpr std::size_t LONGEST_ID = 64;
    const std::string &id = call.param.Text("contirubuteID"), &feed = call.param.Text("feedID");
    if (!id.starts_with(call.account.searchID + "_") || id.size() > LONGEST_ID) {
        throw Refusal{ErrorCode::InvalidRequest};
    }
    Database& database = call.world.database;
    const std::int64_t today = call.now / DAY;
    const Fields row = call.world.data.Find("feed/feedData", "name", feed);
    const std::int64_t posts =
        database.Number("SELECT count(*) FROM share WHERE account = ? AND feed = ? AND day = ?",
                        call.account.id, feed, today);
    if (posts >= row.Int("limitNum")) return Record();
    const bool isNew =
        database.Has("INSERT OR IGNORE INTO share (id, account, feed, day) VALUES (?, ?, ?, ?) RETURNING id",
                     id, call.account.id, feed, today);
    if (isNew && row.Int("num") > 0)
        AddGift(call, call.account.id,
                Record({{"sender", id},
                        {"senderType", FROM_OWN_POST},
                        {"cate", CategoryOf(row, "cate")},
                        {"itemID", row.Text("itemID")},
                        {"num", row.Int("num")}}));
    return Record();
}

// Rewards players once for telling whether they love the game.
JsonValue RewardOpinion(Call& call) {
    constexpr std::int64_t CHIPS = 10'000'000, WAS_ASKED = 351;
    const bool isNew = call.world.database.Has(
        "INSERT OR IGNORE INTO opinion (account) VALUES (?) RETURNING account", call.account.id);
    const std::int64_t before = call.account.freeChips;
    if (isNew) {
        AddFreeChips(call, CHIPS);
        TurnOnFlag(call, WAS_ASKED);
    }
    return Record({{"balance", BalanceRecord(call.account)},
                   {"reward", Record({{"freeChip", call.account.freeChips - before}})}});
}

}  // namespace

Topic ShareTopic() {
    return {
        {{17, "FB_SHARE", Shared},
         {85, "GET_ARE_YOU_LOVING_REWARD", RewardOpinion, Operation::Is::Transaction}},
        {R"(CREATE TABLE IF NOT EXISTS share (id TEXT PRIMARY KEY, account INTEGER REFERENCES account,
            feed TEXT, day INTEGER) WITHOUT ROWID)",
         "CREATE INDEX IF NOT EXISTS share_account ON share (account)",
         "CREATE TABLE IF NOT EXISTS opinion (account INTEGER PRIMARY KEY REFERENCES account)"},
    };
}

}  // namespace server
