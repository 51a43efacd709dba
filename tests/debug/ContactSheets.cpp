/*
 * Draws the screen, halves its picture and puts it into the next of nine cells on the current
 * sheet of its series. The sheet is written again after each picture, so a run that breaks off
 * still leaves what it had taken.
 */
#include "ContactSheets.h"

#include "engine/art/Display.h"
#include "engine/art/Renderer.h"

namespace Kd521 {

void ContactSheets::Take(Screen& screen, const std::string& series) {
    constexpr int IN_A_ROW = 3, ON_A_SHEET = 9;
    static const char* const folder = std::getenv("WINDOWS");
    if (!folder) return;
    screen.Draw();
    Renderer& renderer = screen.display().renderer();
    const Bitmap picture = renderer.Read();
    renderer.Present();

    const int width = picture.width() / 2, height = picture.height() / 2;
    auto& [sheet, count] = series_[series];
    if (count % ON_A_SHEET == 0) sheet = Bitmap(width * IN_A_ROW, height * IN_A_ROW);
    // The sixth picture has count 5: column 5 % 3 = 2, row 5 / 3 = 1.
    const int left = count % IN_A_ROW * width, top = count % ON_A_SHEET / IN_A_ROW * height;
    const auto from = picture.pixels();
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const auto at = static_cast<std::size_t>(2 * y * picture.width() + 2 * x),
                       below = at + static_cast<std::size_t>(picture.width());
            std::uint32_t mean = 0;
            // The four bytes of a pixel are averaged one by one, so that no sum carries over into
            // its neighbour.
            for (const int shift : {0, 8, 16, 24}) {
                const auto part = [&](std::size_t i) { return from[i] >> shift & 0xFFU; };
                mean |= (part(at) + part(at + 1) + part(below) + part(below + 1)) / 4 << shift;
            }
            sheet.pixels()[static_cast<std::size_t>((top + y) * sheet.width() + left + x)] = mean;
        }
    }
    // Counts 0 to 8 go to sheet 1, and count 9 begins sheet 2.
    sheet.WritePng(std::filesystem::path(folder) /
                   fmt::format("{}-{}.png", series, count++ / ON_A_SHEET + 1));
}

}  // namespace Kd521
