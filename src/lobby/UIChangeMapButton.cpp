/*
 * Takes the player back to the main lobby when the template sets backToLobby_, and otherwise to
 * the map of the valid stage event. Without an event, or when its map is the current one, a click
 * does nothing.
 */
#include "lobby/UIChangeMapButton.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChangeMapButton)

void UIChangeMapButton::OnClickButton() {
    if (backToLobby_) return Work::lobby()->BackToMainLobby();
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    if (event.isEmpty() || event.eventID() == Work::lobby()->lobbyMapID()) return;
    Work::lobby()->ChangeLobbyType(event.eventID(), LobbyUtil::GetNextLobbyType(event.eventID()));
}

}  // namespace Kd521
