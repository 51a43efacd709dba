/*
 * Covers the windows that tell players of maintenance, terms and policies: which rows are due, in
 * what order their windows come, and what the server is told when one is read. LoadRows feeds JSON
 * rows to UpdateInfoDataManager, whose list of due rows depends on what Work knows of the player.
 * CreateUpdateInfoWindows then takes the rows through UIUpdateInfoWindow one at a time. `script`
 * answers the calls made on the way, and Codes() and `calls` show what was sent.
 */
#include "data/GameDataManager.h"
#include "data/info/InfoDataManager.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/store/WorkChip.h"
#include "tests/ui/dialog/DialogTest.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;
using testing::IsEmpty;

class UpdateInfo : public DialogTest {
protected:
    // The tables are filled before they are loaded, as Load reads them. The game parameter is what
    // the "condition" of row 18 refers to, and stage 6 is what the "stage" of a row is compared
    // with.
    UpdateInfo() {
        Preload({"PrivacyPolicy", "TermsOfService", "MaintenanceInfo", "WaitForOrder"});
        tables["info/infoParam"] = "[]";
        tables["game/gameParam"] = R"([{"type": "ENABLE_DISPLAY_PRIVACY_POLICY", "value": 1}])";
        Load<GameDataManager>();
        Load<InfoDataManager>();
        Work::userInfo()->SetStage(6);
    }
    // Keeps an order: the table first, then the manager that reads it, then the lobby's own data,
    // which is built from the loaded rows.
    void LoadRows(const std::string& rows) {
        tables["updateInfo/updateInfoParam"] = rows;
        Load<UpdateInfoDataManager>();
        EXPECT_TRUE(Work::lobbyInfo()->InitByData());
    }
    // Builds one row as JSON; `rest` goes in as further fields, and the doubled braces come out of
    // fmt as single ones. Row(3) is named "N3" and has displayFirstLobby as its sole extra field.
    static std::string Row(int id, const std::string& rest = R"("displayFirstLobby": 1)") {
        return fmt::format(
            R"({{"id": {}, "name": "N{}", "windowPrefab": "TermsOfService", "enabled": true, {}}})", id, id,
            rest);
    }
    // Keeps the order that the manager gives, so that the tests can check the sorting as well as
    // the choice.
    static std::vector<std::int32_t> Due() {
        std::vector<std::int32_t> ids;
        for (const auto& row : UpdateInfoDataManager::GetInfoListShouldBeDisplay()) ids.push_back(row.id());
        return ids;
    }
};

TEST_F(UpdateInfo, IsDueByItsConditions) {
    // Higher priority comes first and, where it is equal, the higher id: 12 has 9, then 11 and 10
    // have 5, then 18, 16 and 15 have none. Row 13 is out because the player at stage 6 has to be
    // past its stage, while 12 asks for 5. Row 14 lacks displayFirstLobby, and the conditions of
    // 17 and 19 are not met. Of the two rows with id 10 the first one counts, so the priority of
    // 99 is ignored.
    LoadRows("[" + Row(10, R"("displayFirstLobby": 1, "priority": 5)") + "," +
             Row(11, R"("displayFirstLobby": 1, "priority": 5)") + "," +
             Row(12, R"("displayFirstLobby": 1, "priority": 9, "stage": 5)") + "," +
             Row(13, R"("displayFirstLobby": 1, "stage": 6)") + "," + Row(14, R"("stage": 0)") + "," +
             Row(15, R"("displayFirstLobby": 1, "oneShot": true)") + "," +
             Row(16, R"("displayFirstLobby": 1, "oneTime": 1)") + "," +
             Row(17, R"("displayFirstLobby": 1, "condition": "FACEBOOK")") + "," +
             Row(18, R"("displayFirstLobby": 1, "condition": "ENABLE_DISPLAY_PRIVACY_POLICY")") + "," +
             Row(19, R"("displayFirstLobby": 1, "condition": "ENABLE_DISPLAY_TERMS_OF_SERVICE")") + "," +
             Row(3) + "," + Row(10, R"("displayFirstLobby": 1, "priority": 99)") + "]");
    EXPECT_THAT(Due(), ElementsAre(12, 11, 10, 18, 16, 15));
    // Row 3 has no special field, but it is due just on the first login of a day.
    Work::system()->set_isDailyFirstLogin(true);
    EXPECT_THAT(Due(), ElementsAre(12, 11, 10, 18, 16, 15, 3));
    // Three changes at once: 15 is oneShot and has been read, 16 is oneTime and has been viewed,
    // and once the lobby has been entered row 14 comes in while row 3 drops out.
    Work::userInfo()->ReadUpdateInfo(15);
    Work::lobbyInfo()->SetViewd("16");
    Work::lobby()->set_isAlreadyIntoLobby(true);
    EXPECT_THAT(Due(), ElementsAre(12, 11, 10, 18, 14));

    // By name, a row that is not due any more is given as an empty one; passing false skips that
    // check.
    EXPECT_TRUE(UpdateInfoDataManager::GetUpdateInfoParam("N16").isEmpty());
    EXPECT_EQ(UpdateInfoDataManager::GetUpdateInfoParam("N16", false).id(), 16);
    // The row is handed out as a copy, so changing it leaves the table as it was.
    UpdateInfoDataManager::GetUpdateInfoParam(10).set_priority(1);
    EXPECT_EQ(UpdateInfoDataManager::GetUpdateInfoParam(10).priority(), 5);
}

// The maintenance is announced only if there is one; what has no template is left out.
TEST_F(UpdateInfo, ComesOneAfterAnother) {
    LoadRows(
        R"([{"id": 1, "windowPrefab": "MaintenanceInfo", "enabled": true, "displayFirstLobby": 1, "priority": 9},)" +
        Row(8, R"("displayFirstLobby": 1, "priority": 8)") +
        R"(, {"id": 7, "windowPrefab": "../Secret", "enabled": true, "displayFirstLobby": 1, "priority": 7},
                 {"id": 6, "windowPrefab": "PrivacyPolicy", "enabled": true, "displayFirstLobby": 1}])");
    // The same rows serve both rounds: none of them is oneShot or oneTime, so having been read
    // does not keep them away.
    for (const bool isPlanned : {false, true}) {
        script = [&](const Call& call) {
            const bool hasTerm = call.code == GET_MAINTENANCE_TIME && isPlanned;
            return hasTerm ? R"({"result": {"maintenance": {"start": 60000, "end": 120000}}})"
                           : R"({"result": {}})";
        };
        int ended = 0;
        UpdateInfoDataManager::CreateUpdateInfoWindows([&] { ++ended; });
        std::vector<std::string> shown;
        // The limit of 300 frames makes a chain that got stuck fail the test instead of hanging
        // it.
        for (int i = 0; i < 300 && ended == 0; ++i) {
            Frame();
            for (const char* const name : {"MaintenanceInfo", "TermsOfService", "PrivacyPolicy"}) {
                // A window can still count as open in the frame after its button was pressed. It
                // is the last one noted then, and skipping it keeps it from being noted and
                // pressed twice.
                if (!IsOpen(name) || (!shown.empty() && shown.back() == name)) continue;
                shown.emplace_back(name);
                Press("ok");
            }
        }
        if (isPlanned)
            EXPECT_THAT(shown, ElementsAre("MaintenanceInfo", "TermsOfService", "PrivacyPolicy"));
        else
            EXPECT_THAT(shown, ElementsAre("TermsOfService", "PrivacyPolicy"));
        EXPECT_EQ(ended, 1);
    }
}

TEST_F(UpdateInfo, IsMarkedAsReadOnce) {
    LoadRows(R"([{"id": 9, "windowPrefab": "MaintenanceInfo", "enabled": true, "displayFirstLobby": 1}])");
    const auto row = UpdateInfoDataManager::GetUpdateInfoParam(9);
    script = [](const Call&) { return R"({"result": {"loginCount": 7, "core": {"free": 1}}})"; };
    Work::chip()->SetChip(5, 0);
    // The second round opens the window again but sends nothing, since the id is already among the
    // opened ones; hence one call in the list for two readings. While the window is open, another
    // CreateUI for the same row is refused.
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(UIUpdateInfoWindow::CreateUI(row));
        EXPECT_FALSE(UIUpdateInfoWindow::CreateUI(row));
        Press("ok");
        EXPECT_FALSE(IsOpen("MaintenanceInfo"));
    }
    EXPECT_THAT(Codes(), ElementsAre(MARK_AS_READ_UPDATE_INFO));
    EXPECT_EQ(calls[0].param.ToJSON(), R"({"updateInfoID":9})");
    EXPECT_THAT(Work::userInfo()->openedUpdateInfoIDs(), ElementsAre(9));
    // The login count of the answer is taken over, but its "core" is not: the total stays at the 5
    // set above.
    EXPECT_EQ(Work::userInfo()->loginCount(), 7);
    EXPECT_EQ(Work::chip()->Total(), 5) << "another answer may have brought more meanwhile";

    int closed = 0;
    // A row without content opens no window, but the callback still runs, so whoever waits for the
    // closing can go on.
    EXPECT_FALSE(UIUpdateInfoWindow::CreateUI(UpdateInfoParam(), [&] { ++closed; }));
    EXPECT_EQ(closed, 1);
}

// The window stays until the server knows that the player agrees.
TEST_F(UpdateInfo, PoliciesAreAgreedTo) {
    LoadRows(R"([{"id": 2, "windowPrefab": "PrivacyPolicy", "enabled": true, "displayFirstLobby": 1}])");
    std::string answer = "silent";
    // Returns the current value of `answer`, so the text set further down applies to calls that
    // are sent again.
    script = [&](const Call&) { return answer; };
    ASSERT_TRUE(UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(2)));
    Press("ok");
    EXPECT_TRUE(IsOpen("PrivacyPolicy") && IsOpen("WaitForOrder"));
    // Both calls are under way together: neither has been answered, so the second did not wait for
    // the first.
    EXPECT_THAT(Codes(), testing::UnorderedElementsAre(SEND_PRIVACY_POLICY_LOG, MARK_AS_READ_UPDATE_INFO));
    EXPECT_EQ(calls[0].param.Get<std::string>("type"), "PrivacyPolicy");

    answer = R"({"result": {}})";
    // The unanswered calls are broken off and then sent again, this time with an answer, which
    // lets the window close.
    AsyncNetworkManager::CancelConnection();
    AsyncNetworkManager::RetryConnection();
    EXPECT_TRUE(Until([] { return !IsOpen("PrivacyPolicy"); }));
    EXPECT_THAT(Work::userInfo()->openedUpdateInfoIDs(), ElementsAre(2));
    EXPECT_TRUE(world().Find("ok")) << "what is seen of the window still shrinks away";
    Frames(12);
    EXPECT_FALSE(world().Find("ok"));
    EXPECT_EQ(timeScale(), 1);
}

}  // namespace
}  // namespace Kd521
