// The ranking of the day among players of one group.
#pragma once

#include <string>
#include "core/WorkBase.h"

namespace Kd521 {

class WorkDailyGroupRanking : public PjSystem::WorkBase {
public:
    void SetPlayerFavoriteCard(const std::string& cardID) {}  // on the player's own row, once there are rows
};

}  // namespace Kd521
