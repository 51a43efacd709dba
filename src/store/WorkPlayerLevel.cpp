/*
 * Keeps a local and a server copy of the player's experience and level, and ignores server data
 * while the game flag is off. An overwrite sets both copies, while the buffered way moves only the
 * server's.
 */
#include "store/WorkPlayerLevel.h"

#include "data/GameDataManager.h"

namespace Kd521 {

bool WorkPlayerLevel::IsEnablePlayerLevel() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PLAYER_LEVEL);
}

void WorkPlayerLevel::SetServerDataOverwrite(std::int64_t exp, std::int64_t level) {
    if (!IsEnablePlayerLevel()) return;
    localExp_ = serverExp_ = exp;
    localLevel_ = serverLevel_ = level;
}

void WorkPlayerLevel::SetServerDataResistBuffer(std::int64_t exp, std::int64_t level, bool canRegistBuffer) {
    if (!IsEnablePlayerLevel()) return;
    // Gains are measured against the old server values, so this precedes their replacement: level
    // 4 to 6 registers 2.
    if (canRegistBuffer && level > serverLevel_) {
        RegistActingBuffer("exp", exp - serverExp_);
        RegistActingBuffer("level", level - serverLevel_);
    }
    serverExp_ = exp;
    serverLevel_ = level;
}

void WorkPlayerLevel::Init() {
    localExp_ = serverExp_ = 0;
    localLevel_ = serverLevel_ = 1;
}

}  // namespace Kd521
