/*
 * Checks the sale of extra spins for gems, both in missions with a limited number of spins and
 * during free spins. A tap on an offer opens a question, Answer() presses a button in that window,
 * and the purchase ends as a line in the controller's orders. Prices come from two tables loaded
 * by the fixture, looked up by how often the player has already extended.
 */
#include "HudTest.h"
#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/GlobalTimer.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Extension : public HudTest {
protected:
    Extension() {
        // Each row has two prices, one while spins are left and one when none are. The second row
        // costs 50 or 60 gems, beyond the 10 the player owns.
        Load<SpinsLeftExtensionDataManager>("stage/spinsLeftExtensionParam_001", R"([
            {"extensionCount": 0, "obtainedSpin": 10, "requireGemWhenEnoughSpinsLeft": 2, "requireGemWhenNoSpinsLeft": 3},
            {"extensionCount": 1, "obtainedSpin": 20, "requireGemWhenEnoughSpinsLeft": 50, "requireGemWhenNoSpinsLeft": 60}])");
        // The count 3 appears twice and there are gaps between the counts, for the price test
        // below.
        Load<FreeSpinExtensionDataManager>("stage/freeSpinExtensionParam_001", R"([
            {"extensionCount": 0, "requireGem": 4, "obtainedSpin": 5}, {"extensionCount": 3, "requireGem": 5},
            {"extensionCount": 3, "requireGem": 6}, {"extensionCount": 9, "requireGem": 9},
            {"extensionCount": 12, "requireGem": 12}])");

        Add<GlobalTimer>();
        Add<FileListManager>();
        Add<ResourceManager>();
        Add<BoardManager>();
        game_.templates().LoadScene("Scene/WindowMask");
        SafeAddChild(root_, world_.Create("Board"));
        // Loads both windows ahead, with at most nine frames for each, so that Answer() need not
        // wait for their files.
        for (const char* const name : {UIGemConfirmWindow::WINDOW_NAME, "LackOfGems"}) {
            const std::string window = BoardManager::GetLoadPath(name, true);
            ResourceManager::Load(window);
            for (int i = 0; i < 9 && !ResourceManager::IsExist(window); ++i) Frame();
        }
    }

    // Answers the question whether to spend gems, or another window.
    void Answer(const std::string& button, const char* name = UIGemConfirmWindow::WINDOW_NAME) {
        // Gives the window time to open. A failed assertion leaves only this helper, not the test
        // that called it.
        Frames(15);
        ASSERT_TRUE(BoardManager::IsOpen(name)) << name;
        const ObjectRef window = BoardManager::GetMessageParam(name)->obj;
        // The window does not hang below the controls, where the fixture's own Tap() searches, so
        // its button is found from the window itself.
        WidgetTest::Tap(window->FindBelow(button));
        Frames(15);
    }
    // The button takes up a changed count or progress only with the next frame, so one passes
    // before it is read.
    bool CanPress(const std::string& name) {
        Frame();
        return !Part<Button>(name)->IsProhibited();
    }
};

TEST_F(Extension, HasAPriceForEachPurchase) {
    // Of the two rows for count 3 the later one wins, with 6 gems. Counts without a row, here 10,
    // 25 and -1, get the 9 gems of the row for count 9, not the 12 of the last row.
    const struct {
        std::int32_t count;
        std::int64_t gems;
    } rows[] = {{0, 4}, {3, 6}, {9, 9}, {10, 9}, {25, 9}, {-1, 9}};
    for (const auto& row : rows) {
        EXPECT_EQ(FreeSpinExtensionDataManager::GetFreeSpinExtensionParam(row.count).requireGem(), row.gems)
            << row.count;
    }
}

TEST_F(Extension, SellsSpinsInAMissionThatLimitsThem) {
    PlayMission(R"("mission": {"threshold": 9, "restrictions": [{"type": "SPIN", "param": 5}]})");
    ShowControls();
    Frame();
    EXPECT_EQ(TextOf(Find("extend_spins_left")->FindBelow("spins")), "+10");
    EXPECT_EQ(TextOf(Find("extend_spins_left")->FindBelow("gems")), "2");

    Tap("extend_spins_left");
    EXPECT_FALSE(CanPress("extend_spins_left"));  // while the question is open
    Answer("CloseButton");
    EXPECT_THAT(Orders(), IsEmpty());
    Tap("extend_spins_left");
    Answer("ok");
    EXPECT_THAT(Orders(), ElementsAre("10 spins for 2 gems"));

    Work::slotStageInfo()->set_curSpinsLeftExtensionCount(1);  // whose price the player cannot pay
    Tap("extend_spins_left");
    Answer("CloseButton", "LackOfGems");  // nothing is sold here

    // All 5 spins are used, so this offer, meant for players with spins left, closes. With 4 used
    // it opens again, although the price of 50 gems is still out of reach: that is only found out
    // after the tap.
    Work::slotStageInfo()->SetCurSpinNum(5);
    EXPECT_FALSE(CanPress("extend_spins_left"));
    Work::slotStageInfo()->SetCurSpinNum(4);
    EXPECT_TRUE(CanPress("extend_spins_left"));
    // Progress 9 meets the threshold of 9. The percentage has to be updated after the number is
    // set, here and when it is put back to 0.
    Work::slotStageInfo()->SetProgressNum(9);  // the last free spins go on
    Work::slotStageInfo()->UpdateCurProgressPercent();
    EXPECT_FALSE(CanPress("extend_spins_left"));
    Work::slotStageInfo()->SetProgressNum(0);
    Work::slotStageInfo()->UpdateCurProgressPercent();
    Work::slotStageInfo()->set_curSpinsLeftExtensionCount(5);  // missing in the table
    EXPECT_FALSE(CanPress("extend_spins_left"));
}

TEST_F(Extension, SellsSpinsOnceToPlayersWithoutAny) {
    PlayMission(R"("mission": {"threshold": 9, "restrictions": [{"type": "SPIN", "param": 5}]})");
    // Built by hand instead of through ShowControls(), so hud_ stays empty and the tap goes to the
    // object itself. The labels are named by child, and the dot stands for the offer's own object.
    const ObjectRef offer = Make(R"(
components:
  - Sprite: { atlas: Common, sprite: button_green, size: [200, 80] }
  - BoxCollider
  - Button_Box
  - Animator: { controller: Button }
  - UIExtendSpinsLeftWithGemButton: { extendedSpinsLeftCountLabel_: spins, requireGemCountLabel_: gems,
                                      extendSpinsLeftButton_: ., isOneTime_: true, forNoSpinsLeft_: true }
children: [ { name: spins, components: [ Label ] }, { name: gems, components: [ Label ] } ])");
    const auto button = offer->GetComponent<Button>();
    Frames(2);
    EXPECT_TRUE(button->IsProhibited());
    // Only with all 5 spins used can this offer be pressed, and it charges the other price, 3 gems
    // instead of 2.
    Work::slotStageInfo()->SetCurSpinNum(5);
    Frame();
    WidgetTest::Tap(offer);
    Answer("ok");
    EXPECT_THAT(Orders(), ElementsAre("10 spins for 3 gems"));
    // The reference turns false because an offer for one time removes its object once the order is
    // placed.
    EXPECT_FALSE(offer);
}

TEST_F(Extension, SellsFreeSpinsWhileSomeAreLeft) {
    ShowControls();
    EXPECT_FALSE(Find("extend_spins_left")->active());
    hud_->SetFreeSpinPanelActive(true);
    // The panel alone is not enough: with a count of 0 free spins left there is nothing to extend.
    EXPECT_FALSE(CanPress("extend_free_spin"));
    controller_->freeSpins = 3;
    EXPECT_TRUE(CanPress("extend_free_spin"));
    Tap("extend_free_spin");
    Answer("ok");
    EXPECT_THAT(Orders(), ElementsAre("5 free spins for 4 gems"));
}

}  // namespace
}  // namespace Kd521
