// When the windows that greet the player in the lobby are due.
#pragma once

#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class WorkLobbyInfoWindow : public PjSystem::WorkBase {
public:
    // Sales go by the terms that the login brings, once there are windows for them.
    void CreateSaleInfoWindowManager(const PjSystem::JsonConverter& schedules) {}
};

}  // namespace Kd521
