// The player of this device. Chips, experience and levels come from the classes that keep them.
#pragma once

#include "data/player/AbstractPlayerData.h"

namespace Kd521 {

class WorkPlayer : public AbstractPlayerData {
public:
    std::int64_t playerLevel() const override;
    std::int64_t exp() const override;
    std::int64_t chip() const override;
    std::int64_t freeChip() const override;
    std::int64_t purchasedChip() const override;
    std::int32_t vipLevel() const override;
    std::int64_t vipExp() const override;
    std::int64_t lastLoginTime() const override;  // now, in Unix milliseconds

    void SetChip(std::int64_t free, std::int64_t purchased) override;

    std::int64_t loginCount() const { return loginCount_; }
    std::int64_t accountCreatedTime() const;  // UTC ticks
    std::int32_t latestLobbyIndex() const;    // the furthest lobby stage for the player's level

    // Numbers of 0 and less change nothing.
    void SetLoginCount(std::int64_t count) {
        if (count > 0) loginCount_ = count;
    }
    void SetCreated(std::int64_t unixMilliseconds) {
        if (unixMilliseconds > 0) created_ = unixMilliseconds;
    }

    // The user's record has these times, but nothing in the game needs them.
    void SetLastTimeBonus(std::int64_t time) {}
    void SetFreeChipsTimeStamp(std::int64_t time) {}

private:
    std::int64_t loginCount_ = 0;
    std::int64_t created_ = 0;  // Unix milliseconds
};

}  // namespace Kd521
