/*
 * Lays out short numbers from ready pictures of single characters, so that a changing number needs
 * no new paragraph each time. `TryLayOut` splits the text into known characters, places them by
 * widths measured once per font, fits them into the box and collects pictures from a set kept for
 * the style; it returns null for whatever it cannot handle. `Draw` then puts those pictures
 * together, and the caret functions use the same edges. The sets and widths are static and shared
 * by all numbers without a lock, so layouts must not run at the same time.
 */
#include "engine/art/Number.h"

#include <array>
#include <map>
#include <tuple>

#include "engine/art/Cairo.h"
#include "engine/art/Paragraph.h"

namespace engine {
namespace {

// What numbers consist of, with all thousands separators of the game's languages. The last three are spaces.
constexpr std::string_view CHARACTERS[] = {"0", "1", "2", "3", "4", "5", "6", "7",      "8",     "9",
                                           ",", ".", "’", "+", "-", ":", "/", "%",      "x",     "$",
                                           "K", "M", "G", "T", "P", "E", " ", "\u00A0", "\u202F"};
// The order of the list matters: digits are recognised by an index below 10 and spaces by one from
// `SPACES` on. New symbols belong between them.
constexpr std::size_t COUNT = std::size(CHARACTERS), SPACES = COUNT - 3;

// Where the characters of a text stand in that list; none unless it is a number.
std::vector<std::size_t> CharactersOf(std::string_view text) {
    std::vector<std::size_t> characters;
    while (!text.empty()) {
        const auto* const next = std::ranges::find_if(
            CHARACTERS, [&](std::string_view character) { return text.starts_with(character); });
        if (next == std::end(CHARACTERS)) return {};
        characters.push_back(static_cast<std::size_t>(next - CHARACTERS));
        text.remove_prefix(next->size());
    }
    const bool hasDigit = std::ranges::any_of(characters, [](std::size_t which) { return which < 10; });
    return hasDigit ? characters : std::vector<std::size_t>();
}

// One layer of one digit.
class DigitLayer : public Picture {
public:
    DigitLayer(std::shared_ptr<const Paragraph> digit, Paragraph::Layer layer)
        : digit_(std::move(digit)), layer_(layer) {}

    Rect bounds() const override { return digit_->bounds(); }
    Bitmap Draw(float scale) const override {
        const glm::ivec2 pixels = PixelSize(bounds(), scale);
        Bitmap bitmap(pixels.x, pixels.y);
        const CairoCanvas canvas(bitmap);
        cairo_scale(canvas, scale, scale);
        // Moves the corner of the bounds, which can be negative where an outline or shadow sticks
        // out, to the bitmap's origin. As it follows the scaling, it is given in unscaled units.
        cairo_translate(canvas, -bounds().x, -bounds().y);
        digit_->Paint(canvas, layer_);
        return bitmap;
    }

private:
    std::shared_ptr<const Paragraph> digit_;
    Paragraph::Layer layer_;
};

struct Digit {
    std::shared_ptr<const Picture> under, letter;  // none where there is nothing to draw
};

// The digits of one style, drawn as they are needed.
struct DigitSet {
    TextStyle style;
    std::array<Digit, COUNT> digits;
    std::uint64_t used = 0;

    const Digit& Get(std::size_t which) {
        Digit& digit = digits[which];
        // `letter` tells whether the character was made already; `under` cannot, since it stays
        // null for a style without outline and shadow.
        if (digit.letter || which >= SPACES) return digit;
        auto paragraph = std::make_shared<Paragraph>(CHARACTERS[which], style);
        if (style.outline > 0 || style.shadowColor.a > 0) {
            digit.under = std::make_shared<DigitLayer>(paragraph, Paragraph::Under);
        }
        digit.letter = std::make_shared<DigitLayer>(paragraph, Paragraph::Letters);
        return digit;
    }
};

// `style` says how the letters look; its box and all that places them there are left out.
DigitSet& DigitsOf(TextStyle style, float fontSize) {
    constexpr std::size_t KEPT = 64;
    static std::vector<std::unique_ptr<DigitSet>> sets;
    static std::uint64_t now = 0;

    // Taken before the size is overwritten. An outline of 4 at size 40 becomes 2 when the number
    // is shrunk to 20.
    const float shrunk = fontSize / style.fontSize;
    style.outline *= shrunk;
    style.shadow *= shrunk;
    style.fontSize = fontSize;
    // Everything that does not change a single character is set to fixed values, so numbers that
    // differ only in box or alignment find the same set.
    style.box = {0, 0};
    style.fit = TextFit::ResizeFreely;
    style.align = TextAlign::Left;
    style.anchor = TextAnchor::Top;
    style.maxLines = 0;
    style.lineSpacing = style.letterSpacing = 0;

    auto found = std::find_if(sets.begin(), sets.end(), [&](const auto& set) { return set->style == style; });
    if (found == sets.end()) {
        if (sets.size() == KEPT) {
            // Drops the set unused for longest. Numbers laid out with it keep their pictures,
            // which they share, but a reference returned earlier by this function may end here.
            sets.erase(std::min_element(sets.begin(), sets.end(),
                                        [](const auto& a, const auto& b) { return a->used < b->used; }));
        }
        sets.push_back(std::make_unique<DigitSet>());
        sets.back()->style = style;
        found = sets.end() - 1;
    }
    (*found)->used = ++now;
    return **found;
}

// How far each character reaches in a font of size 1.
const std::array<float, COUNT>& WidthsOf(const TextStyle& style) {
    static std::map<std::tuple<std::string, bool, bool>, std::array<float, COUNT>> fonts;
    // Measures only the first time a font is asked for. A width of 55 at size 100 is kept as 0.55
    // and gives 11 at size 20.
    const auto [entry, added] = fonts.try_emplace({style.family, style.bold, style.italic});
    if (added) {
        TextStyle plain;
        plain.family = style.family;
        plain.bold = style.bold;
        plain.italic = style.italic;
        plain.fontSize = 100;
        plain.fit = TextFit::ResizeFreely;
        for (std::size_t i = 0; i < COUNT; ++i) {
            entry->second[i] = Paragraph(CHARACTERS[i], plain).printedSize().x / 100;
        }
    }
    return entry->second;
}

}  // namespace

std::shared_ptr<const Text> Number::TryLayOut(std::string_view text, const TextStyle& style) {
    constexpr std::size_t LONGEST = 32;
    const std::vector<std::size_t> characters = CharactersOf(text);
    if (characters.empty() || characters.size() > LONGEST || style.fontSize < 1) return nullptr;
    const auto& widths = WidthsOf(style);
    std::shared_ptr<Number> number(new Number);
    number->edges_ = {0};
    for (const std::size_t which : characters) {
        number->edges_.push_back(number->edges_.back() + widths[which] * style.fontSize +
                                 style.letterSpacing);
    }
    // The last character has no spacing after it. Three characters of 10 with a spacing of 2 have
    // edges at 0, 12, 24 and 36, but are 34 wide.
    const Vec2 full{number->edges_.back() - style.letterSpacing, style.fontSize};
    const float tooWide = style.box.x > 0 ? full.x / style.box.x : 0;
    const float tooHigh = style.box.y > 0 ? full.y / style.box.y : 0;
    float shrunk = 1;
    if (style.fit == TextFit::Shrink) {  // as `Paragraph::Shrink` does it for all other texts
        // The larger excess decides, and the 1 prevents enlarging. A number 100 wide in a box of
        // 50 is shrunk to 0.5.
        shrunk = 1 / std::max({1.F, tooWide, tooHigh});
        if (tooWide > 1 && text.find(' ') != text.npos) return nullptr;  // may take several lines
    } else if (tooWide > 1 && style.fit != TextFit::ResizeFreely) {
        return nullptr;
    }

    number->plain_ = text;
    number->fontSize_ = style.fontSize * shrunk;
    number->printed_ = full * shrunk;
    number->box_ = style.box;
    const bool free = style.fit == TextFit::ResizeFreely;
    if (free || style.box.x <= 0) number->box_.x = number->printed_.x;
    if (free || style.box.y <= 0 || style.fit == TextFit::ResizeHeight) number->box_.y = number->printed_.y;

    const Vec2 room = number->box_ - number->printed_;
    const float left = style.align == TextAlign::Center  ? room.x / 2
                       : style.align == TextAlign::Right ? room.x
                                                         : 0;
    // The anchor's number counts halves of the free height: with 10 left over, 1 gives 5.
    number->top_ = room.y * static_cast<float>(style.anchor) / 2;
    for (float& edge : number->edges_) edge = left + edge * shrunk;
    // Takes the spacing after the last character off again, so that the caret at the end stands
    // right behind it.
    number->edges_.back() = left + number->printed_.x;

    // All outlines lie under all letters.
    DigitSet& digits = DigitsOf(style, number->fontSize_);
    std::vector<PicturePart> letters;
    for (std::size_t i = 0; i < characters.size(); ++i) {
        const Digit& digit = digits.Get(characters[i]);
        // Spaces have no picture; they only move what follows, through the edges.
        if (!digit.letter) continue;
        const Vec2 at{number->edges_[i], number->top_};
        if (digit.under) number->parts_.push_back({digit.under, at});
        letters.push_back({digit.letter, at});
        // The layer underneath has the same bounds, so the letter's are enough.
        number->bounds_ = Union(number->bounds_, digit.letter->bounds().Moved(at));
    }
    number->parts_.insert(number->parts_.end(), letters.begin(), letters.end());
    return number;
}

Bitmap Number::Draw(float scale) const {
    const glm::ivec2 pixels = PixelSize(bounds_, scale);
    Bitmap bitmap(pixels.x, pixels.y);
    const CairoCanvas canvas(bitmap);
    for (const PicturePart& part : parts_) {
        const Bitmap drawn = part.picture->Draw(scale);
        // Rounded to whole pixels so that the characters are copied sharply instead of being
        // smeared over two pixels.
        const Vec2 at = glm::round((part.picture->bounds().min() + part.at - bounds_.min()) * scale);
        const Vec2 size{drawn.width(), drawn.height()};
        DrawBitmap(canvas, drawn, {0, 0, size.x, size.y}, {at.x, at.y, size.x, size.y});
    }
    return bitmap;
}

Rect Number::CaretAt(std::size_t character) const {
    // An index past the end gives the caret behind the last character. There is one more edge than
    // there are characters.
    return {edges_[std::min(character, characters())], top_, 0, fontSize_};
}

std::size_t Number::CharacterAt(Vec2 point) const {
    std::size_t nearest = 0;
    for (std::size_t i = 1; i < edges_.size(); ++i) {
        // Compares edges, not characters, and an exact tie stays with the left one: with edges at
        // 0, 10 and 20, 15 gives 1 and 16 gives 2.
        if (std::abs(edges_[i] - point.x) < std::abs(edges_[nearest] - point.x)) nearest = i;
    }
    return nearest;
}

}  // namespace engine
