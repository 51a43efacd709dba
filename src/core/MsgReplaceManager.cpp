/*
 * Fills a message with the texts of other messages: Replace pairs each value with the rule at the
 * same index, converts it and hands the results to MsgText::ReplaceName. Values or rules without a
 * partner are ignored.
 */
#include "core/MsgReplaceManager.h"

#include <algorithm>

#include "core/MsgText.h"

namespace Kd521 {

std::string MsgReplaceManager::Replace(std::string_view id, const std::vector<std::string>& values,
                                       const std::vector<MsgReplaceRuleType::ID>& rules) {
    const std::string text = Convert_MsgText(id);
    if (!instance() || text.empty()) return {};
    auto& params = instance()->replaceParams;
    params.clear();  // of the message before
    for (std::size_t i = 0; i < std::min(values.size(), rules.size()); ++i) {
        // An empty result takes no place, so later ones move up: after a value under
        // REPLACE_TYPE_ITEM_NAME, one under REPLACE_TYPE_MSG_DATA becomes the first parameter.
        if (std::string name = Convert(values[i], rules[i]); !name.empty()) params.push_back(std::move(name));
    }
    return MsgText::ReplaceName(text, params);
}

std::string MsgReplaceManager::Convert(std::string_view value, MsgReplaceRuleType::ID rule) {
    return rule == MsgReplaceRuleType::ID::REPLACE_TYPE_MSG_DATA ? Convert_MsgText(value) : std::string();
}

std::string MsgReplaceManager::Convert_MsgText(std::string_view value) {
    return MsgText::GetText(value);
}

std::string MsgReplaceManager::GetPrice(const JsonDictionary& product) {
    return MsgText::GetCurrencyUSD(product.Get("priceUSD"), false);
}

}  // namespace Kd521
