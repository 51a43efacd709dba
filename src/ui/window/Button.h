// The buttons of windows and scenes. In a template, with one of the kinds in `assets/Prefab/Button/`:
//
//     use: Prefab/Button/Green.prefab
//     components: [ Sprite: { size: [250, 75] }, Button_Box: { deleTriggerEvent: Toss } ]
//
// and in code:
//
//     button_->AddDeleTriggerEvent({this, &UICoinToss::Toss});
//
// A button in a window reacts while that window is the front-most one. One whose object is tagged "button"
// belongs to the scene, and goes by the input layers of ControlManager instead.
#pragma once

#include "core/SoundNames.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/Sprite.h"
#include "ui/window/BoardChild.h"
#include "ui/window/UIPart.h"

namespace Kd384varn {

// Who has locked a button.
class ButtonProhibitSource {
public:
    MEMBER_ENUM(ID, NULL_, CONTROL_MANAGER, COMPONENT, TUTORIAL, OTHER)
};

class Button : public UIPart {
public:
    // PUSH is the look of a button that stays down; its owner sets it. A prohibited button is locked.
    MEMBER_ENUM(BUTTON_STATE, NORMAL, TIRGGER, PUSH, RELEASE, PROHIBIT)

    static constexpr const char* DEFAULT_PUSH_SOUND = SEName::Click01;

    // --- what a click does: first the permanent callbacks, then the one-shot ones ---
    void AddDeleTriggerEvent(Callback<> event) { deleTriggerEvent_.Add(std::move(event)); }
    void AddDeleTemproaryTriggerEvent(Callback<> event) { deleTemporaryTriggerEvent_.Add(std::move(event)); }
    // The callback runs when the button is pressed while it is locked.
    void AddDeleProhibitEvent(Callback<> event) { deleProhibitEvent_.Add(std::move(event)); }
    void SetDeleTriggerEvent(Callback<> event);           // in place of all permanent ones
    void SetDeleTemproaryTriggerEvent(Callback<> event);  // in place of all one-shot ones

    // --- its state ---
    BUTTON_STATE state() const { return state_; }
    ButtonProhibitSource::ID prohibitSource() const { return prohibitSource_; }
    bool IsProhibited() const { return state_ == BUTTON_STATE::PROHIBIT; }
    void Disable(bool changeTexture) {
        SetStateToProhibit(changeTexture, ButtonProhibitSource::ID::CONTROL_MANAGER);
    }
    void Enable();  // unlocks it, whoever has locked it
    void SetEnable(bool enable) { enable ? Enable() : Disable(true); }

    virtual void SetStateToTrigger() { SetState(BUTTON_STATE::TIRGGER); }
    virtual void SetStateToRelease() { SetState(BUTTON_STATE::RELEASE); }
    virtual void SetStateToPush() { SetState(BUTTON_STATE::PUSH); }
    virtual void SetStateToProhibit(bool changeTexture, ButtonProhibitSource::ID source);
    virtual void SetStateToNormal();

    // --- the window in which it stands ---
    const Ref<BoardChild>& board();  // none outside windows
    bool isActiveBoard() { return board() && board()->ActiveCheck(); }

    // --- its sounds, by their ids ---
    void SetTriggerSoundList(const std::vector<std::string>& ids);
    void AddTriggerSoundList(const std::vector<std::string>& ids);
    void SetReleaseSoundList(const std::vector<std::string>& ids);
    void AddReleaseSoundList(const std::vector<std::string>& ids);
    void PlayTriggerSoundList();
    void PlayReleaseSoundList();
    void EnableSound() { enableSound_ = true; }
    void DisableSound() { enableSound_ = false; }
    void SetSoundAvailability(bool enabled) { enableSound_ = enabled; }

    // --- how often it can be clicked ---
    std::int32_t clickTimes() const { return clickTimes_; }  // -1 for any number
    void set_clickTimes(std::int32_t times) { clickTimes_ = times; }
    float clickInv() const { return clickInv_; }  // seconds of real time for which a click locks the button
    void set_clickInv(float seconds) { clickInv_ = seconds; }
    void ClickInv();
    // Not used by the game so far. Ends when the pointer has moved further than `moveDisMax_`. From then on a
    // click runs no callbacks.
    Routine MouseMoveDistanceCheck();

    // --- its look ---
    void SetSubSprite(bool active);
    virtual void CanSee() {}
    virtual void CanNotSee() {}
    virtual void Text(const std::string& content) {}

    // --- input layers ---
    void AddToControlList();
    Routine AddToButtonList();  // waits for the manager; only for the tag "button"

    virtual void Trigger();
    virtual void Release();

protected:
    void OnDeactivate() override;
    void OnRemove() override;

    // Whether the button is in a window that is not the front-most one.
    bool IsOutOfReach();
    bool hasClicksLeft() const { return clickTimes_ != 0; }
    void PlayAnimation(std::string_view trigger);
    void FlipSubSprite();
    void RunTriggerEvents();
    void RunProhibitEvents();
    void CountClick();

    bool isEventActive_ = true;

private:
    void SetState(BUTTON_STATE state);
    Routine ClickInv_Courotine(float seconds);

    float clickInv_ = -1;
    std::int32_t clickTimes_ = -1;
    float moveDisMax_ = -1;  // in canvas units; below 0 there is no limit
    Ref<SceneObject> subSprite_;
    std::vector<std::string> triggerSoundList_{DEFAULT_PUSH_SOUND};
    std::vector<std::string> releaseSoundList_;
    bool enableSound_ = true;

    BUTTON_STATE state_ = BUTTON_STATE::NORMAL;
    BUTTON_STATE beforeState_ = BUTTON_STATE::NORMAL;
    ButtonProhibitSource::ID prohibitSource_ = ButtonProhibitSource::ID::NULL_;
    Ref<BoardChild> board_;
    bool isPausing_ = false;  // a click has locked the button for `clickInv_`
    CallbackList<> deleTriggerEvent_;
    CallbackList<> deleTemporaryTriggerEvent_;
    CallbackList<> deleProhibitEvent_;

    TEMPLATE_FIELDS(Button, clickInv_, clickTimes_, moveDisMax_, subSprite_, triggerSoundList_,
                    releaseSoundList_, enableSound_, deleTriggerEvent_)
};

// Shows a sprite for each of its states, and clicks when it is let go.
class Button_2D : public Button {
public:
    struct TextureName {
        std::string usually, push, press, prohibit, hover, spc;  // an empty name leaves the sprite as it is
        TEMPLATE_FIELDS(TextureName, usually, push, press, prohibit, hover, spc)
    };
    const TextureName& textureName() const { return textureName_; }
    void set_textureName(TextureName names) { textureName_ = std::move(names); }

    const Ref<Sprite>& uiSprite();
    void UseSpcTexture(bool use);  // kept when it returns to its normal state
    void Shine(bool shine);
    void CanSee() override;
    void CanNotSee() override;
    void Text(const std::string& content) override;  // of its first label

    void SetStateToTrigger() override;
    void SetStateToRelease() override;
    void SetStateToPush() override;
    void SetStateToProhibit(bool changeTexture, ButtonProhibitSource::ID source) override;
    void SetStateToNormal() override;

    void PlayTriggerAnim();
    virtual void PlayReleaseAnim();
    void Trigger() override;
    void Release() override;

private:
    void Show(const std::string& sprite);
    void OnReleased();

    TextureName textureName_;
    Ref<Sprite> uiSprite_;
    bool isSpcTexutre_ = false;
    bool isReleasing_ = false;  // let go, and not pressed again since

    TEMPLATE_FIELDS(Button_2D, textureName_)
};

// A button that fingers and the mouse can press.
class Button_Box : public Button_2D, public PointerListener {
public:
    bool isMouseOver() const { return isMouseOver_; }
    void set_isMouseOver(bool isOver) { isMouseOver_ = isOver; }

    void OnPress(bool pressed) override;
    void OnClick() override { Release(); }
    void OnHover(bool over) override { isMouseOver_ = over; }

protected:
    void OnStart() override;

private:
    bool isMouseOver_ = false;
};

}  // namespace Kd384varn
