// Colours as texts: "#RRGGBB" or "#RRGGBBAA".
#pragma once

#include <string>
#include <string_view>

#include "core/Names.h"
#include "engine/Geometry.h"

namespace Kd521 {

class ColorUtil {
public:
    // Transparent black for what is no colour.
    static engine::Color ToColor(std::string_view html) {
        const auto color = html.starts_with('#') ? engine::Color::FromHex(html) : std::nullopt;
        return color.value_or(engine::Color{0, 0, 0, 0});
    }
    // Always with alpha.
    static std::string ToHtmlStr(const engine::Color& color) {
        const std::string text = "#" + color.ToHex();
        return text.size() == 7 ? text + "FF" : text;
    }
};

}  // namespace Kd521
