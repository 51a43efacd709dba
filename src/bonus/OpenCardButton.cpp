/*
 * Takes a card from its deal until it has been turned. A press reaches the game only while the
 * game's own check allows it and the card is unused; the game answers by calling TurnOver, which
 * starts the animation. Notifications from the animator then lead to OnTurnOver and OnTurnEnd,
 * which hand the name back to the game.
 */
#include "bonus/OpenCardButton.h"

#include "app/sound/SoundManager.h"
#include "bonus/Presentation.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(OpenCardButton)

const ObjectRef& OpenCardButton::cardBackObj() {
    if (!cardBackObj_) cardBackObj_ = SafeFindChildren(&object(), CARD_BACK);
    return cardBackObj_;
}
const ObjectRef& OpenCardButton::cardNumberObj() {
    if (!cardNumberObj_) cardNumberObj_ = SafeFindChildren(&object(), CARD_NUMBER);
    return cardNumberObj_;
}

void OpenCardButton::Init() {
    isUsed_ = false;
    CardShake();
}

// ---- The pointer

bool OpenCardButton::CanReact() const {
    // Calling an empty std::function throws, so it is tested first; without a check the card does
    // not react.
    return !isUsed_ && checkCanPlayBonusGameEvent_ && checkCanPlayBonusGameEvent_();
}

void OpenCardButton::OnHover(bool over) {
    if (!checkCanPlayBonusGameEvent_) return;
    isHover_ = over;
    // A box that is left while it opens would stay lifted: it closes again.
    if (!over || (CanReact() && canUse_)) EnableWithSetBool(GetAnimator(&object()), "HOVER", over);
}

void OpenCardButton::OnPress(bool pressed) {
    // A release arrives here as well and picks nothing. canUse_ bars only the pointer: a pick that
    // the game makes itself does not pass through here.
    if (pressed && CanReact() && canUse_) onPressEvent_(this);
}

void OpenCardButton::CardShake() {
    if (!isHover_ && CanReact()) CardShakeEvent();
}

void OpenCardButton::CardShakeEvent() {
    if (!isHover_ && !isUsed_) EnableWithSetTrigger(GetAnimator(&object()), "SHAKE");
}

// ---- Its turn

void OpenCardButton::TurnOver(const std::string& scoreName, bool isSelected, const ScoreNames& names) {
    // Both are set before the animation starts: a second press finds the card used, and the game
    // can count it by name while it still turns.
    isUsed_ = true;
    scoreName_ = scoreName;
    SoundManager::Play(turnSoundName());
    const auto face = Callback<>(this, [=](OpenCardButton& self) { self.OnTurnOver(scoreName, isSelected); });
    const auto end =
        Callback<>(this, [=](OpenCardButton& self) { self.OnTurnEnd(scoreName, isSelected, names); });
    const auto turning = GetAnimator(&object());
    if (!turning) {
        // Without an animator nothing would notify, so the events come at once and in the same
        // order. A card that is only revealed has no end event either way.
        face();
        if (isSelected) end();
        return;
    }
    EnableWithSetTrigger(turning, isSelected ? selectedAnimeName() : finalopenAnimeName());
    if (isSelected) {
        NotifyOnEnter<DeleNotify1>(turning, face);
        NotifyOnEnter<DeleNotify3>(turning, end);
    } else {
        NotifyOnExit<DeleNotify2>(turning, face);
    }
}

// The event comes before the sound, which the game chooses in it.
void OpenCardButton::OnTurnOver(const std::string& scoreName, bool isSelected) {
    onTurnOverEvent_(this, scoreName, isSelected);
    if (isSelected && !hitSoundName_.empty()) SoundManager::Play(hitSoundName_);
}
void OpenCardButton::OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names) {
    onTurnEndEvent_(scoreName, isSelected, names);
}

// ---- Its face

void OpenCardButton::SetImage(const std::string& spriteName, const std::string& objectName) {
    const auto picture = SafeGetComponent<Sprite>(SafeFindChildren(cardBackObj(), objectName));
    if (picture) picture->SetSprite(spriteName);
}

void OpenCardButton::SetText(const std::string& text) {
    const auto label = SafeGetComponentInChildren<Label>(cardNumberObj(), true);
    if (label) label->SetText(text);
}

// Once the check is gone, CanReact is false and OnHover returns at once, so a removed card no
// longer calls its game.
void OpenCardButton::OnRemove() {
    onPressEvent_ = {};
    onTurnOverEvent_ = {};
    checkCanPlayBonusGameEvent_ = {};
    onTurnEndEvent_ = {};
}

}  // namespace Kd521
