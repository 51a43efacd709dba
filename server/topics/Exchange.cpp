// Prizes for an event's items, and the shop that sells cards for gems. Both give through the gift box.
#include "server/Calendar.h"
#include "server/Wallet.h"
#include "server/topics/Settings.h"

namespace server {
namespace {

void Give(Call& call, const Fields& item, const char* message) {
    GiveByGame(call, CategoryOf(item), item.Text("itemID"), item.Int("num"), message);
}

// ---- Prizes

// What the player collects items for.
struct Collection {
    std::string event, item;
    std::int64_t round = 0;

    bool operator==(const Collection&) const = default;
};

std::optional<Collection> CurrentCollection(Call& call) {
    const auto event = CurrentStageEvent(call.world.data, call.now);
    if (!event) return std::nullopt;
    return Collection{event->id, event->row.Text("itemID"), event->round.number};
}

// The collection of the player's last visit.
std::optional<Collection> LastCollection(Call& call) {
    auto known =
        call.world.database.Query("SELECT round FROM prize_round WHERE account = ?", call.account.id);
    if (!known.Next()) return std::nullopt;
    const std::string round = known.Text(0);  // "EVENT_0017 3"
    const std::size_t space = round.find(' ');
    const std::string id = round.substr(0, space);
    const Fields event = call.world.data.Find("stageEvent/stageEventData", "eventID", id);
    if (!event) return std::nullopt;
    return Collection{id, event.Text("itemID"), std::stoll(round.substr(space))};
}

// False when the player lacks the items, or has had the prize in this round.
bool GivePrize(Call& call, const Collection& collection, const Fields& prize) {
    const std::int64_t items = call.world.database.Number(
        "SELECT count FROM item WHERE account = ? AND id = ?", call.account.id, collection.item);
    if (items < prize.Int("requiredNum")) return false;
    const bool isNew = call.world.database.Has(
        "INSERT OR IGNORE INTO prize (account, event, round, id) VALUES (?, ?, ?, ?) RETURNING id",
        call.account.id, collection.event, collection.round, prize.Text("prizeID"));
    if (isNew) Give(call, prize, "MSG_ID_GAME_GIFT_EVENT_PRIZE");
    return isNew;
}

// A row with a slip holds up neither the other prizes nor the next event.
void GivePrizes(Call& call, const Collection& collection) {
    for (const Fields& prize : call.world.data.Rows("Item/ExchangePrizeData")) {
        RunApart(call, [&] {
            if (prize.Text("eventID") == collection.event) GivePrize(call, collection, prize);
        });
    }
}

// Keeps the items of a round that is over, in case the clock goes back to it.
void PutAway(Call& call, const Collection& collection) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO round_item (account, event, round, id, count)
           SELECT account, ?, ?, id, count FROM item WHERE account = ? AND id = ?)",
        collection.event, collection.round, call.account.id, collection.item);
}
void TakeOut(Call& call, const Collection& collection) {
    call.world.database.Run(
        R"(INSERT OR REPLACE INTO item (account, id, count)
           SELECT account, id, count FROM round_item WHERE account = ? AND event = ? AND round = ?)",
        call.account.id, collection.event, collection.round);
}

// In a new round the player collects from 0: the last round's prizes are given, then the items of all events
// are taken away.
void BeginRound(Call& call) {
    const auto now = CurrentCollection(call), last = LastCollection(call);
    if (!now || now == last) return;
    if (last) {
        GivePrizes(call, *last);
        PutAway(call, *last);
    }
    Database& database = call.world.database;
    database.Run("INSERT OR REPLACE INTO prize_round (account, round) VALUES (?, ?)", call.account.id,
                 fmt::format("{} {}", now->event, now->round));
    for (const Fields& any : call.world.data.Rows("stageEvent/stageEventData"))
        database.Run("DELETE FROM item WHERE account = ? AND id = ?", call.account.id, any.Text("itemID"));
    TakeOut(call, *now);
}

// Whoever has collected enough finds the prize in the gift box, also without a visit to the event's map.
void GiveWhatIsReached(Call& call) {
    if (const auto last = LastCollection(call)) GivePrizes(call, *last);
}

// Also tells of prizes that a look at the gifts has given meanwhile.
JsonValue UpdatePrizes(Call& call) {
    BeginRound(call);
    std::vector<JsonValue> received;
    std::int64_t count = 0;
    if (const auto collection = CurrentCollection(call)) {
        GivePrizes(call, *collection);
        auto prizes = call.world.database.Query(
            "SELECT id, is_told FROM prize WHERE account = ? AND event = ? AND round = ?", call.account.id,
            collection->event, collection->round);
        for (; prizes.Next(); ++count) {
            if (prizes.Int(1) == 0) received.push_back(prizes.Text(0));
        }
        call.world.database.Run("UPDATE prize SET is_told = 1 WHERE account = ?", call.account.id);
    }
    return Record({{"exchangeCount", count}, {"receivedPrizeIDList", List(std::move(received))}});
}

JsonValue ExchangePrize(Call& call) {
    BeginRound(call);
    const std::string& id = call.param.Text("prizeID");
    const auto collection = CurrentCollection(call);
    for (const Fields& prize : call.world.data.Rows("Item/ExchangePrizeData")) {
        if (prize.Text("prizeID") != id || !collection || prize.Text("eventID") != collection->event)
            continue;
        if (!GivePrize(call, *collection, prize)) continue;
        call.world.database.Run("UPDATE prize SET is_told = 1 WHERE account = ? AND id = ?", call.account.id,
                                id);
        return Record({{"prizeID", id}, {"exchangeCount", 1}});
    }
    throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};
}

// ---- The shop

// A product of an event is sold while it runs, any other in its term.
std::optional<Round> OnSale(Call& call, const Fields& product) {
    const std::string& event = product.Text("eventID");
    const std::string& term = event.empty() ? product.Text("term") : event;
    return IsOpen(call.world.data, term, call.now) ? FindRound(call.world.data, term, call.now)
                                                   : std::nullopt;
}

// How many the player can buy. None of a card that is the player's or waits in the gift box: nobody needs one
// twice.
std::int64_t LeftFor(Call& call, const Fields& product, const Round& round) {
    if (HasCard(call, product.Text("itemID"))) return 0;
    const std::int64_t bought = call.world.database.Number(
        "SELECT count FROM shop_purchase WHERE account = ? AND shop = ? AND round = ?", call.account.id,
        product.Text("shopID"), round.number);
    return std::max<std::int64_t>(product.Int("limit") - bought, 0);
}

JsonValue DescribeProduct(Call& call, const Fields& product, const Round& round) {
    const JsonValue record = Record();
    for (const auto& entry : product.record().entries()->list)
        record.entries()->Put(entry.key->text, entry.value);
    record.entries()->Put("desc", TextFor(call, "shop", product.Text("desc")));
    record.entries()->Put("startDate", round.span.start);
    record.entries()->Put("endDate", round.span.end);
    record.entries()->Put("userLimit", LeftFor(call, product, round));
    record.entries()->Put("obtained", OwnsCard(call, product.Text("itemID")) ? 1 : 0);
    return record;
}

// What belongs to an event is shown as long as the event is.
std::optional<Round> OnDisplay(Call& call, const Fields& product) {
    for (const StageEvent& event : StageEvents(call.world.data, call.now)) {
        if (event.id == product.Text("eventID") && event.round.span.start <= call.now) return event.round;
    }
    return OnSale(call, product);
}

// Lists the products of a type or, without one, those of the running event.
JsonValue GetShopList(Call& call) {
    const std::string type = call.param.Has("type") ? call.param.Text("type") : "UNKNOWN";
    std::vector<JsonValue> products;
    std::int64_t end = 0;
    for (const Fields& product : call.world.data.Rows("shop/cardProductData")) {
        const auto round = product.Text("type") == type ? OnDisplay(call, product) : std::nullopt;
        if (!round) continue;
        products.push_back(DescribeProduct(call, product, *round));
        end = std::max(end, round->span.end);
    }
    return Record({{"shopList", List(std::move(products))}, {"end", end}});
}

// The client tells the player when the purchase is refused.
JsonValue Buy(Call& call) {
    const Fields product = call.world.data.Find("shop/cardProductData", "shopID", call.param.Text("shopID"));
    const auto round = product ? OnSale(call, product) : std::nullopt;
    const bool isLeft = round && LeftFor(call, product, *round) > 0;
    if (!isLeft || !PayGems(call.account, product.Int("requiredNum")))
        throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};
    call.world.database.Run(
        R"(INSERT INTO shop_purchase (account, shop, round, count) VALUES (?, ?, ?, 1)
           ON CONFLICT DO UPDATE SET count = count + 1)",
        call.account.id, product.Text("shopID"), round->number);
    Give(call, product, "MSG_ID_GAME_GIFT_BOUGHT_CARD");
    return Record({
        {"itemID", product.Text("itemID")},
        {"category", CategoryOf(product)},
        {"num", product.Int("num")},
        {"balance", BalanceRecord(call.account)},
    });
}

}  // namespace

Topic ExchangeTopic() {
    using enum Operation::Is;
    return {
        {
            {57, "EXCHANGE_PRIZE", ExchangePrize, Transaction},
            {62, "UPDATE_EXCHANGE_PRIZE", UpdatePrizes, Transaction},
            {71, "SHOP_LIST", GetShopList},
            {72, "SHOP_UPDATE", Buy, Transaction},
        },
        {R"(CREATE TABLE IF NOT EXISTS prize (account INTEGER REFERENCES account, event TEXT,
            round INTEGER, id TEXT, is_told INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (account, event, round, id)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS prize_round (account INTEGER PRIMARY KEY REFERENCES account,
            round TEXT))",
         R"(CREATE TABLE IF NOT EXISTS round_item (account INTEGER REFERENCES account, event TEXT,
            round INTEGER, id TEXT, count INTEGER, PRIMARY KEY (account, event, round, id)) WITHOUT ROWID)",
         R"(CREATE TABLE IF NOT EXISTS shop_purchase (account INTEGER REFERENCES account, shop TEXT,
            round INTEGER, count INTEGER, PRIMARY KEY (account, shop, round)) WITHOUT ROWID)",
         // EVENT_0018 once used the item of EVENT_0017, ITEM_CITEM_0010. An account has items of one event
         // only.
         R"(UPDATE OR IGNORE item SET id = 'ITEM_CITEM_0011' WHERE id = 'ITEM_CITEM_0010'
            AND account IN (SELECT account FROM prize_round WHERE round LIKE 'EVENT_0018 %'))"},
        {.due = GiveWhatIsReached,
         .login = [](Call& call, JsonValue&) { BeginRound(call); },
         .start = [](Call& call, Play&, JsonValue&) { BeginRound(call); }},
    };
}

}  // namespace server
