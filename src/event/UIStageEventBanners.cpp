/*
 * Builds the banners of stage events and fills each with its event's picture, title, colour and
 * remaining time. Away from an event's map, UIStageEventBanners goes through the banner records
 * and makes open or ended banners from them; on an event's map it shows a single banner that leads
 * back. Each banner goes into the strip before it gets its content. The banner that leads back
 * reuses the content of the others, but takes its event from the map instead of from its record.
 */
#include "event/UIStageEventBanners.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/LobbyBannerDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "engine/FieldReader.h"
#include "event/EventClientConfigContent.h"
#include "event/EventTitle.h"
#include "event/UIEventLeaderBoard.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIStageEventBannerContent)
REGISTER_COMPONENT(UIBacktoLobbyBannerContent)
REGISTER_COMPONENT(UIStageEventBanners)
REGISTER_COMPONENT(UIStageEventBannerHelpButton)

// ---- One banner

void UIStageEventBannerContent::Reset() {
    UIBannerContent::Reset();
    bannerSprite_ = SafeGetComponent<Sprite>(SafeFindChildren(&object(), "Sprite"));
    eventLeaderBoardButton = GetComponentInChildren<UIEventLeaderBoardButton>(true);
}

void UIStageEventBannerContent::SetContent(const StageEventBannerDataParam& bannerParam, bool isEnded,
                                           const std::string& eventID) {
    UIBannerContent::SetContent(static_cast<const LobbyBannerBaseDataParam&>(bannerParam), isEnded);
    // The event comes from the id passed in, which for the way back differs from that of the
    // banner's record.
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(eventID);
    InitTimer(event.endDate(), bannerParam.displayTime(), isEnded,
              {this, &UIStageEventBannerContent::SetDisable});
    // Not awaited: the title, the timer and the lock are set while the picture may still be
    // loading.
    SetBannerSpriteAsync(bannerParam.bannerSpriteName());
    SetBannerTitle(eventID);
    SetBannerLabelColor(eventID);
    if (eventLeaderBoardButton) eventLeaderBoardButton->InitStageEventParam(event);

    const bool isLed = Work::tutorial()->IsTutorial();
    // During the tutorial, without an event record or outside the event's term, the banner is
    // visible but takes no taps, and its help is hidden. The lock is shown for the tutorial alone.
    const bool isOpen = !isLed && !event.isEmpty() && event.IsInValidTerm();
    if (lockView) lockView->SetActive(isLed);
    if (boxCollider_) boxCollider_->SetEnabled(isOpen);
    if (helpObj_) helpObj_->SetActive(isOpen);
}

// The name is taken by value, as the caller's string may be gone when the atlas has loaded.
Task<void> UIStageEventBannerContent::SetBannerSpriteAsync(std::string spriteName) {
    if (!bannerSprite_ || spriteName.empty()) co_return;
    const std::string address = AddressUtility::GetCommonEventBannerAtlasAddress();
    const auto atlas = co_await UISpriteUtil::ChangeAddressAtlasAsync(bannerSprite_, address, false);
    // The banner can be removed during the load, so both it and its sprite are checked again
    // before use.
    if (!alive() || !bannerSprite_) co_return;
    // Counts the atlas for this object, so that it can be released together with the banner.
    if (atlas) LoadedAddressableAssetsReleaser(object()).AddOrUpdateAssetCount(address, atlas);
    bannerSprite_->SetSprite(spriteName);
}

void UIStageEventBannerContent::SetBannerTitle(const std::string& eventID) {
    const auto banner = LobbyBannerDataManager::GetStageEventBannerParamFromEventID(eventID);
    // Without a record the label keeps the text it has.
    if (titleLabel_ && !banner.isEmpty()) titleLabel_->SetText(EventTitle(eventID, banner.bannerTitleText()));
}

void UIStageEventBannerContent::SetBannerLabelColor(const std::string& eventID) {
    const auto look = StageEventClientConfigDataManager::GetStageEventClientConfigParam(eventID);
    if (titleLabel_ && colorLabel_ && !look.isEmpty()) colorLabel_->SetClientConfig(look);
}

// ---- The way back

void UIBacktoLobbyBannerContent::Reset() {
    UIStageEventBannerContent::Reset();
    // The base has just found this sprite. Clearing it makes SetBannerSpriteAsync return at once,
    // so the banner keeps the picture of its layout. The base Reset must therefore run first.
    bannerSprite_ = nullptr;
    titleLabel_ = SafeGetComponent<Label>(SafeFindChildren(&object(), "EventTitle"));
}

void UIBacktoLobbyBannerContent::SetContent(const StageEventBannerDataParam& bannerParam, bool isEnded) {
    // On an event's map, the map's id is also the id of the event.
    SetContent(bannerParam, isEnded, Work::lobby()->lobbyMapID());
    if (boxCollider_) boxCollider_->SetEnabled(true);  // nobody is held on the map of an event that is over
}

// The mask lies below the event's name, in place of the time that was left.
void UIBacktoLobbyBannerContent::CoverTimeOverMask() {
    if (timerObj_) timerObj_->SetActive(false);
    if (timeOverMask_) timeOverMask_->SetActive(true);
}

// ---- All banners

// Banners of a higher priority come first.
void UIStageEventBanners::CreateBannerContents() {
    if (!Work::lobby()) return;
    if (Work::lobby()->isEventMap()) {
        // The way back is added once; later calls find the list filled.
        if (createdBannerList_.empty()) CreateBackLobbyBanner();
        if (Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID()).IsInDisplayTerm()) return;
        // Days after the end its rankings are gone, and the help would explain the next event.
        for (const auto& button : object().GetComponentsInChildren<UICommonButton>())
            button->object().SetActive(false);
        return;
    }
    auto records = LobbyBannerDataManager::GetStageEventBannerParams();
    // Stable, so records of equal priority keep their order: priorities 5, 9, 5 become 9, 5, 5
    // with the first 5 still ahead of the other.
    std::ranges::stable_sort(records, std::greater(), &StageEventBannerDataParam::priority);
    for (const StageEventBannerDataParam& record : records) {
        // This method can run again and again, so each record is checked against the banners that
        // exist. The second check comes after the open banner was tried, so that a record does not
        // get an ended banner beside an open one.
        if (IsNew(record) && record.IsValid()) CreateOpenEventBanner(record);
        if (!IsCreated(record.bannerID()) && record.IsInCloseTerm()) CreateEndedEventBanner(record);
    }
}

void UIStageEventBanners::CreateBackLobbyBanner() {
    // The field has the type of a general banner. If it is empty or holds another kind, there is
    // no way back to show.
    const auto content = dynamic_cast<UIBacktoLobbyBannerContent*>(backtoLobbyBanner_.get());
    if (!content) return;
    // The object itself is moved into the strip, whereas banners of events are copies.
    SafeAddChild(contentLocator, &content->object());
    AddToStrip(backtoLobbyBanner_);
    content->SetContent(LobbyBannerDataManager::GetStageEventBannerParam(BANNER_EVENTMAP_NORMAL), false);
}

void UIStageEventBanners::CreateOpenEventBanner(const StageEventBannerDataParam& record) {
    // Open banners may have a prefab of their own. Ended ones are copied from banner_ even if
    // their record names a prefab.
    if (!record.usePrefab()) return CreateFromObject(record, false);
    if (const auto content = AddBanner<UIStageEventBannerContent>(record)) content->SetContent(record, false);
}
void UIStageEventBanners::CreateEndedEventBanner(const StageEventBannerDataParam& record) {
    CreateFromObject(record, true);
}

void UIStageEventBanners::CreateFromObject(const StageEventBannerDataParam& record, bool isEnded) {
    // Records for other areas are passed over here, whether open or ended.
    if (!banner_ || record.areaType() != BannerAreaType::ID::EVENT_MAP) return;
    const ObjectRef copy = AddCopy(banner_->object(), contentLocator);
    const auto content = copy->GetComponent<UIStageEventBannerContent>();
    // A copy without the component could not be filled, so it is removed instead of standing empty
    // among the banners.
    if (!content) return copy->Destroy();
    AddToStrip(content);
    content->SetContent(record, isEnded);
}

void UIStageEventBannerHelpButton::OnClickButton() {
    UIUpdateInfoWindow::CreateUI(UpdateInfoDataManager::GetUpdateInfoParam(UpdateInfoName, false), {}, false);
}

}  // namespace Kd521
