/*
 * Shows a copy of the window under the object named "CasinoLobby"; if either is missing, a click
 * does nothing.
 */
#include "lobby/StageButton.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace Kd521 {

REGISTER_COMPONENT(StageButton)

void StageButton::OnClick() {
    const ObjectRef lobby = World::current().Find("CasinoLobby");
    if (!lobby || !missionWindow_) return;
    ShowCopy(*missionWindow_, lobby);
}

}  // namespace Kd521
