// Makes what lives for the whole run: managers, each on an object of its own that is called like its class.
//
//     CreateManagers<GlobalTimer, FileListManager>(&object());  // in this order: each finds those before it
#pragma once

#include <string>

#include "core/SceneObjects.h"
#include "engine/Log.h"

namespace PjSystem {

template <class T>
Ref<T> CreateManager(const ObjectRef& parent) {
    const std::string name = ClassName(typeid(T));
    return SafeCreateSceneObjectAndAddComponent<T>(parent, name.substr(name.rfind(':') + 1));
}

template <class... Managers>
void CreateManagers(const ObjectRef& parent) {
    (CreateManager<Managers>(parent), ...);
}

}  // namespace PjSystem
