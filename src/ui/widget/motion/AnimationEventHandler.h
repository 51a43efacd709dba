// Tells code of the moments in an animation: the clip calls `CallAnimationEvent` with a name.
//
//     events: { 0.4: CallAnimationEvent Landed }
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Reactive.h"

namespace Kd521 {

class AnimationEventHandler : public SceneObjectBase {
public:
    void CallAnimationEvent(const std::string& eventName) { AnimationEventSubject.Emit(eventName); }
    // An empty name stands for all events.
    Stream<std::string> AnimationEventCalledAsObservable(std::string targetEventName = {});

private:
    Subject<std::string> AnimationEventSubject;

    TEMPLATE_OPERATIONS(AnimationEventHandler, CallAnimationEvent)
};

}  // namespace Kd521
