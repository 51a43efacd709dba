// The second toolkit, which a few screens name: a thin cover over the same widgets, drawn on top of the
// game's own and touched without a UI camera.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/ClickButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

namespace engine {

// Stands in the front-most layer unless it is given another, and makes the canvas 960 units high for what is
// below it.
class Canvas : public Panel {
public:
    Canvas() { needsCamera_ = false; }

protected:
    void OnCreate() override;
};

class CanvasImage : public Sprite {
public:
    // Fades to an alpha within so many seconds, of real time if wanted.
    void FadeTo(float alpha, double seconds, bool realTime);

protected:
    void AnimationUpdate() override;

private:
    float from_ = 1;
    float to_ = 1;
    double seconds_ = 0;
    double passed_ = 0;
    bool realTime_ = false;
};

class CanvasText : public Label {};

class CanvasButton : public ClickButton {};

// The tap that turns to it selects what it holds, and the next letter takes its place.
class CanvasInput : public TextInput {
public:
    void OnSelect(bool selected) override {
        TextInput::OnSelect(selected);
        isNew_ = selected;
    }
    void OnClick() override {
        if (std::exchange(isNew_, false)) SelectAll();
    }

private:
    bool isNew_ = false;
};

// Shows the chosen one of its options; a click lists them all.
class CanvasDropdown : public Component, public PointerListener {
public:
    const std::vector<std::string>& options() const { return options_; }
    void AddOptions(const std::vector<std::string>& options);

    std::int32_t value() const { return value_; }
    std::string chosen() const;  // empty when there are no options
    // Runs `onChange` if the value is a new one.
    void SetValue(std::int32_t value);

    CallbackList<>& onChange() { return onChange_; }

    void OnClick() override;
    void OnSelect(bool selected) override;

protected:
    void OnStart() override { ShowChosen(); }

private:
    friend class CanvasOption;

    void ShowChosen();
    void Open();
    void Close();

    std::vector<std::string> options_;
    std::int32_t value_ = 0;
    Ref<Label> label_;  // unless given, the first label on the object or below it
    Ref<SceneObject> list_;
    CallbackList<> onChange_;

    TEMPLATE_FIELDS(CanvasDropdown, options_, value_, label_, onChange_)
};

}  // namespace engine
