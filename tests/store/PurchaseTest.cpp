// Purchases from the tap to the wallet, whatever dies on the way.
#include <gmock/gmock.h>

#include <random>
#include <sstream>

#include "data/Work.h"
#include "data/store/PurchaseRecords.h"
#include "data/store/ShopDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "store/GamePurchaseManager.h"
#include "store/InfoWindow_SpecialOffer.h"
#include "store/StoreIapManager.h"
#include "tests/data/TestGame.h"
#include "tests/server/MortalServer.h"

namespace Kd521 {
namespace {

using testing::IsEmpty;

// A game may die and start again many times on one device, whose storage carries over what was
// pending. Each frame notes the sales seen in the store, across all games, and at the end the
// wallet must match exactly the sum of them.
class Purchases : public testing::Test {
protected:
    // --- the game ---

    void Start() {
        // Builds a new game on the same device, so it finds what the one before has stored.
        game_.emplace(device_);
        game_->retries = true;
        // Sales are noted in each frame because a finished one vanishes from the store's list. The
        // member eachFrame_ is called through this, so a test can set it before it starts the
        // game.
        game_->eachFrame = [this] {
            eachFrame_();
            NoteSales();
        };
        game_->Start();
        game_->game.world().Create("lobby")->AddComponent<StoreIapInitializer>();
        // Leaves only Start when it fails, so callers that go on have to check for a fatal failure
        // themselves.
        ASSERT_TRUE(game_->Until(&StoreIapManager::IsInitialized));
    }
    // Ends the game without any farewell.
    void Die() {
        // Catches a sale made since the last noted frame, which would otherwise be missing from
        // the expected sum.
        NoteSales();
        game_->isKilled = true;
        game_.reset();
    }

    // What the platform's store still waits for, each with its transaction.
    std::string Pending() { return game_->game.devices().storage->Read("store").value_or(""); }
    void NoteSales() {
        std::istringstream lines(Pending());
        // The text is pairs of transaction and product, parted by white space. Reading a pair
        // again in later frames just writes the same entry, so nothing is counted twice.
        for (std::string transaction, product; lines >> transaction >> product;) sold_[transaction] = product;
    }

    // Buys a product as the windows do it.
    void Buy(const std::string& id) {
        // The server is asked first, and only its refID lets the store's purchase begin; a refusal
        // ends it there. The id is captured by value because the answer comes after Buy has
        // returned.
        GamePurchaseManager::MobilePurchase(id, false, [id](GameResponseParam answer) {
            if (answer.isError()) return;
            StoreIapManager::Purchase(ShopDataManager::GetPlatformProductID(id),
                                      answer.result<PurchaseStartResponse>().refID());
        });
    }

    // Everything that was sold is there, once.
    void ExpectAllInTheWallet() {
        // Compares only when the store waits for nothing and no purchase is under way, as the sums
        // may still change until then.
        ASSERT_TRUE(game_->Until([&] { return Pending().empty() && GamePurchaseManager::isStandby(); }))
            << Pending();
        // A new player's wallet holds 1,000,000 chips and no gems or points.
        std::int64_t chips = 1'000'000, gems = 0, points = 0;
        for (const auto& [transaction, platformID] : sold_) {
            for (const auto& product : ShopDataManager::GetAllProductParamData()) {
                // What was sold is known by the platform's id, not by the game's own, so the
                // products are matched through androidID().
                if (product.androidID() != platformID) continue;
                // Whatever is not chips is counted as gems, so a test that sells a third kind of
                // thing would need its own sum here.
                const auto entity = product.entityData();
                (entity.itemCate() == ItemCategory::ID::CHIP ? chips : gems) += entity.CalcItemNum();
                points += product.vipExp();
            }
        }
        EXPECT_EQ(Work::chip()->Total(), chips);
        EXPECT_EQ(Work::gem()->Total(), gems);
        EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), gems);
        EXPECT_EQ(Work::vipPoint()->Total(), points);
    }

    // Declared before game_, which uses it, and so destroyed after it.
    TestDevice device_;
    std::function<void()> eachFrame_ = [] {};
    std::optional<TestGame> game_;
    std::map<std::string, std::string> sold_;  // products by transaction
};

TEST_F(Purchases, AreNeitherLostNorDoubledWhenClientAndServerDie) {
    constexpr std::size_t WANTED = 200;
    MortalServer server(ServerOptions(device_), 15, 500);
    device_.settings.UseServer(server.address());
    const LogCatcher log;
    eachFrame_ = [&] {
        server.Revive();
        usleep(100);
    };
    // A fixed seed gives the same row of random numbers in every run.
    std::mt19937 random(7);
    const char* const products[] = {"CHIPS_06", "GEMS_06", "CHIPS_05", "GEMS_05", "OFFER_001_UP"};
    std::int32_t starts = 0;
    // Goes on until there are 200 sales and the server has also died as often as it is meant to.
    while (sold_.size() < WANTED || server.hasDeathsLeft()) {
        ++starts;
        Start();
        ASSERT_FALSE(testing::Test::HasFatalFailure());
        // Between 0 and 299 frames, so the game can die right after its start or at any step of a
        // purchase. A new one is begun only on standby, which keeps them from overlapping.
        for (auto left = random() % 300; left > 0; --left) {
            if (GamePurchaseManager::isStandby()) Buy(products[random() % std::size(products)]);
            game_->Frame();
        }
        Die();
    }
    // One more start that is not cut short, to bring in whatever the last death left behind.
    Start();
    ExpectAllInTheWallet();
    RecordProperty("starts", starts);
    RecordProperty("purchases", static_cast<int>(sold_.size()));
}

TEST_F(Purchases, SurviveEveryFaultOfEveryCall) {
    server::GameServer server(ServerOptions(device_));
    device_.settings.UseServer(server.address());
    const LogCatcher log;
    for (const std::string operation : {"PURCHASE_START", "PURCHASE", "RESTORE_PURCHASE"}) {
        for (const std::string fault : {"cut", "lost", "error:11:2"}) {
            for (const bool dies : {false, true}) {
                // Set before the start, so that restoring what an earlier run left behind meets
                // the fault too. Three operations, three faults and two endings make 18 runs.
                server.game().Fail(operation, fault);
                Start();
                ASSERT_FALSE(testing::Test::HasFatalFailure()) << operation << " " << fault;
                // What the last run has left behind comes first, unless the server refuses it once more.
                const bool isRefused = operation == "RESTORE_PURCHASE" && fault.starts_with("error");
                if (!isRefused)
                    EXPECT_TRUE(game_->Until([&] { return Pending().empty(); })) << operation << " " << fault;
                const std::size_t before = sold_.size();
                Buy(dies ? "GEMS_06" : "CHIPS_06");
                // A run that dies may end as soon as the sale is noted, before the wallet has it.
                // The others wait until the purchase is over.
                EXPECT_TRUE(game_->Until(
                    [&] { return GamePurchaseManager::isStandby() || (dies && sold_.size() > before); }));
                Die();
                server.game().Fail(operation, "none");
            }
        }
    }
    Start();
    ExpectAllInTheWallet();
    // At most 18 purchases are tried, and one whose PURCHASE_START is refused sells nothing, so
    // the bound lies below 18.
    EXPECT_GE(sold_.size(), 14U);
}

// The store still waits for the first purchase when the player tries again. It comes with the next visit to
// the lobby.
TEST_F(Purchases, ThatWereRefusedOnceComeWithTheNextVisit) {
    server::GameServer server(ServerOptions(device_));
    device_.settings.UseServer(server.address());
    const LogCatcher log;
    Start();
    server.game().Fail("PURCHASE", "error:11:2");
    Buy("CHIPS_06");
    // The sale is noted although the server refused it: the store has sold, and the transaction
    // stays pending.
    EXPECT_TRUE(game_->Until([&] { return !sold_.empty() && GamePurchaseManager::isStandby(); }));
    server.game().Fail("PURCHASE", "none");
    game_->game.devices().desk->Script("store", "ExistingPurchasePending");
    Buy("CHIPS_06");
    EXPECT_TRUE(game_->Until([&] { return std::ranges::count(game_->requests, "PURCHASE_CANCEL") == 1; }));
    // Leaves only what the restoring sends, which must be a single RESTORE_PURCHASE.
    game_->requests.clear();
    StoreIapManager::RestorePendingPurchases();
    ExpectAllInTheWallet();
    EXPECT_THAT(game_->requests, testing::ElementsAre("RESTORE_PURCHASE"));
    // The second try brought no transaction of its own, so the player gets the chips once.
    EXPECT_EQ(sold_.size(), 1U);
}

// Two taps, a product that the platform does not know, and a player who thinks better of it.
TEST_F(Purchases, ComeOneAtATime) {
    server::GameServer server(ServerOptions(device_));
    device_.settings.UseServer(server.address());
    Start();
    std::vector<std::string> told;
    const auto hear = [&](const char* name) {
        // The name is copied, while told is held by reference and has to outlive the answers.
        return [&told, name](GameResponseParam answer) {
            told.push_back(name + std::string(answer.isError() ? " -" : " +"));
        };
    };
    GamePurchaseManager::MobilePurchase("GEMS_06", false, hear("first"));
    GamePurchaseManager::MobilePurchase("GEMS_05", false, hear("second"));
    EXPECT_TRUE(game_->Until([&] { return told.size() == 2; }));
    // The second tap is refused while the first still waits for the server, so its answer comes
    // earlier.
    EXPECT_THAT(told, testing::ElementsAre("second -", "first +"));
    // A good answer does not end the purchase. The manager stays busy until SetPurchaseComplete,
    // whereas the unknown product below frees it without that call.
    EXPECT_FALSE(GamePurchaseManager::isStandby());
    GamePurchaseManager::SetPurchaseComplete();
    // The window about it is answered.
    GamePurchaseManager::MobilePurchase("GEMS_99", false, hear("unknown"));
    EXPECT_TRUE(game_->Until([&] { return told.size() == 3; }));
    EXPECT_TRUE(GamePurchaseManager::isStandby());

    game_->requests.clear();
    game_->game.devices().desk->Script("store", "UserCancelled");
    Buy("GEMS_06");
    // A purchase given up in the store is reported to the server, and nothing is sold.
    EXPECT_TRUE(game_->Until([&] { return std::ranges::count(game_->requests, "PURCHASE_CANCEL") == 1; }));
    EXPECT_TRUE(GamePurchaseManager::isStandby());
    EXPECT_THAT(sold_, IsEmpty());
}

TEST(SpecialOffers, GrowWithWhatWasBoughtBefore) {
    // The rows sit at the edges. With 249 points luck decides between offers 1 and 2, while 250
    // gives 2 without it. 2999 with luck gives 5, 3000 gives 6 without it, and 9999 with luck
    // still gives 6.
    const struct {
        std::int64_t points;
        std::int32_t luck, offer;
    } rows[] = {{249, 0, 1},  {249, 1, 2},  {250, 0, 2},  {500, 1, 4},
                {1000, 0, 4}, {2999, 1, 5}, {3000, 0, 6}, {9999, 1, 6}};
    for (const auto& row : rows) {
        EXPECT_EQ(static_cast<std::int32_t>(InfoWindow_SpecialOffer::OfferFor(row.points, row.luck)),
                  row.offer)
            << row.points;
    }
}

}  // namespace
}  // namespace Kd521
