/*
 * Fills a banner in steps that the subclasses combine: show it and note its ID, give its button an
 * action, start a timer for its end. A campaign takes all three, the store leaves out the button,
 * and the base class starts no timer by itself. When time runs out, these two hide the banner,
 * while InitTimer() with only a term covers it with the mask. Parts that are null are skipped.
 */
#include "lobby/UIBannerContent.h"

#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"
#include "engine/FieldReader.h"
#include "lobby/EventBannerManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/numbers/UITimerLabelForEndTime.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBannerContent)
REGISTER_COMPONENT(UICampaignBannerContent)
REGISTER_COMPONENT(UIStoreBannerContent)
REGISTER_COMPONENT(UIBannerDot)

void UIBannerContent::Reset() {
    const ObjectRef self(&object());
    const ObjectRef banner = SafeFindChildren(self, "banner");
    bannerButton_ = SafeGetComponent<Button_Box>(banner);
    boxCollider_ = SafeGetComponent<BoxCollider>(banner);
    timerObj_ = SafeFindChildren(self, "timer");
    timeOverMask_ = SafeFindChildren(self, "TimeOver");
    helpObj_ = SafeFindChildren(self, "Help");
    titleLabel_ = SafeGetComponent<Label>(SafeFindChildren(self, "Title"));
}

// ---- The content

void UIBannerContent::SetContent(const LobbyBannerBaseDataParam& bannerParam, bool isEnded) {
    // This call is virtual, so a subclass sets its own content here. The mask follows it and has
    // the last word over the button and timer.
    SetContent(bannerParam);
    if (isEnded) CoverTimeOverMask();
}

void UIBannerContent::SetContent(const LobbyBannerBaseDataParam& bannerParam) {
    Show(bannerParam);
    SetBannerAction(bannerParam);
    if (bannerButton_) bannerButton_->set_isMouseOver(false);
}

void UIBannerContent::Show(const LobbyBannerBaseDataParam& bannerParam) {
    object().SetActive(true);
    bannerID_ = bannerParam.bannerID();
}

void UIBannerContent::SetBannerAction(const LobbyBannerBaseDataParam& bannerParam) {
    if (!bannerButton_) return;
    EventBannerManager::SetAction(bannerParam, bannerButton_);
    if (const auto& control = ControlManager::instance()) control->AddButton(bannerButton_);
}

void UICampaignBannerContent::SetContent(const LobbyBannerBaseDataParam& bannerParam) {
    UIBannerContent::SetContent(bannerParam);
    // Without an event there is no term to count down to, so the banner stays without a timer.
    if (bannerParam.eventID().empty()) return;
    InitTimer(EventDataManager::GetRootParam(bannerParam.eventID()).termID(),
              {this, &UICampaignBannerContent::SetHide});
}

void UIStoreBannerContent::SetContent(const LobbyBannerBaseDataParam& bannerParam) {
    // Calls Show() and not the base's SetContent(), which would also give the button an action.
    Show(bannerParam);
    InitTimer(bannerParam.Get<std::string>("termID"), {this, &UIStoreBannerContent::SetHide});
}

// ---- The end of its time

void UIBannerContent::CoverTimeOverMask() {
    if (timerObj_) timerObj_->SetActive(false);  // the mask says instead that the time is over
    if (timeOverMask_) timeOverMask_->SetActive(true);
    EnableWithSetBool(GetComponentInChildren<Animator>(true), "shine", false);
    if (boxCollider_) boxCollider_->SetEnabled(false);
    if (helpObj_) helpObj_->SetActive(false);
}

void UIBannerContent::SetHide() {
    if (boxCollider_) boxCollider_->SetEnabled(false);
    object().SetActive(false);
}

void UIBannerContent::InitTimer(std::int64_t endTime, bool canDisplayTime, bool isEnded,
                                const Callback<>& onTimeOver) {
    // An ended banner shows no timer, whatever canDisplayTime says. In both cases without a
    // display the method returns early, and onTimeOver is not handed to a timer.
    canDisplayTimer_ = canDisplayTime && !isEnded;
    if (timerObj_) timerObj_->SetActive(canDisplayTimer_);
    if (!canDisplayTimer_) return;
    if (const auto timer = GetComponentInChildren<UITimerLabelForEndTime>(true))
        timer->StartTimer(endTime, onTimeOver);
}

void UIBannerContent::InitTimer(const std::string& termID, const Callback<>& onTimeOver) {
    const std::int64_t remaining = EventScheduleManager::GetRemainingTime(termID);
    if (remaining <= 0) return;  // the banner has no end
    // StartTimer() takes a point in time, not a span: with now() at 1000 and 250 ticks remaining,
    // the end is 1250. Unlike the other variant, this one leaves the visibility of timerObj_
    // alone.
    if (const auto timer = GetComponentInChildren<UITimerLabelForEndTime>(true))
        timer->StartTimer(EventScheduleManager::now() + remaining, onTimeOver);
}

void UIBannerDot::SetDot(bool isActive) {
    if (activeDot) activeDot->SetActive(isActive);
    if (inactiveDot) inactiveDot->SetActive(!isActive);
}

}  // namespace Kd521
