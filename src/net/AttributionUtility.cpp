/*
 * Stamps an event with a fresh GUID, stripped of its dashes, and hands it to the attribution
 * device.
 */
#include "net/AttributionUtility.h"

#include "core/CipherManager.h"
#include "engine/Game.h"

namespace Kd521 {

void AttributionUtility::Track(AttributionEvent event) {
    event.transactionID = CipherManager::GUID();
    std::erase(event.transactionID, '-');
    Game::current().devices().attribution->Track(event);
}

}  // namespace Kd521
