// Vectors, colours and rectangles, as every part of the game uses them.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;

// Red, green, blue and alpha from 0 to 1; alpha is not multiplied in.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // 0xRRGGBB
    static constexpr Color Rgb(std::uint32_t rgb, float alpha = 1) {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, alpha};
    }

    // "RRGGBB" or "RRGGBBAA" in either case, with or without "#" in front; anything else is none.
    static std::optional<Color> FromHex(std::string_view text);

    // "RRGGBB", or "RRGGBBAA" unless opaque.
    std::string ToHex() const;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr bool operator==(const Color&, const Color&) = default;
    friend constexpr Color operator*(const Color& left, const Color& right) {
        return {left.r * right.r, left.g * right.g, left.b * right.b, left.a * right.a};
    }
};

constexpr Color Mix(const Color& from, const Color& to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share,
            from.b + (to.b - from.b) * share, from.a + (to.a - from.a) * share};
}

inline constexpr Color WHITE{1, 1, 1, 1};
inline constexpr Color BLACK{0, 0, 0, 1};
inline constexpr Color CLEAR{0, 0, 0, 0};

// x and y are the corner with the smallest coordinates: bottom left in the scene, where y grows upwards,
// and top left on the drawing canvas and in bitmaps, where it grows downwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static constexpr Rect Between(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    static constexpr Rect Centered(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    // The smallest rectangle that holds all the points; empty at the origin for none.
    static constexpr Rect Around(std::span<const Vec2> points) {
        if (points.empty()) return {};
        Vec2 min = points[0], max = points[0];
        for (const Vec2& point : points) {
            min = {std::min(min.x, point.x), std::min(min.y, point.y)};
            max = {std::max(max.x, point.x), std::max(max.y, point.y)};
        }
        return Between(min, max);
    }

    constexpr Vec2 min() const { return {x, y}; }
    constexpr Vec2 max() const { return {x + width, y + height}; }
    constexpr Vec2 size() const { return {width, height}; }
    constexpr Vec2 center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool empty() const { return width <= 0 || height <= 0; }

    constexpr bool Contains(Vec2 point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    constexpr bool Overlaps(const Rect& other) const {
        return x < other.x + other.width && other.x < x + width && y < other.y + other.height &&
               other.y < y + height;
    }
    constexpr Rect Moved(Vec2 by) const { return {x + by.x, y + by.y, width, height}; }

    friend constexpr bool operator==(const Rect&, const Rect&) = default;
};

// The part that both cover; without width or height where they do not meet.
constexpr Rect Intersection(const Rect& a, const Rect& b) {
    const Vec2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 max{std::min(a.x + a.width, b.x + b.width), std::min(a.y + a.height, b.y + b.height)};
    return {min.x, min.y, std::max(0.F, max.x - min.x), std::max(0.F, max.y - min.y)};
}

// The smallest rectangle around both; an empty one adds nothing.
constexpr Rect Union(const Rect& a, const Rect& b) {
    if (a.empty()) return b;
    if (b.empty()) return a;
    return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)},
                         {std::max(a.x + a.width, b.x + b.width), std::max(a.y + a.height, b.y + b.height)});
}

}  // namespace engine
