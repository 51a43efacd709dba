#include "data/lobby/LobbyMapNewSlotListDataManager.h"

namespace Kd521 {

// Of two marks for one stage the later one counts.
void LobbyMapNewSlotListDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    for (const LobbyMapNewSlotSpriteDataParam mark : CastJsonList<LobbyMapNewSlotSpriteDataParam>(json)) {
        dic_.insert_or_assign(KeyOf(mark.name(), mark.stage()), mark);
    }
}

}  // namespace Kd521
