// The ranking of the day among players of one group.
#pragma once

#include <functional>
#include <string>

#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class DailyGroupRankingResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

class WorkDailyGroupRanking : public PjSystem::WorkBase {
public:
    // All of it does something once there are rows.
    void Clear() {}
    void AddPlayerTotalPayoutScore(std::int64_t chips) {}
    void UpdateRanking(const DailyGroupRankingResponse& response, bool canUpdatePlayerScore, bool canUpdateUI,
                       std::function<void()> callback = {}, bool canResetUI = false) {}

    void SetPlayerFavoriteCard(const std::string& cardID) {}  // on the player's own row, once there are rows
};

}  // namespace Kd521
