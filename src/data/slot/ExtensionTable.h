// Ten prices: for the first purchase, the second one and so on. All later ones cost what the tenth does.
#pragma once

#include <array>

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

template <class Row>
class ExtensionTable {
public:
    Row Get(std::int32_t extensionCount) const {
        return IsInside(extensionCount) ? rows_[static_cast<std::size_t>(extensionCount)] : rows_.back();
    }

    // Of several rows with the same count the last one counts.
    void Add(const JsonList<Row>& rows) {
        for (const Row row : rows) {
            if (IsInside(row.extensionCount())) rows_[static_cast<std::size_t>(row.extensionCount())] = row;
        }
    }

private:
    bool IsInside(std::int32_t count) const { return count >= 0 && count < std::ssize(rows_); }

    std::array<Row, 10> rows_;
};

}  // namespace Kd521
