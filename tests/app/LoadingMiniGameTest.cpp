#include "app/LoadingMiniGame.h"

#include "data/store/WorkChip.h"
#include "tests/app/ScreenTest.h"

using namespace PjSystem;

namespace {

class LoadingMiniGameTest : public ScreenTest {
protected:
    // With other settings than those that players have.
    void Start(const std::string& settings) {
        Write("Game.yaml", R"(
children:
  - { name: Canvas, components: [ Canvas ], children: [ {
      name: game, active: false, use: Scene/TransitionFade/LoadingMiniGame.prefab, children: [ {
        name: settings, components: [ LoadingMiniGameSettings: { IsRandomCreateTime: false, CreateInterval: 1,
                                                                 IsRandomCreateValue: false, )" +
                               settings + " } ] } ] } ] }");
        SafeDestroy(screen);
        Game::current().templates().Forget("Game");
        screen = Game::current().templates().Create("Game");
        game = screen->GetComponentInChildren<LoadingMiniGame>(true);
        game->GameStart({}, [this] { ++ended; });
    }
    std::vector<ObjectRef> Petals() {
        std::vector<ObjectRef> petals;
        for (const auto& child : Find("falling")->children()) {
            if (child->active() && child->GetComponent<ClickableScoreItem>()) petals.push_back(child);
        }
        return petals;
    }
    // Catches the first petal as soon as it can be reached.
    void Catch() {
        ASSERT_TRUE(Until([&] {
            const ObjectRef button = Find("button");
            return button && Game::current().screen().input().FindReach(*button).point;
        }));
        Tap("button");
        Frame();
    }

    ObjectRef screen;
    Ref<LoadingMiniGame> game;
    int ended = 0;
};

TEST_F(LoadingMiniGameTest, PaysOutOnceWhatWasCaught) {
    script = [](const Call& call) {
        EXPECT_EQ(call.param.Get<std::int64_t>("chips"), 99'999'999);
        return R"({"result": {"core": {"free": 507}}})";
    };
    Work::chip()->SetChip(500, 0);
    Start("CreateValue: 1, IsRandomSpeed: false, Speed: 400, ItemList: [ { Point: 60000000 } ]");
    // What to do is said until it has been done: a new player first sees the choice of accounts.
    const auto hint = Find("hint")->GetComponent<CanvasText>();
    Seconds(10);
    EXPECT_EQ(hint->alpha(), 1);
    Catch();
    Seconds(0.6);
    EXPECT_EQ(hint->alpha(), 0);
    Catch();
    EXPECT_GT(Petals().size(), 0U);

    game->GameOver();
    Frames(2);
    EXPECT_EQ(TextOf("board"), "99,999,999");
    EXPECT_TRUE(Petals().empty());
    EXPECT_TRUE(Find("effect"));  // they burst
    Seconds(3.5);
    EXPECT_TRUE(Find("totalChips"));
    // The screen may be hidden for a while, as when the connection is lost.
    const ObjectRef canvas = Find("Canvas");
    canvas->SetActive(false);
    Seconds(10);
    canvas->SetActive(true);
    // The server has paid less than was caught.
    EXPECT_TRUE(Until([&] { return TextOf("totalChips") == "507"; }));
    EXPECT_TRUE(Until([&] { return ended > 0; }));
    Seconds(5);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(game->isActive());
    EXPECT_EQ(Codes(), std::vector{GameRequestCode::ID::COLLECT_CHIP_RESULT});
}

TEST_F(LoadingMiniGameTest, EndsSoonWhenNothingWasCaught) {
    Start("CreateValue: 1, ItemList: [ { Point: 0 } ]");
    Catch();
    game->GameOver();
    Seconds(4);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(calls.empty());
}

TEST_F(LoadingMiniGameTest, EachPetalFallsInALaneOfItsOwn) {
    Start("CreateValue: 2, ItemList: [ { Rate: 0, Point: 1 }, { Rate: 3, Point: 5 } ]");
    Seconds(1.7);
    const auto petals = Petals();
    ASSERT_EQ(petals.size(), 2U);
    EXPECT_TRUE(petals[0]->position().x >= -525 && petals[0]->position().x < -25);
    EXPECT_TRUE(petals[1]->position().x >= 25 && petals[1]->position().x < 525);
    EXPECT_EQ(petals[0]->GetComponent<ClickableScoreItem>()->point(), 5);
}

// Numbers that somebody has mistyped make a dull game, and no broken start.
TEST_F(LoadingMiniGameTest, BearsOddSettings) {
    Start("CreateValue: 40, ItemList: [ { Rate: 1 } ], petalSprites: []");
    Seconds(1.7);
    EXPECT_EQ(Petals().size(), 40U);
    Start("CreateValue: 3, ItemList: [ { Rate: 0 } ]");
    Seconds(3);
    EXPECT_TRUE(Petals().empty());
}

}  // namespace
