// How a widget is drawn beyond its picture: the name of an effect, and named numbers and vectors that steer it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/art/Bitmap.h"

namespace engine {

class Material {
public:
    // The name of an effect; empty, or a name that nobody has registered, draws plainly.
    const std::string& shader() const { return shader_; }
    void SetShader(std::string name) { shader_ = std::move(name); }

    float Number(std::string_view name, float otherwise = 0) const;
    Vec4 Vector(std::string_view name, Vec4 otherwise = Vec4(0)) const;
    void SetNumber(std::string_view name, float value) { SetVector(name, Vec4(value, 0, 0, 0)); }
    void SetVector(std::string_view name, Vec4 value);

    const std::map<std::string, Vec4, std::less<>>& values() const { return values_; }

    friend bool operator==(const Material&, const Material&) = default;

private:
    std::string shader_;
    std::map<std::string, Vec4, std::less<>> values_;
};

// An effect changes the pixels of what a widget shows, colours with alpha multiplied in.
using Shader = std::function<void(Bitmap& picture, const Material& material)>;
void RegisterShader(std::string name, Shader shader);
bool ShaderExists(std::string_view name);

}  // namespace engine
