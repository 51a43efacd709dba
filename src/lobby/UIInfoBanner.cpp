/*
 * Makes one banner for each valid entry and shows them in turn, as a cycle of sliding in, waiting
 * and sliding out. UIInfoBanner owns the cycle: the index of the banner shown, the step, and the
 * time since that step began, which goes back to zero whenever the step changes. BannerContent
 * does the moving and tells when it has arrived, which is what ends a slide. The index must stay
 * inside the list, since shown() does not check it, so callers first make sure that the list is
 * not empty.
 */
#include "lobby/UIInfoBanner.h"

#include "core/Step.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/event/WorkEventList.h"
#include "data/info/InfoDataManager.h"
#include "data/reward/WorkTimeBonus.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "lobby/EventBannerManager.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIInfoBanner)
REGISTER_COMPONENT(BannerContent)

// ---- One banner

void BannerContent::Reset() {
    // The pieces are found by the names of the children. One that is missing leaves an empty
    // reference, and the methods below then skip it.
    const ObjectRef self(&object());
    timeLabel_ = SafeGetComponent<Label>(SafeFindChildren(self, "text_time"));
    textLabel_ = SafeGetComponent<Label>(SafeFindChildren(self, "text_banner"));
    timer_ = SafeFindChildren(self, "timer");
    button_ = SafeGetComponent<Button_Box>(SafeFindChildren(self, "banner"));
    collider_ = SafeGetComponent<BoxCollider>(SafeFindChildren(self, "banner"));
    image_ = SafeGetComponent<Sprite>(SafeFindChildren(self, "image_button"));
}

void BannerContent::Init(const LobbyBannerParamData& bannerParam) {
    param = bannerParam;
    if (button_) {
        EventBannerManager::SetAction(param.id(), button_);
        if (const auto& control = ControlManager::instance()) control->AddButton(button_);
        button_->set_isMouseOver(false);
    }
    if (timer_) timer_->SetActive(param.displayTime());
    if (image_) image_->SetSprite(param.bannerSpriteName());
    if (textLabel_ && !param.bannerText().empty())
        textLabel_->SetText(MsgManager::GetText(param.bannerText()));
    // Without a timer the text stands in the middle.
    if (textLabel_ && !param.displayTime()) textLabel_->object().SetPosition({0, 2, 0});
    // Without a duration this puts the banner at its place outside and hides it at once, so that
    // each one starts from there.
    Out();
}

// Each call starts from where the banner is now, not from where the slide began, so the strip
// covers a growing share of what is left and arrives before a steady slide would. From -500
// towards 0 in one second, a call at 0.5 s moves it to -250, and the next at 0.6 s to -100. A
// duration of zero or less counts as a full share, which also avoids the division.
bool BannerContent::MoveTo(float place, float t, float duration) {
    const float share = duration <= 0 ? 1 : std::clamp(t / duration, 0.0F, 1.0F);
    const Vec3 now = object().position();
    object().SetPosition({now.x + (place - now.x) * share, now.y, now.z});
    return share >= 1;
}

bool BannerContent::In(float t, float duration) {
    object().SetActive(true);
    return MoveTo(0, t, duration);
}

bool BannerContent::Out(float t, float duration) {
    constexpr float APART = 100;
    // The place outside is to the left, by the width of the image and a gap: an image 400 wide
    // goes to -500. Without an image only the gap counts.
    const bool isOut = MoveTo(-((image_ ? image_->size().x : 0) + APART), t, duration);
    if (isOut) object().SetActive(false);
    return isOut;
}

void BannerContent::SetTime(std::int64_t ticks) {
    if (timeLabel_) timeLabel_->SetText(TimeUtil::ToStrHMS(ticks));
}
void BannerContent::SetTouchable(bool isTouchable) {
    if (collider_) collider_->SetEnabled(isTouchable);
}
bool BannerContent::isMouseHover() const {
    return object().active() && button_ && button_->isMouseOver();
}

// ---- All banners

void UIInfoBanner::Init() {
    const ObjectRef sample = SafeFindChildren(&object(), BANNER_SAMPLE);
    bannerList_.clear();
    for (const LobbyBannerParamData& banner : EventBannerManager::GetValidBannerParamList()) {
        if (!sample) break;
        const ObjectRef copy = AddCopy(*sample, &object());
        copy->SetName("banner_" + banner.id());
        bannerList_.push_back(copy->GetComponent<BannerContent>());
        bannerList_.back()->Init(banner);
    }
    curBunnerIndex_ = 0;
    step_ = EXCHANGE_STEP::IN;
    time_ = 0;
    // A lone banner stands in its place from the start; the step of sliding in still runs, but has
    // nothing left to move.
    if (bannerList_.size() == 1) shown()->In();
    SafeDestroy(sample);
    // Writes the time now, as the routine that follows is there to renew it each second.
    UpdateTimer();
    StartRoutine(TimeUtil::ExecPerSec([this] { UpdateTimer(); }, 1));
    UIPartsBase::Init();
}

void UIInfoBanner::OnSwitchEnabled(bool isNowEnabled) {
    for (const auto& banner : bannerList_) banner->SetTouchable(isNowEnabled);
}

void UIInfoBanner::PartsUpdate() {
    if (!isEmpty()) ExchangeUpdate();
}

bool UIInfoBanner::IsValidTargetBanner() const {
    // Validity is asked anew on each call, so a banner can lose its place while it is being shown.
    return isEmpty() || EventBannerManager::IsValid(shown()->param.id());
}

void UIInfoBanner::ExchangeUpdate() {
    time_ += FrameDeltaTime();
    // A banner that is no longer valid leaves from any step, even under the pointer. One already
    // on its way out is left alone, or its time would begin again each frame and the slide would
    // never end.
    if (!IsValidTargetBanner() && step_ != EXCHANGE_STEP::OUT) {
        step_ = EXCHANGE_STEP::OUT;
        time_ = 0;
    }
    if (step_ == EXCHANGE_STEP::OUT) return SlideOut();
    if (step_ == EXCHANGE_STEP::IN) return SlideIn();
    // The time runs on while the pointer holds the banner. If the pointer leaves after 8 seconds,
    // the interval of 5 is already over and the banner goes in that frame.
    if (bannerList_.size() < 2 || shown()->isMouseHover() || time_ < EXCHANGE_INTERVAL) return;
    step_ = EXCHANGE_STEP::OUT;
    time_ = 0;
}

void UIInfoBanner::SlideIn() {
    if (!shown()->In(time_, EXCHANGE_DURATION_IN)) return;
    shown()->SetTouchable(true);
    step_ = EXCHANGE_STEP::WAIT;
    time_ = 0;
}

void UIInfoBanner::SlideOut() {
    // Not to be touched while it leaves; the collider is switched on again once the banner is
    // hidden, ready for its next turn.
    shown()->SetTouchable(false);
    if (!shown()->Out(time_, EXCHANGE_DURATION_OUT)) return;
    shown()->SetTouchable(true);
    GoOn();
}

// A banner whose condition has ended does not come again.
void UIInfoBanner::GoOn() {
    if (IsValidTargetBanner()) {
        ++curBunnerIndex_;
    } else {
        shown()->object().Destroy();
        // The index stays as it is, because the next banner moves up into the gap. With three
        // banners and index 1, a valid one leads to index 2, while a removed one leaves index 1 on
        // what was the third. Past the end it returns to 0, which also holds for a list that has
        // become empty; PartsUpdate then does nothing more.
        bannerList_.erase(bannerList_.begin() + static_cast<std::ptrdiff_t>(curBunnerIndex_));
    }
    if (curBunnerIndex_ >= bannerList_.size()) curBunnerIndex_ = 0;
    step_ = EXCHANGE_STEP::IN;
    time_ = 0;
    // Gives the next banner its own time before it slides in, instead of leaving it to the
    // routine.
    UpdateTimer();
}

// ---- The time that is left

void UIInfoBanner::UpdateTimer() {
    if (!isEmpty() && shown()->param.displayTime()) shown()->SetTime(RemainingTime());
}

// Needs a banner to be shown. What condParam means depends on the condition: a term, the key of an
// event, or the key of an info whose term is then looked up. Conditions without a case here give
// 0.
std::int64_t UIInfoBanner::RemainingTime() const {
    const std::string param = shown()->param.condParam();
    switch (shown()->param.condType()) {
        using enum BannerCondType::ID;
        case TERM:
            return EventScheduleManager::GetRemainingTime(param);
        case BOOSTED_TIMEBONUS:
            return Work::timeBonus()->Get("LOGIN_RLT_DAILY").GetRemain100NanoTicks();
        case EVENT:
        case EXP_BOOST:
            return Work::events()->GetEventWork(param)->timeRemain();
        case INFO:
            return EventScheduleManager::GetRemainingTime(InfoDataManager::GetInfoData(param).term());
        default:
            return 0;
    }
}

}  // namespace Kd521
