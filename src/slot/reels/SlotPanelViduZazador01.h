// A machine on which horses run across the rows: where they pass, hidden wilds turn up out of their dust.
#pragma once

#include "slot/reels/SlotPanel.h"

namespace Kd521 {

class SlotPanelViduZazador01 : public SlotPanel {
public:
    void SetSmokeRunSpeed(float speed) { smokeRunSpeed_ = speed; }

    using SlotPanel::SymbolChangeEffect;
    void SymbolChangeEffect(const CellList& cells) override;
    void StopSymbolChangeEffect() override {}
    void EndSymbolChangeEffect() override;

protected:
    std::string symbolChangeClipName() const override { return "wrs01_symbolSmoke_01_smokeRun"; }
    Routine SymbolChangeCoroutine() override;
    std::string GetSymbolName(std::int32_t reelNumber, ReelState state) override;

    void OnStart() override;
    void OnRemove() override;

    RefList<SceneObject> smokeRunLocatorList_;  // one for each row

private:
    std::int32_t smokeRunBasisOffset_ = 100;  // from the dust to where it uncovers symbols
    float smokeRunSpeed_ = 1;
    Dictionary<std::int32_t, ObjectRef> symbolChangeEffectDic_;  // by row
    ObjectRef breakSymbolParticle_;

    TEMPLATE_FIELDS(SlotPanelViduZazador01, smokeRunLocatorList_, smokeRunBasisOffset_)
};

}  // namespace Kd521
