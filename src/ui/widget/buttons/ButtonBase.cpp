/*
 * Turns a press and a release into an animation, callbacks and a new state, in this order; a press
 * also plays a sound first. ButtonSprite extends the state changes so that each also picks a
 * sprite. The animator and the sprite are looked up at first use and then kept.
 */
#include "ui/widget/buttons/ButtonBase.h"

#include "app/sound/SoundManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(ButtonBase)
REGISTER_COMPONENT(ButtonSprite)

const Ref<Animator>& ButtonBase::animator() {
    // While none is found, each call looks again, so an animator added later is still picked up.
    if (!animator_) animator_ = GetComponent<Animator>();
    return animator_;
}

void ButtonBase::Replace(CallbackList<>& list, Callback<> e) {
    list.Clear();
    list.Add(std::move(e));
}

void ButtonBase::Run(CallbackList<>& once, CallbackList<>& always) {
    // With events off, one-shot actions are not used up: they stay for the next run with events
    // on. Sound, animation and state do not depend on this.
    if (!isEventActive_) return;
    once.Run();
    once.Clear();
    always.Run();
}

void ButtonBase::Trigger() {
    SoundManager::Play(DEFAULT_TRIGGER_SOUND);
    EnableWithSetTrigger(animator(), "trigger");
    // Runs before the state changes, so an action that asks state() still gets the one from before
    // the press.
    Run(triggerOnceEvent_, triggerEvent_);
    SetStateToPress();
}

void ButtonBase::Release() {
    EnableWithSetTrigger(animator(), "release");
    Run(releaseOnceEvent_, releaseEvent_);
    SetStateToNormal();
}

void ButtonBase::SetStateToPress() {
    // After a press and a release from NORMAL, beforeState_ is PRESS and state_ is NORMAL.
    beforeState_ = state_;
    state_ = BUTTON_STATE::PRESS;
}
void ButtonBase::SetStateToNormal() {
    beforeState_ = state_;
    state_ = BUTTON_STATE::NORMAL;
}

// ---- With sprites

const Ref<Sprite>& ButtonSprite::uiSprite() {
    if (!uiSprite_) uiSprite_ = GetComponent<Sprite>();
    return uiSprite_;
}

void ButtonSprite::Show(const std::string& sprite) {
    if (uiSprite() && !sprite.empty()) uiSprite()->SetSprite(sprite);
}

void ButtonSprite::ButtonShine(bool isShine) {
    if (animator()) animator()->SetBool("shine", isShine);
}

void ButtonSprite::CanSee() {
    if (uiSprite()) uiSprite()->SetEnabled(true);
}
void ButtonSprite::CanNotSee() {
    if (uiSprite()) uiSprite()->SetEnabled(false);
}
void ButtonSprite::Text(const std::string& content) {
    if (const auto label = GetComponentInChildren<Label>(true)) label->SetText(content);
}

void ButtonSprite::SetStateToPress() {
    ButtonBase::SetStateToPress();
    Show(textureName_.press);
}
void ButtonSprite::SetStateToProhibit(bool changeTexture) {
    ButtonBase::SetStateToProhibit(changeTexture);
    // Without `changeTexture` the button is prohibited but keeps its present look.
    if (changeTexture) Show(textureName_.prohibit);
}
void ButtonSprite::SetStateToNormal() {
    ButtonBase::SetStateToNormal();
    Show(textureName_.normal);
}

}  // namespace Kd521
