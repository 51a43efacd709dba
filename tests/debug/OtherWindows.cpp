/*
 * Builds a table of functions that each open a window with sample content. OtherWindows itself
 * opens nothing: texts, missions, slots and friends are looked up when an entry is run, so they
 * follow the language and the data of that moment. Several entries first put samples into the
 * shared Work objects, which keep them afterwards. MakeFriends fills the friend list there and
 * should run before entries that read it.
 */
#include "OtherWindows.h"

#include "bonus/UIGameOver.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkTutorial.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/social/WorkFriendList.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "engine/Game.h"
#include "event/UIQuickTournamentInfoWindow.h"
#include "event/UIRankingHistoryWindow.h"
#include "game/ServiceWindow.h"
#include "gift/UIFriendGiftWindow.h"
#include "gift/UIInviteRoomSelectWindow.h"
#include "mission/UIDailyMissionCompleteWindow.h"
#include "mission/UIMissionButton.h"
#include "mission/UIMissionComplete.h"
#include "puzzle/UIPuzzleProgressWindow.h"
#include "puzzle/UIPuzzleRevengeWindow.h"
#include "reward/UIBonusRouletteCampaignWindow.h"
#include "reward/UIConsecutiveLoginBonusWindow.h"
#include "reward/UISingleCardSelectWindow.h"
#include "social/UIFriendRequestWindow.h"
#include "social/UISingleSlotSelectWindow.h"
#include "social/UISynchronizationWindow.h"
#include "social/UIUserProfileWindow.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UIConfirmWindow.h"
#include "ui/dialog/UIGuideWindow.h"
#include "ui/dialog/UISimpleConfirmWindow.h"

namespace Kd521 {
namespace {

// Doubled braces come out as single ones, and the two {} take the number and the name. The number
// ends the id, so different numbers make different players: 3 gives 1234567893. The name is not
// escaped, so a quote or a backslash in it would break the JSON.
UserDataParam SamplePlayer(std::int32_t number, const std::string& name) {
    return UserDataParam(fmt::format(
        R"({{"id": "123456789{}", "stage": 1233, "created": 1700000000000,
             "core": {{"name": "{}", "level": 12, "free": 987654321000, "freeGem": 123456}}}})",
        number, name));
}

void AskForService(const ServiceQuestion& question) {
    ServiceDesk& desk = *Game::current().devices().desk;
    game::ServiceWindow::OpenFor(desk);
    // The question has to follow OpenFor, since it goes through askPlayer of the desk that the
    // window was opened for.
    desk.askPlayer(0, question);
    // Takes the handler away after the one question, so that the desk does not keep it beyond this
    // sample.
    desk.askPlayer = {};
}

}  // namespace

WindowsByName OtherWindows() {
    WindowsByName windows;
    // The name is both the key and what OpenAsync gets. The lambda copies the pointer and not the
    // letters, which is enough because a string literal lives as long as the program. The loops
    // over texts below rely on the same.
    for (const char* const name :
         {"Config", "ConnectToFacebookLobby", "FriendInvite", "LackOfChips", "LackOfGems", "LeaderBoard",
          "Notice", "SpecialEffectCardInfo", "SummonsInfo"})
        windows[name] = [=] { OpenAsync(name); };
    windows["BonusRoulette2XFaster"] = [] { UIBonusRouletteCampaignWindow::CreateUI(); };
    windows["MissionSelect"] = [] { UIMissionButton::OpenStage(SlotStageDataManager::GetNormalStageID(-1)); };
    windows["QuickTournamentInfo"] = [] { UIQuickTournamentInfoWindow::CreateUI(); };
    windows["RankingHistory"] = [] { UIRankingHistoryWindow::CreateUI({}); };
    windows["SelectFavoriteCardWindow"] = [] { UISingleCardSelectWindow::CreateUIAsync(""); };
    windows["SelectFavoriteSlotWindow"] = [] {
        // The slots are asked for at opening; fetched outside the lambda, the list would be as old
        // as the table.
        UISingleSlotSelectWindow::CreateUI(SlotMachineDataManager::GetAllEnableFreePlaySlotIDs(),
                                           "SelectFavoriteSlotWindow", "", {});
    };
    // The same window twice: here with two strings in the list, below with three and with
    // LONG_NAME.
    windows["ServiceWindow, store"] = [] { AskForService({"store", "", {"Bought", "UserCancelled"}}); };
    windows["ServiceWindow, name"] = [] {
        AskForService({"sociallogin", "", {"LoggedIn", "Refused", "FriendsHidden"}, LONG_NAME});
    };

    // ---- Texts in windows that have many

    for (const char* const text : {"MSG_ID_GAME_SETTING_BACK_TO_TITLE", "MSG_ID_GAME_SYNCHRONIZATION_CONFIRM",
                                   "MSG_ID_GAME_EVENT_PUZZLEBATTLE_PIECE_CONFIRM"})
        windows[text] = [=] { UISimpleConfirmWindow::CreateUI({.text = MsgManager::GetText(text)}); };
    // The message's ID is the key, so a fault found in the window leads straight to its text.
    // GetText stands inside the lambda, so a change of language after the table was built still
    // counts.
    for (const char* const text : {"MSG_ID_GAME_DELETE_FRIEND_CONFIRM", "MSG_ID_GAME_BLOCK_USER_CONFIRM"})
        windows[text] = [=] { UIConfirmWindow::CreateUIAsync(MsgManager::GetText(text), "OK"); };
    for (const char* const text :
         {TutorialMessageID::ThirdStageLeadMessageID, TutorialMessageID::ForthStageLeadMessageID,
          TutorialMessageID::NextMissionLeadMessageID})
        windows[text] = [=] {
            // The three messages share one prefab and differ in the text alone. They are looked up
            // under MSG_TYPE_TUTO, unlike the texts above, which name no type.
            UIGuideWindow::CreateUI(
                {.guideWindowPath = "Scene/Casino000/Prefab/Tutorial/StartMissionGuide.prefab",
                 .message = MsgManager::GetText(text, MsgType::ID::MSG_TYPE_TUTO)});
        };
    windows["QuestModeGuide"] = [] {
        UIGuideWindow::CreateUIButtonInWindow(
            {.guideWindowPath = "Scene/Casino000/Prefab/Tutorial/QuestModeGuide.prefab"}, false);
    };

    // ---- Friends and others

    windows["FriendGift, from friends"] = [] {
        // The gifts have to be there before the window is made, or it might have no rows to show.
        Work::gift()->DebugSetFriendGifts();
        UIFriendGiftWindow::CreateUI(false, 0, [] { Work::gift()->ReleaseFriendsChips(); });
    };
    windows["FriendRequest"] = [] {
        const FriendRequestUserParam request(
            fmt::format(R"({{"searchID": "1234567890", "name": "{}"}})", LONG_NAME));
        // The same request goes into the shared list and to the window, so that both agree on what
        // is open.
        Work::FriendRequests()->SetFriendRequests({request});
        UIFriendRequestWindow::CreateUI({request});
    };
    windows["InviteRoomSelectWindow"] = [] {
        // The rows are the friends there are now, sorted by name, so MakeFriends belongs before
        // this.
        UIInviteRoomSelectWindow::CreateUIForDebug(
            Work::friends()->GetSortedFriendList(FriendSortType::ID::NAME));
    };
    // Two entries from one body. The followee flag is the opposite of the blocking flag: the plain
    // window shows a followee who is not blocked, the other one a blocked player who is no
    // followee.
    for (const bool isBlocked : {false, true}) {
        windows[isBlocked ? "OthersProfileWindow, blocked" : "OthersProfileWindow"] = [=] {
            UserProfileParam profile(R"({"stageNum": 1234, "vipLevel": 10, "startDate": 1700000000000,
                "friendCount": 1234, "likeCount": 123456, "consecuitiveLoginDays": 1234, "totalLoginDays": 1234,
                "rankings": {"DAILY": [123, 123, 123], "EVENT": [12, 12, 12]},
                "editableProps": {"favoriteCardID": "CARD_ID_corsair", "favoriteSlotID": "SLOT_HSTRIKE_01"}})");
            // Name and flags are set after parsing because they come from outside the fixed JSON;
            // a setter also spares the doubled braces that fmt::format would need.
            profile.set_name(LONG_NAME);
            profile.set_isBlocking(isBlocked);
            profile.set_isFollowee(!isBlocked);
            UIUserProfileWindow::CreateOthersProfileUI(profile, false, false, {});
        };
    }
    windows["RevengeConfirmWindow"] = [] {
        UIPuzzleRevengeConfirmWindow::CreateUI(
            PuzzleBattleTargetUserParam::CreateDummyParam(LONG_NAME, "", false, "", "SAMPLE"), {}, {});
    };
    windows["Synchronization"] = [] { UISynchronizationWindow::CreateUI(SamplePlayer(0, LONG_NAME), {}); };

    // ---- Rewards

    windows["ConsecutiveLoginBonusWindow"] = [] {
        // The seven entries mix single rewards with two that hold chips, gems and VIP together, so
        // both sparse and crowded cells can be looked at.
        UIConsecutiveLoginBonusWindow::CreateUI(ConsecutiveLoginBonusParam(R"({"bonusIndex": 3, "bonusList": [
            {"chip": 10000000}, {"chip": 15000000}, {"gem": 5}, {"chip": 20000000, "gem": 5, "vip": 20},
            {"chip": 30000000}, {"gem": 10}, {"chip": 100000000, "gem": 30, "vip": 100}]})"));
    };
    windows["DailyMissionComplete, a mission"] = [] {
        const auto missions = Work::dailyMission()->GetDailyMissionProgressList();
        // The list may be empty, and front() of an empty one is undefined. The entry then opens
        // nothing.
        if (!missions.empty()) UIDailyMissionCompleteWindow::CreateUIAsync(missions.front());
    };
    // Goes through the enum itself, so a new grade gets its entry without a change here. NONE is
    // left out, and the name of the grade ends the key, which keeps the keys apart.
    for (const auto& grade : EnumMembers<BonusGame::BONUS_RESULT_MESSAGE>()) {
        const auto level = static_cast<BonusGame::BONUS_RESULT_MESSAGE>(grade.value);
        if (level != BonusGame::BONUS_RESULT_MESSAGE::NONE)
            windows["GameOver, " + std::string(grade.name)] = [=] { UIGameOver::AddMe(level, {}); };
    }
    windows["MissionComplete"] = [] {
        // Looked up by itself because the text still has to pass through ReplaceNum, which gets
        // 120 for it, before the window can show it.
        const std::string limit =
            MsgManager::GetText("MSG_ID_MISSION_RST_SPIN", MsgType::ID::MSG_TYPE_MISSION);
        UIMissionComplete::CreateUIAsync(SlotMissionClearReport(R"({"reward": {"rewardItems": [
                                             {"id": "ITEM_FCHIP", "num": 987654321000},
                                             {"id": "ITEM_FGEM", "num": 123}]}})"),
                                         MsgManager::ReplaceNum(limit, 120));
    };
    // The number goes into the progress and, as pieces > 0, into the window's flag, so the two
    // cannot disagree: 0 goes with false, 1 with true.
    for (const std::int32_t pieces : {0, 1}) {
        windows[pieces == 0 ? "PuzzlePiecesWindow" : "PuzzlePiecesWindow, first piece"] = [=] {
            constexpr const char* PUZZLE = "PUZZLE_01_1";
            UIPuzzleProgressWindow::CreateUI(
                SlotPuzzleDataManager::GetPuzzleDataParam(PUZZLE),
                PuzzleProgressParam::CreatePuzzleProgress(PUZZLE, 7, pieces, 0, 0), pieces > 0, true, {});
        };
    }
    return windows;
}

void MakeFriends() {
    // Count() rises as friends are added and so numbers them: an empty list begins with the ids
    // 1234567890 and 1234567891. A second call goes on counting and adds the same names under new
    // ids. The names run from 3 letters to the 20 of LONG_NAME, so narrow and full rows both
    // occur.
    for (const char* const name : {LONG_NAME, "Ana", "Wolfgang", "Ravi", "Oskar", "Ines", "Theo", "Clara"})
        Work::friends()->AddFriendFromRelationAPI(SamplePlayer(Work::friends()->Count(), name));
}

}  // namespace Kd521
