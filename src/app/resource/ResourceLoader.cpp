/*
 * Puts scene, kind and path together into an address and copies the template found there. Nothing
 * is loaded here: CreateSceneObject returns null unless ResourceManager already holds the address
 * as a SceneObject.
 */
#include "app/resource/ResourceLoader.h"

#include "app/resource/ResourceManager.h"

namespace Kd521 {
namespace {

struct Kind {
    std::string_view folder;
    std::string_view extension;
};
// Indexed by the value of ResourceLoadType, so the rows must follow its order. OTHER and NONE add
// neither folder nor ending.
constexpr Kind KINDS[] = {{"Prefab/", ".prefab"},
                          {"Json/", ".json"},
                          {"Sound/", ".wav"},
                          {"Xml/", ".xml"},
                          {"LightMapping/", ".exr"},
                          {"", ""},
                          {"", ""}};

}  // namespace

std::string ResourceLoader::GetSceneFullPath(const std::string& sceneName, const std::string& path,
                                             ResourceLoadType type) {
    const Kind& kind = KINDS[static_cast<std::size_t>(type)];
    // An empty part takes its separator or ending with it: "Casino000" with PREFAB and no path
    // gives "Scene/Casino000/Prefab/".
    return fmt::format("Scene/{}{}{}{}{}", sceneName, sceneName.empty() ? "" : "/", kind.folder, path,
                       path.empty() ? "" : kind.extension);
}

ObjectRef ResourceLoader::CreateSceneObject(const std::string& path, const ObjectRef& parent,
                                            const std::string& name, Vec3 position,
                                            const std::string& sceneName, ResourceLoadType type) {
    const bool isWhole = type == ResourceLoadType::NONE || sceneName.empty();
    const std::string address = isWhole ? path : GetSceneFullPath(sceneName, path, type);
    const auto source = ResourceManager::GetRes<SceneObject>(address);
    if (!source) return nullptr;

    const ObjectRef copy = World::current().Copy(*source, parent.get());
    if (!name.empty()) copy->SetName(name);
    if (position != Vec3(0)) copy->SetPosition(position);
    return copy;
}

}  // namespace Kd521
