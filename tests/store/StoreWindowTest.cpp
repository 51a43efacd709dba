// The windows around chips, gems and what they buy, as a player meets them in the lobby.
#include <gmock/gmock.h>

#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/Work.h"
#include "data/event/ScheduleWork.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkItem.h"
#include "data/store/WorkVipPoint.h"
#include "engine/ui/Label.h"
#include "reward/UISimpleChipCollectWindow.h"
#include "store/ShopManager.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemUseConfirmWindow.h"
#include "store/UIItemCollectWindow.h"
#include "store/UISpecialOfferOnceTimeGemsWindow.h"
#include "store/UITotalItem.h"
#include "tests/data/TestGame.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

// Every test starts in the lobby of a running game, connected to a server of its own. Wallets can
// be set directly through Work, while changes to the device or the server take effect by way of
// another Enter().
class StoreWindows : public testing::Test {
protected:
    // The server's address has to be in the settings before Enter() builds a game from the device.
    StoreWindows() {
        device_.GreetNobody();
        device_.settings.UseServer(server_.address());
        Enter();
    }

    // Can be called again within a test to restart the game. The old game is destroyed first,
    // while device_ and server_ live on, so the new one finds whatever the test has changed in
    // them.
    void Enter() {
        game_.reset();
        game_.emplace(device_);
        game_->Start();
        GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
        EXPECT_TRUE(game_->Until(
            [] { return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun(); }));
        // The lobby can be reached before the store is ready, and several tests tap a buy button
        // soon after this.
        EXPECT_TRUE(game_->Until(&StoreIapManager::IsInitialized));
        Frames(30);
    }

    void Frames(int count) {
        for (; count > 0; --count) game_->Frame();
    }
    // Gives null while the window is not open, so callers wait with Opens() first or check the
    // result, as isTold does below.
    static ObjectRef Window(const char* name) {
        return BoardManager::IsOpen(name) ? BoardManager::GetMessageParam(name)->obj : nullptr;
    }
    // The answer is settled before the 15 extra frames, which give the window time to become ready
    // for taps. A window that closes during them still counts as opened.
    bool Opens(const char* name) {
        const bool isOpen = game_->Until([name] { return BoardManager::IsOpen(name); });
        Frames(15);
        return isOpen;
    }
    bool Closes(const char* name) {
        return game_->Until([name] { return BoardManager::IsClose(name); });
    }
    static std::string TextOf(const char* window, const char* name) {
        return SafeGetComponentInChildren<Label>(Window(window), name)->text();
    }

    // Members are built in this order and destroyed in reverse: the server needs the device for
    // its options, and the game goes away before both of them.
    TestDevice device_;
    server::GameServer server_{ServerOptions(device_)};
    std::optional<TestGame> game_;
};

// With 30 gems and a price of 50 the player is short, so "ok" leads to the gem store instead of
// paying. The confirm window stays open beneath it and works again once there are enough gems.
TEST_F(StoreWindows, AskForGemsUntilThereAreEnough) {
    Work::gem()->SetServerGem(30, 0);
    Work::gem()->InitClientGemWithServerGem();
    int paid = 0;
    // The two callbacks add different amounts, so the final value of 1 shows both that the first
    // one ran once and that the second never did.
    UIGemUseConfirmWindow::CreateUI(50, [&] { ++paid; });
    UIGemUseConfirmWindow::CreateUI(1, [&] { paid += 100; });  // ignored while the first one is open
    ASSERT_TRUE(Opens("GemUseConfirmWindow"));
    EXPECT_TRUE(Window("GemUseConfirmWindow")->FindBelow("short")->active());
    game_->Tap("ok");
    ASSERT_TRUE(Opens("GemStore"));
    EXPECT_TRUE(Window("GemStore")->FindBelow("warning")->active());
    Window("GemStore")->GetComponent<UIGemStoreWindow>()->Close();
    ASSERT_TRUE(Closes("GemStore"));

    // 30 + 100 gems make 130, and the price of 50 leaves the 80 that the open window must show
    // without being created anew.
    Work::gem()->Add(100);
    Frames(15);
    EXPECT_EQ(TextOf("GemUseConfirmWindow", "after_gem"), "80");
    game_->Tap("ok");
    EXPECT_TRUE(Closes("GemUseConfirmWindow"));
    EXPECT_EQ(paid, 1);
}

// The wallet already holds the reward when the window opens. The acting buffer "gift" hides it
// from the displayed total until the player collects, which releases the buffer.
TEST_F(StoreWindows, HoldARewardBackUntilItIsCollected) {
    const std::int64_t before = Work::chip()->Total();
    Work::chip()->SetChip(before + 1100, 0);
    // The buffer has to match what was added to the wallet: before + 1100 held, less 1100 held
    // back, shows the player the old total.
    Work::chip()->RegistActingBuffer("gift", 1100);
    bool isClosed = false;
    UIItemCollectWindow::CreateUI({.bufferKey = "gift",
                                   .itemCategory = ItemCategory::ID::CHIP,
                                   .message = "Mia",
                                   .baseAmount = 1000,
                                   .vipBonus = 100,
                                   .nextRankVipBonus = 100},
                                  [&] { isClosed = true; });
    ASSERT_TRUE(Opens("ItemCollectWindow"));
    // The bonus of the next rank equals the current one here, 100 and 100, and the hint stays
    // hidden.
    EXPECT_FALSE(Window("ItemCollectWindow")->FindBelow("next")->active());
    // The total is the base amount and the bonus together: 1000 + 100.
    EXPECT_EQ(
        SafeGetComponentInChildren<Label>(Window("ItemCollectWindow")->FindBelow("total"), "Amount")->text(),
        "1,100");
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before);
    game_->Tap("collect");
    EXPECT_TRUE(game_->Until([&] { return isClosed; }));
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before + 1100);
}

// Unlike the test above, this one registers no buffer. The window itself has to hold the 300 back
// while it is open and let go of them when it is collected.
TEST_F(StoreWindows, HandOverChipsThatTheWalletHas) {
    const std::int64_t before = Work::chip()->Total();
    Work::chip()->SetChip(before + 300, 0);
    UISimpleChipCollectWindow::CreateUI(300);
    ASSERT_TRUE(Opens("SimpleChipCollect"));
    EXPECT_EQ(TextOf("SimpleChipCollect", "sum"), "300");
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before);
    game_->Tap("SimpleChipCollect/collect");
    EXPECT_TRUE(Closes("SimpleChipCollect"));
    EXPECT_EQ(Work::chip()->TotalSubtractedBuffer(), before + 300);
}

TEST_F(StoreWindows, HoldNothingBackThatNoneOfThemWillGive) {
    // Set on the server before the second Enter(), since the game that the constructor started has
    // already loaded the earlier stage.
    server_.game().Set("stage", 60);  // by then each day brings a bonus
    Enter();
    EXPECT_GT(Work::vipPoint()->Total(), 0);
    // Amounts held back for windows that never appear would keep the shown total too low for good,
    // so the buffer must come down to zero without any tap.
    EXPECT_TRUE(game_->Until([] { return Work::chip()->GetTotalActingBuffer() == 0; }));
}

// The 500 gems count as soon as the message is up, before the player answers it. Its button then
// closes the offer as well.
TEST_F(StoreWindows, CountAtOnceWhatWasBoughtAndCloseTheOffer) {
    const std::int64_t before = Work::gem()->TotalSubtractedBuffer();
    UISpecialOfferOnceTimeGemsWindow::CreateUI({});
    ASSERT_TRUE(Opens("SpecialOfferOnceTimeGem"));
    game_->Tap("SpecialOfferOnceTimeGem/buy");
    ASSERT_TRUE(Opens("SimpleMessageWindow"));
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), before + 500);
    game_->Tap("SimpleMessageWindow/button");
    EXPECT_TRUE(Closes("SpecialOfferOnceTimeGem"));
}

TEST_F(StoreWindows, TellOfAPurchaseWhateverHappensMeanwhile) {
    UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, false);
    ASSERT_TRUE(Opens("GemStore"));
    game_->Tap("GemStore/buy");
    // Waits until the request is out, so that the store is destroyed between the purchase and its
    // answer.
    ASSERT_TRUE(game_->Until([&] { return std::ranges::count(game_->requests, "PURCHASE") == 1; }));
    Window("GemStore")->Destroy();
    // Takes up the window that the purchase wants to use for its own message. The result must
    // still be told after that.
    UISimpleMessageWindow::CreateUI({.text = "news"});
    // The window is checked first because TextOf() needs an open one, and the text is checked
    // because "news" may still be showing.
    const auto isTold = [] {
        return Window("SimpleMessageWindow") &&
               TextOf("SimpleMessageWindow", "text_label").contains("12,000");
    };
    ASSERT_TRUE(game_->Until(isTold));
    // Compared with a fixed number and not with an earlier balance, so this relies on the new
    // account starting without gems.
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 12'000);
    Frames(15);
    game_->Tap("SimpleMessageWindow/button");
    // The rank-up comes only after the message is answered, and the waiting overlay must be gone
    // once both are closed.
    ASSERT_TRUE(Opens("VIPRankUp"));
    game_->Tap("VIPRankUp/CloseButton");
    EXPECT_TRUE(Closes("WaitForOrder"));
}

// Goes through three refusals in turn: a full wallet, a stop of sales while the store is open, and
// a store that is asked for after the stop. The callback must hear false for each window that was
// asked for.
TEST_F(StoreWindows, TellWhyNothingIsSold) {
    std::vector<bool> heard;
    const auto hear = [&](bool isPurchased) { heard.push_back(isPurchased); };
    server_.game().Set("chips", 999'999'999'999'000'000);
    UIChipStoreWindow::CreateUI(ShopSaleStatus::Unknown, hear);
    ASSERT_TRUE(Opens("ChipStore"));
    game_->Tap("buy");
    Frames(60);
    game_->Tap("buy");  // which was refused, since no wallet holds more
    ASSERT_TRUE(Opens("SimpleMessageWindow"));
    game_->Tap("SimpleMessageWindow/button");
    ASSERT_TRUE(Closes("SimpleMessageWindow"));
    Frames(15);

    // The schedule changes under the open store, so the next tap on "buy" meets a stop that was
    // not there when the store was created.
    Work::schedule()->CreateSchedules(JsonConverter(R"({"TERM_PURCHASE_STOP": [[1, 0]]})"));
    ASSERT_TRUE(ShopManager::IsTerminationOfSale());
    game_->Tap("buy");
    EXPECT_TRUE(Opens("MessageWindow"));
    game_->Tap("btnCenter");
    ASSERT_TRUE(Closes("MessageWindow"));
    Frames(15);
    game_->Tap("CloseButton");
    ASSERT_TRUE(Closes("ChipStore"));
    Frames(15);

    // The same call as before now brings up a notice in place of the store, and closing that
    // notice still has to answer the caller.
    UIChipStoreWindow::CreateUI(ShopSaleStatus::Unknown, hear);
    ASSERT_TRUE(Opens("LackOfChips"));
    EXPECT_EQ(TextOf("LackOfChips", "text_label"), "Chips and gems are no longer sold.");
    game_->Tap("CloseButton");
    // Two windows were created with this callback, so two answers are due. The refused taps on
    // "buy" add none of their own.
    EXPECT_TRUE(game_->Until([&] { return heard.size() == 2; }));
    EXPECT_THAT(heard, testing::ElementsAre(false, false));
    ShopManager::OpenTerminationOfSales();
    EXPECT_TRUE(Opens("EndOfSales"));
}

TEST_F(StoreWindows, OfferWhatThereIsAndLetThePlayerTryAgain) {
    // Renames one product in the table before the game is started again, so the store must cope
    // with an offer it cannot find.
    device_.ChangeTable("product/productData", R"("name": "GEMS_02")", R"("name": "GEMS_OLD")");
    device_.Clear();
    Enter();
    UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, false);
    ASSERT_TRUE(Opens("GemStore"));
    const auto rows = Window("GemStore")->GetComponentsInChildren<ProductItemObject>();
    // A product that is not found must not leave a row with an empty ID behind.
    EXPECT_EQ(std::ranges::count(rows, "", &ProductItemObject::productID), 0);

    // Only the first attempt fails. The overlay has to close after the error, or the second tap on
    // "buy" could not reach the store.
    server_.game().Fail("PURCHASE_START", "error:11:2");
    game_->retries = true;  // presses the button of the error
    game_->Tap("GemStore/buy");
    ASSERT_TRUE(Closes("WaitForOrder"));
    Frames(30);
    game_->Tap("GemStore/buy");
    ASSERT_TRUE(Opens("SimpleMessageWindow"));
    EXPECT_THAT(TextOf("SimpleMessageWindow", "text_label"), testing::HasSubstr("12,000"));
}

// The label starts from the 5 items held at Init() and adds 3 and 4 by itself to reach 12, while
// the stored count remains 5.
TEST_F(StoreWindows, CountWhatIsCollected) {
    const ObjectRef place = game_->game.world().Create("items");
    const auto label = place->AddComponent<UITotalItem>();
    Work::item()->Get("ITEM_CITEM_0010").Add(5);
    label->Init("ITEM_CITEM_0010");
    label->AddItemCount(3);
    label->AddItemCount(4);
    Frames(60);
    EXPECT_EQ(label->GetItemCount(), 12);
    EXPECT_EQ(Work::item()->Get("ITEM_CITEM_0010").count(), 5) << "what is held is the server's business";
}

}  // namespace
}  // namespace Kd521
