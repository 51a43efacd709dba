// The second toolkit, which a few screens name: a thin cover over the same widgets, drawn on top of the game's own.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/ClickButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"

namespace engine {

// A panel in the front-most layer, unless it is given another.
class Canvas : public Panel {
public:
    Canvas();

    TEMPLATE_FIELDS(Canvas)
};

class CanvasImage : public Sprite {
public:
    // Fades to an alpha over so many seconds, of real time if wanted.
    void FadeTo(float alpha, double seconds, bool realTime);

protected:
    void AfterUpdate() override;

private:
    float from_ = 1, to_ = 1;
    double passed_ = 0, duration_ = 0;
    bool realTime_ = false;

    TEMPLATE_FIELDS(CanvasImage)
};

class CanvasText : public Label {
    TEMPLATE_FIELDS(CanvasText)
};

class CanvasButton : public ClickButton {
    TEMPLATE_FIELDS(CanvasButton)
};

class CanvasInput : public TextInput {
    TEMPLATE_FIELDS(CanvasInput)
};

// Shows the chosen one of its options; pressed, it lists them all.
class CanvasDropdown : public Component, public PointerListener {
public:
    const std::vector<std::string>& options() const { return options_; }
    void AddOptions(const std::vector<std::string>& options);
    void ClearOptions();

    std::int32_t value() const { return value_; }
    std::string chosen() const;  // its text, empty when there is none
    // Tells the change, if it is one.
    void SetValue(std::int32_t value);

    CallbackList<>& onChange() { return onChange_; }

    void OnClick() override;
    void OnSelect(bool selected) override;

protected:
    void OnStart() override;

private:
    void Open();
    void Close();

    std::vector<std::string> options_;
    std::int32_t value_ = 0;
    Ref<Label> label_;  // the first one below the object when left out
    Ref<SceneObject> list_;
    CallbackList<> onChange_;

    TEMPLATE_FIELDS(CanvasDropdown, options_, value_, label_, onChange_)
};

}  // namespace engine
