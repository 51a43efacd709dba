// A value from 0 to 1 that the player sets by pressing or dragging.
#pragma once

#include "engine/ui/PointerListener.h"
#include "engine/ui/Sprite.h"

namespace engine {

class Slider : public Component, public PointerListener {
public:
    float value() const { return value_; }
    // Runs `onChange` if the value is a new one.
    void SetValue(float value);

    FillDirection direction() const { return direction_; }
    void SetDirection(FillDirection direction);

    // Told of each change, whoever made it.
    CallbackList<>& onChange() { return onChange_; }

    void OnPress(bool pressed) override;
    void OnDrag(Vec2 way) override;

protected:
    void OnStart() override { ShowValue(); }
    void OnFieldsWritten() override;

    // The part of the way, from 0 to 1, that the foreground covers.
    virtual Vec2 Covered() const { return {0, value_}; }
    // The value for a pointer at this share of the way. `grip` is where it has taken hold, counted from the
    // beginning of the foreground.
    virtual float ValueFor(float share, float grip) const { return share; }

    void ShowValue();

    float value_ = 0;

private:
    const Widget* way() const;
    float PointerShare() const;

    FillDirection direction_ = FillDirection::LeftToRight;
    Ref<Widget> background_;  // the way; unless given, the widget on the own object
    Ref<Widget> foreground_;
    Ref<SceneObject> thumb_;
    CallbackList<> onChange_;
    float grip_ = 0;

    TEMPLATE_FIELDS(Slider, value_, direction_, background_, foreground_, thumb_, onChange_)
};

}  // namespace engine
