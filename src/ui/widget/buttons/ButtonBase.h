// Not used by the game so far. A lighter button for windows that manage its state themselves: it acts when it
// is pressed, and again when it is let go, also while it is prohibited. Its owner asks `isCanNotUse`.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SoundNames.h"
#include "engine/Callback.h"
#include "engine/Enum.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class ButtonBase : public SceneObjectBase, public PointerListener {
public:
    MEMBER_ENUM(BUTTON_STATE, NORMAL, PRESS, PROHIBIT)

    static constexpr const char* DEFAULT_TRIGGER_SOUND = SEName::Click01;

    // --- what it does; one-shot actions come first ---
    void AddTriggerEvent(Callback<> e) { triggerEvent_.Add(std::move(e)); }
    void AddTriggerOnceEvent(Callback<> e) { triggerOnceEvent_.Add(std::move(e)); }
    void AddReleaseEvent(Callback<> e) { releaseEvent_.Add(std::move(e)); }
    void AddReleaseOnceEvent(Callback<> e) { releaseOnceEvent_.Add(std::move(e)); }
    // Replace all actions of that kind.
    void SetTriggerEvent(Callback<> e) { Replace(triggerEvent_, std::move(e)); }
    void SetTriggerOnceEvent(Callback<> e) { Replace(triggerOnceEvent_, std::move(e)); }
    void SetReleaseEvent(Callback<> e) { Replace(releaseEvent_, std::move(e)); }
    void SetReleaseOnceEvent(Callback<> e) { Replace(releaseOnceEvent_, std::move(e)); }

    // --- its state ---
    BUTTON_STATE state() const { return state_; }
    bool isCanNotUse() const { return state_ == BUTTON_STATE::PROHIBIT; }
    void CanNotUse(bool changeTexture) { SetStateToProhibit(changeTexture); }
    void CanUse() { SetStateToNormal(); }
    virtual void SetStateToPress();
    virtual void SetStateToProhibit(bool changeTexture) { state_ = BUTTON_STATE::PROHIBIT; }
    virtual void SetStateToNormal();

    // --- its look ---
    const Ref<Animator>& animator();
    virtual void CanSee() {}
    virtual void CanNotSee() {}
    virtual void Text(const std::string& content) {}

    virtual void Trigger();
    virtual void Release();
    void OnPress(bool pressed) override { pressed ? Trigger() : Release(); }

protected:
    BUTTON_STATE beforeState() const { return beforeState_; }  // before it was pressed or let go
    bool isEventActive_ = true;

private:
    static void Replace(CallbackList<>& list, Callback<> e);
    void Run(CallbackList<>& once, CallbackList<>& always);

    BUTTON_STATE state_ = BUTTON_STATE::NORMAL;
    BUTTON_STATE beforeState_ = BUTTON_STATE::NORMAL;
    CallbackList<> triggerEvent_, triggerOnceEvent_, releaseEvent_, releaseOnceEvent_;
    Ref<Animator> animator_;

    TEMPLATE_FIELDS(ButtonBase, triggerEvent_, releaseEvent_)
};

// A button with a sprite for each state.
class ButtonSprite : public ButtonBase {
public:
    struct TextureName {
        std::string normal, press, prohibit, hover;  // an empty name leaves the sprite as it is
        TEMPLATE_FIELDS(TextureName, normal, press, prohibit, hover)
    };

    const Ref<Sprite>& uiSprite();
    bool isButtonShine() const { return isButtonShine_; }
    void set_isButtonShine(bool isShine) { ButtonShine(isButtonShine_ = isShine); }
    void ButtonShine(bool isShine);

    void CanSee() override;
    void CanNotSee() override;
    void Text(const std::string& content) override;  // of its first label
    void SetStateToPress() override;
    void SetStateToProhibit(bool changeTexture) override;
    void SetStateToNormal() override;

private:
    void Show(const std::string& sprite);

    TextureName textureName_;
    Ref<Sprite> uiSprite_;
    bool isButtonShine_ = false;

    TEMPLATE_FIELDS(ButtonSprite, textureName_)
};

}  // namespace Kd521
