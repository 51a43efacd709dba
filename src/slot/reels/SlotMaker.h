// Puts the reels of the player's machine into the slot scene when it starts, as the object "Slot".
#pragma once

#include "engine/Task.h"
#include "slot/reels/SlotLocatorHandler.h"

namespace Kd521 {

class SlotMaker : public SceneObjectBase {
public:
    static constexpr const char* ObjectName = "Slot";

    // None when that template is not loaded.
    ObjectRef CreateSlot(const std::string& path, const ObjectRef& locator) const;

protected:
    void OnStart() override;

private:
    void CreateBattleSlot(const std::string& own, const ObjectRef& locator) const;
    Task<void> CreateRemoteSlotAsync(std::string slotName, ObjectRef locator);
    Task<void> LeaveAsync();

    std::string DefaultReel = "DEFAULT";
    std::string BattleSlotPath = "Scene/Casino000/Prefab/Slot/BossBattle/Reel/BattleSlotReel.prefab";
    Ref<SlotLocatorHandler> locatorHandler;

    TEMPLATE_FIELDS(SlotMaker, DefaultReel, BattleSlotPath, locatorHandler)
};

}  // namespace Kd521
