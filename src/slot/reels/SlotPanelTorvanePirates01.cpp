/*
 * While canCurPlaySymbolChange_ is set, gives a wild that is due to stop the name HideInBlackList
 * returns for it; other stop symbols keep their own.
 */
#include "slot/reels/SlotPanelTorvanePirates01.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelTorvanePirates01)

std::string SlotPanelTorvanePirates01::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    const auto name = TakeStopSymbol(reelNumber, state);
    if (!name) return GetDummySymbol(reelNumber);
    return canCurPlaySymbolChange_ && IsWild(*name) ? HideInBlackList(reelNumber, *name) : *name;
}

}  // namespace Kd521
