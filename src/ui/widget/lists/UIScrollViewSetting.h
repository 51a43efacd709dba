// Lets the wheel move its scroll view by half a step.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class UIScrollViewSetting : public SceneObjectBase {
public:
    static constexpr float SCROLL_WHEEL_FACTOR = 0.5F;

protected:
    void OnCreate() override {
        if (const auto view = GetComponent<ScrollView>()) view->SetWheelFactor(SCROLL_WHEEL_FACTOR);
        SetEnabled(false);
    }
};

}  // namespace Kd521
