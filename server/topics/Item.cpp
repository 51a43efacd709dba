// Items: what a player holds besides chips, gems, points and cards. Credit() gives them.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetItems(Call& call) {
    std::vector<JsonValue> items;
    auto rows = call.world.database.Query("SELECT id, count FROM item WHERE account = ? ORDER BY id",
                                          call.account.id);
    while (rows.Next()) items.push_back(Record({{"itemID", rows.Text(0)}, {"count", rows.Int(1)}}));
    return Record({{"items", List(std::move(items))}});
}

void DescribeItems(Call&, JsonValue& user) {
    user.entries()->Put("stack", Record());
}

}  // namespace

Topic ItemTopic() {
    return {
        {{55, "GET_USER_ITEM_LIST", GetItems}},
        {R"(CREATE TABLE IF NOT EXISTS item (account INTEGER REFERENCES account, id TEXT, count INTEGER,
            PRIMARY KEY (account, id)) WITHOUT ROWID)"},
        {.user = DescribeItems},
    };
}

}  // namespace server
