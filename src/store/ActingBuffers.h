// Amounts that the player has been given but must not see yet: the effect that brings them is still to come.
#pragma once

#include <cstdint>
#include <string>
#include "core/Dictionary.h"
#include "core/Numbers.h"

namespace Kd521 {

class ActingBuffers {
public:
    void RegistActingBuffer(const std::string& bufferKey, std::int64_t buffer) {
        std::int64_t& known = buffers_[bufferKey];
        known = PjSystem::SaturatedSum(known, buffer);
    }
    std::int64_t GetActingBuffer(const std::string& bufferKey) const {
        const auto found = buffers_.find(bufferKey);
        return found == buffers_.end() ? 0 : found->second;
    }
    bool ReleaseActingBuffer(const std::string& bufferKey) { return buffers_.erase(bufferKey) != 0; }
    std::int64_t GetTotalActingBuffer() const {
        std::int64_t total = 0;
        for (const auto& [key, buffer] : buffers_) total = PjSystem::SaturatedSum(total, buffer);
        return total;
    }

protected:
    PjSystem::Dictionary<std::string, std::int64_t> buffers_;
};

}  // namespace Kd521
