// Not used by the game so far. Lets a template or an animator rewind a group of tweens below its object, by
// setting `reset`.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class TweenResetChecker : public SceneObjectBase {
public:
    bool reset = false;
    std::int32_t tweenGroup = 0;

protected:
    void FrameUpdate() override;

    TEMPLATE_FIELDS(TweenResetChecker, reset, tweenGroup)
};

}  // namespace Kd521
