// A card of a bonus game. The game gives it its callbacks, the player presses it, and it tells when its face
// shows and when its turn is over.
//
// Its animator knows the triggers SELECTED, FINALOPEN, SHAKE, VALID and GREYOUT and the bools HOVER and
// MULTI. A picked card shows its face on entering the state with a DeleNotify1 and has turned on entering
// that with a DeleNotify3; one that is only revealed shows it on leaving the state with a DeleNotify2.
#pragma once

#include <functional>

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "core/SoundNames.h"
#include "engine/Fields.h"
#include "engine/ui/PointerListener.h"

namespace Kd521 {

class OpenCardButton : public SceneObjectBase, public PointerListener {
public:
    using ScoreNames = std::vector<std::string>;

    static constexpr const char* CARD_BACK = "s_cardBack";      // the part with the picture
    static constexpr const char* CARD_IMAGE = "s_card";         // the picture in it
    static constexpr const char* CARD_NUMBER = "number_label";  // the part with the text

    virtual void Init();

    // --- what it tells its game ---
    void SetOnPressEvent(Callback<Ref<OpenCardButton>> event) { onPressEvent_ = std::move(event); }
    void SetCheckCanPlayBonusGameEvent(std::function<bool()> event) {
        checkCanPlayBonusGameEvent_ = std::move(event);
    }
    // The event gets the score name, and whether the card was picked or only revealed at the end.
    void SetOnTurnOverEvent(Callback<Ref<OpenCardButton>, std::string, bool> event) {
        onTurnOverEvent_ = std::move(event);
    }
    void SetOnTurnEndEvent(Callback<std::string, bool, ScoreNames> event) {
        onTurnEndEvent_ = std::move(event);
    }

    // --- its state ---
    const std::string& scoreName() const { return scoreName_; }  // once it has been turned
    void set_scoreName(std::string name) { scoreName_ = std::move(name); }
    bool canUse() const { return canUse_; }  // whether the pointer reaches it
    void set_canUse(bool canUse) { canUse_ = canUse; }
    bool isUsed() const { return isUsed_; }
    void set_isUsed(bool isUsed) { isUsed_ = isUsed; }

    // --- the pointer; a press picks it ---
    void OnHover(bool over) override;
    void OnPress(bool pressed) override;

    // --- its turn; the event at its end gets the names ---
    virtual void TurnOver(const std::string& scoreName, bool isSelected, const ScoreNames& names);
    virtual void TurnOver(const std::string& scoreName, bool isSelected) {
        TurnOver(scoreName, isSelected, {});
    }
    void CardShake();  // unless it is used or under the pointer

    // --- its face ---
    void SetImage(const std::string& spriteName) { SetImage(spriteName, CARD_IMAGE); }
    virtual void SetImage(const std::string& spriteName, const std::string& objectName);
    void SetText(const std::string& text);
    void SetHitSe(std::string soundID) { hitSoundName_ = std::move(soundID); }  // for a card that was picked
    const ObjectRef& cardBackObj();
    const ObjectRef& cardNumberObj();

protected:
    // Triggers of its animator.
    virtual std::string selectedAnimeName() const { return "SELECTED"; }
    virtual std::string finalopenAnimeName() const { return "FINALOPEN"; }
    virtual std::string turnSoundName() const { return SEName::Mekuru01; }

    virtual void OnTurnOver(const std::string& scoreName, bool isSelected);
    virtual void OnTurnEnd(const std::string& scoreName, bool isSelected, const ScoreNames& names);
    virtual void CardShakeEvent();
    void OnRemove() override;

    bool CanReact() const;  // whether the game goes on and this card is not turned yet

    bool isHover_ = false;
    bool isUsed_ = false;
    bool canUse_ = true;
    std::string scoreName_;
    std::string hitSoundName_;
    Callback<Ref<OpenCardButton>> onPressEvent_;
    Callback<Ref<OpenCardButton>, std::string, bool> onTurnOverEvent_;
    std::function<bool()> checkCanPlayBonusGameEvent_;
    Callback<std::string, bool, ScoreNames> onTurnEndEvent_;

private:
    ObjectRef cardBackObj_;
    ObjectRef cardNumberObj_;
};

}  // namespace Kd521
