// Reels on which the covered cells are stars: lines join them from left to right before they open.
#pragma once

#include "slot/reels/SlotPanelMostCollectedSpriteChange.h"

namespace Kd521 {

class SlotPanelLordSky02 : public SlotPanelMostCollectedSpriteChange {
public:
    using SlotPanel::SymbolChangeEffect;
    void SymbolChangeEffect(const CellList& cells) override;
    void StopSymbolChangeEffect() override;
    void EndSymbolChangeEffect() override;

protected:
    void SetSymbolChangeEffectTime() override { changeEffectTime_ = 2 * joinTime_; }

private:
    Routine JoinStarsCoroutine(CellList cells);
    void AddLine(Vec3 from, Vec3 to);
    void RemoveLines();
    Vec3 StarPosition(std::int32_t cell);  // in the coordinates of the lines

    ObjectRef lineForm_;     // leads to the right
    float joinTime_ = 0.5F;  // seconds until the stars open
    RefList<SceneObject> lines_;
    RoutineHandle joining_;

    TEMPLATE_FIELDS(SlotPanelLordSky02, lineForm_, joinTime_)
};

}  // namespace Kd521
