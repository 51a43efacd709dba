/*
 * Opens the guide to a machine unless the game flag is off, the player's flag for that slot is
 * set, or it is a battle slot.
 */
#include "mission/ScenarioAsyncSlotFirstPlay.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/slot/SlotUtil.h"
#include "ui/dialog/UISlotGuideWindow.h"

namespace Kd521 {

bool ScenarioAsyncSlotFirstPlay::IsValid() const {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DISPLAY_SLOT_FIRST_PLAY_GUIDE) &&
           !Work::flag()->GetFlag(SlotUtil::GetSlotFirstPlayFlag(machine_.slotID())) &&
           !machine_.basic().isBattleSlot();
}

Task<void> ScenarioAsyncSlotFirstPlay::PlayScenarioAsync() const {
    // Asks again itself, so a second call finds the flag set and opens nothing.
    if (!IsValid()) return {};
    Work::flag()->SetFlag(SlotUtil::GetSlotFirstPlayFlag(machine_.slotID()), true);
    return UISlotGuideWindow::CreateUIAsync(machine_.basic().slotName());
}

}  // namespace Kd521
