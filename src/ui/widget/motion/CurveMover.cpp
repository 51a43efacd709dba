/*
 * Flies an object along a quadratic Bézier curve, one step a frame, in a routine that gives notice
 * at the end.
 */
#include "ui/widget/motion/CurveMover.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"

namespace PjSystem {

REGISTER_COMPONENT(CurveMover)

Vec2 CurveMover::CurvePos(Vec2 start, Vec2 control, Vec2 end, float t) {
    // The last step mostly overshoots: 1.02 becomes 1, so the object lands exactly on the end.
    t = std::clamp(t, 0.F, 1.F);
    return (1 - t) * (1 - t) * start + 2 * t * (1 - t) * control + t * t * end;
}

void CurveMover::StartMove(Callback<> onEnd) {
    if (!moveCor_.running()) moveCor_ = StartRoutine(Fly(std::move(onEnd)));
}

Routine CurveMover::Fly(Callback<> onEnd) {
    for (float passed = 0; passed < duration_;) {
        passed += GetElapsedTime(ignoreTimeScale_);
        // The points are read anew in each frame, so a marking object that moves bends the flight.
        const Vec2 place = CalcCurvePos(passed / duration_);
        if (useLocal_)
            object().SetPosition({place, object().position().z});
        else
            object().SetWorldPosition({place, object().worldPosition().z});
        co_await NextFrame();
    }
    onEnd();
}

}  // namespace PjSystem
