// A machine whose wilds stop under other symbols, until all of them turn up.
#include "engine/FieldReader.h"
#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelTorvanePirates01 : public SlotPanel {
protected:
    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override {
        const auto name = TakeStopSymbol(reelNumber, state);
        if (!name) return GetDummySymbol(reelNumber);
        return canCurPlaySymbolChange_ && IsWild(*name) ? HideInBlackList(reelNumber, *name) : *name;
    }

    TEMPLATE_FIELDS(SlotPanelTorvanePirates01)
};
REGISTER_COMPONENT(SlotPanelTorvanePirates01)

}  // namespace Kd521
