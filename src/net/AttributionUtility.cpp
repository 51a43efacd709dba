#include "net/AttributionUtility.h"

#include "core/CipherManager.h"
#include "net/GameHooks.h"

namespace Kd521 {

void AttributionUtility::Track(AttributionEvent event) {
    event.transactionID = PjSystem::CipherManager::GUID();
    std::erase(event.transactionID, '-');
    gameHooks.trackEvent(event);
}

}  // namespace Kd521
