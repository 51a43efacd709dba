// A text. [RRGGBB] begins a colour in it and [-] ends it.
#pragma once

#include <memory>
#include <string>

#include "engine/art/Text.h"
#include "engine/ui/Widget.h"

namespace engine {

class Label : public Widget {
public:
    const std::string& text() const { return text_; }
    void SetText(std::string text);

    // All of this is known at once, before anything is drawn.
    Vec2 printedSize() const { return layout().printedSize(); }
    const Text& layout() const;

    // How it is written. The widget's box is the style's box, its colour tints the letters.
    TextStyle style() const;
    void SetStyle(const TextStyle& style);
    float fontSize() const { return fontSize_; }
    void SetFontSize(float size);
    void SetGradient(const Color& top, const Color& bottom);
    void SetOutline(float width, const Color& color);
    void SetFit(TextFit fit);

    void Draw(Painter& painter) override;

protected:
    void Changed() override;

private:
    std::string text_;
    std::string font_ = "Noto Sans";
    float fontSize_ = 30;
    bool bold_ = true;
    bool italic_ = false;
    Color top_;
    Color bottom_;
    float outline_ = 0;
    Color outlineColor_ = TextStyle().outlineColor;
    Vec2 shadow_{0, 0};
    Color shadowColor_ = CLEAR;
    TextFit fit_ = TextFit::Shrink;
    TextAlign align_ = TextAlign::Center;
    TextAnchor anchor_ = TextAnchor::Middle;
    std::int32_t maxLines_ = 0;
    float lineSpacing_ = 0;
    float letterSpacing_ = 0;
    bool colorCodes_ = true;
    mutable std::shared_ptr<const Text> layout_;

    TEMPLATE_FIELDS(Label, text_, font_, fontSize_, bold_, italic_, top_, bottom_, outline_, outlineColor_, shadow_,
                    shadowColor_, fit_, align_, anchor_, maxLines_, lineSpacing_, letterSpacing_, colorCodes_)
};

}  // namespace engine
