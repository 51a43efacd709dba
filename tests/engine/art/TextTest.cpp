/*
 * Checks how text is cleaned, laid out, hit-tested and drawn, by passing short strings to LayOut
 * and reading back line counts, font sizes, caret rectangles and pixels. Expected values stand in
 * tables, except for numbers, where a Paragraph made from the same string and style serves as the
 * reference. Colours are compared as means over a share of a bitmap's height, so small shifts of
 * single pixels do not matter. The thread test has no expectations of its own and passes by
 * running to its end.
 */
#include "engine/art/Text.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/art/Paragraph.h"

namespace engine {
namespace {

// A maxLines of 0 sets no limit, as the rows below that reach three lines show.
TextStyle StyleOf(Vec2 box, TextFit fit, std::int32_t maxLines = 0) {
    TextStyle style;
    style.box = box;
    style.fit = fit;
    style.maxLines = maxLines;
    return style;
}

// The mean colour of a text's visible pixels in a share of its height.
Color MeanColor(const Bitmap& bitmap, float from, float to) {
    Color sum = CLEAR;
    // The first row is rounded down and the end is compared as a fraction: at a height of 10, the
    // share from 0.25 to 0.75 takes in rows 2 to 7.
    for (auto y = static_cast<std::int32_t>(from * bitmap.height()); y < to * bitmap.height(); ++y) {
        for (std::int32_t x = 0; x < bitmap.width(); ++x) {
            const Color color = bitmap.At(x, y);
            // Weighting by alpha keeps the colour stored in transparent pixels out of the mean.
            sum = {sum.r + color.r * color.a, sum.g + color.g * color.a, sum.b + color.b * color.a,
                   sum.a + color.a};
        }
    }
    // The share must hold at least one visible pixel, because the summed alpha is the divisor.
    return {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 1};
}

}  // namespace

TEST(Text, TakesOutColorCodesOnly) {
    // A colour code is six hex digits in brackets, in either case, or [-]. Whatever is too short,
    // unclosed or another kind of tag has to come back unchanged.
    const struct {
        const char* text;
        const char* plain;
    } rows[] = {
        {"[FF0000]red[-]", "red"},
        {"[ff0000]a[00FF00]b[-]c[-]d", "abcd"},
        {"[b]bold[/b] [1]", "[b]bold[/b] [1]"},
        {"[FF00]", "[FF00]"},
        {"[#12345]", "[#12345]"},
        {"a[-]b", "ab"},
        {"[", "["},
        {"[FF0000", "[FF0000"},
    };
    for (const auto& row : rows) EXPECT_EQ(StripColorCodes(row.text), row.plain) << row.text;
}

TEST(Text, FitsItsBox) {
    const std::string words = "one two three four five six seven eight";
    const struct {
        const char* name;
        std::string text;
        TextStyle style;
        std::int32_t lines;
        bool smaller, inside;
    } rows[] = {
        {"fits as it is", "one", StyleOf({240, 30}, TextFit::Shrink), 1, false, true},
        {"one line shrinks", words, StyleOf({240, 30}, TextFit::Shrink), 1, true, true},
        {"a wide number shrinks", "1,234,567,890", StyleOf({100, 30}, TextFit::Shrink), 1, true, true},
        {"a long word is not broken", "incomprehensibilities", StyleOf({150, 200}, TextFit::Shrink), 1, true,
         true},
        {"wraps before it shrinks", words, StyleOf({240, 110}, TextFit::Shrink), 3, false, true},
        {"no more lines than allowed", words, StyleOf({240, 90}, TextFit::Shrink, 2), 2, true, true},
        {"leaves out lines", words, StyleOf({240, 70}, TextFit::Clamp), 2, false, true},
        {"leaves out letters", words, StyleOf({240, 30}, TextFit::Clamp), 1, false, true},
        {"grows downwards", words, StyleOf({240, 30}, TextFit::ResizeHeight), 3, false, true},
        {"grows to the right", words, StyleOf({240, 30}, TextFit::ResizeFreely), 1, false, true},
        {"goes on below its box", words, StyleOf({240, 30}, TextFit::Overflow), 3, false, false},
    };
    for (const auto& row : rows) {
        const auto text = LayOut(row.text, row.style);
        // The box is read from the layout and not from the style, since the two Resize fits change
        // it: "grows downwards" asks for a height of 30 and still ends with three lines inside.
        // Half a unit of excess is allowed for rounding.
        const Vec2 over = text->printedSize() - text->box();
        EXPECT_EQ(text->lines(), row.lines) << row.name;
        EXPECT_EQ(text->fontSize() < 30, row.smaller) << row.name << ": " << text->fontSize();
        EXPECT_EQ(over.x < 0.5F && over.y < 0.5F, row.inside) << row.name;
    }
}

TEST(Text, PutsNumbersTogetherAsIfDrawnWhole) {
    TextStyle style;
    style.outline = 3;
    style.top = Color::Rgb(0xFFF6C4);
    style.bottom = Color::Rgb(0xFF9D00);
    for (const char* number : {"2,500,000", "-17 %", "x1.5M", "2\u202F500\u00A0000", "2’500G"}) {
        const auto text = LayOut(number, style);
        const Paragraph whole(number, style);
        // Without parts the number would have been drawn in one go, and the comparison with the
        // whole Paragraph would prove nothing about joining.
        EXPECT_FALSE(text->parts().empty());
        EXPECT_NEAR(text->printedSize().x, whole.printedSize().x, 1) << number;

        const Bitmap drawn = text->Draw(1), expected = whole.Draw(1);
        EXPECT_NEAR(drawn.width(), expected.width(), 2);
        const Color mean = MeanColor(drawn, 0, 1), other = MeanColor(expected, 0, 1);
        EXPECT_NEAR(mean.r, other.r, 0.02) << number;
        // Red is FF at both ends of the gradient while blue falls from C4 to 00, so blue is what
        // gives away a gradient that lies differently on the joined parts.
        EXPECT_NEAR(mean.b, other.b, 0.02) << number;
    }
}

TEST(Text, DrawsGradientsColorsAndGlyphs) {
    TextStyle style;
    style.top = Color::Rgb(0xFF0000);
    style.bottom = Color::Rgb(0x0000FF);
    const Bitmap gradient = LayOut("HHH", style)->Draw(2);
    // The strokes of an H run through its whole height, so the top and the bottom share both have
    // visible pixels to average.
    EXPECT_GT(MeanColor(gradient, 0, 0.3F).r, 0.7F);
    EXPECT_GT(MeanColor(gradient, 0.7F, 1).b, 0.7F);
    // The gradient holds no green at all, so this mean can come from the colour code alone.
    EXPECT_GT(MeanColor(LayOut("[00FF00]HHH", style)->Draw(1), 0, 1).g, 0.9F);

    style.outline = 3;
    const Color cherry = MeanColor(LayOut("🍒", style)->Draw(1), 0, 1);
    EXPECT_GT(cherry.r, 0.5F) << "a glyph keeps its colours";
    EXPECT_GT(cherry.r, cherry.b + 0.2F);
}

TEST(Text, FindsItsCaret) {
    // The accent, the family and the Hindi "ndi" are single characters, though of several code points.
    const struct {
        const char* text;
        std::size_t characters;
    } rows[] = {{"abc", 3},   {"12,345", 6},   {"e\u0301a", 2}, {"a👨‍👩‍👧b", 3},
                {"हिन्दी", 2}, {"one\ntwo", 7}, {"", 0}};
    for (const auto& row : rows) {
        const auto text = LayOut(row.text, StyleOf({400, 100}, TextFit::Overflow));
        ASSERT_EQ(text->characters(), row.characters) << row.text;
        // A text of n characters has n + 1 caret places, hence the inclusive end.
        for (std::size_t i = 0; i <= row.characters; ++i) {
            const Rect caret = text->CaretAt(i);
            EXPECT_EQ(text->CharacterAt({caret.x, caret.y + caret.height / 2}), i) << row.text;
            // In the last round this asks for a place past the end, and the loop relies on getting
            // a caret that lies no further right.
            const Rect next = text->CaretAt(i + 1);
            if (next.x <= caret.x) continue;  // the end, or another line
            for (const std::size_t nearer : {0, 1}) {
                // A point goes to the nearer caret: between carets at 0 and 10, x = 4 gives i and
                // x = 6 gives i + 1.
                const float x = glm::mix(caret.x, next.x, nearer == 0 ? 0.4F : 0.6F);
                EXPECT_EQ(text->CharacterAt({x, caret.y + caret.height / 2}), i + nearer) << row.text;
            }
        }
    }
    const auto hebrew = LayOut("שלום", StyleOf({400, 100}, TextFit::Overflow));  // ends at the left
    // Mirrors the first caret across the 400 wide box, one unit further right: a caret at 220
    // gives 181, which is close to the left end, where the fourth letter stops.
    EXPECT_EQ(hebrew->CharacterAt({401 - hebrew->CaretAt(0).x, 50}), 4U);
    const auto lines = LayOut("one\ntwo", StyleOf({400, 100}, TextFit::Overflow));
    EXPECT_GT(lines->CaretAt(4).y, lines->CaretAt(3).y);
}

// Other threads draw faces and what has letters in it while the game lays out its texts.
TEST(Text, CanBeDrawnByAnyThread) {
    // Sizes run from 20 to 69 and scales from 1 to 2 in quarters. Bold flips after each pass
    // through the 14 texts and italic after every second one, so each text is drawn in all four
    // combinations.
    const auto draw = [](const char* text, std::size_t i) {
        const TextStyle style{
            .fontSize = static_cast<float>(20 + i % 50), .bold = i / 14 % 2 == 0, .italic = i / 28 % 2 == 0};
        Paragraph(text, style).Draw(1 + static_cast<float>(i % 5) / 4);
    };
    // The destructor of a jthread requests the stop and joins, so this loop runs until the 3000
    // draws below are done. It holds draw by reference, which therefore has to be declared before
    // it.
    const std::jthread other([&](std::stop_token end) {
        for (std::size_t i = 0; !end.stop_requested(); ++i)
            std::thread(draw, i % 2 == 0 ? "👩" : "Ruby", i).join();
    });
    const char* const texts[] = {"하", "星", "ゆ", "ใ", "क", "ম", "க", "س", "נ", "ა", "Ա", "Δ", "Ж", "Ruby"};
    for (std::size_t i = 0; i < 3000; ++i) draw(texts[i % std::size(texts)], i);
}

}  // namespace engine
