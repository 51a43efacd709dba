// Lays out and draws the texts of labels, in every script that the system has a font for.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Enum.h"
#include "engine/art/Picture.h"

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

// A text that has been laid out. All of this is known before anything is drawn.
class Text : public Picture {
public:
    // The box after fitting; `align` and `anchor` have placed the letters in it.
    virtual Vec2 box() const = 0;

    // Width and height of the lines of letters, without outline and shadow.
    virtual Vec2 printedSize() const = 0;

    // Smaller than the style's after shrinking. A line of letters is as high as the font is large.
    virtual float fontSize() const = 0;
    virtual std::int32_t lines() const = 0;

    // The text without its colour codes.
    virtual const std::string& plain() const = 0;

    // The place of a caret before the n-th character of plain(), as `CharacterStarts` counts them. Beyond the
    // end it stands behind the last one.
    virtual Rect CaretAt(std::size_t character) const = 0;
    virtual std::size_t CharacterAt(Vec2 point) const = 0;
    virtual std::size_t characters() const = 0;
};

// Numbers are put together from digits drawn before. Layouts are kept, so asking again costs little.
std::shared_ptr<const Text> LayOut(std::string_view text, const TextStyle& style);

// Where the characters of a text begin, and its end. A character is what a player would call one: a letter
// with its accents, a whole emoji.
std::vector<std::size_t> CharacterStarts(std::string_view text);

// The first text of a script has to look for its fonts, which can take as long as a frame. This does so ahead
// for one more of the scripts in which players have names.
void FindFontsAhead();

// The text without its colour codes.
std::string StripColorCodes(std::string_view text);

}  // namespace engine
