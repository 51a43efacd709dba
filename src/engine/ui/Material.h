// How a widget is drawn beyond its picture: the name of an effect, and named numbers and vectors that steer
// it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/art/Quad.h"

namespace engine {

class Bitmap;
class SceneObject;

class Material {
public:
    // The name of an effect; empty, or a name that nobody has registered, draws plainly.
    const std::string& shader() const { return shader_; }
    void SetShader(std::string name) { shader_ = std::move(name); }

    float Number(std::string_view name, float otherwise = 0) const { return Vector(name, Vec4(otherwise)).x; }
    Vec4 Vector(std::string_view name, Vec4 otherwise = Vec4(0)) const;
    void SetNumber(std::string_view name, float value) { SetVector(name, Vec4(value, 0, 0, 0)); }
    void SetVector(std::string_view name, Vec4 value);

    friend bool operator==(const Material&, const Material&) = default;

private:
    std::string shader_;
    std::map<std::string, Vec4, std::less<>> values_;
};

// An effect. It can change the pixels of what a widget shows, which is done anew only when the material has
// changed, and the corners at each drawing, which are points of the widget's object.
struct Shader {
    std::function<void(Bitmap& picture, const Material& material)> pixels{};
    std::function<void(std::vector<Quad>& quads, const Material& material, const SceneObject& object)>
        corners{};
    Blend blend = Blend::Normal;
};

void RegisterShader(const std::string& name, Shader shader);
const Shader* FindShader(std::string_view name);  // null for an unknown one

}  // namespace engine
