#include "ui/widget/numbers/UIAffixNumber.h"

#include "core/Culture.h"
#include "core/ImpOperator.h"
#include "core/MsgText.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAffixNumber)

void UIAffixNumber::SetText(TaggedNumber value, float smoothTime, float delay, Callback<> callback) {
    if (value == numTarget_ || (value == numNow_ && !isCounting())) return;
    ChangeTo(value, smoothTime, delay, callback);
}

Routine UIAffixNumber::Count(float delay, Callback<> onEnd) {
    return numType_ == TYPE::FLOAT ? CountEased(delay, std::move(onEnd))
                                   : CountEvenly(delay, std::move(onEnd));
}

// The sign of a percentage stands as the player's language has it.
std::string UIAffixNumber::GetTextWithAffix(std::string text) const {
    return prefix_ + (surffix_ == "%" ? MsgText::PercentText(text) : text + surffix_);
}

// Further decimals are cut off.
std::string UIAffixNumber::TextOf(float number) const {
    const std::int32_t digits = std::max(decimalDigit_, 0);
    const double scale = std::pow(10.0, digits);
    std::string text = fmt::format("{:.{}f}", std::trunc(number * scale) / scale + 0.0, digits);
    if (const auto point = text.find('.'); point != std::string::npos)
        text.replace(point, 1, DeviceCulture().decimal);
    return text;
}

float UIAffixNumber::curFloatNum() {
    std::string text = uiLabel()->text();
    const std::string around = GetTextWithAffix(""), after = around.substr(prefix_.size());
    if (text.starts_with(prefix_)) text.erase(0, prefix_.size());
    if (text.ends_with(after)) text.resize(text.size() - after.size());
    if (const auto point = text.find(DeviceCulture().decimal); point != std::string::npos)
        text.replace(point, DeviceCulture().decimal.size(), ".");
    return ImpOperator::Cast(text);
}

}  // namespace Kd521
