/*
 * Resets the chip counts and leaves their maximum practically unlimited until the game data
 * supplies one.
 */
#include "store/WorkChip.h"

#include "data/GameDataManager.h"

namespace Kd521 {

void WorkChip::Init() {
    max_ = std::numeric_limits<std::int64_t>::max();
    free_ = purchased_ = 0;
}

bool WorkChip::InitByData() {
    // Without complete data, max_ stays as it was.
    if (!GameDataManager::IsComplete()) return false;
    max_ = GameDataManager::GetParam(GameParamType::ID::CHIPS_MAX, std::int64_t{999'999'999'999'999'999});
    return true;
}

}  // namespace Kd521
