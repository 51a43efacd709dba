// A machine whose centre reel can turn wild as a whole: a wild grows over it from a symbol, and fire strikes
// the hidden wilds on the other reels.
#pragma once

#include "slot/reels/ExpandWildEffect.h"
#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelROrevirIze01 : public SlotPanel {
public:
    void Init(const std::string& reelName, const SlotMachineParam& machine,
              const std::vector<std::string>& emphasisList,
              const std::vector<std::string>& symbolChangeBlackList, bool playSymbolChange) override;

    using SlotPanel::StartSpin;
    // Takes the result, the cells of its hidden wilds, and the grid that the player sees before they show.
    void StartSpin(std::optional<SlotGrid> symbols, bool isFast, std::int32_t reachStartReelNum,
                   std::int32_t reachEndReelNum, bool playSymbolOpen, CellList dummySymbolList,
                   SlotGrid dummyResultList);

    void SymbolAnimation(const CellList& cells, bool useFacebookIcon) override;
    void EndSymbolChangeEffect() override;

protected:
    static constexpr std::int32_t CenterReelIndex = 2;

    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override;
    void SetSymbolChangeEffectTime() override;
    void SymbolChange() override;

    // --- the steps of the reveal ---
    Task<void> SymbolChangeAsync();
    ObjectRef PlayFireParticleEffect();
    // Changes each of these cells after its delay, in milliseconds. Ends when everything has burnt out.
    Task<void> PlaySymbolChangeEffectsWithoutCenterReelAsync(std::vector<std::int32_t> delayList,
                                                             CellList changeSymbolList);
    Task<void> DelaySymbolChangeAsync(std::int32_t cellIndex, std::int32_t delay);

private:
    std::string WildSprite(const char* ending) const { return param_.basic().slotShortName() + ending; }

    Ref<ExpandWildEffect> expandWildEffect;
    ObjectRef fireParticle;
    ObjectRef symbolChangeAnimation;  // the fire ball, whose clip is as long as a change takes
    SlotGrid dummyResultList;
    ObjectRef createdFire;
    std::int32_t expandWildCellIndex = -1;  // where the wild begins

    TEMPLATE_FIELDS(SlotPanelROrevirIze01, expandWildEffect, fireParticle, symbolChangeAnimation)
};

}  // namespace Kd521
