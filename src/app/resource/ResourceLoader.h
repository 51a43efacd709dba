// Builds the addresses of scene templates, and copies them.
#pragma once

#include <string>

#include "core/SceneObjects.h"
#include "engine/Enum.h"

namespace Kd521 {

ENUM(ResourceLoadType, PREFAB, JSON, SOUND, XML, LIGHTMAP, OTHER, NONE)

class ResourceLoader {
public:
    // "Scene/Casino000/Prefab/Message/Notice.prefab" from "Casino000" and "Message/Notice".
    static std::string GetSceneFullPath(const std::string& sceneName, const std::string& path,
                                        ResourceLoadType type);

    // A copy of a loaded template at the position, or at the template's own when that is zero. With NONE or
    // without a scene the path is a whole address. The copy keeps the template's name when no other is given.
    static ObjectRef CreateSceneObject(const std::string& path, const ObjectRef& parent,
                                       const std::string& name = {}, Vec3 position = Vec3(0),
                                       const std::string& sceneName = {},
                                       ResourceLoadType type = ResourceLoadType::NONE);
};

}  // namespace Kd521
