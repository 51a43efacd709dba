// A text on Pango: any script, wrapped, fitted and drawn.
#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include <pango/pangocairo.h>

#include "engine/art/Text.h"

namespace engine {

// Where the letters of a line stand, as shares of the font size: a line's box is as high as the font is
// large, with capital letters and digits in its middle.
inline constexpr float BASELINE = 0.857F;
inline constexpr float LINE_PITCH = 1.25F;

// For whoever measures or draws letters, with Pango or librsvg: one thread at a time. Cairo keeps ten fonts
// open, and to open another it closes any of them, even one with which another thread draws at that moment.
std::unique_lock<std::mutex> HoldFonts();

class Paragraph : public Text {
public:
    Paragraph(std::string_view text, const TextStyle& style);

    Rect bounds() const override { return bounds_; }
    Bitmap Draw(float scale) const override;

    Vec2 box() const override { return box_; }
    Vec2 printedSize() const override { return printed_; }
    float fontSize() const override { return fontSize_; }
    std::int32_t lines() const override { return static_cast<std::int32_t>(lines_.size()); }
    const std::string& plain() const override { return plain_; }

    Rect CaretAt(std::size_t character) const override;
    std::size_t CharacterAt(Vec2 point) const override;
    std::size_t characters() const override { return CharacterStarts(plain_).size() - 1; }

    // Outline and shadow can be drawn apart from the letters, so that those of one digit never cover its
    // neighbour.
    enum Layer { Under = 1, Letters = 2, All = 3 };
    void Paint(cairo_t* canvas, Layer layer) const;

private:
    struct Line {
        PangoLayoutLine* line;  // of the layout
        Vec2 at;                // the left end of its baseline
    };

    float scale() const { return fontSize_ / style_.fontSize; }  // from lengths of the layout
    float Pitch() const { return LINE_PITCH * style_.fontSize + style_.lineSpacing; }
    float BlockHeight(std::size_t lines) const;
    void Wrap(float width, PangoWrapMode mode) const;
    bool KeepsOneLine() const;
    bool FitsShrunkBy(float factor) const;
    float Shrink() const;
    std::size_t FitLines();
    void Place(std::size_t count);
    void SetGradient(cairo_t* canvas) const;

    TextStyle style_;  // its lengths are those of the layout
    std::string plain_;
    std::unique_ptr<PangoLayout, void (*)(gpointer)> layout_;
    std::vector<Line> lines_;
    float shrunk_ = 1;
    float fontSize_ = 0;
    Vec2 box_{0, 0};
    Vec2 printed_{0, 0};
    Rect bounds_;
};

// One colour glyph of the emoji font; `size` is its font size, `center` the middle of what is visible.
void DrawGlyph(cairo_t* canvas, std::string_view glyph, Vec2 center, float size);

}  // namespace engine
