// Machines that stop with false symbols among those of the result. Throwing stars break them, and everything
// above falls into place.
#pragma once

#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelTorvaneNinja01 : public SlotPanel {
public:
    using SlotPanel::StartSpin;
    // Takes the result, the cells of the false symbols, and the grid that the player sees with them.
    void StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                   std::int32_t reachEndReelNum, bool playSymbolOpen, CellList dummySymbolList,
                   const SlotGrid& dummyResultList);

protected:
    using SlotPanel::StopSpin;
    void StopSpin(const SpriteNames& symbols) override;
    void SymbolChange() override;
    Routine SymbolChangeCoroutine() override;
    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override;

    // The two halves of the reveal.
    virtual Routine ThrowStarsCoroutine();
    Routine BreakSymbolsCoroutine();

    ObjectRef throwingStar_;
    float afterThrowStarWaitTime_ = 0.3F;

private:
    std::vector<std::int32_t> leftSymbolNumList_;  // for each reel the rows that are still to come in
    Vec3 symbolMoveAcceleration_{0, -3000, 0};
    ObjectRef breakSymbolParticle_;

    TEMPLATE_FIELDS(SlotPanelTorvaneNinja01, throwingStar_, afterThrowStarWaitTime_, symbolMoveAcceleration_,
                    breakSymbolParticle_)
};

// Throws all stars at once.
class SlotPanelZiriZeroda01 : public SlotPanelTorvaneNinja01 {
protected:
    Routine ThrowStarsCoroutine() override;
};

}  // namespace Kd521
