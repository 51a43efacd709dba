/*
 * Follows the start-up root from the first scene through restarts, a slow start and the back key,
 * and checks a few small value classes beside it. The tests load Scene/StartUp, let frames or
 * seconds pass, and read the outcome from static state of SystemMain and the scene manager or from
 * the request codes sent. Transitions take several frames, so Until waits for them instead of
 * counting frames.
 */
#include "app/SystemMain.h"

#include "app/DeviceOSVersion.h"
#include "app/LogDetails.h"
#include "app/VersionRenderer.h"
#include "app/scene/GameSceneTransition.h"
#include "game/GameMain.h"
#include "tests/app/ScreenTest.h"

using namespace PjSystem;

namespace {

class SystemMainTest : public ScreenTest {
protected:
    void OpenFirstScene() {
        Game::current().templates().LoadScene("Scene/StartUp");
        Frame();
    }
    // Counts the client logs among the requests sent so far, so a repeated report shows up as 2.
    std::size_t Reports() const {
        return static_cast<std::size_t>(std::ranges::count(Codes(), GameRequestCode::ID::SEND_CLIENT_LOG));
    }
};

TEST_F(SystemMainTest, OutlivesTheFirstSceneAndHasNoTwin) {
    OpenFirstScene();
    const auto root = SystemMain::instance();
    EXPECT_TRUE(SystemMain::IsNewGuestPlay());
    EXPECT_TRUE(Until([] { return GameMain::instance().wasSet(); }));
    const std::size_t managers = root->object().childCount();
    // Loading the first scene again could bring a second root or a second set of children; the
    // instance, the component count and the child count must all stay as they were.
    OpenFirstScene();
    Seconds(1);
    EXPECT_EQ(SystemMain::instance(), root);
    EXPECT_EQ(world().FindComponents<SystemMain>().size(), 1U);
    EXPECT_EQ(root->object().childCount(), managers);
}

TEST_F(SystemMainTest, AsksForARestartOnlyWhenOneCanBegin) {
    OpenFirstScene();
    EXPECT_TRUE(Until(&SceneTransitionManager::IsComplete));
    // Puts a transition under way. ReStart is then refused as a whole: neither the restart nor the
    // cache flag nor the account type takes effect.
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::TITLE, false, true);
    SystemMain::ReStart(false, UserAccountType::ID::FB_ACCOUNT, true);
    EXPECT_FALSE(SystemMain::isRestart() || SystemMain::needClearJsonCache() ||
                 SystemMain::IsFacebookAccountPlay());

    EXPECT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    SystemMain::ReStart(false, UserAccountType::ID::EXISTING_GUEST_ACCOUNT, true);
    EXPECT_TRUE(SystemMain::isRestart() && SystemMain::needClearJsonCache() && !SystemMain::needReLogin());
    // A later request replaces the waiting one in full instead of adding to it: logging in again
    // goes from false to true, clearing the cache from true to false, and the account becomes the
    // Facebook one.
    SystemMain::ReStart(true, UserAccountType::ID::FB_ACCOUNT, false);  // before the first one has begun
    EXPECT_TRUE(SystemMain::needReLogin() && !SystemMain::needClearJsonCache() &&
                SystemMain::IsFacebookAccountPlay());
    EXPECT_TRUE(Until([] { return SceneTransitionManager::GetNowSceneName() == "Restart"; }));
}

TEST_F(SystemMainTest, ReportsAStartThatTakesFiveMinutes) {
    OpenFirstScene();
    // 299 steps stay just short of the 300 seconds in the test's name. The next 100 pass that
    // limit and go well beyond it, which also shows that the report is not repeated.
    for (int i = 0; i < 299; ++i) Frame(1);
    EXPECT_EQ(Reports(), 0U);
    for (int i = 0; i < 100; ++i) Frame(1);
    EXPECT_EQ(Reports(), 1U);
}

TEST_F(SystemMainTest, TheBackKeyLeavesTheGame) {
    OpenFirstScene();
    Game::current().backPressed().Emit();
    Frame();
    EXPECT_TRUE(Game::current().ended());
}

TEST_F(SystemMainTest, TheTitleTellsTheVersion) {
    OpenFirstScene();
    // The template is written by the test itself, so the label holds nothing but the two
    // components under test.
    Write("Version.yaml", "components: [ CanvasText, VersionRenderer ]");
    Game::current().templates().Create("Version");
    Frame();
    EXPECT_EQ(TextOf("Version"), "Ver.2.9.1.31");
}

// Only the iOS row gives its number. "Windows 11" has one as well but yields 0, as do an empty
// text and the bare "9.", so callers can take 0 to mean no iOS version.
TEST(DeviceOSVersionTest, ReadsTheFirstNumberOfASystem) {
    const struct {
        const char* system;
        std::int32_t major;
    } rows[] = {{"iOS 17.2.1", 17}, {"Linux", 0}, {"", 0}, {"Windows 11", 0}, {"9.", 0}};
    for (const auto& row : rows)
        EXPECT_EQ(DeviceOSVersion::GetIOSMajorVersion(row.system), row.major) << row.system;
}

TEST(LogDetails, AreWrittenAsOneRecord) {
    SceneTransitionDetail detail;
    detail.set_from("Title");
    detail.set_to("CasinoLobby");
    // A field may be set once; the refused second value leaves the first in place, as the JSON
    // below shows.
    EXPECT_THROW(detail.set_to("Title"), ArgumentError);
    EXPECT_EQ(detail.ToJSON(), R"({"from":"Title","to":"CasinoLobby"})");
}

}  // namespace
