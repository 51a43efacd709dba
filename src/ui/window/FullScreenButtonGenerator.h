// Lays a button over the whole screen, to be tapped anywhere. A scene carries it, with the button's template.
#pragma once

#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "ui/window/Button.h"

namespace Kd521 {

class FullScreenButtonGenerator : public SingletonSceneObject<FullScreenButtonGenerator> {
public:
    // `onClick` runs for the first click only. None without a generator or a root.
    static Ref<Button> CreateFullScreenButton(const ObjectRef& root, Callback<> onClick = {});

private:
    ObjectRef fullScreenButton;

    TEMPLATE_FIELDS(FullScreenButtonGenerator, fullScreenButton)
};

}  // namespace Kd521
