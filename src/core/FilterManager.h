// Not used by the game so far. Effects and colours for all sprites of a tree at once, those that are hidden
// left out.
#pragma once

#include <optional>

#include "core/SceneObjects.h"
#include "engine/Enum.h"

namespace Kd521 {

class FilterManager {
public:
    MEMBER_ENUM(TYPE, NONE, TRANSPARENT_COLORED, ADD_COLOR_NO_ALPHA, GRAYSCALE)

    static std::string GetShaderName(TYPE type);

    // An empty shader takes the effect away; an unknown one changes nothing. The rate steers effects that
    // have degrees.
    static void SetShaderChildren(const ObjectRef& root, const std::string& shader,
                                  std::optional<float> matrialRate = {});
    static void SetShaderChildren(const ObjectRef& root, TYPE type, std::optional<float> matrialRate = {}) {
        SetShaderChildren(root, GetShaderName(type), matrialRate);
    }
    static void SetMaterialAnimRateChildren(const ObjectRef& root, float rate);
    // The colour that ADD_COLOR_NO_ALPHA adds.
    static void SetAddColorChildren(const ObjectRef& root, const Color& color);

    static void SetMultColorChildren(const ObjectRef& root, const Color& color) {
        SetColorChildren(root, color);
    }
    static void SetColorChildren(const ObjectRef& root, const Color& color);
    static void SetAlphaChildren(const ObjectRef& root, float alpha);  // of all widgets
};

}  // namespace Kd521
