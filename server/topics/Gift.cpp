// The gift box: what was given and waits to be collected. And the chips that friends send each other once a
// day.
#include <map>
#include <set>

#include "core/JsonText.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/play/Residents.h"
#include "server/topics/Flags.h"
#include "server/topics/Players.h"
#include "server/topics/Settings.h"
#include "server/topics/Untold.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr std::int64_t MESSAGE_NAME = 1, PLAIN_TEXT = 2;  // "textType"

// ---- The box

struct Gift {
    std::int64_t id;
    std::int64_t time;
    JsonValue record;
    std::int64_t received;  // when; 0 while it waits
};

std::vector<Gift> GiftsWhere(Call& call, const std::string& condition) {
    std::vector<Gift> gifts;
    auto rows = call.world.database.Query(
        "SELECT id, time, record, received FROM gift WHERE account = ? AND " + condition, call.account.id);
    while (rows.Next()) {
        Gift gift{rows.Int(0), rows.Int(1), PjSystem::ReadJson(rows.Text(2)).value(), rows.Int(3)};
        gift.record.entries()->Put("id", std::to_string(gift.id));
        gift.record.entries()->Put("sendDate", gift.time);
        gifts.push_back(std::move(gift));
    }
    return gifts;
}

bool IsExpired(const Gift& gift, std::int64_t now) {
    const Fields record(gift.record);
    return record.Has("limit") && record.Int("limit") <= now;
}

// The game's own gifts are stored with the name of a message: players may choose another language before they
// read it.
JsonValue GiftList(Call& call, std::vector<JsonValue> gifts) {
    std::map<std::string, std::string> texts;
    for (const JsonValue& gift : gifts) {
        const Fields record(gift);
        if (record.Int("textType") != MESSAGE_NAME) continue;
        const auto [text, isNew] = texts.try_emplace(record.Text("text"));
        if (isNew) text->second = TextFor(call, "game", text->first);
        gift.entries()->Put("text", text->second);
        gift.entries()->Put("textType", PLAIN_TEXT);
    }
    return List(std::move(gifts));
}

JsonValue GetGifts(Call& call) {
    RunHooksApart(call, &Topic::Hooks::due);
    std::vector<JsonValue> gifts;
    for (Gift& gift : GiftsWhere(call, "received = 0 ORDER BY id")) {
        if (!IsExpired(gift, call.now)) gifts.push_back(std::move(gift.record));
    }
    return Record({{"gifts", GiftList(call, std::move(gifts))}});
}

constexpr const char* LATEST = "1 ORDER BY max(time, received) DESC, id DESC LIMIT 200";

JsonValue GetHistory(Call& call) {
    std::vector<JsonValue> gifts;
    for (Gift& gift : GiftsWhere(call, LATEST)) {
        const bool isExpired = IsExpired(gift, call.now);
        if (gift.received == 0 && !isExpired) continue;
        gift.record.entries()->Put("isExpired", gift.received == 0);
        gifts.push_back(std::move(gift.record));
    }
    const auto size = static_cast<std::int64_t>(gifts.size());
    return Record({{"size", size}, {"gifts", GiftList(call, std::move(gifts))}});
}

// Credits each gift once, however many clients ask for it. A box that stands open still offers gifts that run
// out meanwhile.
JsonValue Receive(Call& call) {
    constexpr std::size_t MOST = 100;
    constexpr std::int64_t STANDS_OPEN = DAY;
    if (call.param.Items("ids").size() > MOST) throw Refusal{ErrorCode::InvalidRequest};
    std::vector<Gift> waiting = GiftsWhere(call, "received = 0");
    for (const JsonValue& id : call.param.Items("ids")) {
        if (id.kind() != JsonValue::Kind::Text) throw Refusal{ErrorCode::InvalidRequest};
        const auto named =
            std::ranges::find(waiting, id.text(), [](const Gift& gift) { return std::to_string(gift.id); });
        if (named == waiting.end() || IsExpired(*named, call.now - STANDS_OPEN)) continue;
        const Gift gift = std::move(*named);
        waiting.erase(named);
        call.world.database.Run("UPDATE gift SET received = ? WHERE id = ?", call.now, gift.id);
        const Fields record(gift.record);
        CreditGift(call, record.Int("cate"), record.Text("itemID"), record.Int("num"));
    }
    return UserRecord(call);
}

JsonValue GetNothing(Call&) {
    return Record();
}

constexpr std::int64_t GIFT_MESSAGE = 1;  // the only kind that players send

JsonValue GetMessageCounts(Call& call) {
    const std::vector<Gift> gifts = GiftsWhere(call, "received = 0");
    const std::int64_t waiting =
        std::ranges::count_if(gifts, [&](const Gift& gift) { return !IsExpired(gift, call.now); });
    std::vector<JsonValue> counts;
    for (const JsonValue& type : call.param.Items("types")) {
        counts.push_back(Record({{"type", type}, {"count", type == JsonValue(GIFT_MESSAGE) ? waiting : 0}}));
    }
    return Record({{"counts", List(std::move(counts))}});
}

// ---- From player to player

Fields FindCatalogueGift(Call& call, const std::string& name) {
    return call.world.data.Find("gift/giftData", "name", name);
}

// The player's friends among the accounts that the call names, by search id or by id of the social network.
std::set<std::int64_t> FriendsNamed(Call& call) {
    constexpr std::size_t MOST = 100;
    std::set<std::int64_t> named;
    for (const auto& [key, column] : {std::pair("addresseeIDs", "search_id"), {"fbIDs", "social_id"}}) {
        if (call.param.Items(key).size() > MOST) throw Refusal{ErrorCode::InvalidRequest};
        for (const JsonValue& id : call.param.Items(key)) {
            if (id.kind() != JsonValue::Kind::Text) throw Refusal{ErrorCode::InvalidRequest};
            auto row = call.world.database.Query(fmt::format("SELECT id FROM account WHERE {} = ?", column),
                                                 id.text());
            if (!id.text().empty() && row.Next() && AreFriends(call, call.account.id, row.Int(0)))
                named.insert(row.Int(0));
        }
    }
    return named;
}

// Sends a gift, but only one a day to each friend.
void SendTo(Call& call, const Account& sender, std::int64_t receiver, const Fields& gift) {
    const bool isNew = call.world.database.Has(
        "INSERT OR IGNORE INTO sent_gift (sender, receiver, day) VALUES (?, ?, ?) RETURNING day", sender.id,
        receiver, call.now / DAY);
    if (!isNew) return;
    AddGift(call, receiver,
            Record({{"sender", sender.searchID},
                    {"senderType", FROM_PLAYER},
                    {"cate", CHIP},
                    {"itemID", gift.Text("itemID")},
                    {"num", gift.Int("num")}}));
}

JsonValue SendGift(Call& call) {
    const auto gift = FindCatalogueGift(call, call.param.Inner("param").Text("giftID"));
    if (call.param.Int("type") != GIFT_MESSAGE || !gift) throw Refusal{ErrorCode::InvalidRequest};
    for (const std::int64_t receiver : FriendsNamed(call)) SendTo(call, call.account, receiver, gift);
    return UserRecord(call);
}

// Residents who are friends send a gift now and then, on days when they send no chips.
void LetResidentsGive(Call& call) {
    constexpr std::int64_t EVERY = 4;
    const auto gift = FindCatalogueGift(call, "GIFT_CHIP_FRIEND");
    if (!gift) return;
    for (const std::int64_t other : FriendIds(call, call.account.id)) {
        const Resident* const resident = FindResident(call.world, other);
        if (!resident || (resident->seed + call.now / DAY) % EVERY != 1) continue;
        if (const auto sender = call.world.accounts.Find(other)) SendTo(call, *sender, call.account.id, gift);
    }
}

// Deletes what nobody asks for any more: gifts that neither wait nor stand in the history, and the days on
// which something was sent.
void ForgetOldGifts(Call& call, JsonValue&) {
    Database& database = call.world.database;
    database.Run(
        fmt::format(R"(DELETE FROM gift WHERE account = ?1 AND (received > 0 OR record ->> 'limit' <= ?2)
                       AND id NOT IN (SELECT id FROM gift WHERE account = ?1 AND {}))",
                    LATEST),
        call.account.id, call.now);
    const std::int64_t yesterday = call.now / DAY - 1;
    database.Run("DELETE FROM sent_gift WHERE day < ?", yesterday);
    database.Run(
        R"(DELETE FROM friend_chips
           WHERE day < ? AND (taken <> 0 OR receiver IN (SELECT account FROM resident)))",
        yesterday);
}

// ---- Links

// True only once for each player and link.
bool Redeem(Call& call, const std::string& link) {
    return call.world.database.Has(
        "INSERT OR IGNORE INTO redeemed_link (account, item) VALUES (?, ?) RETURNING account",
        call.account.id, link);
}

void AddLinkGift(Call& call, const std::string& item, std::int64_t count, const char* text = "") {
    AddGift(
        call, call.account.id,
        Record(
            {{"senderType", FROM_POST}, {"cate", CHIP}, {"itemID", item}, {"num", count}, {"text", text}}));
}

// A gift that links can name, "?itemID=WELCOME".
bool RedeemGift(Call& call, const std::string& name) {
    constexpr std::int64_t CHIPS = 5'000'000;
    if (name != "WELCOME" || !Redeem(call, name)) return false;
    AddLinkGift(call, "ITEM_FCHIP", CHIPS);
    return true;
}

// Posts of others bring something for a week, "?feedID=..."; after that the lobby says that it is over.
bool RedeemPost(Call& call, const std::string& post) {
    constexpr std::int64_t CHIPS = 1'000'000, VALID_DAYS = 7;
    std::int64_t day = 0;
    {
        auto row = call.world.database.Query("SELECT day FROM share WHERE id = ? AND account <> ?", post,
                                             call.account.id);
        if (!row.Next()) return false;
        day = row.Int(0);
    }
    if (!Redeem(call, post)) return false;
    if (call.now / DAY < day + VALID_DAYS)
        AddLinkGift(call, "ITEM_FCHIP", CHIPS);
    else
        AddLinkGift(call, "", 0, "MSG_ID_FEED_ACCESS_TIMEOVER");
    return true;
}

// What a link brings is announced by the lobby.
JsonValue GetGiftLinkItem(Call& call) {
    const bool isNew = call.param.Has("itemID")   ? RedeemGift(call, call.param.Text("itemID"))
                       : call.param.Has("feedID") ? RedeemPost(call, call.param.Text("feedID"))
                                                  : false;
    return Record({{"success", isNew}});
}

// ---- Chips of friends

constexpr std::int64_t UNANSWERED = 2;  // "taken" of chips for somebody who has not said yes yet

std::int64_t ChipsForFriends(Call& call) {
    return FindCatalogueGift(call, "GIFT_CHIP_FRIEND").Int("num");
}

// Residents who are friends send the player chips every other day.
void LetResidentsSend(Call& call) {
    const std::int64_t today = call.now / DAY;
    for (const std::int64_t other : FriendIds(call, call.account.id)) {
        const Resident* const resident = FindResident(call.world, other);
        if (!resident || (resident->seed + today) % 2 != 0) continue;
        call.world.database.Run(
            "INSERT OR IGNORE INTO friend_chips (sender, receiver, day, taken) VALUES (?, ?, ?, 0)", other,
            call.account.id, today);
    }
}

// Adds a friend's name once, on however many days that friend has sent chips.
void AddName(std::vector<JsonValue>& names, const JsonValue& sender) {
    const auto isSender = [&](const JsonValue& known) {
        return Fields(known).Text("id") == Fields(sender).Text("id");
    };
    if (std::ranges::none_of(names, isSender)) names.push_back(sender);
}

JsonValue GetFriendsChips(Call& call) {
    LetResidentsSend(call);
    const std::vector<std::int64_t> senders = call.world.database.Numbers(
        "UPDATE friend_chips SET taken = 1 WHERE receiver = ? AND taken = 0 RETURNING sender",
        call.account.id);
    std::vector<JsonValue> names;
    for (const std::int64_t id : senders) {
        const auto sender = call.world.accounts.Find(id);
        if (sender)
            AddName(
                names,
                Record({{"id", sender->searchID}, {"facebookID", sender->socialID}, {"name", sender->name}}));
    }
    std::int64_t chips = ChipsForFriends(call) * static_cast<std::int64_t>(senders.size());
    CreditGift(call, CHIP, "", chips);
    const std::vector<JsonValue> untold = TellAgain(call, "friendsChips");
    if (chips > 0)
        KeepUntold(call, "friendsChips", Record({{"fromUsers", List(names)}, {"ITEM_FCHIP", chips}}));
    for (const JsonValue& record : untold) {
        const Fields earlier(record);
        chips += earlier.Int("ITEM_FCHIP");
        for (const JsonValue& sender : earlier.Items("fromUsers")) AddName(names, sender);
    }
    return Record({{"fromUsers", List(std::move(names))},
                   {"ITEM_FCHIP", chips},
                   {"balance", BalanceRecord(call.account)}});
}

// Sends chips to all friends, once a day. The sender gets as many as all of them together. For whoever was
// only asked to be one they wait until the answer: else any number of guests could send some to a player.
JsonValue SendFriendsChips(Call& call) {
    constexpr std::int64_t HAS_SENT = 854;  // a flag that the new day turns off
    if (HasFlag(call, HAS_SENT)) throw Refusal{ErrorCode::InvalidRequest};
    const std::vector<std::int64_t> friends = FriendIds(call, call.account.id);
    std::vector<JsonValue> receivers;
    for (const std::int64_t id : friends) {
        const auto receiver = call.world.accounts.Find(id);
        if (!receiver) continue;
        receivers.push_back(receiver->searchID);
        call.world.database.Run(
            "INSERT OR IGNORE INTO friend_chips (sender, receiver, day, taken) VALUES (?, ?, ?, ?)",
            call.account.id, id, call.now / DAY, AreFriends(call, call.account.id, id) ? 0 : UNANSWERED);
    }
    // A client may still show friends who have been blocked. Without any receiver, the player can send again
    // today.
    if (receivers.empty()) throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};
    TurnOnFlag(call, HAS_SENT);
    const std::int64_t chips = ChipsForFriends(call) * static_cast<std::int64_t>(receivers.size());
    CreditGift(call, CHIP, "", chips);
    return Record({{"balance", BalanceRecord(call.account)},
                   {"sendUsers", List(std::move(receivers))},
                   {"ITEM_FCHIP", chips}});
}

}  // namespace

void DeliverFriendsChips(Call& call, std::int64_t sender, std::int64_t receiver) {
    call.world.database.Run(
        "UPDATE friend_chips SET taken = 0 WHERE sender = ? AND receiver = ? AND taken = ? AND day >= ?",
        sender, receiver, UNANSWERED, call.now / DAY - 1);
}

bool HasCard(Call& call, const std::string& card) {
    return OwnsCard(call, card) ||
           call.world.database.Has(
               R"(SELECT 1 FROM gift WHERE account = ? AND received = 0 AND record ->> 'itemID' = ?
                  AND ifnull(record ->> 'limit' > ?, 1))",
               call.account.id, card, call.now);
}

// What comes from posts and rankings is announced by the lobby, see SpecialGift.cpp. Everything else waits in
// the box.
void AddGift(Call& call, std::int64_t account, const JsonValue& gift) {
    constexpr std::int64_t TERM = 30 * DAY;
    if (Fields(gift).Int("senderType") >= FROM_POST) {
        return call.world.database.Run("INSERT INTO special_gift (account, time, record) VALUES (?, ?, ?)",
                                       account, call.now, PjSystem::WriteJson(gift));
    }
    if (Fields(gift).Int("cate") != CARD) gift.entries()->Put("limit", call.now + TERM);
    call.world.database.Run("INSERT INTO gift (account, time, record) VALUES (?, ?, ?)", account, call.now,
                            PjSystem::WriteJson(gift));
}

void GiveByGame(Call& call, std::int64_t category, const std::string& id, std::int64_t count,
                const std::string& message) {
    constexpr std::int64_t CREATED = 1;
    AddGift(call, call.account.id,
            Record({{"state", CREATED},
                    {"cate", category},
                    {"itemID", id},
                    {"num", count},
                    {"textType", MESSAGE_NAME},
                    {"text", message},
                    {"senderType", FROM_GAME}}));
}

void GiveCard(Call& call, const std::string& card, std::int64_t count, const std::string& message) {
    if (!HasCard(call, card)) GiveByGame(call, CARD, card, count, message);
}

Topic GiftTopic() {
    using enum Operation::Is;
    return {
        {
            {11, "SEND_MESSAGE", SendGift},
            {12, "GET_GIFT", GetGifts},
            {13, "RECEIVE_MESSAGE", Receive, Transaction},
            {14, "MESSAGE_SEND_RECORD", GetNothing},
            {23, "GET_MESSAGE_COUNT", GetMessageCounts},
            {65, "SEND_CHIPS_FRIEND", SendFriendsChips, Transaction},
            {66, "GET_CHIPS_FRIEND", GetFriendsChips, Transaction},
            {68, "GET_GIFT_HISTORY", GetHistory},
            {83, "GET_GIFT_LINK_ITEM", GetGiftLinkItem, Transaction},
            {92, "GET_GIFT_SUMMARY", GetNothing},
        },
        {R"(CREATE TABLE IF NOT EXISTS gift (id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER REFERENCES account, time INTEGER, record TEXT, received INTEGER DEFAULT 0))",
         "CREATE INDEX IF NOT EXISTS gift_account ON gift (account)",
         R"(CREATE TABLE IF NOT EXISTS friend_chips (sender INTEGER REFERENCES account,
            receiver INTEGER REFERENCES account, day INTEGER, taken INTEGER,
            PRIMARY KEY (sender, receiver, day)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS sent_gift (sender INTEGER REFERENCES account,
            receiver INTEGER REFERENCES account, day INTEGER,
            PRIMARY KEY (sender, receiver, day)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS redeemed_link (account INTEGER REFERENCES account, item TEXT,
            PRIMARY KEY (account, item)) WITHOUT ROWID)"},
        {.newDay = ForgetOldGifts, .due = LetResidentsGive},
    };
}

}  // namespace server
