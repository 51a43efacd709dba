// A counting number between two fixed texts: "+12.50%". Whole numbers count evenly, others fast at first and
// then ever slower, with a fixed number of decimals behind a point, on every device.
#pragma once

#include "ui/widget/numbers/CountingLabel.h"

namespace Kd521 {

class UIAffixNumber : public CountingLabel {
public:
    // The callback runs once the value is shown, which can be at once, but never for a value that is shown or
    // aimed at already.
    void SetText(TaggedNumber value, float smoothTime, float delay = 0, Callback<> callback = {});

    using CountingLabel::GetConvertNumText;
    std::string GetConvertNumText(float number) const { return WithAffix(TextOf(number)); }
    std::string GetTextWithAffix(const std::string& text) const { return prefix_ + text + surffix_; }

    // What the label shows, read back.
    float curFloatNum();

protected:
    std::string TextOf(float number) const override;
    std::string WithAffix(std::string text) const override { return GetTextWithAffix(text); }
    Routine Count(float delay, Callback<> onEnd) override;

private:
    std::string prefix_;
    std::string surffix_;

    TEMPLATE_FIELDS(UIAffixNumber, prefix_, surffix_)
};

}  // namespace Kd521
