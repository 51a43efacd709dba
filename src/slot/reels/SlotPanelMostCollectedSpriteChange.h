// Machines on which some cells stop as question marks, which then all turn into the symbol that the player
// has most of.
#pragma once

#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelMostCollectedSpriteChange : public SlotPanel {
public:
    using SlotPanel::StartSpin;
    void StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                   std::int32_t reachEndReelNum, bool playSymbolOpen, CellList openSymbolList,
                   std::string openSymbolSpriteName);

protected:
    Routine SymbolChangeCoroutine() override { return ChangeSymbolsCoroutine(openSymbolSpriteName_); }
    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override;

private:
    std::string questionSymbolName_ = "eve01_question";
    std::string openSymbolSpriteName_;

    TEMPLATE_FIELDS(SlotPanelMostCollectedSpriteChange, questionSymbolName_)
};

class SlotPanelRizozaz02 : public SlotPanelMostCollectedSpriteChange {};
class SlotPanelZizoRiv01 : public SlotPanelMostCollectedSpriteChange {};

class SlotPanelDeziridaDoroveva01 : public SlotPanelMostCollectedSpriteChange {
protected:
    std::string symbolChangeClipName() const override { return "gm_mft01_symbolchange"; }
};

}  // namespace Kd521
