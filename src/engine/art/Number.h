// A number on one line, put together from digits that were drawn before: counting up costs no drawing.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/art/Text.h"

namespace engine {

class Number : public Text {
public:
    // None unless the text is a number, with or without separators, signs and units, on a single line of its
    // box.
    static std::shared_ptr<const Text> TryLayOut(std::string_view text, const TextStyle& style);

    Rect bounds() const override { return bounds_; }
    Bitmap Draw(float scale) const override;
    const std::vector<PicturePart>& parts() const override { return parts_; }

    Vec2 box() const override { return box_; }
    Vec2 printedSize() const override { return printed_; }
    float fontSize() const override { return fontSize_; }
    std::int32_t lines() const override { return 1; }
    const std::string& plain() const override { return plain_; }

    Rect CaretAt(std::size_t character) const override;
    std::size_t CharacterAt(Vec2 point) const override;
    std::size_t characters() const override { return edges_.size() - 1; }

private:
    Number() = default;

    std::string plain_;
    std::vector<float> edges_;  // the left one of each digit, and the end
    std::vector<PicturePart> parts_;
    float fontSize_ = 0;
    float top_ = 0;
    Vec2 box_{0, 0};
    Vec2 printed_{0, 0};
    Rect bounds_;
};

}  // namespace engine
