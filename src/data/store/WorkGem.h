// The player's gems: as the server counted them last, and as the client goes on counting.
#pragma once

#include <algorithm>

#include "core/WorkBase.h"
#include "data/store/ActingBuffers.h"

namespace Kd521 {

class WorkGem : public WorkBase, public IFreeAndPurchased, public ActingBuffers {
public:
    std::int64_t Free() const override { return free_; }
    std::int64_t Purchased() const override { return purchased_; }
    std::int64_t Total() const override { return SaturatedSum(free_, purchased_); }
    std::int64_t TotalSubtractedBuffer() const override {
        return SaturatedSum(num_, -GetTotalActingBuffer());
    }

    std::int64_t displayMax() const { return 999'999; }
    std::int64_t displayNum() const { return std::min(TotalSubtractedBuffer(), displayMax()); }

    // Gems are spent here at once; the server hears of it with the purchase.
    bool CanPay(std::int64_t cnt) const { return cnt >= 0 && TotalSubtractedBuffer() >= cnt; }
    bool Pay(std::int64_t cnt) {
        if (!CanPay(cnt)) return false;
        num_ -= cnt;
        return true;
    }
    void Add(std::int64_t addedCnt) { num_ = SaturatedSum(num_, addedCnt); }

    // The client's own count follows the server's the first time only.
    void SetServerGem(std::int64_t free, std::int64_t purchased) {
        free_ = free;
        purchased_ = purchased;
        if (!isClientGemInited_) InitClientGemWithServerGem();
    }
    // To be called when an answer has brought the server's count: an older one lacks what later reports cost.
    void InitClientGemWithServerGem() {
        num_ = Total() - gemsSinceLastPlayUpdate - gemsOfRunningSpin - gemsOnTheirWay;
        isClientGemInited_ = true;
    }

    // What spins have cost of which the server has not heard yet: its count still holds these gems.
    std::int64_t gemsSinceLastPlayUpdate = 0;
    std::int64_t gemsOfRunningSpin = 0;
    std::int64_t gemsOnTheirWay = 0;  // reported or asked for, but not answered yet

    void Init() override {
        num_ = free_ = purchased_ = gemsSinceLastPlayUpdate = gemsOfRunningSpin = gemsOnTheirWay = 0;
        isClientGemInited_ = false;
    }

private:
    std::int64_t num_ = 0;
    bool isClientGemInited_ = false;
    std::int64_t free_ = 0;
    std::int64_t purchased_ = 0;
};

}  // namespace Kd521
