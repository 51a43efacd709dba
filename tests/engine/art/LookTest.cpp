// Draws whole screens from their shapes, texts and glyphs, and compares them with the pictures in look/.
#include <fstream>
#include <sstream>

#include <gtest/gtest.h>

#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/Text.h"
#include "engine/art/TextureCache.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

// A screen has three files here: its shapes as .svg, its texts and glyphs as .txt, and the
// expected picture as .png.
const std::filesystem::path LOOK = SOURCE_ROOT "/tests/engine/art/look";

// A file that cannot be opened reads as an empty text.
std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file);
    std::stringstream text;
    text << stream.rdbuf();
    return text.str();
}

// The whole drawing as the only sprite of an atlas.
Ref<Atlas> AtlasOf(const std::string& screen, const std::filesystem::path& folder) {
    const std::string drawing = ReadFile(LOOK / (screen + ".svg"));
    const auto file = folder / (screen + ".svg");
    // Cuts the five characters "<svg " off the drawing and puts a tag with an id in their place,
    // so its other attributes stay as they are. The drawing therefore has to begin with that very
    // tag, with nothing in front of it.
    std::ofstream(file)
        << R"(<svg xmlns="http://www.w3.org/2000/svg" width="1280" height="960"><svg id="all" )"
        << drawing.substr(5) << "</svg>";
    return Atlas::Read(file);
}

void Show(Display& display, const Picture& picture, Vec2 at) {
    for (const Piece& piece : display.textures().Get(picture)) {
        display.renderer().Draw(*piece.texture, MakeQuad(piece.place.Moved(at)));
    }
}

// A line is G|x|y|size|glyph or L|x|y|size|top|bottom|outline|text, centred by what is visible of it.
void ShowLine(Display& display, const std::string& line) {
    std::vector<std::string> fields;
    std::istringstream stream(line);
    // A line such as G|100|200|48|x gives five fields, and one for L gives eight. The text is the
    // last field and may not contain the separator itself.
    for (std::string field; std::getline(stream, field, '|');) fields.push_back(field);
    TextStyle style;
    style.fontSize = std::stof(fields[3]);
    if (fields[0] == "L") {
        style.top = *Color::FromHex(fields[4]);
        style.bottom = *Color::FromHex(fields[5]);
        style.outline = std::stof(fields[6]);
    } else {
        style.family = "Noto Color Emoji";
        style.bold = false;
    }
    const auto text = LayOut(fields.back(), style);
    // Moves the centre of the bounds to the given place. Bounds centred at (30, -5) and a place of
    // (100, 50) give a move by (70, 55).
    Show(display, *text, Vec2(std::stof(fields[1]), std::stof(fields[2])) - text->bounds().center());
}

// The largest difference, of 255, between the mean colours of any 16 x 16 pixels. Letters that stand a
// fraction of a pixel beside their place hardly count, a missing one does.
double Difference(const Bitmap& a, const Bitmap& b) {
    constexpr std::int32_t BLOCK = 16;
    double largest = 0;
    // Both sides have to be multiples of 16, as 1280 and 960 are, since each block is read in
    // full. The second bitmap must be as large as the first.
    for (std::int32_t top = 0; top < a.height(); top += BLOCK) {
        for (std::int32_t left = 0; left < a.width(); left += BLOCK) {
            Vec3 sum{0, 0, 0};
            for (std::int32_t i = 0; i < BLOCK * BLOCK; ++i) {
                const Color one = a.At(left + i % BLOCK, top + i / BLOCK);
                const Color other = b.At(left + i % BLOCK, top + i / BLOCK);
                // Keeps the sign, so a pixel that is brighter here and one that is darker beside
                // it cancel out within a block. Only afterwards is the absolute value taken.
                sum += Vec3(one.r - other.r, one.g - other.g, one.b - other.b);
            }
            sum = glm::abs(sum) * (255.F / BLOCK / BLOCK);
            largest = std::max<double>(largest, std::max({sum.x, sum.y, sum.z}));
        }
    }
    return largest;
}

}  // namespace

TEST(Look, ScreensAreDrawnAsInTheirPictures) {
    const TemporaryFolder folder;
    for (const std::string screen : {"slot", "map", "window"}) {
        const auto display = ScriptedDisplay();
        const auto atlas = AtlasOf(screen, folder.path());
        ASSERT_TRUE(atlas);
        Show(*display, *atlas->Get("all", {1280, 960}), {0, 0});
        std::istringstream lines(ReadFile(LOOK / (screen + ".txt")));
        // Lines are drawn over the shapes and over each other, in the order of the file.
        for (std::string line; std::getline(lines, line);) ShowLine(*display, line);

        const Bitmap drawn = display->renderer().Read();
        const auto expected = Bitmap::ReadPng(LOOK / (screen + ".png"));
        ASSERT_TRUE(expected);
        // Checked before the comparison, which reads both bitmaps at the same places.
        ASSERT_EQ(drawn.pixels().size(), expected->pixels().size());
        const auto file = std::filesystem::path(testing::TempDir()) / (screen + ".png");
        // Written before the result is judged, so that there is a picture to look at when the test
        // fails.
        drawn.WritePng(file);
        const double difference = Difference(drawn, *expected);
        RecordProperty(screen, std::to_string(difference));
        // A block reaches this limit when about 37 of its 256 pixels change from black to white:
        // 37 * 255 / 256 = 36.9.
        EXPECT_LT(difference, 36) << "compare with " << file;
    }
}

}  // namespace engine
