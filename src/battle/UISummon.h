// How the player calls a boss for gems: once with a button, or with every spin that waits for one. An event
// offers one of the two.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "store/UIGemUseConfirmWindow.h"
#include "ui/widget/buttons/UISlideToggleButton.h"

namespace Kd521 {

// ---- One boss for gems

// Asks whether to spend the gems for a boss.
class UISummonConfirmWindow : public UIGemUseConfirmWindow {
public:
    static constexpr const char* WINDOW_NAME = "SummonConfirmWindow";

    static void CreateUI(std::int64_t beforeGem, std::int64_t requireGem, SE_TYPE seType = SE_TYPE::DEFAULT);

    void OnClickFailureButton() override {}
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    // Once the player has agreed, the price is taken while the window is still seen.
    void UpdateStay() override {
        if (!hasAgreed_) UIGemUseConfirmWindow::UpdateStay();
    }

private:
    void OnClickOKButton();

    bool hasAgreed_ = false;
};

class UISummonConfirmWindowButton : public UICommonButton {
public:
    static std::int64_t requireGem();

    void UpdateButtonState();
    void DisableClick(ButtonProhibitSource::ID source);

protected:
    void OnStart() override;
    void FrameUpdate() override { UpdateButtonState(); }
    void OnClickButton() override;

private:
    static bool CanClickButton();

    Ref<Label> requireGemLabel_;

    TEMPLATE_FIELDS(UISummonConfirmWindowButton, requireGemLabel_)
};

// ---- A boss with every spin that waits for one

class UISummonOn : public SceneObjectBase {
public:
    // Without asking the player.
    void ForceTurnOn();
    void ForceTurnOff();

protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    void SetEvent();
    void OnTurnOn();
    void OnTurnOff();
    bool CanClick() const;

    Ref<UISlideToggleButton> toggle_;
    Ref<MsgSetterForUILabel> msgSetter_;
    ObjectRef gemPerSummon_;
    ObjectRef deleteLine_;  // over the price during free spins, which summon for nothing

    TEMPLATE_FIELDS(UISummonOn, toggle_, msgSetter_, gemPerSummon_, deleteLine_)
};

class UIAutoSummonConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "AutoSummonConfirmWindow";

    static void CreateUI(Callback<> onActive, Callback<> onNonActive);

protected:
    void UpdateStay() override;
    void OnClickCustomCloseButton() override;
    void OnRemove() override;

private:
    void OnClickONButton();

    Callback<> onActive_, onNonActive_;
    Ref<Button> onButton_;
    Ref<Label> gemLabel_;
    std::int32_t requireGem_ = 0;

    TEMPLATE_FIELDS(UIAutoSummonConfirmWindow, onButton_, gemLabel_)
};

// ---- Which of the two an event offers

class SummonButtonInitializer : public SceneObjectBase {
protected:
    void OnCreate() override;

private:
    ObjectRef summonButton_, summonOn_;

    TEMPLATE_FIELDS(SummonButtonInitializer, summonButton_, summonOn_)
};

}  // namespace Kd521
