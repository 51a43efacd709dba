// A text. [RRGGBB] begins a colour in it and [-] ends it.
#pragma once

#include <memory>
#include <string>

#include "engine/art/TextStyle.h"
#include "engine/ui/Widget.h"

namespace engine {

class Text;

class Label : public Widget {
public:
    const std::string& text() const { return text_; }
    void SetText(std::string text);

    // The text as it stands in the widget's box, worked out at once. Its box is the widget's size where the
    // fit lets it grow, or where the size is 0.
    const Text& layout() const;
    Vec2 printedSize() const;
    Vec2 size() const override;

    // How it is written. The box and the colour are the widget's own.
    TextStyle style() const;
    void SetStyle(const TextStyle& style);
    float fontSize() const { return fontSize_; }
    void SetFit(TextFit fit);

    void Draw(Painter& painter) override;

protected:
    void OnFieldsWritten() override;

private:
    std::string text_;
    std::string font_ = "Noto Sans";
    float fontSize_ = 30;
    bool bold_ = true;
    bool italic_ = false;
    Color top_;  // of each line of letters
    Color bottom_;
    float outline_ = 0;
    Color outlineColor_ = DARK_OUTLINE;
    Vec2 shadow_{0, 0};
    Color shadowColor_ = CLEAR;
    TextFit fit_ = TextFit::Shrink;
    TextAlign align_ = TextAlign::Center;
    TextAnchor anchor_ = TextAnchor::Middle;
    std::int32_t maxLines_ = 0;
    float lineSpacing_ = 0;
    float letterSpacing_ = 0;
    bool colorCodes_ = true;

    // The colour of the letters as they are laid out; white unless codes in the text need to differ from it.
    Color LettersColor() const;

    // None after a change of the text or its style; the size and the colour are compared at each use.
    mutable std::shared_ptr<const Text> layout_;
    mutable Vec2 laidOutSize_{0, 0};
    mutable Color laidOutColor_;

    TEMPLATE_FIELDS(Label, text_, font_, fontSize_, bold_, italic_, top_, bottom_, outline_, outlineColor_,
                    shadow_, shadowColor_, fit_, align_, anchor_, maxLines_, lineSpacing_, letterSpacing_,
                    colorCodes_)
};

}  // namespace engine
