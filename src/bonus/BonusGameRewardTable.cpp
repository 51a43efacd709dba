#include "bonus/BonusGameRewardTable.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGameRewardTable)

Routine BonusGameRewardTable::MoveCursorCoroutine(Vec3 endPos, float time) {
    if (cursor_) cursor_->SetPosition(endPos);
    co_return;
}

}  // namespace Kd521
