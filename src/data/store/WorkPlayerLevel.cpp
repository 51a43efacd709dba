#include "data/store/WorkPlayerLevel.h"

#include "data/GameDataManager.h"
#include "data/store/PlayerLevelDataManager.h"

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
    if (canRegistBuffer && level > serverLevel_) {
        RegistActingBuffer("exp", exp - serverExp_);
        RegistActingBuffer("level", level - serverLevel_);
    }
    serverExp_ = exp;
    serverLevel_ = level;
}

bool WorkPlayerLevel::IsMaxLevel() const {
    return LevelNum() >= GameDataManager::GetParam(GameParamType::ID::PLAYER_LEVEL_MAX, std::int64_t{1});
}

void WorkPlayerLevel::AddLocalExp(std::int64_t exp) {
    if (IsEnablePlayerLevel() && !IsMaxLevel()) localExp_ = PjSystem::SaturatedSum(localExp_, exp);
}

bool WorkPlayerLevel::IsLocalPlayerLevelUp() const {
    if (!IsEnablePlayerLevel() || IsMaxLevel()) return false;
    const auto next = PlayerLevelDataManager::GetPlayerLevelDataParam(LevelNum() + 1);
    return !next.IsNull() && localExp_.value() >= next.exp();
}

void WorkPlayerLevel::ReleaseExpActingBuffer() {
    ReleaseActingBuffer("exp");
    localExp_ = serverExp_;
}
void WorkPlayerLevel::ReleaseLevelActingBuffer() {
    ReleaseActingBuffer("level");
    localLevel_ = serverLevel_;
}

void WorkPlayerLevel::Init() {
    localExp_ = serverExp_ = 0;
    localLevel_ = serverLevel_ = 1;
}

}  // namespace Kd521
