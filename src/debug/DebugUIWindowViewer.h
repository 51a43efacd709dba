// Opens any window or presentation of the game, with something to look at where it needs any.
#pragma once

#include <span>

#include "debug/DebugTools.h"

namespace Kd521 {

// The names are also the texts of the dropdown, so renaming an enumerator changes what the menu
// shows. SelectWindowBelow should stay first: SetActive returns the dropdown to entry 0, and a
// text that matches no name is treated as this value. It is a prompt and no window, and therefore
// has no opener.
ENUM(UIWindowType, SelectWindowBelow, AndroidDevicesAvailable, AnniversaryStore, AppVersionError,
     AreYouLoving, AreYouLovingNotYet, AreYouLovingYes, AutoSummonConfirmWindow, BigWin, BonusRoulette,
     BossLevelInfo, CardCollection, CardCollectWindow1, CardDetail, ChipStore, Comeback, DailyMission,
     DailyMissionComplete, DebugPuzzleBossConfirm, EditNameWindow, EndOfServiceNotice, EndSupport, EpicWin,
     ErrorWindow, EventGroupRankingInfo, EventLeaderBoard, EventMissionInfo, EventRewardsDetail,
     ExchangeStore, FavoriteCardConfirm, FiveFriendsCampaignInfo, FiveOfAKind, Fog, FriendGift,
     GemConfirmWindow, GemsGuide, GemStore, GemStore2XSale, GemStoreAnniversarySale, GemUseConfirmWindow,
     GiftWindow, HighRoller, HowToCollectEventItem, HowToPlay, iOSDevicesAvailable, ItemCollectWindow,
     LikeFanPage, LobbySlotsMenu, Maintenance, MaintenanceInfo, MegaBonus, MegaWin, MessageWindow,
     Mission2XProgress, Mission2XRewards, MovieConfirmWindow, NewCardCollect, NewSlotUnlock, PlayerLevelUp,
     PrivacyPolicy, ProfileWindow, PuzzleBattleWindow, PuzzleStealMessageWindow, PuzzleTrapWindow,
     QuickTournamentResult, RankingHelp, RankingResult, RankingResultEx, RevengeWindow, ShareGemCollect,
     SimpleGemCollect, SimpleMessageWindow, SpecialCardStore, SpecialEffectCardInfo, SpecialOfferGems001,
     SpecialOfferGems002, SpecialOfferGems003, SpecialOfferGems004, SpecialOfferGems005, SpecialOfferGems006,
     SpecialOfferOnceTimeGems, SummonConfirmWindow, TerminationOfSales, TermsOfService, TrapInfo, UpdateInfo,
     Vip, VipLoginBonus, VIPRankUp, WelcomeBonus_02, WhiteOut)

// A new window gets its name above, and its line in the table of the source file.
struct WindowOpener {
    // The key by which Open finds the line; it should occur once in the table.
    UIWindowType type;
    // A plain pointer, so an opener can keep no state of its own and gets no hint of which type
    // was asked for.
    void (*open)();

    static std::span<const WindowOpener> All();
    static void Open(UIWindowType type);  // nothing for a type without an opener
};

namespace DebugTools {

class DebugUIWindowViewer : public DebugToolBase {
public:
    DebugUIWindowViewer() : DebugToolBase(DebugType::UIWindowViewer) {}
    void InitializeDropdown();
    void DropdownValueChanged();
    // Static, so a window can be opened by its type without an instance of the tool or its
    // dropdown.
    static void OpenWindow(UIWindowType type) { WindowOpener::Open(type); }
    void SetActive(bool isActive) override;

protected:
    void Initialize() override { InitializeDropdown(); }

private:
    // May be empty; the methods that use it directly test it first, and DropdownValueChanged runs
    // as its handler.
    Ref<CanvasDropdown> WindowViewerDropdown;
    TEMPLATE_FIELDS(DebugUIWindowViewer, WindowViewerDropdown)
};

}  // namespace DebugTools
}  // namespace Kd521
