// A value from 0 to 1 that the player sets by pressing or dragging.
#pragma once

#include "engine/ui/PointerListener.h"
#include "engine/ui/Sprite.h"

namespace engine {

class Slider : public Component, public PointerListener {
public:
    float value() const { return value_; }
    virtual void SetValue(float value);

    FillDirection direction() const { return direction_; }
    void SetDirection(FillDirection direction);

    // Told of each change, whoever made it.
    CallbackList<>& onChange() { return onChange_; }

    void OnPress(bool pressed) override;
    void OnDrag(Vec2 way) override;

protected:
    void OnStart() override;
    void OnFieldsWritten() override;

    // Moves the parts to where the value wants them.
    virtual void ShowValue();
    float ValueAt(Vec2 screen) const;

    float value_ = 0;
    std::int32_t steps_ = 0;  // so many values to choose from; 0: any
    FillDirection direction_ = FillDirection::LeftToRight;
    Ref<Widget> background_;  // the way of the thumb; the widget on the own object when left out
    Ref<Widget> foreground_;  // shows the value, as long as it is
    Ref<SceneObject> thumb_;
    CallbackList<> onChange_;

    TEMPLATE_FIELDS(Slider, value_, steps_, direction_, background_, foreground_, thumb_, onChange_)
};

}  // namespace engine
