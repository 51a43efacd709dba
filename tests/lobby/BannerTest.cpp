// Where the banners of the lobby lead.
#include "app/scene/GameSceneTransition.h"
#include "lobby/UIBannerContent.h"
#include "tests/slot/SlotGame.h"
#include "ui/window/BoardManager.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {
namespace {

using Banners = SlotGame;

// Puts one campaign row after another on a fresh copy of the same banner, clicks it, and waits for
// the window that the row should lead to.
TEST_F(Banners, LeadToWhatTheirRowsName) {
    // Goes in before Start, so that the game begins with the "NEWS" row that the first banner
    // refers to by its actParam.
    device_.SetTable("info/infoParam", R"([{"infoID": "NEWS", "windowType": "STANDARD_MESSAGE"}])");
    Start();
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
    // Being in the lobby is not enough: the transition has to be over too, before banners are
    // copied and clicked.
    ASSERT_TRUE(
        Until([] { return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun(); }));
    const ObjectRef form = game_->Find("banners")->FindBelow("MachinesBanner");
    // The content is set before the frame runs, and the click comes only after it, so the banner
    // has had a frame with its new row.
    const auto tap = [&](const std::string& row) {
        const ObjectRef banner = ShowCopy(*form, game_->Find("UI Root"));
        banner->GetComponent<UICampaignBannerContent>()->SetContent(CampaignBannerDataParam(row));
        game_->Frame();
        banner->GetComponentInChildren<Button_Box>()->OnClick();
    };
    const struct {
        const char *row, *window;
    } rows[] = {
        {R"({"actType": "OPEN_INFO", "actParam": "NEWS"})", "MessageWindow"},
        {R"({"actType": "OPEN_SHOP", "actParam": "GEMS"})", "GemStore"},
        {R"({"actType": "OPEN_SHOP", "actParam": "CHIPS_SALE"})", "ChipStore"},
        {R"({"actType": "OPEN_SELECT_MACHINE"})", "LobbySlotsMenu"},
        {R"({"actType": "OPEN_SETTING"})", "Config"},
        {R"({"actType": "OPEN_UPDATE_INFO", "updateInfoID": 1})", "MaintenanceInfo"},
        {R"({"actType": "OPEN_PROFILE"})", "MyProfileWindow"},
        {R"({"actType": "OPEN_INVITE"})", "FiveFriendsCampaignInfo"},
        {R"({"actType": "OPEN_SYNCHRONIZE"})", "ConnectToFacebookLobby"},
        {R"({"actType": "OPEN_BONUS_ROULETTE_FAST_RECOVERY_INFO"})", "BonusRoulette2XFaster"},
        {R"({"actType": "OPEN_EVENT_MAP", "eventID": "EVENT_0001"})", "SimpleMessageWindow"},  // it is over
    };
    for (const auto& [row, window] : rows) {
        tap(row);
        ASSERT_TRUE(Until([name = window] { return BoardManager::IsOpen(name); })) << row;
        // Closes whatever boards are open, not just the expected one, so that nothing is left over
        // the lobby for the next row. Closing takes time, hence the wait below.
        for (const auto& open : game_->game.world().FindComponents<UIBoardBase>()) open->Close();
        ASSERT_TRUE(Until([name = window] { return BoardManager::IsClose(name); })) << row;
    }
    // This row leads to a machine and not to a window, so it stands outside the table and comes
    // last.
    tap(R"({"actType": "JUMP_SLOT", "actParam": "SLOT_FAFNIR_01"})");
    EXPECT_TRUE(Until([&] { return machine().wasSet(); }));
}

}  // namespace
}  // namespace Kd521
