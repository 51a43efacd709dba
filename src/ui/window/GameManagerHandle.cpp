/*
 * Registers the components of a slot scene and holds the set-up of one control. That set-up needs
 * both managers, and an early return leaves isInitFinish_ false.
 */
#include "ui/window/GameManagerHandle.h"

#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "engine/FieldReader.h"
#include "ui/window/ControlManager.h"

namespace Kd384varn {

REGISTER_COMPONENT(ControlGame2D)
REGISTER_COMPONENT(Control2DFafnir01)
REGISTER_COMPONENT(GameSlotManager)

void Control2DFafnir01::UIInit() {
    const auto& flags = Work::flag();
    if (!GameSlotManager::instance() || !ControlManager::instance()) return;
    // Without flags the set-up goes on, as if the flag were not set.
    if (flags && flags->GetFlag(UserFlagID::ID::USER_FLAG_TUT_P_TUTO_02_FIRST_PLAY)) return;
    ControlManager::instance()->FindObjWithTag();
    isInitFinish_ = true;
}

}  // namespace Kd384varn
