// Marks a reel on which a win may still come.
#pragma once

#include "core/SceneObjects.h"
#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class SlotReachEffect : public PjSystem::SceneObjectBase {
public:
    void CreateReachEffect();  // in place of the one that shows
    void RemoveReachEffect();

protected:
    void Reset() override { locator = &object(); }

private:
    ObjectRef reachForm;
    ObjectRef locator;
    ObjectRef currentReachObject;

    TEMPLATE_FIELDS(SlotReachEffect, reachForm, locator)
};

}  // namespace Kd521
