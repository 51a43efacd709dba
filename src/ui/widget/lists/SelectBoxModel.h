// The options of a select box, and the one that is chosen.
#pragma once

#include <string>
#include <vector>

#include "core/JsonConverter.h"

namespace Kd521 {

// Steps through a list of texts one at a time and stops at both ends instead of wrapping round.
// Reading checks the index against the list, stepping clamps it.
class SelectBoxDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, selectData)  // the text that is shown
};

class SelectBoxModel {
public:
    // `startIndex` is stored as given; while it lies outside the list, the current entry is empty.
    SelectBoxModel(const std::vector<std::string>& texts, std::int32_t startIndex) : curIndex_(startIndex) {
        for (const std::string& text : texts) selectBoxDataList_.emplace_back().set_selectData(text);
    }

    std::int32_t curIndex() const { return curIndex_; }
    SelectBoxDataParam curSelectBoxDataParam() const {  // empty when the index is outside the list
        const bool isInside = curIndex_ >= 0 && curIndex_ <= last();
        return isInside ? selectBoxDataList_[static_cast<std::size_t>(curIndex_)] : SelectBoxDataParam();
    }

    void IncreaseIndex() { MoveTo(curIndex_ + 1); }
    void DecreaseIndex() { MoveTo(curIndex_ - 1); }
    bool CanIncrease() const { return curIndex_ < last(); }
    bool CanDecrease() const { return curIndex_ > 0; }
    void SetLowestIndex() { curIndex_ = 0; }
    void SetHighestIndex() { curIndex_ = last(); }

private:
    std::int32_t last() const { return static_cast<std::int32_t>(selectBoxDataList_.size()) - 1; }
    // With three texts, a step from 2 asks for 3 and stays at 2. In an empty list `last()` is -1,
    // and the outer max makes the index 0.
    void MoveTo(std::int32_t index) { curIndex_ = std::max(std::min(index, last()), 0); }

    std::vector<SelectBoxDataParam> selectBoxDataList_;
    std::int32_t curIndex_;
};

}  // namespace Kd521
