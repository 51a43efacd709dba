// What the texts of animators and buttons can do everywhere.
#include "engine/Fields.h"

namespace engine {

// Windows carry this tag on their topmost object.
constexpr std::string_view WINDOW_TAG = "uiBase";

// Destroys the window in which the caller stands, else the caller itself.
REGISTER_OPERATION(destroyWindow, [](SceneObject& caller, const std::string&) {
    SceneObject* window = caller.parent();
    while (window && window->tag() != WINDOW_TAG) window = window->parent();
    (window ? *window : caller).Destroy();
})

}  // namespace engine
