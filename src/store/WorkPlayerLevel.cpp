#include "store/WorkPlayerLevel.h"

#include "data/GameDataManager.h"

namespace Kd521 {

void WorkPlayerLevel::SetServerDataOverwrite(std::int64_t exp, std::int64_t level) {
    if (!GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_PLAYER_LEVEL)) return;
    localExp_ = serverExp_ = exp;
    localLevel_ = serverLevel_ = level;
}

void WorkPlayerLevel::Init() {
    localExp_ = serverExp_ = 0;
    localLevel_ = serverLevel_ = 1;
}

}  // namespace Kd521
