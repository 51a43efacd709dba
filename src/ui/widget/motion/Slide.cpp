/*
 * Moves an object at constant speed, then sets the end exactly. A way of 100 in 2 seconds gives a
 * speed of 50, so 25 left take half a second.
 */
#include "ui/widget/motion/Slide.h"

#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

Routine SlideTo(ObjectRef object, Vec3 end, Vec3 wholeWay, float seconds) {
    const Vec3 start = object->position();
    const float left = glm::length(end - start), speed = seconds > 0 ? glm::length(wholeWay) / seconds : 0;
    // Without time or way there is no speed, and the object jumps to the end at once.
    if (speed > 0) {
        for (float passed = UnscaledDeltaTime(); speed * passed < left; passed += UnscaledDeltaTime()) {
            object->SetPosition(start + wholeWay * (passed / seconds));
            co_await NextFrame();
        }
    }
    object->SetPosition(end);
}

}  // namespace Kd521
