// The standard buttons and the frame of a window, placed by code.
#pragma once

#include "core/SceneObjects.h"
#include "engine/Callback.h"
#include "engine/Enum.h"

namespace Kd384varn {

// L stands for the long form.
class ButtonShapeType {
public:
    MEMBER_ENUM(ID, NULL_, GREEN, GREEN_L, RED, RED_L)
};

class ButtonCreator {
public:
    static constexpr const char* GREEN_PATH = "Message/Common/green250x75";
    static constexpr const char* GREEN_L_PATH = "Message/Common/green400x75";
    static constexpr const char* RED_PATH = "Message/Common/red250x75";
    static constexpr const char* RED_L_PATH = "Message/Common/red400x75";

    // None for the type NULL_.
    static ObjectRef CreateButton(const ObjectRef& locator, const std::string& label, Callback<> event,
                                  ButtonShapeType::ID type);
};

// The round close button at the corner of a window.
class UIClose {
public:
    static constexpr const char* MY_PREFAB_PATH = "Message/Common/close";
    static void AddMe(const ObjectRef& locator, Callback<> event);
};

class UIWindow {
public:
    static constexpr const char* MY_PREFAB_PATH = "Message/Common/window";
    static void AddMe(const ObjectRef& locator, float width, float height);
};

}  // namespace Kd384varn
