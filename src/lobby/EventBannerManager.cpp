/*
 * Decides which older banners are shown and gives the buttons of older and newer ones their
 * actions. IsValid picks a check by the banner's condition type; the public SetAction overloads
 * unpack a banner for the private one, which picks a setter by action type. Apart from the one for
 * profiles, the setters register a callback, so windows open and scenes change at the tap, not
 * while the button is set up. The class keeps no state of its own: its checks ask the Work data
 * and the managers.
 */
#include "lobby/EventBannerManager.h"

#include "app/SystemMain.h"
#include "app/link/ExternalLink.h"
#include "config/UIConfigWindow.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/event/WorkEventList.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/social/WorkFriendList.h"
#include "event/EventExpBoostManager.h"
#include "lobby/UILobbySlotsMenuWindow.h"
#include "reward/UIBonusRouletteCampaignWindow.h"
#include "social/UIConnectToFacebookWindow.h"
#include "social/UIUserProfileButton.h"
#include "store/ShopManager.h"
#include "store/UIChipStoreWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

// ---- When older banners are shown

std::vector<LobbyBannerParamData> EventBannerManager::GetValidBannerParamList() {
    // This is a list of its own, so removing banners from it leaves the one in LobbyDataManager as
    // it is.
    auto banners = LobbyDataManager::GetBannerParams();
    std::erase_if(banners, [](const LobbyBannerParamData& banner) { return !IsValid(banner); });
    // Stable, so banners of equal priority keep their order: priorities 2, 1, 2 give the 1 first,
    // then the two with 2 as they came.
    std::ranges::stable_sort(banners, {}, &LobbyBannerParamData::prority);
    return banners;
}

bool EventBannerManager::IsValid(const LobbyBannerParamData& banner) {
    const std::string param = banner.condParam();
    switch (banner.condType()) {
        using enum BannerCondType::ID;
        case TERM:
            return CheckTerm(param);
        // Falls through: the parameter of a special offer is an info ID too.
        case SP_OFFER:
        case INFO:
            return CheckInfo(param);
        case PREVIEW:
            return CheckPreview(param);
        case BOOSTED_TIMEBONUS:
            return CheckBoostedTimeBonus();
        case EVENT:
            return CheckEvent(param);
        case USER_FLAG:
            return CheckUserFlag(param);
        case EXP_BOOST:
            return CheckExpBoost(param);
        case EVENT_MAP:
            return CheckEventMap(param, banner.actParam());
        case FACEBOOK:
            return WhoPlays::IsFacebookAccountPlay();
        case WEBGL:
            // Whatever is not a smart phone counts as WEBGL, so a platform matches exactly one of
            // this pair.
            return !SystemMain::IsSmartPhonePlatform();
        case SMART_PHONE:
            return SystemMain::IsSmartPhonePlatform();
        case GUEST_PLAY_HAVE_FRIEND:
            return WhoPlays::IsGuestPlay() && Work::friends()->HasFriends();
        // A condition type without a case hides the banner.
        default:
            return false;
    }
}

bool EventBannerManager::CheckTerm(const std::string& termID) {
    return EventScheduleManager::IsValid(termID);
}
bool EventBannerManager::CheckPreview(const std::string& rododiviID) {
    return RododiviDataManager::IsPreviewOnly(rododiviID, Work::userInfo()->stage());
}
bool EventBannerManager::CheckBoostedTimeBonus() {
    return !Work::events()->GetValidEventWorks(EventParamType::ID::TIMEBONUS_BOOST).empty();
}
bool EventBannerManager::CheckEvent(const std::string& eventRootID) {
    const auto event = Work::events()->GetEventWork(eventRootID);
    return !event->IsNull() && event->isValid();
}
bool EventBannerManager::CheckUserFlag(const std::string& userFlagID) {
    const UserFlagID::ID flag = UserFlagID::NAME_TO_ID(userFlagID);
    return flag == UserFlagID::ID::USER_FLAG_NULL || Work::flag()->GetFlag(flag);
}
// The order matters: the event's info ID is read only once the event is known to be a valid boost.
// That info must be valid as well, so either of them can hide the banner.
bool EventBannerManager::CheckExpBoost(const std::string& expBoostID) {
    return Work::events()->IsValidWork(expBoostID, EventParamType::ID::EXP_BOOST) &&
           CheckInfo(Work::events()->GetEventWork(expBoostID)->eventData().infoID());
}
// The term comes from the banner's condition, the event from its action. A banner that leads to
// the map the player is already on is left out: on map A the one for A is hidden, while the one
// for B shows as long as its term is valid.
bool EventBannerManager::CheckEventMap(const std::string& termID, const std::string& eventID) {
    return CheckTerm(termID) && Work::lobby()->lobbyMapID() != eventID;
}

// ---- What a tap does

void EventBannerManager::SetAction(const std::string& bannerID, const ButtonRef& targetButton) {
    const LobbyBannerParamData banner = LobbyDataManager::GetBannerParam(bannerID);
    SetAction(banner.actType(), banner.actParam(), banner.UpdateInfoID(), targetButton);
}

void EventBannerManager::SetAction(const LobbyBannerBaseDataParam& banner, const ButtonRef& targetButton) {
    if (!banner || banner.isEmpty()) return;
    // This type and the next are handled here because the shared overload has no case for them,
    // nor parameters for an event ID and an area type. An older banner with either type ends in
    // the default there, and its button gets no action.
    if (banner.actType() == BannerActType::ID::OPEN_EVENT_MAP)
        return SetOpenEventMap(banner.eventID(), banner.Get<std::string>("areaType"), targetButton);
    if (banner.actType() == BannerActType::ID::OPEN_BONUS_ROULETTE_FAST_RECOVERY_INFO)
        return SetOpenBonusRouletteFastRecoveryInfo(targetButton);
    SetAction(banner.actType(), banner.actParam(), banner.updateInfoID(), targetButton);
}

// What actParam means depends on the type: an info ID, a slot ID, a URL or the name of a shop
// type; the other types ignore it. updateInfoID counts for OPEN_UPDATE_INFO alone.
void EventBannerManager::SetAction(BannerActType::ID actType, const std::string& actParam,
                                   std::int32_t updateInfoID, const ButtonRef& button) {
    switch (actType) {
        using enum BannerActType::ID;
        case OPEN_INFO:
            return SetOpenInfo(actParam, button);
        case JUMP_SLOT:
            return SetJumpRododivi(actParam, button);
        case EXTERNAL_LINK:
            return SetOpenURL(actParam, button);
        case OPEN_SHOP:
            return SetOpenShop(button, actParam);
        case OPEN_SELECT_MACHINE:
            return SetOpenSlotsWindow(button);
        case OPEN_EXP_WINDOW:
            return SetOpenExpWindow(button);
        case OPEN_FANPAGE:
            return SetOpenFanpage(actParam, button);
        case OPEN_SETTING:
            return SetOpenSetting(button);
        case OPEN_UPDATE_INFO:
            return SetOpenUpdateInfo(updateInfoID, button);
        case OPEN_PROFILE:
            return SetOpenProfile(button);
        case OPEN_INVITE:
            return SetOpenInvite(button);
        case OPEN_SYNCHRONIZE:
            return SetOpenSynchronize(button);
        default:
            return;
    }
}

void EventBannerManager::SetJumpRododivi(const std::string& slotID, const ButtonRef& button) {
    if (slotID.empty()) return;
    button->AddDeleTriggerEvent([slotID] {
        // Asked at the tap, with the stage the player has by then, not the one from when the
        // banner was set up. If the machine is not open, the tap does nothing.
        if (!RododiviDataManager::IsOpen(slotID, Work::userInfo()->stage())) return;
        Work::slotStageInfo()->StartFreePlayMode(slotID);
        Work::lobby()->ChangeGameScene(slotID, {});
    });
}

void EventBannerManager::SetOpenInfo(const std::string& infoID, const ButtonRef& button) {
    if (infoID.empty()) return;
    button->AddDeleTriggerEvent([infoID, button] {
        const InfoParamData info = InfoDataManager::GetValidInfoData(infoID);
        if (!info || info.IsNull()) return;
        const auto queue = InfoWindowManager::Open(info, true);
        // A queue that is complete right after opening needs no updates, so the button is switched
        // off; otherwise a routine on the button drives the queue to its end.
        if (queue->isComplete())
            button->SetEnable(false);
        else
            button->StartRoutine(InfoUpdate(queue));
    });
}

// Steps the queue once a frame. The Ref is taken by value so that the coroutine itself holds the
// queue across the waits: SetOpenExpWindow passes a temporary, and a reference to it would dangle
// after the first co_await.
Routine EventBannerManager::InfoUpdate(Ref<InfoWindowManager> iwm) {
    for (; !iwm->isComplete(); co_await NextFrame()) iwm->Update();
}

void EventBannerManager::SetOpenExpWindow(const ButtonRef& button) {
    button->AddDeleTriggerEvent(
        [button] { button->StartRoutine(InfoUpdate(EventExpBoostManager::CreateInfoWindow())); });
}

// Once all sales have ended, every store says so.
void EventBannerManager::SetOpenShop(const ButtonRef& button, const std::string& shopType) {
    if (ShopManager::IsTerminationOfSale())
        return button->AddDeleTriggerEvent(&ShopManager::OpenTerminationOfSales);
    const ShopType::ID shop = ShopType::NAME_TO_ID(shopType);
    const bool isForGems =
        shop == ShopType::ID::GEMS || shop == ShopType::ID::GEMS_SALE || shop == ShopType::ID::GEMS_3RD_SALE;
    if (isForGems)
        return button->AddDeleTriggerEvent(
            [] { UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, false); });
    // Names for gems have returned above. Of the rest, an empty name gives Unknown, CHIPS_SALE
    // gives Sale and any other gives Normal.
    const auto status = shopType.empty()                   ? ShopSaleStatus::Unknown
                        : shop == ShopType::ID::CHIPS_SALE ? ShopSaleStatus::Sale
                                                           : ShopSaleStatus::Normal;
    button->AddDeleTriggerEvent([status] { UIChipStoreWindow::CreateUI(status, {}); });
}

void EventBannerManager::SetOpenURL(const std::string& url, const ButtonRef& button) {
    button->AddDeleTriggerEvent([url] { ExternalLink::OpenURL(url); });
}
void EventBannerManager::SetOpenSlotsWindow(const ButtonRef& button) {
    button->AddDeleTriggerEvent([] { UILobbySlotsMenuWindow::CreateUI(); });
}
void EventBannerManager::SetOpenSetting(const ButtonRef& button) {
    button->AddDeleTriggerEvent([] { UIConfigWindow::CreateUI(); });
}
void EventBannerManager::SetOpenInvite(const ButtonRef& button) {
    button->AddDeleTriggerEvent(
        [] { UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetInviteWindowParam(), {}, false); });
}
void EventBannerManager::SetOpenUpdateInfo(std::int32_t updateInfoID, const ButtonRef& button) {
    button->AddDeleTriggerEvent([updateInfoID] {
        UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(updateInfoID));
    });
}
void EventBannerManager::SetOpenSynchronize(const ButtonRef& button) {
    button->AddDeleTriggerEvent([] { UIConnectToFacebookWindow::CreateUI(); });
}
void EventBannerManager::SetOpenBonusRouletteFastRecoveryInfo(const ButtonRef& button) {
    button->AddDeleTriggerEvent([] { UIBonusRouletteCampaignWindow::CreateUI(); });
}

// Adds no action to the button, unlike the other setters: the button's parent gets a component
// instead. One that is already there is kept, so a second call changes nothing, and a button
// without a parent is left alone.
void EventBannerManager::SetOpenProfile(const ButtonRef& button) {
    SceneObject* const banner = button->object().parent();
    if (!banner || banner->GetComponent<UIUserProfileButton>()) return;
    banner->AddComponent<UIUserProfileButton>()->enableDataCaching = false;
}

void EventBannerManager::SetOpenEventMap(const std::string& eventID, BannerAreaType::ID areaType,
                                         const ButtonRef& button) {
    button->AddDeleTriggerEvent([eventID, areaType] {
        // Tested at the tap, since an event can end while its banner is still on screen.
        // NORMAL_MAP passes without a look at the term; for other area types the event must be in
        // its term.
        const bool isOpen = areaType == BannerAreaType::ID::NORMAL_MAP ||
                            Work::stageEvent()->GetStageEventParam(eventID).IsInValidTerm();
        if (isOpen) return Work::lobby()->ChangeLobbyType(eventID, LobbyUtil::GetNextLobbyType(eventID));
        // Reached when the event is not in its term: the lobby stays as it is, and the player gets
        // a message instead.
        UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_CANNOT_PLAY_MISSION_END_EVENT",
                                                  .btnText = "MSG_ID_GAME_COMMON_BTN_OK",
                                                  .onClose = &BoardManager::AllBoardToEnable});
    });
}

}  // namespace Kd521
