// Colours as texts, "#RRGGBB" or "#RRGGBBAA", and by their hue.
#pragma once

#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/Names.h"
#include "engine/Geometry.h"

namespace Kd521 {

// A colour as files and devices have it, with eight bits for each part.
struct Color32 {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    friend constexpr bool operator==(const Color32&, const Color32&) = default;
};

class ColorUtil {
public:
    // Transparent black for a text that is no colour.
    static Color ToColor(std::string_view html) {
        const auto color = html.starts_with('#') ? Color::FromHex(html) : std::nullopt;
        return color.value_or(Color{0, 0, 0, 0});
    }
    static Color32 ToColor32(std::string_view html) {
        const Color color = ToColor(html);
        const auto part = [](float share) { return static_cast<std::uint8_t>(std::lround(share * 255)); };
        return {part(color.r), part(color.g), part(color.b), part(color.a)};
    }
    // Always with alpha.
    static std::string ToHtmlStr(const Color& color) {
        const std::string text = "#" + color.ToHex();
        return text.size() == 7 ? text + "FF" : text;
    }

    // Hue, saturation and value from 0 to 1; the hue goes round.
    static Color HSVToRGB(float hue, float saturation, float value) {
        const auto part = [&](float offset) {
            const float place = std::fmod(offset + hue * 6, 6.0F);
            return value - value * saturation * std::clamp(std::min(place, 4 - place), 0.0F, 1.0F);
        };
        return {part(5), part(3), part(1), 1};
    }
};

}  // namespace Kd521
