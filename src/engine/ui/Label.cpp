/*
 * Lays out a text and draws it, keeping the layout for as long as it fits. Setters for text, style
 * and fit drop it, while layout() itself compares size and letter colour with those it last used.
 * Measuring and drawing both go through layout(), so they work with the same result.
 */
#include "engine/ui/Label.h"

#include "engine/FieldReader.h"
#include "engine/art/Text.h"
#include "engine/ui/Painter.h"

namespace engine {

REGISTER_COMPONENT(Label)

void Label::OnFieldsWritten() {
    layout_.reset();
    Widget::OnFieldsWritten();
}

void Label::SetText(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    layout_.reset();
}

// Tinting the drawn text costs nothing when the colour changes, but would also tint what has a colour by its
// code.
Color Label::LettersColor() const {
    // Alpha is left out here and applied in Draw, so that fading does not need a new layout.
    return colorCodes_ && text_.contains('[') ? color_.WithAlpha(1) : WHITE;
}

const Text& Label::layout() const {
    const Color color = LettersColor();
    if (!layout_ || size_ != laidOutSize_ || color != laidOutColor_) {
        TextStyle style = this->style();
        style.top = style.top * color;
        style.bottom = style.bottom * color;
        layout_ = LayOut(text_, style);
        laidOutSize_ = size_;
        laidOutColor_ = color;
    }
    return *layout_;
}

Vec2 Label::printedSize() const {
    return layout().printedSize();
}

Vec2 Label::size() const {
    // A side of 0 leaves the size to the text: 200 by 0 gives the box of the layout.
    const bool fixed =
        fit_ != TextFit::ResizeFreely && fit_ != TextFit::ResizeHeight && size_.x > 0 && size_.y > 0;
    return fixed ? size_ : layout().box();
}

TextStyle Label::style() const {
    return {.family = font_,
            .fontSize = fontSize_,
            .bold = bold_,
            .italic = italic_,
            .top = top_,
            .bottom = bottom_,
            .outline = outline_,
            .outlineColor = outlineColor_,
            .shadow = shadow_,
            .shadowColor = shadowColor_,
            .box = size_,
            .fit = fit_,
            .align = align_,
            .anchor = anchor_,
            .maxLines = maxLines_,
            .lineSpacing = lineSpacing_,
            .letterSpacing = letterSpacing_,
            .colorCodes = colorCodes_};
}

void Label::SetStyle(const TextStyle& style) {
    TextStyle before = this->style();
    // The box comes from size_ and is not taken over from the style, so a difference in it must
    // not count as a change.
    before.box = style.box;
    if (style == before) return;
    font_ = style.family;
    fontSize_ = style.fontSize;
    bold_ = style.bold;
    italic_ = style.italic;
    top_ = style.top;
    bottom_ = style.bottom;
    outline_ = style.outline;
    outlineColor_ = style.outlineColor;
    shadow_ = style.shadow;
    shadowColor_ = style.shadowColor;
    fit_ = style.fit;
    align_ = style.align;
    anchor_ = style.anchor;
    maxLines_ = style.maxLines;
    lineSpacing_ = style.lineSpacing;
    letterSpacing_ = style.letterSpacing;
    colorCodes_ = style.colorCodes;
    layout_.reset();
}

void Label::SetFit(TextFit fit) {
    if (fit == fit_) return;
    fit_ = fit;
    layout_.reset();
}

void Label::Draw(Painter& painter) {
    if (text_.empty()) return;
    // Brings laidOutColor_ up to date before the tint is chosen from it.
    layout();
    const Rect place = box();
    // Letters laid out in white get the whole colour now; others already have it and get only its
    // alpha. Half-transparent red tints plain text red at 0.5, but text with codes white at 0.5.
    const Color tint = laidOutColor_ == WHITE ? color_ : WHITE.WithAlpha(color_.a);
    DrawWhole(painter, layout_, {place.x, place.y + place.height}, tint);
}

}  // namespace engine
