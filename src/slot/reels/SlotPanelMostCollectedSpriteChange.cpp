/*
 * Stops the marked cells of a spin as question marks and keeps the sprite that they turn into.
 * StartSpin stores the cells and the sprite name, and GetSymbolName swaps names while the reels
 * stop.
 */
#include "slot/reels/SlotPanelMostCollectedSpriteChange.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelMostCollectedSpriteChange)
REGISTER_COMPONENT(SlotPanelRizozaz02)
REGISTER_COMPONENT(SlotPanelZizoRiv01)
REGISTER_COMPONENT(SlotPanelDeziridaDoroveva01)

void SlotPanelMostCollectedSpriteChange::StartSpin(std::optional<SlotGrid> symbols, bool isFast,
                                                   std::int32_t reachStartReelNum,
                                                   std::int32_t reachEndReelNum, bool playSymbolOpen,
                                                   CellList openSymbolList,
                                                   std::string openSymbolSpriteName) {
    StartSpin(std::move(symbols), isFast, reachStartReelNum, reachEndReelNum);
    SetReveal(playSymbolOpen, std::move(openSymbolList));
    openSymbolSpriteName_ = std::move(openSymbolSpriteName);
}

std::string SlotPanelMostCollectedSpriteChange::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    // The result's name is taken before the cell is checked, so a question mark uses up the symbol
    // it stands for and the names after it keep their places.
    const auto name = TakeStopSymbol(reelNumber, state);
    if (!name) return GetDummySymbol(reelNumber);
    return IsHiddenStopCell(reelNumber) ? questionSymbolName_ : *name;
}

}  // namespace Kd521
