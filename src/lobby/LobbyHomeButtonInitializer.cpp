/*
 * Picks one of two menus when the scene starts; without lobby data the map counts as no event, so
 * allSlotsMenu_ shows.
 */
#include "lobby/LobbyHomeButtonInitializer.h"

#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(LobbyHomeButtonInitializer)

void LobbyHomeButtonInitializer::OnStart() {
    const bool isEventMap = Work::lobby() && Work::lobby()->isEventMap();
    homeMenu_->SetActive(isEventMap);
    allSlotsMenu_->SetActive(!isEventMap);
}

}  // namespace Kd521
