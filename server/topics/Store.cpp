// What players buy with money. A purchase is opened here, paid at the platform's store, and credited for the
// store's receipt. A receipt counts once, however often and by whatever way it comes: a repeated one is
// answered like the first, with nothing added, so that the client can let go of it.
#include <optional>

#include "core/JsonText.h"
#include "core/rules/Spins.h"
#include "server/Calendar.h"
#include "server/Days.h"
#include "server/Wallet.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

constexpr const char* END_OF_SALES = "TERM_PURCHASE_STOP";

// ---- What is sold

// The first row of a product, and the things that all of its rows bring.
struct Product {
    Fields row;
    std::vector<std::string> entities;

    const std::string& id() const { return row.Text("name"); }
};

// The key is "name" for an id of the game, "androidID" for one of the platform's store.
std::optional<Product> FindProduct(MasterData& data, const char* key, const std::string& id) {
    std::optional<Product> found;
    if (id.empty()) return found;
    for (const Fields& row : data.Rows("product/productData")) {
        const bool isNext = !row.Text("name").empty();
        if (isNext && found) break;
        if (isNext && row.Text(key) == id) found = Product{row, {}};
        if (found) found->entities.push_back(row.Text("entityID"));
    }
    return found;
}

struct Content {
    std::int64_t category = 0;
    std::string item;
    std::int64_t count = 0;
};

// A product with a slip in its contents is not sold. What was paid for before comes as soon as the table is
// mended: until then the receipt stays with the client.
std::vector<Content> ContentsOf(MasterData& data, const Product& product) {
    std::vector<Content> contents;
    for (const std::string& id : product.entities) {
        if (id.empty()) continue;
        const Fields row = data.Find("product/itemProductData", "name", id);
        if (!row) throw Refusal{.code = ErrorCode::DataNotFound, .detail = ", nobody knows what is in " + id};
        contents.push_back({CategoryOf(row, "itemCategory"), row.Text("itemID"),
                            rules::PercentOf(row.Int("itemNum"), 100 + row.Int("bonusBase"))});
    }
    return contents;
}

bool HasRoomFor(Call& call, const Product& product) {
    std::int64_t room = call.world.data.Parameter("CHIPS_MAX") - Chips(call.account);
    for (const Content& content : ContentsOf(call.world.data, product)) {
        if (content.category == CHIP) room -= content.count;
    }
    return room >= 0;
}

std::int64_t TimesBought(Call& call, const std::string& product) {
    return call.world.database.Number("SELECT count(*) FROM receipt WHERE account = ? AND product = ?",
                                      call.account.id, product);
}

// ---- Receipts

struct Receipt {
    std::string product;  // as the platform's store knows it
    std::string transaction;
};

// Reads the receipts of the stand-in for the platform's store, which takes no money and signs nothing.
Receipt ReadReceipt(Call& call) {
    const auto text = PjSystem::ReadJson(call.param.Text("receipt"));
    if (!text) throw Refusal{ErrorCode::InvalidRequest};
    const Fields receipt(*text);
    if (receipt.Text("store") != "local" || receipt.Text("transaction").empty())
        throw Refusal{ErrorCode::InvalidRequest};
    return {receipt.Text("product"), receipt.Text("transaction")};
}

bool IsCredited(Call& call, const Receipt& receipt) {
    return call.world.database.Has("SELECT 1 FROM receipt WHERE transaction_id = ?", receipt.transaction);
}

// What was paid for comes in whole, also above the most that a wallet should hold.
void CreditReceipt(Call& call, const Receipt& receipt, const Product& product) {
    Account& account = call.account;
    for (const Content& content : ContentsOf(call.world.data, product)) {
        if (content.category == CHIP)
            account.purchasedChips += content.count;
        else if (content.category == GEM)
            account.purchasedGems += content.count;
        else
            Credit(call, content.category, content.item, content.count);
    }
    account.purchasedVip += product.row.Int("vip");
    call.world.database.Run(
        "INSERT INTO receipt (transaction_id, account, product, time) VALUES (?, ?, ?, ?)",
        receipt.transaction, account.id, product.id(), call.now);
}

// ---- A purchase

// Devices open a sale by clocks of their own, which may be those of another time zone. Its window may stand
// open overnight: then it still sells. So a sale lasts a day more on each side.
bool IsOnSale(Call& call, const Product& product) {
    const std::string& term = product.row.Text("term");
    if (term.empty()) return true;
    const auto last = FindRound(call.world.data, term, call.now + DAY);
    return last && (last->span.end == 0 || call.now < last->span.end + DAY);
}

JsonValue StartPurchase(Call& call) {
    MasterData& data = call.world.data;
    const auto product = FindProduct(data, "name", call.param.Text("productID"));
    if (!product || product->row.Text("androidID").empty() || IsOpen(data, END_OF_SALES, call.now))
        throw Refusal{ErrorCode::InvalidRequest};
    if (!IsOnSale(call, *product))
        throw Refusal{.code = ErrorCode::InvalidRequest, .message = "MSG_ID_GAME_STORE_NOT_ON_SALE"};
    const std::int64_t limit = product->row.Int("limit");
    const bool isPurchasable = limit <= 0 || TimesBought(call, product->id()) < limit;
    if (!isPurchasable && call.param.Bool("checkPurchasable"))
        return Record({{"productID", product->id()}, {"refID", ""}, {"isPurchasable", false}});
    // The store's button tells the player why.
    if (!isPurchasable || !HasRoomFor(call, *product))
        throw Refusal{ErrorCode::InvalidRequest, Reaction::Entrust};

    const std::string reference = engine::RandomId();
    call.world.database.Run("INSERT OR REPLACE INTO purchase (account, product, reference) VALUES (?, ?, ?)",
                            call.account.id, product->id(), reference);
    return Record({{"productID", product->id()}, {"refID", reference}, {"isPurchasable", true}});
}

JsonValue CancelPurchase(Call& call) {
    call.world.database.Run("DELETE FROM purchase WHERE account = ? AND reference = ?", call.account.id,
                            call.param.Text("refID"));
    return Record();
}

void ClosePurchase(Call& call, const Product& product) {
    call.world.database.Run("DELETE FROM purchase WHERE account = ? AND product = ?", call.account.id,
                            product.id());
}

JsonValue Paid(Call& call) {
    const JsonValue user = UserRecord(call);
    return Record({{"currentCore", Fields(user).Inner("core").record()}, {"user", user}});
}

// A receipt for another product than the one that was asked for stays with the client, which has it restored.
JsonValue Purchase(Call& call) {
    const Receipt receipt = ReadReceipt(call);
    if (IsCredited(call, receipt)) return Paid(call);
    const auto product = FindProduct(call.world.data, "androidID", receipt.product);
    const bool isOpen =
        product &&
        call.world.database.Has("SELECT 1 FROM purchase WHERE account = ? AND reference = ? AND product = ?",
                                call.account.id, call.param.Text("referenceID"), product->id());
    if (!isOpen) throw Refusal{ErrorCode::InvalidRequest};
    CreditReceipt(call, receipt, *product);
    ClosePurchase(call, *product);
    return Paid(call);
}

// Credits what was paid for and never confirmed.
JsonValue RestorePurchase(Call& call) {
    const Receipt receipt = ReadReceipt(call);
    const Account before = call.account;
    if (!IsCredited(call, receipt)) {
        const auto product = FindProduct(call.world.data, "androidID", receipt.product);
        if (!product) throw Refusal{ErrorCode::DataNotFound};
        CreditReceipt(call, receipt, *product);
        ClosePurchase(call, *product);
    }
    const JsonValue answer = Paid(call);
    answer.entries()->Put("addedBalance",
                          Record({{"freeChip", 0},
                                  {"purchasedChip", call.account.purchasedChips - before.purchasedChips},
                                  {"freeGem", 0},
                                  {"purchasedGem", call.account.purchasedGems - before.purchasedGems},
                                  {"vipPoint", call.account.purchasedVip - before.purchasedVip},
                                  {"freeVipPoint", 0}}));
    return answer;
}

void DescribeStore(Call&, JsonValue& user) {
    user.entries()->Put("bank", 0);
    user.entries()->Put("shopFreeChip", Record({{"time", 0}}));
}

}  // namespace

Topic StoreTopic() {
    using enum Operation::Is;
    return {
        {
            {8, "PURCHASE_START", StartPurchase, Transaction},
            {9, "PURCHASE", Purchase, Transaction},
            {10, "PURCHASE_CANCEL", CancelPurchase, Transaction},
            {82, "RESTORE_PURCHASE", RestorePurchase, Transaction},
        },
        {
            R"(CREATE TABLE IF NOT EXISTS purchase (account INTEGER REFERENCES account, product TEXT,
               reference TEXT, PRIMARY KEY (account, product)) WITHOUT ROWID)",
            R"(CREATE TABLE IF NOT EXISTS receipt (transaction_id TEXT PRIMARY KEY,
               account INTEGER REFERENCES account, product TEXT, time INTEGER) WITHOUT ROWID)",
        },
        {.user = DescribeStore},
    };
}

}  // namespace server
