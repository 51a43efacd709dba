// What the server makes of purchases and their receipts.
#include "ServerTest.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY, server::HOUR;

namespace {

// Each test plays a purchase through in the order of a real one: Open gets a reference from the
// server, Receipt builds what the store hands out, and Paid joins both for PURCHASE.
// RESTORE_PURCHASE takes a receipt alone, without a reference.
class StoreTest : public ServerTest {
protected:
    // The base class has the server running by now, and as the client has no guest token yet, this
    // creates a new account.
    StoreTest() { client.Login(); }

    // With check set, an offer that can no longer be bought gives an empty reference; without it
    // the same request is refused with an error, which Ask counts as a failure.
    std::string Open(const std::string& product, bool check = false) {
        return client
            .Ask(PURCHASE_START,
                 fmt::format(R"({{"productID": "{}", "checkPurchasable": {}}})", product, check))
            .Get<std::string>("refID");
    }
    // As the stand-in for the platform's store writes it.
    static std::string Receipt(const std::string& product, const std::string& transaction) {
        // Gives a member without its outer braces, so that it fits into Paid's object as well as
        // between "{" and "}". The receipt is JSON inside a JSON string, hence the backslashes
        // that stay in the text.
        return fmt::format(
            R"("receipt": "{{\"store\":\"local\",\"product\":\"{}\",\"transaction\":\"{}\"}}")", product,
            transaction);
    }
    std::string Paid(const std::string& reference, const std::string& receipt) const {
        return fmt::format(R"({{"referenceID": "{}", {}}})", reference, receipt);
    }
    // Asks the server anew each time, so it checks the stored balance and not what the answer to a
    // purchase claimed.
    std::int64_t Wallet(const char* key) {
        return client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>(key);
    }

    TestClient client{settings, server.address()};
};

TEST_F(StoreTest, CreditsEachReceiptOnce) {
    const std::string receipt = Receipt("quest.gems_06", "T1");
    const std::string paid = Paid(Open("GEMS_06"), receipt);
    const JsonDictionary answer = client.Ask(PURCHASE, paid);
    EXPECT_EQ(answer.Get<JsonDictionary>("currentCore").Get<std::int64_t>("purchasedGem"), 90);
    EXPECT_EQ(Wallet("vip"), 100);

    // Same reference and receipt, but Ask writes a new transactionID, so the server can't know the
    // repetition by that. It has to succeed and still add nothing.
    client.Ask(PURCHASE, paid);
    const JsonDictionary restored = client.Ask(RESTORE_PURCHASE, "{" + receipt + "}");
    EXPECT_EQ(restored.Get<JsonDictionary>("addedBalance").Get<std::int64_t>("purchasedGem"), 0);
    TestClient other(settings, server.address());  // who plays on the same device
    other.Login();
    other.Ask(RESTORE_PURCHASE, "{" + receipt + "}");
    EXPECT_EQ(other.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("purchasedGem"), 0);
    EXPECT_EQ(Wallet("purchasedGem"), 90);

    // T2 was never opened with PURCHASE_START, yet its receipt is credited. The answer calls the
    // amount purchasedChip, the wallet purchased.
    const auto added = client.Ask(RESTORE_PURCHASE, "{" + Receipt("quest.chips_06", "T2") + "}")
                           .Get<JsonDictionary>("addedBalance");
    EXPECT_EQ(added.Get<std::int64_t>("purchasedChip"), 1'000'000'000);
    EXPECT_EQ(Wallet("purchased"), 1'000'000'000);
}

TEST_F(StoreTest, RefusesWhatWasNotAskedFor) {
    // One reference stays open and one is cancelled, so that each row is wrong in one respect
    // only.
    const std::string reference = Open("GEMS_06");
    const std::string cancelled = Open("CHIPS_06");
    client.Ask(PURCHASE_CANCEL, R"({"refID": ")" + cancelled + R"("})");
    const struct {
        const char* what;
        GameRequestCode::ID code;
        std::string param;
    } rows[] = {
        {"another product", PURCHASE, Paid(reference, Receipt("quest.gems_01", "T"))},
        {"a cancelled purchase", PURCHASE, Paid(cancelled, Receipt("quest.chips_06", "T"))},
        {"no purchase", PURCHASE, Paid("", Receipt("quest.gems_06", "T"))},
        {"no receipt", PURCHASE, Paid(reference, R"("receipt": "gems, please")")},
        {"a receipt of another store", RESTORE_PURCHASE,
         R"({"receipt": "{\"product\":\"quest.gems_06\",\"transaction\":\"T\"}"})"},
        {"no product", PURCHASE_START, R"({"productID": "GEMS_99"})"},
    };
    // Refusal gives none for an accepted call, which differs from InvalidRequest, so a row that
    // gets through fails as well.
    for (const auto& row : rows)
        EXPECT_EQ(client.Refusal(row.code, row.param), ErrorCode::InvalidRequest) << row.what;
    EXPECT_EQ(Wallet("purchasedGem") + Wallet("purchased"), 0);
}

TEST_F(StoreTest, KnowsWhatAPlayerCanStillBuy) {
    client.Ask(PURCHASE, Paid(Open("OFFER_ONCE", true), Receipt("quest.offer_once", "T")));
    EXPECT_EQ(Open("OFFER_ONCE", true), "");
    EXPECT_EQ(client.Refusal(PURCHASE_START, R"({"productID": "OFFER_ONCE"})"), ErrorCode::InvalidRequest);

    // This is 1,000,000 short of 10^18, and CHIPS_06 brings 1,000,000,000, so the purchase is
    // refused before it begins.
    client.Ask(DEBUG_SAVE, R"({"chip": 999999999999000000})");
    EXPECT_EQ(client.Refusal(PURCHASE_START, R"({"productID": "CHIPS_06"})"), ErrorCode::InvalidRequest);
    client.Ask(RESTORE_PURCHASE, "{" + Receipt("quest.chips_06", "T2") + "}");
    EXPECT_EQ(Wallet("purchased"), 1'000'000'000) << "what was paid for comes in all the same";
}

TEST_F(StoreTest, EndsASaleByItsOwnClock) {
    const std::int64_t sale = now + 18 * DAY;  // three days of twice as many chips
    now = sale;
    // Begun while the sale runs and kept until the end of the test, when the clock stands at five
    // days after its start.
    const std::string opened = Open("CHIPS_SALE_05");
    const struct {
        std::int64_t time;
        bool isSold;
        const char* when;
    } rows[] = {{sale - 2 * DAY, false, "a device that is days ahead"},
                {sale - 9 * HOUR, true, "one in another time zone"},
                {sale + DAY, true, "on its second day"},
                {sale + 3 * DAY + 8 * HOUR, true, "a window that was open overnight"},
                {sale + 5 * DAY, false, "a device that is days behind"}};
    // The server reads now through its clock, so each row moves the running server in time. Nine
    // hours early and eight hours late still sell; two days early and two days late do not.
    for (const auto& row : rows) {
        now = row.time;
        const auto refusal = client.Refusal(PURCHASE_START, R"({"productID": "CHIPS_SALE_06"})");
        EXPECT_EQ(!refusal, row.isSold) << row.when;
    }
    client.Ask(PURCHASE, Paid(opened, Receipt("quest.chips_sale_05", "T")));
    EXPECT_GT(Wallet("purchased"), 0) << "what was begun in time can be paid later";
}

}  // namespace
