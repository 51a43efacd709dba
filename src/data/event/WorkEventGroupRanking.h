// The rankings of the running event.
#pragma once

#include <functional>
#include <string>

#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class EventGroupRankingResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

class WorkEventGroupRanking : public PjSystem::WorkBase {
public:
    // Does something once there are rows.
    void UpdateRanking(const EventGroupRankingResponse& response, bool canUpdatePlayerScore,
                       std::function<void()> callback = {}) {}
    void AddPlayerTotalPayoutScore(const std::string& lobbyMapID, std::int64_t chips) {}

    void SetPlayerFavoriteCard(const std::string& cardID) {}  // on the player's own rows, once there are rows
};

}  // namespace Kd521
