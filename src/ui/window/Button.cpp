/*
 * Keeps what all kinds of button share: the state, the callbacks, the sounds and the limits on
 * clicking. Trigger stands for a press and Release for letting go; both do nothing while the
 * button's window is not the front-most one. Letting go also counts the click and can lock the
 * button for a while. That pause, the input layers and other owners all lock through the one state
 * PROHIBIT, so there is a single lock, and whoever returns the button to normal lifts it for
 * everyone.
 */
#include "ui/window/Button.h"

#include "app/sound/SoundManager.h"
#include "core/Collections.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"
#include "ui/window/DeleNotify.h"

namespace Kd384varn {

REGISTER_COMPONENT(Button)

// ---- What a click does

void Button::SetDeleTriggerEvent(Callback<> event) {
    deleTriggerEvent_.Clear();
    AddDeleTriggerEvent(std::move(event));
}

void Button::SetDeleTemproaryTriggerEvent(Callback<> event) {
    deleTemporaryTriggerEvent_.Clear();
    AddDeleTemproaryTriggerEvent(std::move(event));
}

void Button::RunTriggerEvents() {
    // While callbacks are switched off, the one-shot ones are not used up: they wait for the next
    // click that counts.
    if (!isEventActive_) return;
    // The permanent ones go first, so a one-shot callback that one of them adds still runs in this
    // same click.
    deleTriggerEvent_.Run();
    deleTemporaryTriggerEvent_.Run();
    deleTemporaryTriggerEvent_.Clear();
}

void Button::RunProhibitEvents() {
    deleProhibitEvent_.Run();
}

void Button::OnRemove() {
    deleTriggerEvent_.Clear();
    deleTemporaryTriggerEvent_.Clear();
    deleProhibitEvent_.Clear();
}

// ---- States

void Button::SetState(BUTTON_STATE state) {
    beforeState_ = state_;
    state_ = state;
}

void Button::SetStateToProhibit(bool, ButtonProhibitSource::ID source) {
    prohibitSource_ = source;
    // Written directly and not through SetState, so that beforeState_ does not take up the state
    // that is being locked.
    state_ = BUTTON_STATE::PROHIBIT;
}

void Button::SetStateToNormal() {
    SetState(BUTTON_STATE::NORMAL);
    prohibitSource_ = ButtonProhibitSource::ID::NULL_;
}

void Button::Enable() {
    state_ = beforeState_;
    // The button ends in NORMAL whatever it was before the lock; one that was in PUSH does not
    // stay down. The call is virtual, so subclasses bring their look back here too.
    SetStateToNormal();
}

// ---- Its window

const Ref<BoardChild>& Button::board() {
    // Only a hit is kept. A button outside windows searches its parents again at each call.
    if (!board_) board_ = object().GetComponentInParent<BoardChild>(true);
    return board_;
}

bool Button::IsOutOfReach() {
    return object().tag() != ControlManager::BUTTON_TAG && board() && !isActiveBoard();
}

// ---- Sounds

namespace {

void AddUnlessIn(const std::vector<std::string>& held, const std::vector<std::string>& ids,
                 std::vector<std::string>& to) {
    // `held` and `to` can be the same list, as for the trigger sounds. An id that comes twice in
    // `ids` is then added once.
    for (const std::string& id : ids) {
        if (!Contains(held, id)) to.push_back(id);
    }
}

}  // namespace

void Button::SetTriggerSoundList(const std::vector<std::string>& ids) {
    triggerSoundList_ = ids;
}
void Button::AddTriggerSoundList(const std::vector<std::string>& ids) {
    AddUnlessIn(triggerSoundList_, ids, triggerSoundList_);
}

void Button::SetReleaseSoundList(const std::vector<std::string>& ids) {
    releaseSoundList_.clear();
    AddReleaseSoundList(ids);
}
void Button::AddReleaseSoundList(const std::vector<std::string>& ids) {
    AddUnlessIn(triggerSoundList_, ids, releaseSoundList_);
}

void Button::PlayTriggerSoundList() {
    if (!enableSound_) return;
    for (const std::string& id : triggerSoundList_) SoundManager::Play(id);
}
void Button::PlayReleaseSoundList() {
    for (const std::string& id : releaseSoundList_) SoundManager::Play(id);
}

// ---- How often it can be clicked

void Button::CountClick() {
    // Counts down only from a positive number: 2 becomes 1, then 0, which plays "out". -1 stays as
    // it is, for clicks without limit.
    if (clickTimes_ > 0 && --clickTimes_ == 0) PlayAnimation("out");
}

void Button::ClickInv() {
    // The callbacks of the click may have locked or hidden the button by now. A pause on top of
    // such a lock would end with SetStateToNormal and take the lock away.
    if (!hasClicksLeft() || clickInv_ <= 0 || IsProhibited() || !object().active()) return;
    StartRoutine(ClickInv_Courotine(clickInv_));
}

Routine Button::ClickInv_Courotine(float seconds) {
    SetStateToProhibit(false, ButtonProhibitSource::ID::CONTROL_MANAGER);
    // Tells OnDeactivate that the lock comes from this pause. Without the mark it leaves a locked
    // button locked.
    isPausing_ = true;
    co_await RealSeconds(seconds);
    isPausing_ = false;
    SetStateToNormal();
}

// A button that is hidden meanwhile would stay locked, or pressed, for ever.
void Button::OnDeactivate() {
    if (std::exchange(isPausing_, false)) SetStateToNormal();
    if (state_ == BUTTON_STATE::TIRGGER) SetStateToRelease();
}

Routine Button::MouseMoveDistanceCheck() {
    isEventActive_ = true;
    if (moveDisMax_ < 0) co_return;
    const PointerInput& input = Screen::current().input();
    // The distance is taken from this point, not from frame to frame. With a limit of 20, a
    // pointer 19 away goes on and one 20 away ends the loop.
    const Vec2 begin = input.position();
    while (glm::distance(begin, input.position()) < moveDisMax_) co_await NextFrame();
    isEventActive_ = false;
}

// ---- Its look

void Button::SetSubSprite(bool active) {
    if (subSprite_) subSprite_->SetActive(active);
}
void Button::FlipSubSprite() {
    if (subSprite_) SetSubSprite(!subSprite_->activeSelf());
}
void Button::PlayAnimation(std::string_view trigger) {
    EnableWithSetTrigger(animator(), trigger);
}

// ---- Input layers

void Button::AddToControlList() {
    if (control()) control()->AddButton(this);
}

Routine Button::AddToButtonList() {
    while (!control()) co_await NextFrame();
    control()->AddButton(ControlManager::BUTTON_TAG, this);
}

// ---- Touches

void Button::Trigger() {
    if (IsOutOfReach()) return;
    PlayTriggerSoundList();
    PlayAnimation("trigger");
    // Set before the callbacks run, so that one that locks the button has the last word.
    SetStateToTrigger();
    RunTriggerEvents();
}

void Button::Release() {
    if (IsOutOfReach() || !hasClicksLeft()) return;
    StopAllRoutines();
    PlayAnimation("release");
    FlipSubSprite();
    if (state_ == BUTTON_STATE::PUSH)
        PlayReleaseSoundList();
    else
        SetStateToRelease();
    // Counting comes first: after the last allowed click ClickInv finds no clicks left and starts
    // no pause.
    CountClick();
    ClickInv();
}

}  // namespace Kd384varn
