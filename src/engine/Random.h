// Random numbers: one source for the game, which a seed makes repeatable, and bytes that nobody can guess.
#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace engine {

// Gives the same numbers for the same seed on every machine and in every build.
class Random {
public:
    Random();  // with a random seed
    explicit Random(std::int32_t seed) { Seed(seed); }

    void Seed(std::int32_t seed);

    std::uint32_t Next();
    // From `low` up to, but without, `high`; `low` when there is nothing between them.
    std::int32_t Range(std::int32_t low, std::int32_t high);
    // Both ends included.
    float Range(float low, float high);

private:
    std::uint64_t state_;
};

// For keys, tokens and whatever else must not be guessed.
void FillSecurely(std::span<std::uint8_t> bytes);
// 32 hexadecimal digits that nobody has drawn before.
std::string RandomId();

}  // namespace engine
