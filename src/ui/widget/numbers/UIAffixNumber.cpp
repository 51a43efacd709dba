/*
 * Runs a counting number with a prefix and a suffix. SetText drops values that change nothing and
 * hands the others to ChangeTo; Count then picks the eased or the even way by the type of the
 * number.
 */
#include "ui/widget/numbers/UIAffixNumber.h"

#include "core/ImpOperator.h"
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

// Writes `decimalDigit_` decimals. Further ones are cut off, not rounded.
std::string UIAffixNumber::TextOf(float number) const {
    const std::int32_t digits = std::max(decimalDigit_, 0);
    const double scale = std::pow(10.0, digits);
    // Adding 0.0 turns a negative zero into a plain one: -0.004 with two decimals gives 0.00, not
    // -0.00.
    return fmt::format("{:.{}f}", std::trunc(number * scale) / scale + 0.0, digits);
}

float UIAffixNumber::curFloatNum() {
    std::string_view text = uiLabel()->text();
    if (text.starts_with(prefix_)) text.remove_prefix(prefix_.size());
    if (text.ends_with(surffix_)) text.remove_suffix(surffix_.size());
    return ImpOperator::Cast(text);
}

}  // namespace Kd521
