/*
 * Turns the numbered parameters of a settings row into the choices of its select box.
 */
#include "data/config/ConfigDataManager.h"

namespace Kd521 {

std::vector<std::string> ConfigDataParam::GetListStrParam() const {
    std::vector<std::string> texts;
    if (type() != ConfigItemType::ID::SELECTBOX_STR) return texts;
    constexpr int MOST = 14;
    // Reads param01 to param14 and stops at the first empty one, so texts after a gap are not
    // offered.
    for (int i = 1; i <= MOST; ++i) {
        const std::string text = Get(fmt::format("param{:02}", i));
        if (text.empty()) break;
        texts.push_back(text);
    }
    return texts;
}

std::vector<std::int32_t> ConfigDataParam::GetListNumParam() const {
    std::vector<std::int32_t> numbers;
    if (type() != ConfigItemType::ID::SELECTBOX_NUM) return numbers;
    constexpr std::size_t MOST = 1000;
    const std::int64_t first = Get("param01"), last = Get("param02"), step = Get("param03");
    // Limits 0 and 100 with step 30 give 0, 30, 60, 90; a step of 0 or less gives nothing, as the
    // loop would otherwise not advance towards the limit.
    for (std::int64_t n = first; step > 0 && n <= last && numbers.size() < MOST; n += step) {
        numbers.push_back(static_cast<std::int32_t>(n));
    }
    return numbers;
}

}  // namespace Kd521
