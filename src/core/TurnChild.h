// Not used by the game so far. Stays upright while its parent turns.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class TurnChild : public SceneObjectBase {
public:
    void SetParent(const Ref<SceneObject>& parent) { parent_ = parent; }
    void IsTurn(bool turns) { isTurn_ = turns; }

protected:
    void FrameUpdate() override {
        if (parent_ && isTurn_) object().SetAngles(-parent_->angles());
    }

private:
    Ref<SceneObject> parent_;
    bool isTurn_ = true;
    TEMPLATE_FIELDS(TurnChild, parent_, isTurn_)
};

}  // namespace Kd521
