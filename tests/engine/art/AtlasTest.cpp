/*
 * Reads small SVG sheets from a temporary folder and checks which sprites they yield and what
 * these look like when drawn. The fixture writes the common sheet before each test, and a test
 * adds its further files before it calls Atlas::Read. From an atlas, Get makes a picture for a
 * name and a size in units, and Draw turns that into pixels at a given scale, which are then
 * compared at chosen points. One test draws on a second thread to see which sprites have to wait
 * for the fonts.
 */
#include "engine/art/Atlas.h"

#include <fstream>
#include <future>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/art/Paragraph.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

// "Box" has red corners of 10 x 10 units around a blue cross.
constexpr const char* SHEET = R"(<svg xmlns="http://www.w3.org/2000/svg" width="300" height="100">
  <defs><linearGradient id="unused"/></defs>
  <svg id="Box" x="50" y="20" width="30" height="30" data-borders="10">
    <rect width="30" height="30" fill="#f00"/>
    <path d="M10 0h10v30h-10zM0 10h30v10h-30z" fill="#00f"/>
  </svg>
  <g><svg id="Cherry" x="100" width="64" height="64">
    <text class="glyph" x="32" y="32" font-size="48">🍒</text>
  </svg></g>
</svg>)";

class AtlasTest : public testing::Test {
protected:
    AtlasTest() {
        // This folder, named as the sheet, takes the pictures that stand in for its sprites. It
        // has to exist first, since an output stream creates no folders.
        std::filesystem::create_directory(folder_ / "Sheet");
        // The stream is a temporary, so the file is written and closed at the end of this
        // statement, before anything reads it.
        std::ofstream(folder_ / "Sheet.svg") << SHEET;
    }

    TemporaryFolder folder_;
};

}  // namespace

TEST_F(AtlasTest, NamesItsSprites) {
    const auto atlas = Atlas::Read(folder_ / "Sheet.svg");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->name(), "Sheet");
    ASSERT_EQ(atlas->sprites().size(), 2U);
    EXPECT_EQ(atlas->Find("Box")->size, Vec2(30, 30));
    EXPECT_EQ(atlas->Find("Box")->borders, (Borders{10, 10, 10, 10}));
    // Names are compared with their case, by Find and by Get alike.
    EXPECT_EQ(atlas->Find("box"), nullptr);
    const auto id = atlas->Get("Box", {60, 60})->id();
    EXPECT_EQ(atlas->Get("Box", {60, 60})->id(), id) << "one picture, so one texture";
    EXPECT_EQ(atlas->Get("box", {60, 60}), nullptr);
}

TEST_F(AtlasTest, StretchesOnlyBetweenBorders) {
    const auto atlas = Atlas::Read(folder_ / "Sheet.svg");
    const Color red = Color::Rgb(0xFF0000), blue = Color::Rgb(0x0000FF);
    // Sliced corners keep their 10 units, so they are 10 pixels wide at scale 1 and 20 at scale 2.
    // Stretched from 30 to 90 units, a corner grows threefold to 30. A height of 10 has room for
    // only half of the borders' 10 + 10, and the corner shrinks to 5 in its width, too.
    const struct {
        Vec2 size;
        SpriteFit fit;
        float scale;
        std::int32_t corner;  // its width in pixels
    } rows[] = {
        {{90, 60}, SpriteFit::Sliced, 1, 10},    {{90, 60}, SpriteFit::Sliced, 2, 20},
        {{90, 60}, SpriteFit::Stretched, 1, 30}, {{30, 30}, SpriteFit::Sliced, 3, 30},
        {{90, 10}, SpriteFit::Sliced, 1, 5},  // no room for the borders above each other
    };
    for (const auto& row : rows) {
        const Bitmap drawn = atlas->Get("Box", row.size, row.fit)->Draw(row.scale);
        const auto name = fmt::format("{}x{} {}", row.size.x, row.size.y, row.scale);
        ASSERT_EQ(drawn.width(), row.size.x * row.scale) << name;
        // Looks closely on both sides of the edge, at the top left and at the bottom right. With a
        // corner of 10 in a width of 90, columns 8 and 81 are red, 11 and 78 blue.
        EXPECT_EQ(drawn.At(row.corner - 2, 1), red) << name;
        EXPECT_EQ(drawn.At(row.corner + 1, 1), blue) << name;
        EXPECT_EQ(drawn.At(drawn.width() - row.corner + 1, drawn.height() - 2), red) << name;
        EXPECT_EQ(drawn.At(drawn.width() - row.corner - 2, drawn.height() - 2), blue) << name;
    }
}

TEST_F(AtlasTest, DrawsGlyphsInColor) {
    const auto atlas = Atlas::Read(folder_ / "Sheet.svg");
    const Bitmap drawn = atlas->Get("Cherry", {128, 128})->Draw(1);
    std::int32_t red = 0;
    for (std::int32_t i = 0; i < 128 * 128; ++i) {
        const Color color = drawn.At(i % 128, i / 128);
        // Counts only strong, opaque red. A glyph drawn in grey has as much green as red and would
        // never count.
        red += color.a > 0.9F && color.r > 0.6F && color.g < 0.3F ? 1 : 0;
    }
    EXPECT_GT(red, 1000);
}

// Only one thread at a time may use fonts, and other sprites need not wait for it.
TEST_F(AtlasTest, WaitsForTheFontsWhereItHasLetters) {
    // Four sprites reach a letter, each in its own way: as text inside it, through a use, through
    // a pattern in its style, and through a fill inherited from the group around it. Plain uses a
    // shape without letters.
    std::ofstream(folder_ / "Letters.svg")
        << R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90">
  <defs>
    <g id="word"><text y="9" font-size="9">A</text></g>
    <pattern id="words" width="9" height="9" patternUnits="userSpaceOnUse"><use href="#word"/></pattern>
    <rect id="shape" width="9" height="9"/>
  </defs>
  <svg id="Own" width="9" height="9"><g><text y="9" font-size="9">A</text></g></svg>
  <svg id="Used" width="9" height="9"><use href="#word"/></svg>
  <svg id="Filled" width="9" height="9"><rect width="9" height="9" style="stroke: #f00; fill: url(#words)"/></svg>
  <g fill="url(#words)"><svg id="Inherited" width="9" height="9"><rect width="9" height="9"/></svg></g>
  <svg id="Plain" width="9" height="9"><use href="#shape" fill="#f00"/></svg>
</svg>)svg";
    for (const char* sprite : {"Own", "Used", "Filled", "Inherited", "Plain"}) {
        const auto atlas = Atlas::Read(folder_ / "Letters.svg");
        // The work is prepared before this thread takes the fonts, so that only the drawing itself
        // can be held up by them.
        const auto draw = atlas->Get(sprite, {9, 9})->DrawBehind(1);
        std::future<Bitmap> drawn;  // ends after the lock, as it may wait for that
        const auto fonts = HoldFonts();
        drawn = std::async(std::launch::async, draw);
        const bool isPlain = sprite == std::string("Plain");
        // Waiting can be seen only as not being ready, for which 50 milliseconds are enough. Plain
        // has to finish, and returns as soon as it does, so the 30 seconds only spare slow
        // machines.
        const auto patience = isPlain ? std::chrono::seconds(30) : std::chrono::milliseconds(50);
        EXPECT_EQ(drawn.wait_for(patience) == std::future_status::ready, isPlain) << sprite;
    }
}

TEST_F(AtlasTest, TakesPicturesThatReplaceSprites) {
    Bitmap green(3, 3);
    std::ranges::fill(green.pixels(), 0xFF00FF00);
    ASSERT_TRUE(green.WritePng(folder_ / "Sheet/Box.png"));
    std::ofstream(folder_ / "Sheet/Cherry.png") << "no picture";

    const auto atlas = Atlas::Read(folder_ / "Sheet.svg");
    // This point lies in the middle of the sliced sprite, which would be blue if the sheet's own
    // were drawn.
    EXPECT_EQ(atlas->Get("Box", {90, 60})->Draw(1).At(40, 30), Color::Rgb(0x00FF00));
    EXPECT_GT(atlas->Get("Cherry", {64, 64})->Draw(1).At(26, 40).a, 0) << "the sheet's own stands in";
}

TEST_F(AtlasTest, IsNoneWithoutAReadableFile) {
    // The group is never closed, so this is no well-formed XML. It must give null just as the file
    // that does not exist, not an exception.
    std::ofstream(folder_ / "Broken.svg") << "<svg><g></svg>";
    EXPECT_EQ(Atlas::Read(folder_ / "Broken.svg"), nullptr);
    EXPECT_EQ(Atlas::Read(folder_ / "Missing.svg"), nullptr);
}

}  // namespace engine
