// Not used by the game so far. Opens a window that its template names over the lobby.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class StageButton : public SceneObjectBase {
public:
    void OnClick();

private:
    ObjectRef missionWindow_;

    TEMPLATE_FIELDS(StageButton, missionWindow_)
    TEMPLATE_OPERATIONS(StageButton, OnClick)
};

}  // namespace Kd521
