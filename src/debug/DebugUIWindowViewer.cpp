/*
 * Ties each window type to a function that opens it with sample values, and lets a dropdown choose
 * among them. The chosen text is turned back into a UIWindowType, which goes through OpenWindow to
 * WindowOpener::Open; that searches OPENERS and runs the function it finds. The dropdown is filled
 * from the names of the enum and not from OPENERS, so an entry can be offered that opens nothing,
 * as SelectWindowBelow does. Openers take no arguments: their sample values are fixed in the table
 * or its helpers, or come from WindowSamples.
 */
#include "debug/DebugUIWindowViewer.h"

#include "battle/UIBattleInfoWindows.h"
#include "battle/UISummon.h"
#include "bonus/UIBigwin.h"
#include "bonus/UIMegaBonus.h"
#include "bonus/UIWhiteOut.h"
#include "data/Work.h"
#include "data/reward/CardDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "debug/DebugWindowSamples.h"
#include "engine/FieldReader.h"
#include "event/UIGroupRankingHelpWindow.h"
#include "event/UIHowToCollectEventItemWindow.h"
#include "gift/UIFriendGiftWindow.h"
#include "gift/UIGiftWindow.h"
#include "gift/UIShareGemCollectWindow.h"
#include "lobby/UILobbySlotsMenuWindow.h"
#include "lobby/UINewSlotUnlock.h"
#include "mission/UIDailyMissionWindow.h"
#include "mission/UIHowToPlayWindow.h"
#include "net/UIErrorWindow.h"
#include "net/UIInvalidClientVersionWindow.h"
#include "net/UIMaintenanceWindow.h"
#include "puzzle/UIPuzzleRevengeWindow.h"
#include "puzzle/UIPuzzleStealMessageWindow.h"
#include "puzzle/UITrapInfoWindow.h"
#include "reward/UIBonusRouletteWindow.h"
#include "reward/UICardCollectWindow.h"
#include "reward/UICardCollectionWindow.h"
#include "reward/UICardDetailWindow.h"
#include "reward/UIComebackWindow.h"
#include "reward/UIFavoriteCardConfirmWindow.h"
#include "reward/UIMovieConfirmWindow.h"
#include "reward/UINewCardCollect.h"
#include "reward/UISimpleGemCollectWindow.h"
#include "reward/UIWelcomeBonus.h"
#include "social/InfoWindow_LikeFanPage.h"
#include "social/UIAreYouLovingWindow.h"
#include "store/MobilePurchaseManager.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "store/UIGemUseConfirmWindow.h"
#include "store/UISpecialOfferGemsWindow.h"
#include "store/UISpecialOfferOnceTimeGemsWindow.h"
#include "store/UIVipWindow.h"
#include "ui/dialog/UIGemsGuideWindow.h"
#include "ui/dialog/UIMessageWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UISystemWindowManager.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {
namespace {

// ---- Announcements

template <std::int32_t ID>
void OpenNotice() {
    // The number is a template argument because the table holds pointers to functions without
    // parameters: OpenNotice<26> and OpenNotice<12> are two separate functions of that form.
    // Unlike the overload below, this one makes a single lookup and has no second try.
    UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(ID));
}
// Shows the announcement even when it is not due, or has been read.
void OpenNotice(const char* name, bool isViewable, bool isUpdateInfo) {
    UpdateInfoParam notice = UpdateInfoDataManager::GetUpdateInfoParam(name, isViewable);
    // The second try drops the viewable condition. For a caller that passes true, such as the one
    // for the privacy policy, this finds an announcement the first lookup held back. For a caller
    // that passes false it only repeats the same question, so the notice can still be empty when
    // it reaches the window.
    if (notice.isEmpty()) notice = UpdateInfoDataManager::GetUpdateInfoParam(name, false);
    UIUpdateInfoWindow::CreateUI(notice, {}, isUpdateInfo);
}

// ---- What some windows show

void OpenErrorWindow() {
    UIErrorWindow::CreateUIOneButton(true, "DEBUG", "ERROR", "OK", {}, UIErrorWindow::BTN_ID::OK_SHUTDOWN);
}
void OpenSimpleMessage() {
    // Only the text is named, so the other fields of the parameter keep their defaults.
    UISimpleMessageWindow::CreateUI({.text = MobilePurchaseManager::ErrorText("XXX")});
}
// Gives the four openers that need a card the same one. It is looked up on each call and not kept
// in a constant, so the card data is needed only when a window is opened, not when the program
// starts.
CardDataParam SampleCard() {
    return CardDataManager::GetCard("CARD_ID_corsair");
}

// The offer is a template argument for the same reason as the number of a notice: each instance
// fits the table's pointer without a lambda.
template <SpecialOfferType TYPE>
void OpenOffer() {
    UISpecialOfferGemsWindow::CreateUI(TYPE);
}
// One store window serves three entries of the table, which differ only in the sale status:
// Normal, Sale and AnniversarySale.
template <ShopSaleStatus STATUS>
void OpenGemStore() {
    UIGemStoreWindow::CreateUI(STATUS, {}, false);
}
// The level and the chips are passed on independently, and nothing here derives one from the
// other, so a new entry has to choose a pair that belongs together. The chips need 64 bits: the
// 7'425'000'000 of EpicWin is beyond the 2'147'483'647 a signed 32-bit number can hold. Note that
// the level comes first here but last in AddMe.
template <WIN_LEVEL LEVEL, std::int64_t CHIPS>
void OpenWin() {
    UIBigwin::AddMe(CHIPS, {}, {}, LEVEL);
}

using enum UIWindowType;

// A lambda can stand here only as long as it captures nothing, since only then does it convert to
// a plain function pointer. The enumerators are written without their enum's name thanks to the
// using declaration above. The order of the lines does not matter for finding a type, but if a
// type had two lines, only the first would be used.
constexpr WindowOpener OPENERS[] = {
    {AndroidDevicesAvailable, &OpenNotice<26>},
    {AnniversaryStore, &WindowSamples::OpenCardStore},
    {AppVersionError, [] { UIInvalidClientVersionWindow::CreateUI(); }},
    {AreYouLoving, [] { UIAreYouLovingWindow::CreateUI({}); }},
    {AreYouLovingNotYet, [] { UIAreYouLovingNotYetWindow::CreateUI({}); }},
    {AreYouLovingYes, [] { UIAreYouLovingYesWindow::CreateUI({}); }},
    {AutoSummonConfirmWindow, [] { UIAutoSummonConfirmWindow::CreateUI({}, {}); }},
    {BigWin, &OpenWin<WIN_LEVEL::LV1, 123'456>},
    {BonusRoulette, [] { UIBonusRouletteWindow::CreateUI(); }},
    {BossLevelInfo, [] { UIBossLevelInfoWindow::CreateUI(); }},
    {CardCollection, [] { UICardCollectionWindow::CreateUI(); }},
    {CardCollectWindow1, [] { UICardCollectWindow::CreateUI(SampleCard(), 1, "CardCollectWindow1"); }},
    {CardDetail, [] { UICardDetailWindow::CreateUIAsync(SampleCard(), true, false, 100, false); }},
    {ChipStore, [] { UIChipStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}); }},
    {Comeback, [] { UIComebackWindow::CreateUI(111); }},
    {DailyMission, [] { UIDailyMissionWindow::CreateUIWithMissionListAsync(); }},
    {DailyMissionComplete, [] { UIDailyMissionWindow::CreateUIWithMissionRewardAsync({}, true); }},
    {EditNameWindow, &WindowSamples::OpenNameEditor},
    {EndOfServiceNotice, [] { OpenNotice("UPDATE_INFO_END_OF_SERVICE", false, false); }},
    {EndSupport, [] { UIEndSupportWindow::CreateUI(); }},
    {EpicWin, &OpenWin<WIN_LEVEL::LV3, 7'425'000'000>},
    {ErrorWindow, &OpenErrorWindow},
    {EventGroupRankingInfo, [] { UIEventGroupRankingInfoWindow::CreateUI(); }},
    {EventLeaderBoard, &WindowSamples::OpenEventLeaderBoard},
    {EventMissionInfo, &OpenNotice<12>},
    {EventRewardsDetail, &WindowSamples::OpenEventRewards},
    {ExchangeStore, &WindowSamples::OpenExchangeStore},
    {FavoriteCardConfirm, [] { UIFavoriteCardConfirmWindow::CreateUI(SampleCard(), true); }},
    {FiveFriendsCampaignInfo, &OpenNotice<6>},
    {Fog, [] { UIFog::AddMe({}, {}); }},
    {FriendGift, [] { UIFriendGiftWindow::CreateUI(false, 0, {}); }},
    {GemConfirmWindow, [] { UIGemConfirmWindow::CreateUI("TEXT", 1, 5, "", {}); }},
    {GemsGuide, [] { UIGemsGuideWindow::CreateUI(); }},
    {GemStore, &OpenGemStore<ShopSaleStatus::Normal>},
    {GemStore2XSale, &OpenGemStore<ShopSaleStatus::Sale>},
    {GemStoreAnniversarySale, &OpenGemStore<ShopSaleStatus::AnniversarySale>},
    {GemUseConfirmWindow, [] { UIGemUseConfirmWindow::CreateUI(5, {}); }},
    {GiftWindow, [] { UIGiftWindow::CreateUI(); }},
    {HighRoller, &OpenNotice<3>},
    {HowToCollectEventItem, [] { UIHowToCollectEventItemWindow::CreateUI(); }},
    {HowToPlay, [] { UIHowToPlayWindow::CreateUIFromConfig({}); }},
    {iOSDevicesAvailable, &OpenNotice<28>},
    {ItemCollectWindow, &WindowSamples::OpenItemCollection},
    {LikeFanPage, [] { UILikeFanPageWindow::CreateUI("TITLE", "TEXT"); }},
    {LobbySlotsMenu, [] { UILobbySlotsMenuWindow::CreateUI(); }},
    {Maintenance, [] { UIMaintenanceWindow::CreateUI({}, true); }},
    {MaintenanceInfo, &WindowSamples::OpenMaintenanceNotice},
    {MegaBonus, [] { UIMegaBonus::AddMe(1'234'567, {}); }},
    {MegaWin, &OpenWin<WIN_LEVEL::LV2, 42'672'892>},
    {MessageWindow, [] { UIMessageWindow::CreateUI({.title = "TITLE", .text = "TEXT"}); }},
    {Mission2XProgress, &OpenNotice<2>},
    {Mission2XRewards, &OpenNotice<4>},
    {MovieConfirmWindow, [] { UIMovieConfirmWindow::CreateUI(AdsPlacementIds::RewardedAd001); }},
    {NewCardCollect, [] { UINewCardCollect::CreateUI(SampleCard()); }},
    {NewSlotUnlock,
     [] { UINewSlotUnlock::CreateUI(SlotMachineDataManager::GetSlotMachineParam("SLOT_HSTRIKE_01"), {}); }},
    {PlayerLevelUp, &WindowSamples::OpenLevelUp},
    {PrivacyPolicy, [] { OpenNotice("UPDATE_INFO_PRIVACY_POLICY", true, false); }},
    {ProfileWindow, &WindowSamples::OpenProfile},
    {PuzzleBattleWindow, &WindowSamples::OpenPuzzleBattle},
    {PuzzleStealMessageWindow,
     [] { UIPuzzleStealMessageWindow::CreateUI(false, {}, false, {}, EventCallType::ID::ON_CLOSE); }},
    {PuzzleTrapWindow, &WindowSamples::OpenTrap},
    {QuickTournamentResult, &WindowSamples::OpenTournamentResult},
    {RankingHelp, [] { UIGroupRankingHelpWindow::CreateUI(); }},
    {RankingResult, &WindowSamples::OpenRankingResult},
    {RankingResultEx, &WindowSamples::OpenRankingScene},
    {RevengeWindow,
     [] { UIPuzzleRevengeWindow::CreateUI(GetRevengeUserListResponseParam::CreateDummyParam(), {}); }},
    {ShareGemCollect, [] { UIShareGemCollectWindow::CreateUI(10, {}); }},
    {SimpleGemCollect, [] { UISimpleGemCollectWindow::CreateUI(1); }},
    {SimpleMessageWindow, &OpenSimpleMessage},
    {SpecialCardStore, [] { OpenNotice("UPDATE_INFO_3RD_ANNIV", true, true); }},
    {SpecialOfferGems001, &OpenOffer<SpecialOfferType::GemSPO001>},
    {SpecialOfferGems002, &OpenOffer<SpecialOfferType::GemSPO002>},
    {SpecialOfferGems003, &OpenOffer<SpecialOfferType::GemSPO003>},
    {SpecialOfferGems004, &OpenOffer<SpecialOfferType::GemSPO004>},
    {SpecialOfferGems005, &OpenOffer<SpecialOfferType::GemSPO005>},
    {SpecialOfferGems006, &OpenOffer<SpecialOfferType::GemSPO006>},
    {SpecialOfferOnceTimeGems, [] { UISpecialOfferOnceTimeGemsWindow::CreateUI({}); }},
    {SummonConfirmWindow, [] { UISummonConfirmWindow::CreateUI(50, 10); }},
    {TerminationOfSales, [] { OpenNotice("UPDATE_INFO_TERMINATION_OF_SALES", false, false); }},
    {TermsOfService, [] { OpenNotice("UPDATE_INFO_TERMS_OF_SERVICE", true, false); }},
    {TrapInfo, [] { UITrapInfoWindow::CreateUI(); }},
    {UpdateInfo, &OpenNotice<15>},
    {Vip, [] { UIVipWindow::CreateUI(); }},
    {VipLoginBonus, &WindowSamples::OpenVipLoginBonus},
    {VIPRankUp, &WindowSamples::OpenVipRankUp},
    {WelcomeBonus_02, [] { UIWelcomeBonus::CreateUI({}); }},
    {WhiteOut, [] { UIWhiteOut::AddMe({}, {}); }},
};

}  // namespace

// The span is a view of the table and copies nothing. It stays valid for the whole run of the
// program, because the table has static storage.
std::span<const WindowOpener> WindowOpener::All() {
    return OPENERS;
}

// Does nothing before a login, when the windows would have no data to show.
void WindowOpener::Open(UIWindowType type) {
    // Compares the type field of each line in turn and yields the end of the table when none
    // matches.
    const auto* const opener = std::ranges::find(OPENERS, type, &WindowOpener::type);
    // The end must be ruled out before the pointer is used, as there is no entry behind it. Work
    // is asked for at each call, so the same choice that did nothing before a login works after
    // it.
    if (opener != std::end(OPENERS) && Work::instance()) opener->open();
}

namespace DebugTools {

REGISTER_COMPONENT(DebugUIWindowViewer)

void DebugUIWindowViewer::InitializeDropdown() {
    // Without a dropdown in its template the tool stays idle: no entries and no handler.
    if (!WindowViewerDropdown) return;
    std::vector<std::string> names;
    // The entries are the enumerators' names letter for letter, because DropdownValueChanged has
    // to find the enumerator again from the text. A friendlier label such as "Big Win" would not
    // match BigWin and would open nothing.
    for (const auto& member : EnumMembers<UIWindowType>()) names.emplace_back(member.name);
    WindowViewerDropdown->AddOptions(names);
    // Connected after the options are added, so that filling the list cannot set off the handler.
    WindowViewerDropdown->onChange().Add({this, &DebugUIWindowViewer::DropdownValueChanged});
}

void DebugUIWindowViewer::DropdownValueChanged() {
    // Choosing "BigWin", for example, gives UIWindowType::BigWin, whose opener shows a win of
    // 123'456 chips at level LV1. A text that names no enumerator falls back to SelectWindowBelow,
    // which has no opener, so nothing happens.
    OpenWindow(EnumFromName<UIWindowType>(WindowViewerDropdown->chosen()).value_or(SelectWindowBelow));
}

void DebugUIWindowViewer::SetActive(bool isActive) {
    // Goes back to the first entry both on showing and on hiding, so the window chosen last can be
    // chosen again as a change. Should setting the value call the handler, the first entry is
    // harmless as long as it is SelectWindowBelow.
    if (WindowViewerDropdown) WindowViewerDropdown->SetValue(0);
    DebugToolBase::SetActive(isActive);
}

}  // namespace DebugTools
}  // namespace Kd521
