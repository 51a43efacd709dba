// Wine that flies from one player to the others in the room, a glass for each.
#pragma once

#include "engine/Task.h"
#include "engine/motion/Tween.h"
#include "ui/widget/motion/UIObjectSpawner.h"

namespace Kd521 {

struct SlotConstant {
    static constexpr const char* SpawnedWineName = "SpawnedWine";
};

class UIWineSpawner : public UIObjectSpawner {
public:
    void PlayEffect(const std::vector<ObjectRef>& landings);
    // Ends when the last glass stands and everybody has seen it.
    Task<void> DelayEffectAsync();

private:
    void Fly(const ObjectRef& glass, const ObjectRef& landing);
    Task<void> EmptyAsync(ObjectRef glass);

    bool destroyOnReach_ = true;
    float destroyDelay_ = 0;           // seconds
    Ref<PositionTween> tweenPosition;  // of the glass that is copied
    float effectInterval = 3;          // seconds after the flight

    TEMPLATE_FIELDS(UIWineSpawner, destroyOnReach_, destroyDelay_, tweenPosition, effectInterval)
};

}  // namespace Kd521
