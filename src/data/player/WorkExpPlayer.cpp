/*
 * Ties the player's level to the rank table, once that and the game data are loaded.
 */
#include "data/player/WorkExpPlayer.h"

#include "data/GameDataManager.h"
#include "data/player/RankDataManager.h"

namespace Kd521 {

bool WorkExpPlayer::InitByData() {
    if (!GameDataManager::IsComplete() || !RankDataManager::IsComplete()) return false;
    const std::int32_t levelMax =
        std::min({GameDataManager::GetParam(GameParamType::ID::LEVEL_CAP),
                  GameDataManager::GetParam(GameParamType::ID::RANK_MAX), RankDataManager::GetRankMax()});
    // Experience stops counting at the need of the top level.
    SetLimits(levelMax, GetExp(levelMax));
    return true;
}

std::int32_t WorkExpPlayer::GetLevel(std::int64_t exp) const {
    // Searches downwards from the top level, or from 1 while no limits are set.
    std::int32_t level = std::max(levelMax(), 1);
    while (level > 1 && exp < GetExp(level)) --level;
    return level;
}

std::int64_t WorkExpPlayer::GetExp(std::int32_t level) const {
    return RankDataManager::GetRankNeedExp(level);
}

}  // namespace Kd521
