/*
 * Turns hex colour text into a Color and back, by whole bytes, so a share that is no multiple of
 * 1/255 comes back rounded.
 */
#include "engine/Geometry.h"

#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return std::nullopt;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // Parsing stops quietly at the first character that is no hex digit, so "12G456" is caught
    // only by where it ended.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if (text.size() == 6) return Rgb(value);
    // "FF000080" gives the colour FF0000 and alpha 128/255, about 0.5.
    return Rgb(value >> 8, static_cast<float>(value & 255) / 255);
}

std::string Color::ToHex() const {
    const auto byte = [](float share) { return std::lround(std::clamp(share, 0.F, 1.F) * 255); };
    std::string text = fmt::format("{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b));
    if (byte(a) != 255) text += fmt::format("{:02X}", byte(a));
    return text;
}

}  // namespace engine
