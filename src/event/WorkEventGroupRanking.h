// The rankings of the running event.
#pragma once

#include <string>
#include "core/WorkBase.h"

namespace Kd521 {

class WorkEventGroupRanking : public PjSystem::WorkBase {
public:
    void SetPlayerFavoriteCard(const std::string& cardID) {}  // on the player's own rows, once there are rows
};

}  // namespace Kd521
