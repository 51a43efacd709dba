/*
 * Gives buttons their sprites and animations, and turns pointer events into clicks. The look and
 * the click go separate ways: pressing and letting go run PlayTriggerAnim and PlayReleaseAnim,
 * while the callbacks run in Release, which OnClick calls. Trigger here only answers a press on a
 * locked button. After letting go, the state stays TIRGGER until the animator reports back through
 * OnReleased.
 */
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/Button.h"
#include "ui/window/DeleNotify.h"

namespace Kd384varn {

REGISTER_COMPONENT(Button_2D)
REGISTER_COMPONENT(Button_Box)

// ---- Its look

const Ref<Sprite>& Button_2D::uiSprite() {
    if (!uiSprite_) uiSprite_ = GetComponent<Sprite>();
    return uiSprite_;
}

// A button that is locked only for a moment, as while an answer is awaited, hardly changes its look.
void Button_2D::Show(const std::string& sprite) {
    if (!uiSprite() || sprite.empty()) return;
    const std::string& locked = textureName_.prohibit;
    // Fades both into the locked sprite and out of it; changes between the other sprites are
    // immediate.
    if (sprite == locked || uiSprite()->sprite() == locked)
        uiSprite()->FadeTo(sprite);
    else
        uiSprite()->SetSprite(sprite);
}

void Button_2D::UseSpcTexture(bool use) {
    isSpcTexutre_ = use;
    if (use) Show(textureName_.spc);
}

void Button_2D::Shine(bool shine) {
    EnableWithSetBool(GetAnimator(&object()), "shine", shine);
}

void Button_2D::CanSee() {
    if (uiSprite()) uiSprite()->SetEnabled(true);
}
void Button_2D::CanNotSee() {
    if (uiSprite()) uiSprite()->SetEnabled(false);
}

void Button_2D::Text(const std::string& content) {
    if (const auto label = GetComponentInChildren<Label>(true)) label->SetText(content);
}

void Button_2D::SetStateToTrigger() {
    Button::SetStateToTrigger();
    Show(textureName_.press);
}
void Button_2D::SetStateToRelease() {
    Button::SetStateToRelease();
    Show(textureName_.usually);
}
void Button_2D::SetStateToPush() {
    Button::SetStateToPush();
    Show(textureName_.push);
}
void Button_2D::SetStateToProhibit(bool changeTexture, ButtonProhibitSource::ID source) {
    // A button that is locked while it is pressed springs back.
    if (state() == BUTTON_STATE::TIRGGER && !isReleasing_) PlayAnimation("release");
    // Has to follow the check above, since from here on state() is PROHIBIT and no longer tells
    // that the button was pressed.
    Button::SetStateToProhibit(changeTexture, source);
    if (changeTexture) Show(textureName_.prohibit);
}
void Button_2D::SetStateToNormal() {
    Button::SetStateToNormal();
    Show(isSpcTexutre_ ? textureName_.spc : textureName_.usually);
}

// ---- Touches

void Button_2D::PlayTriggerAnim() {
    if (IsOutOfReach() || IsProhibited()) return;
    PlayAnimation("trigger");
    // Makes a report still due from an earlier release harmless: OnReleased does nothing while
    // this is false.
    isReleasing_ = false;
    SetStateToTrigger();
}

void Button_2D::PlayReleaseAnim() {
    // A pressed button springs back even when a window has covered it meanwhile.
    const bool isHeld = state() == BUTTON_STATE::TIRGGER;
    if ((IsOutOfReach() && !isHeld) || IsProhibited() || !hasClicksLeft()) return;
    PlayAnimation("release");
    FlipSubSprite();
    isReleasing_ = true;
    if (!animator()) return;
    if (const auto notify = animator()->Behaviour<DeleNotify1>()) {
        notify->SetExitTemporaryNotify({this, &Button_2D::OnReleased});
    }
}

// Brings the released look back, unless the button has been pressed again meanwhile.
void Button_2D::OnReleased() {
    // The click's callbacks may have locked the button or set it to PUSH before the animation
    // ended. Both states must outlast it.
    if (isReleasing_ && state() != BUTTON_STATE::PUSH && !IsProhibited()) SetStateToRelease();
}

void Button_2D::Trigger() {
    if (!IsOutOfReach() && IsProhibited()) RunProhibitEvents();
}

void Button_2D::Release() {
    if (IsOutOfReach() || IsProhibited() || !hasClicksLeft()) return;
    // A button that is down already gives no sound and runs no callbacks, yet the click still
    // counts and can start the pause.
    if (state() != BUTTON_STATE::PUSH) {
        PlayTriggerSoundList();
        RunTriggerEvents();
    }
    CountClick();
    ClickInv();
}

void Button_Box::OnStart() {
    StartRoutine(AddToButtonList());
}

void Button_Box::OnPress(bool pressed) {
    if (pressed) {
        PlayTriggerAnim();
        // Of these two calls only one has an effect: PlayTriggerAnim passes over a locked button,
        // and Trigger acts on nothing else.
        Trigger();
    } else if (state() != BUTTON_STATE::RELEASE) {
        PlayReleaseAnim();
    }
}

}  // namespace Kd384varn
