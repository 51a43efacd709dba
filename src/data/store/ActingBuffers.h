// What the wallets share: a free and a purchased part, and amounts that the player has been given but must
// not see yet, since the effect that brings them is still to come.
#pragma once

#include <cstdint>
#include <string>

#include "core/Dictionary.h"
#include "core/Numbers.h"

namespace Kd521 {

class IFreeAndPurchased {
public:
    virtual ~IFreeAndPurchased() = default;

    virtual std::int64_t Free() const = 0;
    virtual std::int64_t Purchased() const = 0;
    virtual std::int64_t Total() const = 0;                  // as the server said last
    virtual std::int64_t TotalSubtractedBuffer() const = 0;  // as screens show it
};

class IBufferable {
public:
    virtual ~IBufferable() = default;

    virtual std::int64_t GetTotalActingBuffer() const = 0;
    virtual std::int64_t GetActingBuffer(const std::string& bufferKey) const = 0;  // 0 when there is none
    virtual void RegistActingBuffer(const std::string& bufferKey, std::int64_t buffer) = 0;
    virtual bool ReleaseActingBuffer(const std::string& bufferKey) = 0;  // whether there was one
};

// An answer that grants something is applied like this, all in one frame:
//
//     const std::int64_t before = chip->Total();
//     chip->SetChip(answer.free(), answer.purchased());
//     chip->RegistActingBuffer(WINDOW_NAME, chip->Total() - before);
//
// The display goes on showing the old amount until the window releases its buffer.
class ActingBuffers : public IBufferable {
public:
    void RegistActingBuffer(const std::string& bufferKey, std::int64_t buffer) override {
        std::int64_t& known = buffers_[bufferKey];
        known = SaturatedSum(known, buffer);
    }
    std::int64_t GetActingBuffer(const std::string& bufferKey) const override {
        const auto found = buffers_.find(bufferKey);
        return found == buffers_.end() ? 0 : found->second;
    }
    bool ReleaseActingBuffer(const std::string& bufferKey) override { return buffers_.erase(bufferKey) != 0; }
    std::int64_t GetTotalActingBuffer() const override {
        std::int64_t total = 0;
        for (const auto& [key, buffer] : buffers_) total = SaturatedSum(total, buffer);
        return total;
    }

protected:
    Dictionary<std::string, std::int64_t> buffers_;
};

}  // namespace Kd521
