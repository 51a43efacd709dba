// Finds the place for a machine's reels in the slot scene, and the positions of its cells, by the shape of
// its grid.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/slot/SlotMachineParam.h"
#include "slot/reels/SymbolPositionGetter.h"

namespace Kd521 {

class SlotLocatorHandler : public SceneObjectBase {
public:
    using Getter = Ref<ISymbolPositionGettable>;

    ObjectRef GetSlotLocator(const SlotMachineParam& machine) const;
    Getter GetSymbolPositionGetter(const SlotMachineParam& machine) const;

    // Any shape without a place of its own gets that of 5 x 3.
    const ObjectRef& GetSlotLocatorForSpecialShape(const std::string& shape) const;
    const ObjectRef& GetSlotLocatorForNormalShape(std::int32_t col, std::int32_t row) const;
    Getter GetSymbolPositonGetterForSpecialShape(const std::string& shape) const;
    Getter GetSymbolPositionGeeterForNormalShape(std::int32_t col, std::int32_t row) const;

private:
    std::string DefaultReel = "DEFAULT";
    ObjectRef slot5x3, slot5x4, slot6x3, slotBattleSlot, slot3_4_5_4_3;
    Ref<SymbolPositionGetterNormalShape> symbol5x3, symbol5x4, symbol6x3, symbolBattleSlot;
    Ref<SymbolPositionGetter3_4_5_4_3> symbol3_4_5_4_3;

    TEMPLATE_FIELDS(SlotLocatorHandler, DefaultReel, slot5x3, slot5x4, slot6x3, slotBattleSlot, slot3_4_5_4_3,
                    symbol5x3, symbol5x4, symbol6x3, symbolBattleSlot, symbol3_4_5_4_3)
};

}  // namespace Kd521
