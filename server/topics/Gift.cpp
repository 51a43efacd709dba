// The gift box: what was given and waits to be collected.
#include "core/JsonText.h"
#include "server/Wallet.h"

namespace server {
namespace {

// A gift that links can name, "?itemID=WELCOME". Each player gets it once.
constexpr std::string_view LINK_GIFT = "WELCOME";
constexpr std::int64_t LINK_GIFT_CHIPS = 50'000;

JsonValue GetGifts(Call& call) {
    RunHooks(call, &Topic::Hooks::due);
    return Record({{"gifts", List()}});
}

JsonValue GetHistory(Call&) {
    return Record({{"size", 0}, {"gifts", List()}});
}

JsonValue GetNothing(Call&) {
    return Record();
}

JsonValue GetMessageCounts(Call&) {
    return Record({{"counts", List()}});
}

JsonValue GetGiftLinkItem(Call& call) {
    bool is_new = false;
    if (call.param.Has("itemID") && call.param.Text("itemID") == LINK_GIFT) {
        is_new =
            call.world.database
                .Query("INSERT OR IGNORE INTO redeemed_link (account, item) VALUES (?, ?) RETURNING account",
                       call.account.id, LINK_GIFT)
                .Next();
    }
    if (is_new) AddFreeChips(call, LINK_GIFT_CHIPS);
    return Record({{"success", is_new}});
}

JsonValue GetFriendsChips(Call& call) {
    return Record({{"fromUsers", List()}, {"ITEM_FCHIP", 0}, {"balance", BalanceRecord(call.account)}});
}

}  // namespace

// What a ranking gives is announced by the lobby, see SpecialGift.cpp.
void AddGift(Call& call, std::int64_t account, const JsonValue& gift) {
    constexpr std::int64_t GROUP_RANKING = 5;
    if (Fields(gift).Int("senderType") >= GROUP_RANKING) {
        return call.world.database.Run("INSERT INTO special_gift (account, time, record) VALUES (?, ?, ?)", account,
                                       call.now, PjSystem::WriteJson(gift));
    }
    call.world.database.Run("INSERT INTO gift (account, time, record) VALUES (?, ?, ?)", account, call.now,
                            PjSystem::WriteJson(gift));
}

Topic GiftTopic() {
    using enum Operation::Is;
    return {
        {
            {12, "GET_GIFT", GetGifts},
            {14, "MESSAGE_SEND_RECORD", GetNothing},
            {23, "GET_MESSAGE_COUNT", GetMessageCounts},
            {66, "GET_CHIPS_FRIEND", GetFriendsChips, Transaction},
            {68, "GET_GIFT_HISTORY", GetHistory},
            {83, "GET_GIFT_LINK_ITEM", GetGiftLinkItem, Transaction},
            {92, "GET_GIFT_SUMMARY", GetNothing},
        },
        {"CREATE TABLE IF NOT EXISTS gift (id INTEGER PRIMARY KEY AUTOINCREMENT,"
         " account INTEGER REFERENCES account, time INTEGER, record TEXT)",
         "CREATE INDEX IF NOT EXISTS gift_account ON gift (account)",
         "CREATE TABLE IF NOT EXISTS redeemed_link (account INTEGER REFERENCES account, item TEXT,"
         " PRIMARY KEY (account, item)) WITHOUT ROWID"},
    };
}

}  // namespace server
