/*
 * Registers the effects that work on pixels and applies shaders, rates and colours to a tree of
 * sprites. Registration happens during static initialisation, so the names are known before the
 * setters look them up. Settings of an effect travel inside the material: the setters store them
 * under a property name, and the pixel function reads them back when it is given that material.
 * Plain colour and alpha bypass materials and go straight to the sprite or widget.
 */
#include "core/FilterManager.h"

#include "engine/art/Bitmap.h"
#include "engine/ui/Material.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

using namespace engine;

namespace {

// Indexed by the value of TYPE, so both must keep the same order. NONE gives the empty name, which
// SetShaderChildren takes as removal.
constexpr const char* NAMES[] = {"", "Unlit/Transparent Colored", "Ss/AddColorNonAlpha",
                                 "Custom/Sprite-Grayscale"};
constexpr const char* RATE = "_Rate";
constexpr const char* ADD_COLOR = "_AddColor";

// Calls the function with the red, green and blue of each pixel, from 0 to its alpha.
void ChangePixels(Bitmap& picture, const std::function<Vec3(Vec3 color, float alpha)>& change) {
    for (std::uint32_t& pixel : picture.pixels()) {
        const auto part = [&](int shift) { return static_cast<float>(pixel >> shift & 0xFF); };
        // Alpha sits in the top byte, then red, green and blue. The limit also keeps each result
        // within its 8 bits; a larger one would spill into the next channel when shifted.
        const Vec3 color = glm::clamp(change({part(16), part(8), part(0)}, part(24)), 0.F, part(24));
        pixel = (pixel & 0xFF000000) | static_cast<std::uint32_t>(color.r) << 16 |
                static_cast<std::uint32_t>(color.g) << 8 | static_cast<std::uint32_t>(color.b);
    }
}

// The added colour is scaled by alpha, so transparent pixels stay empty. With alpha 128 and red
// 64, adding 0.5 gives 64 + 64 = 128; adding 1 gives 192, which is cut to 128.
void AddColor(Bitmap& picture, const Material& material) {
    const Vec3 added(material.Vector(ADD_COLOR));
    ChangePixels(picture, [&](Vec3 color, float alpha) { return color + added * alpha; });
}

void MakeGrey(Bitmap& picture, const Material&) {
    // The weights add up to 1, so grey stays as it is and no result exceeds the brightest channel.
    // A red of 100 alone gives 29.9, stored as 29 in all three.
    ChangePixels(picture,
                 [](Vec3 color, float) { return Vec3(glm::dot(color, Vec3(0.299F, 0.587F, 0.114F))); });
}

// The variable exists only so that its initialiser runs. The first name gets no pixel function but
// must still be registered for FindShader.
[[maybe_unused]] const bool registered = [] {
    RegisterShader(NAMES[1], {});
    RegisterShader(NAMES[2], {.pixels = AddColor});
    RegisterShader(NAMES[3], {.pixels = MakeGrey});
    return true;
}();

// Gives each sprite a changed copy of its material.
void EachMaterial(const ObjectRef& root, const std::function<void(Material&)>& change) {
    for (const auto& sprite : SafeGetComponentsInChildren<Sprite>(root)) {
        // Sprites may share a material, so changing it in place would alter others outside this
        // tree. A sprite without one starts from a default material.
        const auto material = sprite->material() ? std::make_shared<Material>(*sprite->material())
                                                 : std::make_shared<Material>();
        change(*material);
        sprite->SetMaterial(material);
    }
}

}  // namespace

std::string FilterManager::GetShaderName(TYPE type) {
    return NAMES[static_cast<std::size_t>(type)];
}

void FilterManager::SetShaderChildren(const ObjectRef& root, const std::string& shader,
                                      std::optional<float> matrialRate) {
    if (!shader.empty() && !FindShader(shader)) return;
    EachMaterial(root, [&](Material& material) {
        material.SetShader(shader);
        if (matrialRate) material.SetNumber(RATE, *matrialRate);
    });
}

// Each call gives the sprites new materials, so a pointer to an earlier one does not follow the
// rate.
void FilterManager::SetMaterialAnimRateChildren(const ObjectRef& root, float rate) {
    EachMaterial(root, [&](Material& material) { material.SetNumber(RATE, rate); });
}

void FilterManager::SetAddColorChildren(const ObjectRef& root, const Color& color) {
    EachMaterial(root, [&](Material& material) {
        // AddColor reads only the first three numbers; the alpha passed here does not affect its
        // result.
        material.SetVector(ADD_COLOR, {color.r, color.g, color.b, color.a});
    });
}

void FilterManager::SetColorChildren(const ObjectRef& root, const Color& color) {
    for (const auto& sprite : SafeGetComponentsInChildren<Sprite>(root)) sprite->SetColor(color);
}

void FilterManager::SetAlphaChildren(const ObjectRef& root, float alpha) {
    for (const auto& widget : SafeGetComponentsInChildren<Widget>(root)) widget->SetAlpha(alpha);
}

}  // namespace Kd521
