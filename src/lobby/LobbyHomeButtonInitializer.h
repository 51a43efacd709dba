// The corner of a map's header: from an event the way leads home, on the quest there are the machines as
// well.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class LobbyHomeButtonInitializer : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    ObjectRef homeMenu_;
    ObjectRef allSlotsMenu_;

    TEMPLATE_FIELDS(LobbyHomeButtonInitializer, homeMenu_, allSlotsMenu_)
};

}  // namespace Kd521
