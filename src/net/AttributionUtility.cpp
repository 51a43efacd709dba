#include "net/AttributionUtility.h"

#include "core/CipherManager.h"
#include "engine/Game.h"

namespace Kd521 {

void AttributionUtility::Track(engine::AttributionEvent event) {
    event.transactionID = PjSystem::CipherManager::GUID();
    std::erase(event.transactionID, '-');
    engine::Game::current().devices().attribution->Track(event);
}

}  // namespace Kd521
