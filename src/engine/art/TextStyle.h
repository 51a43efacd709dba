// How a text is written and fitted into its box.
#pragma once

#include <cstdint>
#include <string>

#include "engine/Enum.h"
#include "engine/Geometry.h"

namespace engine {

ENUM(TextAlign, Left, Center, Right, Justified)
ENUM(TextAnchor, Top, Middle, Bottom)

// What happens to a text that does not fit its box.
ENUM(TextFit,
     Shrink,        // its letters get smaller until it fits
     Clamp,         // lines, and the letters of a single line, that do not fit are left out
     Overflow,      // wraps at the width of the box and goes on below it
     ResizeFreely,  // the box takes the size of the text, which has only the line breaks written in it
     ResizeHeight)  // wraps at the width of the box, which takes the height of the text

inline constexpr Color DARK_OUTLINE = Color::Rgb(0x1E0A3C);

struct TextStyle {
    std::string family = "Noto Sans";
    float fontSize = 30;
    bool bold = true;
    bool italic = false;

    Color top = WHITE;  // from the top of each line of letters to its bottom
    Color bottom = WHITE;
    float outline = 0;  // how far it reaches beyond the letters
    Color outlineColor = DARK_OUTLINE;
    Vec2 shadow{0, 0};  // how far it falls to the right and down
    Color shadowColor = CLEAR;

    Vec2 box{0, 0};  // a side of 0 has no limit
    TextFit fit = TextFit::Shrink;
    TextAlign align = TextAlign::Center;
    TextAnchor anchor = TextAnchor::Middle;
    std::int32_t maxLines = 0;  // 0: any number
    float lineSpacing = 0;      // added between lines
    float letterSpacing = 0;    // added between letters
    bool colorCodes = true;     // [RRGGBB] begins a colour, [-] ends it; other brackets stay text

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace engine
