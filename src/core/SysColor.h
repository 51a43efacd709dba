// Colours of labels and of log lines.
#pragma once

#include <string>
#include <string_view>

#include "core/Names.h"
#include "engine/Enum.h"
#include "engine/Geometry.h"

namespace Kd521 {

// Colours are looked up by position: GetCol takes the enum value as an index into COL_TBL, without
// a check of the range.
class SysColor {
public:
    MEMBER_ENUM(TYPE, RED, GREEN, BLUE, BLACK, CYAN, YELLOW, CARD_STAT_CT, CARD_STAT_LV_LIMIT)

    static Color GetCol(TYPE type) { return COL_TBL[static_cast<std::size_t>(type)]; }

    // What stands before a coloured part of a label: "[FF0000]".
    static std::string GetTextRGB(const Color& color) { return "[" + color.WithAlpha(1).ToHex() + "]"; }
    // For CARD_STAT_LV_LIMIT, the last type, this gives "[FFAA00]".
    static std::string GetTextRGB(TYPE type) { return GetTextRGB(GetCol(type)); }

    // One entry for each TYPE, in the same order. A type inserted in the middle needs its colour
    // at the same place, or all later types shift by one.
    static constexpr Color COL_TBL[] = {Color::Rgb(0xFF0000), Color::Rgb(0x00FF00), Color::Rgb(0x0000FF),
                                        Color::Rgb(0x000000), Color::Rgb(0x00FFFF), Color::Rgb(0xFFFF00),
                                        Color::Rgb(0x87CEFA), Color::Rgb(0xFFAA00)};
};

// Works like SysColor, but holds the colours as text with a leading #, ready to be put into a log
// line.
class DebugLogColor {
public:
    MEMBER_ENUM(ID, NULL_, WHITE, SPIN, CONNECT, FLOW, CHIP, GEM, VIP, ADDRESSABLE, QUICK_TOURNAMENT, SAFE,
                WARNING, ERROR)

    static std::string_view GetColStr(ID id) { return STR_TBL[static_cast<std::size_t>(id)]; }

    // Must follow the order of ID: ADDRESSABLE has index 8 and so gets "#ff008f". NULL_ and WHITE
    // are both white.
    static constexpr std::string_view STR_TBL[] = {"#ffffff", "#ffffff", "#99ff00", "#bb33ff", "#99ffcc",
                                                   "#fbbd1f", "#ff99ff", "#99ff55", "#ff008f", "#859034",
                                                   "#0099ff", "#ee8800", "#ff0000"};
};

}  // namespace Kd521
