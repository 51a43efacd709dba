/*
 * One routine waits out the delay, then makes copies until the count, the duration or a missing
 * original ends it, and calls the end callback. A routine that is stopped never makes that call.
 */
#include "ui/widget/motion/UIObjectSpawner.h"

#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIObjectSpawner)
REGISTER_COMPONENT(UIRandomSpriteSpawner)

void UIObjectSpawner::StartSpawn(OnSpawn onSpawn, Callback<> onEnd) {
    if (spawnCor_.running()) return;
    spawnCor_ = StartRoutine(SpawnInTurn(std::move(onSpawn), std::move(onEnd)));
}

Routine UIObjectSpawner::SpawnInTurn(OnSpawn onSpawn, Callback<> onEnd) {
    const auto now = [this] { return ignoreTimeScale_ ? CurrentFrameTime().real : CurrentFrameTime().game; };
    const double start = now();
    co_await TimedWait(delay_, ignoreTimeScale_);
    const double first = now();
    // A copy of the handle, since a callback that stops this routine and starts another puts the
    // new one into spawnCor_.
    const RoutineHandle self = spawnCor_;
    for (std::int32_t count = 0; count < maxCount_ && (doLoop_ || now() - start <= duration_);) {
        if (!original_) break;  // the component that sets the original may start later than this routine
        Spawn(onSpawn, count++);
        if (!self.running()) co_return;  // stopped by whoever was told of the copy
        // With an interval of 0.01 s and the next frame 0.025 s after the first copy, that frame
        // makes copies 1 and 2; copy 3 is due at 0.03 s and waits.
        const bool isNextDue = isEven_ && now() >= first + count * interval_;
        if (count < maxCount_ && !isNextDue) co_await TimedWait(interval_, ignoreTimeScale_);
    }
    onEnd();
}

void UIObjectSpawner::Spawn(const OnSpawn& onSpawn, std::int32_t spawnIdx) {
    const ObjectRef copy = AddCopy(*original_, &object());
    if (setActiveOnSpawn_) Activate(copy);
    onSpawn(copy, spawnIdx);
}

void UIRandomSpriteSpawner::Activate(const ObjectRef& copy) const {
    UISpriteUtil::SetRandomSpriteName(copy->GetComponentInChildren<Sprite>(true), canOverlap_);
    UIObjectSpawner::Activate(copy);
}

}  // namespace Kd521
