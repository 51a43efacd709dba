/*
 * Asks the base spawner for as many glasses as there are landings and tweens each glass to its
 * own. With destroyOnReach_ set, a glass that has arrived is destroyed after destroyDelay_.
 * DelayEffectAsync lets a caller wait for one flight plus effectInterval.
 */
#include "gift/UIWineSpawner.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWineSpawner)

void UIWineSpawner::PlayEffect(const std::vector<ObjectRef>& landings) {
    if (landings.empty()) return;
    set_maxCount(static_cast<std::int32_t>(landings.size()));
    StartSpawn([this, landings](const ObjectRef& glass, std::int32_t index) {
        Fly(glass, landings[static_cast<std::size_t>(index)]);
    });
}

void UIWineSpawner::Fly(const ObjectRef& glass, const ObjectRef& landing) {
    const auto position = glass->GetComponent<PositionTween>();
    const auto scale = glass->GetComponent<ScaleTween>();
    if (!position || !scale || !landing) return;
    glass->SetParent(landing.get());
    glass->SetName(SlotConstant::SpawnedWineName);
    // The glass is already a child of the landing, so its start is converted into the landing's
    // space, where Vec3(0) is the landing itself.
    position->SetFrom(landing->ToLocal(object().worldPosition()));
    position->SetTo(Vec3(0));
    position->onFinish().AddOnce([self = Ref(this), glass] {
        if (self && self->destroyOnReach_) self->EmptyAsync(glass);
    });
    position->PlayForward();
    scale->PlayForward();
}

Task<void> UIWineSpawner::EmptyAsync(ObjectRef glass) {
    if (destroyDelay_ > 0) co_await GameSeconds(destroyDelay_).With(glass.get());
    if (glass) glass->Destroy();
}

Task<void> UIWineSpawner::DelayEffectAsync() {
    const float flight = tweenPosition ? tweenPosition->duration() : 0;
    co_await GameSeconds(flight + effectInterval).With(this);
}

}  // namespace Kd521
