// Lays out and draws the texts of labels, in every script that the system has a font for.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/art/Picture.h"
#include "engine/art/TextStyle.h"

namespace engine {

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
