// The player's collection of cards. Credit() gives them.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetCardInfo(Call& call) {
    return Record({
        {"cardID", call.param.Text("cardID")},
        {"name", ""},
        {"tribal", ""},
        {"element", ""},
        {"flavour", ""},
        {"rewarded", false},
    });
}

void DescribeCards(Call& call, JsonValue& user) {
    const JsonValue cards = Record();
    auto rows = call.world.database.Query("SELECT id, count FROM card WHERE account = ? ORDER BY id",
                                          call.account.id);
    while (rows.Next()) cards.entries()->Put(rows.Text(0), rows.Int(1));
    user.entries()->Put("cards", cards);
    user.entries()->Put("cardRewards", Record());
}

}  // namespace

Topic CardTopic() {
    return {
        {{93, "GET_CARD_INFO", GetCardInfo}},
        {"CREATE TABLE IF NOT EXISTS card (account INTEGER REFERENCES account, id TEXT, count INTEGER,"
         " PRIMARY KEY (account, id)) WITHOUT ROWID"},
        {.user = DescribeCards},
    };
}

}  // namespace server
