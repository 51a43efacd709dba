// Where the player chooses how much more a spin attacks or collects. The parts of a box are found by their
// names.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

// Leads to another level, between two spins.
class UIScaleAttackSelectButton : public SceneObjectBase {
public:
    virtual void UpdateButtonState();
    virtual void SetOnClickEvent(const Callback<>& event);
    void SetEnableCondition(std::function<bool()> condition) { condition_ = std::move(condition); }
    void SetSE(const std::string& id);
    void DisableClick(ButtonProhibitSource::ID source);

protected:
    void OnStart() override;
    void FrameUpdate() override { UpdateButtonState(); }

    const Ref<Button>& button();
    void SetUsable(bool isUsable);
    bool CanSelect() const;  // the machine rests, and there is a step to take

private:
    std::function<bool()> condition_;
    Ref<Button> button_;
    bool enableRegistButton_ = true;

    TEMPLATE_FIELDS(UIScaleAttackSelectButton, enableRegistButton_)
};

// In the tutorial only one button can be pressed, once.
class UIScaleAttackSelectButtonTutorial : public UIScaleAttackSelectButton {
public:
    void UpdateButtonState() override;
    void SetOnClickEvent(const Callback<>& event) override;

protected:
    void OnStart() override;

private:
    static bool playedTutorial_;
    bool isTutorialButton_ = false;

    TEMPLATE_FIELDS(UIScaleAttackSelectButtonTutorial, isTutorialButton_)
};

// What both boxes do.
class UIScaleSelectBox : public SceneObjectBase {
public:
    void DisableClick(ButtonProhibitSource::ID source);

protected:
    void FrameUpdate() override;

    struct Level {
        std::int32_t scale, maxScale, gem;
        std::int64_t consumedGem;  // that the next spin pays
    };
    virtual Level GetLevel() const = 0;
    virtual const char* labelName() const = 0;
    virtual void Bind() = 0;  // the buttons, once there is a machine

    using Steps =
        std::initializer_list<std::tuple<const char*, const char*, Callback<>, std::function<bool()>>>;
    void BindButtons(const Steps& steps);  // name, sound, what it does, and when it can

    std::vector<Ref<UIScaleAttackSelectButton>> buttons_;

private:
    void UpdateIcon(const Level& level);
    void UpdateGemBoard(const Level& level);

    static constexpr float minIconSize_ = 0.7F, maxIconSize_ = 2.5F;

    bool isBound_ = false;
};

class UIScaleAttackSelectBox : public UIScaleSelectBox {
public:
    void UpdateButtonState();

protected:
    Level GetLevel() const override;
    const char* labelName() const override { return "attack_scale_label"; }
    void Bind() override;
};

class UIScaleCollectSelectBox : public UIScaleSelectBox {
protected:
    Level GetLevel() const override;
    const char* labelName() const override { return "collect_scale_label"; }
    void Bind() override;
};

// Shows the box that the mission asks for.
class ScaleBoxInitializer : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    ObjectRef attackBox_, collectBox_;

    TEMPLATE_FIELDS(ScaleBoxInitializer, attackBox_, collectBox_)
};

}  // namespace Kd521
