// Marks a reel on which a win may still come.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class SlotReachEffect : public SceneObjectBase {
public:
    void CreateReachEffect();  // in place of the one that shows
    void RemoveReachEffect();

    ObjectRef reachForm;  // a template
    ObjectRef locator;    // where copies of it go; the own object unless something else is named

protected:
    void Reset() override { locator = &object(); }

private:
    ObjectRef currentReachObject;

    TEMPLATE_FIELDS(SlotReachEffect, reachForm, locator)
};

}  // namespace Kd521
