#include "engine/Random.h"

#include <openssl/rand.h>

#include "engine/Log.h"

namespace engine {

Random::Random() {
    std::uint8_t bytes[4];
    FillSecurely(bytes);
    Seed(
        static_cast<std::int32_t>(bytes[0] | bytes[1] << 8 | bytes[2] << 16 | std::uint32_t{bytes[3]} << 24));
}

void Random::Seed(std::int32_t seed) {
    state_ = static_cast<std::uint32_t>(seed);
}

// SplitMix64, whose upper half is taken: each seed starts a sequence of its own, also 0 and neighbours.
std::uint32_t Random::Next() {
    state_ += 0x9E3779B97F4A7C15;
    std::uint64_t value = state_;
    value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
    value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
    return static_cast<std::uint32_t>((value ^ (value >> 31)) >> 32);
}

std::int32_t Random::Range(std::int32_t low, std::int32_t high) {
    if (high <= low) return low;
    const auto count = static_cast<std::uint64_t>(std::int64_t{high} - low);
    // The bias is below count / 2^32: no player sees it, and each draw costs one number.
    return static_cast<std::int32_t>(low + static_cast<std::int64_t>(Next() * count >> 32));
}

float Random::Range(float low, float high) {
    return static_cast<float>(low + (double{high} - low) * Next() / 0xFFFFFFFF);
}

void FillSecurely(std::span<std::uint8_t> bytes) {
    if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1) {
        throw StateError("no secure random numbers to be had");
    }
}

std::string RandomId() {
    std::uint8_t bytes[16];
    FillSecurely(bytes);
    std::string id;
    for (const std::uint8_t byte : bytes) id += fmt::format("{:02x}", byte);
    return id;
}

}  // namespace engine
