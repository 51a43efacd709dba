// The player's chips, as the server counted them last.
#pragma once

#include <limits>

#include "core/WorkBase.h"
#include "data/store/ActingBuffers.h"

namespace Kd521 {

class WorkChip : public WorkBase, public IFreeAndPurchased, public ActingBuffers {
public:
    std::int64_t max() const { return max_; }  // that a player can have
    std::int64_t Free() const override { return free_; }
    std::int64_t Purchased() const override { return purchased_; }
    std::int64_t Total() const override { return SaturatedSum(free_, purchased_); }
    std::int64_t TotalSubtractedBuffer() const override {
        return SaturatedSum(Total(), -GetTotalActingBuffer());
    }

    // What the player has to spend: in a slot with the spins that the server has not settled yet, and during
    // free spins the amount that the machine shows.
    std::int64_t GetChipInCurrentScene() const;
    bool HasActingBuffer(const std::string& bufferKey) const { return buffers_.contains(bufferKey); }

    // A negative number leaves its part as it was.
    void SetChip(std::int64_t free, std::int64_t purchased) {
        if (free >= 0) free_ = free;
        if (purchased >= 0) purchased_ = purchased;
    }

    void Init() override;
    bool InitByData() override;

private:
    std::int64_t max_ = std::numeric_limits<std::int64_t>::max();
    std::int64_t free_ = 0;
    std::int64_t purchased_ = 0;
};

}  // namespace Kd521
