/*
 * Couples the spawner to the movers: each new copy is first given to the spawn callback, then sent
 * off by its own CurveMover, whose end callback reports the arrival and has the copy destroyed.
 * First and last go by the number a copy was spawned with, not by the order of landing.
 */
#include "ui/widget/motion/UICurveMoveEffect.h"

#include "engine/FieldReader.h"
#include "engine/Task.h"

namespace Kd521 {

REGISTER_COMPONENT(UICurveMoveEffect)

void UICurveMoveEffect::StartEffect(OnObject onSpawn, Callback<> onSpawnEnd, OnObject onFirstReach,
                                    OnObject onReach, OnObject onLastReach) {
    const auto onReached = [=](UICurveMoveEffect& effect, const ObjectRef& copy, std::int32_t index) {
        if (index == 0) onFirstReach(copy);
        onReach(copy);
        // Read on arrival: with a maxCount of 5 it is the copy numbered 4. If the duration ends
        // the spawning earlier, no copy gets here.
        if (index + 1 == effect.spawner_->maxCount()) onLastReach(copy);
        if (effect.destroyOnReach_) DestroyLater(copy, effect.destroyDelay_);
    };
    const UIObjectSpawner::OnSpawn fly(
        this, [=](UICurveMoveEffect& effect, const ObjectRef& copy, std::int32_t index) {
            onSpawn(copy);
            const auto mover = copy->GetComponent<CurveMover>();
            if (!mover) return;
            mover->StartMove(Callback<>(&effect, [=](UICurveMoveEffect& self) {
                                 onReached(self, copy, index);
                             }).BoundTo(effect));
        });
    spawner_->StartSpawn(fly.BoundTo(*this), std::move(onSpawnEnd));
}

void UICurveMoveEffect::Fly(Vec2 start, Vec2 end) {
    // The places can be set in the spawn callback because StartEffect runs it before StartMove.
    StartEffect(
        [start, end](const ObjectRef& copy) {
            const auto mover = copy->GetComponent<CurveMover>();
            if (!mover) return;
            mover->set_StartPos(start);
            mover->set_EndPos(end);
        },
        {}, {}, {}, {});
}

Task<void> UICurveMoveEffect::DestroyLater(ObjectRef copy, float seconds) {
    if (seconds > 0) co_await RealSeconds(seconds);
    copy->Destroy();
}

}  // namespace Kd521
