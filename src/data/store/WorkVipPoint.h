// The player's VIP points.
#pragma once

#include "core/WorkBase.h"
#include "data/store/ActingBuffers.h"

namespace Kd521 {

// Keeps free and purchased points apart and saturates their sums. Buffers change neither part:
// they are subtracted in TotalSubtractedBuffer(), so points not yet presented can already be in
// Total().
class WorkVipPoint : public WorkBase, public IFreeAndPurchased, public ActingBuffers {
public:
    std::int64_t Free() const override { return free_; }
    std::int64_t Purchased() const override { return purchased_; }
    std::int64_t Total() const override { return SaturatedSum(free_, purchased_); }
    std::int64_t TotalSubtractedBuffer() const override {
        return SaturatedSum(Total(), -GetTotalActingBuffer());
    }

    // Points are never taken away: a part of 0 stays as it was.
    void SetVipPoint(std::int64_t freeVip, std::int64_t vip) {
        if (freeVip > 0) free_ = freeVip;
        if (vip > 0) purchased_ = vip;
    }
    void AddForPlayerLevelUp(std::int64_t addPoint) { free_ = SaturatedSum(free_, addPoint); }
    // A buffer of 0 is dropped, so a reward without points registers nothing; other values,
    // negative ones too, are passed on.
    void RegistActingBuffer(const std::string& bufferKey, std::int64_t buffer) override {
        if (buffer != 0) ActingBuffers::RegistActingBuffer(bufferKey, buffer);
    }

    void Init() override {
        free_ = purchased_ = 0;
        buffers_.clear();
    }

private:
    std::int64_t free_ = 0;
    std::int64_t purchased_ = 0;
};

}  // namespace Kd521
