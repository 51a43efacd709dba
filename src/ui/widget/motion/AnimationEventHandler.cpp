/*
 * Hands out the names emitted by animation events as a stream, narrowed to one name on request.
 */
#include "ui/widget/motion/AnimationEventHandler.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(AnimationEventHandler)

Stream<std::string> AnimationEventHandler::AnimationEventCalledAsObservable(std::string targetEventName) {
    // The filter owns its name, since it runs long after this call has returned.
    return AnimationEventSubject.stream().Where(
        [target = std::move(targetEventName)](const std::string& eventName) {
            return target.empty() || eventName == target;
        });
}

}  // namespace Kd521
