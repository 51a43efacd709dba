// The ranking of the day among players of one group.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "engine/Callback.h"

namespace Kd521 {

class DailyGroupRankingResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

struct WorkRankUser {
    std::int32_t rank = 0;
};

class WorkDailyGroupRanking : public PjSystem::WorkBase {
public:
    // All of it does something once there are rows.
    void Clear() {}
    void AddPlayerTotalPayoutScore(std::int64_t chips) {}
    void UpdateRanking(const DailyGroupRankingResponse& response, bool canUpdatePlayerScore, bool canUpdateUI,
                       std::function<void()> callback = {}, bool canResetUI = false) {}

    // Asks for a ranking that has ended, and tells whether it is there, once it can be shown.
    void RankUpdateFromRankingID(const engine::Callback<bool>& callback, std::int32_t rankingID) {
        callback(false);
    }
    const std::optional<WorkRankUser>& workRankPlayer() const {
        return workRankPlayer_;
    }  // none without a rank

    void SetPlayerFavoriteCard(const std::string& cardID) {}  // on the player's own row, once there are rows

private:
    std::optional<WorkRankUser> workRankPlayer_;
};

}  // namespace Kd521
