// Items that the player can pile up, by item id.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class WorkStackItemList : public PjSystem::WorkBase {
public:
    // In place of all that were there; none changes nothing.
    void SetStackItems(const PjSystem::JsonConverter& json) {
        if (!json) return;
        items_.clear();
        for (const auto& [id, value] : json) items_[id] = json.Get(id);
    }
    std::int64_t GetCount(const std::string& id) const {
        const auto found = items_.find(id);
        return found == items_.end() ? 0 : found->second;
    }

    void Init() override { items_.clear(); }

private:
    PjSystem::Dictionary<std::string, std::int64_t> items_;
};

}  // namespace Kd521
