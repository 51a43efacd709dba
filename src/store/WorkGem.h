// The player's gems: as the server counted them last, and as the client goes on counting.
#pragma once

#include "core/WorkBase.h"
#include "store/ActingBuffers.h"

namespace Kd521 {

class WorkGem : public PjSystem::WorkBase, public ActingBuffers {
public:
    std::int64_t Free() const { return free_; }
    std::int64_t Purchased() const { return purchased_; }
    std::int64_t Total() const { return PjSystem::SaturatedSum(free_, purchased_); }
    std::int64_t TotalSubtractedBuffer() const { return PjSystem::SaturatedSum(num_, -GetTotalActingBuffer()); }

    // The client's own count follows the first time only.
    void SetServerGem(std::int64_t free, std::int64_t purchased) {
        free_ = free;
        purchased_ = purchased;
        if (!isClientGemInited_) InitClientGemWithServerGem();
    }
    void InitClientGemWithServerGem() {
        num_ = Total();
        isClientGemInited_ = true;
    }

    void Init() override {
        num_ = free_ = purchased_ = 0;
        isClientGemInited_ = false;
    }

private:
    std::int64_t num_ = 0;
    bool isClientGemInited_ = false;
    std::int64_t free_ = 0;
    std::int64_t purchased_ = 0;
};

}  // namespace Kd521
