/*
 * Drives changes of scene from the request to the moment the cover is gone, and checks the cover's
 * progress bar and tips. Most tests ask for a scene through Request or Enter and then run frames
 * until the transition manager is idle; others start the fade alone to look at the cover itself.
 * Time passes by frames, thirty to a second, so the short waits decide which stage of an animation
 * is seen.
 */
#include "app/scene/GameSceneTransition.h"
#include "app/scene/LoadMeasure.h"
#include "app/scene/LoadProgressBarManager.h"
#include "core/MsgText.h"
#include "engine/art/Atlas.h"
#include "engine/ui/Canvas.h"
#include "tests/app/ScreenTest.h"

using namespace PjSystem;
using ID = Rododivi_Name_Type::ID;

namespace {

class SceneTransitionTest : public ScreenTest {
protected:
    // The managers must be complete before the first request, so every test here can ask for a
    // scene at once.
    SceneTransitionTest() { StartManagers(); }

    // Without isWait the scene itself decides whether the cover waits for SetReady.
    static void Request(ID id, std::optional<bool> isWait = {}) {
        GameSceneTransition::ReqNextScene(id, isWait, true);
    }
    // True only if the change ended in time, the cover is gone and the active scene is the one the
    // table names for the id.
    bool Enter(ID id) {
        Request(id);
        return Until([] { return !SceneTransitionManager::IsRun(); }) && !Find("screen") &&
               world().activeScene().name() == Rododivi_Name_Type::ID_TO_SCENE(id);
    }
};

TEST_F(SceneTransitionTest, LeadsFromSceneToSceneBehindTheCover) {
    EXPECT_TRUE(Enter(ID::TITLE));
    Request(ID::LOBBY);
    // Nine frames: the cover is up, but the scene behind it has not changed yet.
    Seconds(0.3);
    EXPECT_TRUE(SceneTransitionManager::IsFadeRunning());
    EXPECT_TRUE(Find("screen"));
    EXPECT_EQ(SceneTransitionManager::GetNowSceneID(), ID::TITLE);  // behind it

    // Whoever asks meanwhile changes nothing at all.
    Request(ID::SLOT_FAFNIR_01);
    EXPECT_EQ(GlobalValueManager::instance()->GetSceneID(), ID::LOBBY);
    EXPECT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    EXPECT_EQ(SceneTransitionManager::GetNowSceneName(), "CasinoLobby");
    EXPECT_TRUE(SceneTransitionManager::IsLobbyScene());
    EXPECT_FALSE(world().FindScene("Title"));
}

TEST_F(SceneTransitionTest, StaysCoveredUntilTheSceneIsReady) {
    Write("Scene/EventLobby.yaml", "children: [ { name: event } ]");
    // Game time stands still here. The change must get through nevertheless and set the scale back
    // to 1.
    clock().SetTimeScale(0);
    SceneTransitionManager::SetReady();  // says nothing about a change to come
    Request(ID::LOBBY_EVENT);
    Seconds(10);
    EXPECT_TRUE(Find("event"));
    EXPECT_TRUE(Find("screen"));
    EXPECT_EQ(clock().timeScale(), 1);
    // The scene has been there for a while; only now may the cover go, and it needs less than half
    // a second.
    SceneTransitionManager::SetReady();
    Seconds(0.5);
    EXPECT_FALSE(SceneTransitionManager::IsRun());
    EXPECT_FALSE(Find("screen"));

    // With false the same scene opens without anyone calling SetReady.
    Request(ID::LOBBY_EVENT, false);
    EXPECT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
}

TEST_F(SceneTransitionTest, ABrokenSceneLeavesNobodyBehindTheCover) {
    LogCatcher log;
    // This scene would normally wait for SetReady, but one that fails to build can never call it.
    // The cover has to open by itself, and the next change must still work.
    Write("Scene/EventLobby.yaml", "children: [ { components: [ NoSuchThing ] } ]");
    Request(ID::LOBBY_EVENT);
    EXPECT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    EXPECT_FALSE(Find("screen"));
    EXPECT_THAT(log.texts, testing::Contains(testing::HasSubstr("NoSuchThing")));
    EXPECT_TRUE(Enter(ID::TITLE));
}

TEST_F(SceneTransitionTest, TwentyChangesLeaveNothingBehind) {
    const auto count = [this] {
        std::size_t objects = 0, components = 0;
        for (const Scene* scene : world().scenes()) {
            for (const auto& root : scene->roots()) {
                root->Walk([&](const SceneObject& object) {
                    ++objects;
                    components += object.components().size();
                    return true;
                });
            }
        }
        Seconds(3);  // the memory of what has died is looked through now and then
        return std::tuple(objects, components, memory::BuriedCount(), ResourceManager::GetListURL().size(),
                          world().scenes().size());
    };
    // The first visits load things that stay, so both scenes are entered once before counting. The
    // loop then makes 10 x 2 changes and ends in TITLE again, which makes the two counts
    // comparable.
    for (const ID id : {ID::LOBBY, ID::TITLE}) ASSERT_TRUE(Enter(id));
    const auto before = count();
    for (int i = 0; i < 10; ++i) {
        for (const ID id : {ID::LOBBY, ID::TITLE}) ASSERT_TRUE(Enter(id));
    }
    EXPECT_EQ(count(), before);
}

TEST_F(SceneTransitionTest, OtherScreensCanHideTheCover) {
    SceneTransitionManager::StartFade(0, true);
    Frames(2);
    const auto fade = world().FindComponent<TransitionFade>();
    EXPECT_TRUE(fade->isWaiting() && Find("screen"));
    fade->SetForceDisable(true);
    EXPECT_FALSE(Find("screen"));
    fade->SetForceDisable(false);
    EXPECT_TRUE(Find("screen"));
    // The fade runs to its end while hidden. Lifting the ban afterwards must not bring back a
    // cover that nobody would remove.
    fade->SetForceDisable(true);
    Seconds(0.5);
    fade->SetReady();
    EXPECT_TRUE(Until([&] { return !fade->isRun(); }));
    fade->SetForceDisable(false);
    EXPECT_FALSE(Find("screen"));  // it has ended meanwhile
}

// ---- What the cover shows

TEST_F(SceneTransitionTest, TheBarFillsBeforeItCloses) {
    SceneTransitionManager::StartFade(0, true);
    std::int32_t count = 10;
    // The count is read again through the captured reference, so the test moves the bar by
    // changing count.
    LoadProgressBarManager::Setup(10, [&] { return count; });
    Frame();
    EXPECT_TRUE(LoadProgressBarManager::IsCompleted());  // there was nothing to count

    count = 0;
    LoadProgressBarManager::Setup(10, [&] { return count; });
    Seconds(1.2);
    const auto bar = FindComponentByName<CanvasImage>("bar");
    EXPECT_EQ(TextOf("LoadingProgressBar"), "0 / 10");
    EXPECT_EQ(Find("tips")->GetComponent<Widget>()->alpha(), 1);  // there is time to read one
    // The bar is 32 wide plus its share of 540, counted in eleven parts for ten files. With none
    // loaded one part is filled already: 32 + 540 / 11 is about 81.1, and the full width is 32 +
    // 540 = 572.
    EXPECT_NEAR(bar->size().x, 32 + 540 / 11.0, 0.1);
    count = 10;
    Seconds(0.5);
    // The text jumps to the new count at once while the bar still glides after it. Completion
    // comes later still, so the full bar can be seen before the cover opens.
    EXPECT_EQ(TextOf("LoadingProgressBar"), "10 / 10");
    EXPECT_LT(bar->size().x, 571.99);
    Seconds(0.7);
    EXPECT_NEAR(bar->size().x, 572, 0.1);
    EXPECT_FALSE(LoadProgressBarManager::IsCompleted());
    Seconds(0.5);
    EXPECT_TRUE(LoadProgressBarManager::IsCompleted());
}

// As at the start of the game, when the login takes its time.
TEST_F(SceneTransitionTest, TheTipComesSoftlyHoweverLateTheBarBegins) {
    SceneTransitionManager::StartFade(0, true);
    Seconds(1.2);
    // The cover has been up for 1.2 seconds by now. The tip's fade must start from here, or it
    // would appear at full strength in one step.
    LoadProgressBarManager::Setup(10, [] { return 0; });
    const auto tips = Find("tips")->GetComponent<Widget>();
    Seconds(0.2);
    EXPECT_LT(tips->alpha(), 0.2);
    Seconds(0.6);
    EXPECT_EQ(tips->alpha(), 1);
}

TEST_F(SceneTransitionTest, TipsChangeEveryTenSeconds) {
    SceneTransitionManager::StartFade(0, true);
    EXPECT_TRUE(Until(&TipViewer::isRun));
    std::set<std::string> seen;
    // Reads a tip and then waits slightly longer than its ten seconds, so each reading falls on
    // the next one. Five readings differ, and the sixth repeats one of them.
    for (int i = 0; i < 5; ++i, Seconds(10.4)) seen.insert(TextOf("tipText"));
    EXPECT_EQ(seen.size(), 5U);
    EXPECT_TRUE(seen.contains(TextOf("tipText")));  // from the beginning again

    const auto picture = FindComponentByName<CanvasImage>("tip");
    // There is no tip with index 9, so the picture must stay as it is.
    TipViewer::instance()->SetTipTexture(9, std::make_shared<Bitmap>(2, 2));
    EXPECT_NE(picture->sprite(), Atlas::IMAGE);
    MsgText::SetOwnTexts(JsonList<MsgData>(R"([{"name": "MSG_ID_GAME_LOADING_loading_01", "eng": "Hello"},
        {"name": "MSG_ID_GAME_LOADING", "eng": "Wait"}])"));
    // Index 0 goes with the text ending in loading_01. The call shows that tip right away, and the
    // texts set just before are picked up with it.
    TipViewer::instance()->SetTipTexture(0, std::make_shared<Bitmap>(2, 2));
    EXPECT_EQ(picture->info()->size, Vec2(2, 2));
    EXPECT_EQ(TextOf("tipText"), "Hello");  // what belongs to the tip stays
    EXPECT_EQ(TextOf("word"), "Wait");
    // The texts are set through a static call and not on this fixture, so they are taken back for
    // the tests that follow.
    MsgText::SetOwnTexts({});
}

TEST_F(ScreenTest, AViewerWithoutTipsShowsNone) {
    Write("Tips.yaml", R"(
components: [ CanvasImage, CanvasText, TipViewer: { tipImage: ., tipText: . } ])");
    Game::current().templates().Create("Tips");
    // The viewer counts as running even without tips. The 25 seconds span two changes of tip, and
    // neither may put up a text.
    TipViewer::instance()->Begin();
    EXPECT_TRUE(Until(&TipViewer::isRun));
    Seconds(25);
    EXPECT_EQ(TextOf("Tips"), "");
}

TEST(LoadMeasureTest, KeepsExtremesAndAverage) {
    LoadMeasure::Clear();
    // A negative time is left out entirely. From 5 and 3 come the minimum 3, the maximum 5, the
    // sum 8, the average 8 / 2 = 4 and the count 2.
    for (const std::int64_t time : {5, 3, -1}) LoadMeasure::Regist("load", time);
    const auto record = LoadMeasure::GetResult().Get<LogLoacMeasureParam>("load");
    EXPECT_EQ(std::tuple(record.min(), record.max(), record.sum(), record.avrg(), record.cnt()),
              std::tuple(3, 5, 8, 4, 2));
}

}  // namespace
