/*
 * Keeps named values as vectors, a number being the x of one, and effects in a registry shared by
 * the whole process.
 */
#include "engine/ui/Material.h"

namespace engine {
namespace {

// Made at first use and never deleted, so registering also works during static initialisation.
std::map<std::string, Shader, std::less<>>& Shaders() {
    static auto* shaders = new std::map<std::string, Shader, std::less<>>;
    return *shaders;
}

}  // namespace

Vec4 Material::Vector(std::string_view name, Vec4 otherwise) const {
    const auto found = values_.find(name);
    return found == values_.end() ? otherwise : found->second;
}

void Material::SetVector(std::string_view name, Vec4 value) {
    const auto found = values_.find(name);
    if (found == values_.end()) {
        values_.emplace(name, value);
    } else {
        found->second = value;
    }
}

void RegisterShader(const std::string& name, Shader shader) {
    Shaders()[name] = std::move(shader);
}

// The pointer survives later registrations, as map nodes do not move; registering the same name
// replaces what it points to.
const Shader* FindShader(std::string_view name) {
    const auto found = Shaders().find(name);
    return found == Shaders().end() ? nullptr : &found->second;
}

}  // namespace engine
