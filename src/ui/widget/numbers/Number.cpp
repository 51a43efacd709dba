#include "ui/widget/numbers/Number.h"

#include "engine/FieldReader.h"
#include "ui/widget/numbers/NumberFormat.h"

namespace Kd384varn {

REGISTER_COMPONENT(Number)

void Number::SetText(TaggedNumber value, float smoothTime) {
    // The number from which a count has set out is not the one that is shown.
    if (value == numNow_ && !isCounting()) return;
    ChangeTo(value, smoothTime, 0, {});
}

std::string Number::TextOf(float number) const {
    return FormatNumber(number, format_);
}

}  // namespace Kd384varn
