// What the windows of a sheet have in common: signs of its grade beside the title, and how many traps guard
// its pieces.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class PuzzleProgressWindowCommonParts : public SceneObjectBase {
public:
    static constexpr std::int32_t BRONZE_TRAP_MAX = PuzzleTraps::BRONZE_MAX;

    void SetPuzzle(const SlotPuzzleDataParam& puzzle, const PuzzleProgressParam& progress);

protected:
    void Reset() override;
    void FrameUpdate() override;

private:
    void InitTrapArea();
    void UpdateTrapLabels();
    void InitTitlePieces();

    Ref<Sprite> leftTitlePiece_, rightTitlePiece_;
    ObjectRef normalTrapArea_;
    Ref<Label> normalBronzeTrapCountLabel_, goldTrapCountLabel_, goldTrapConsumeGemLabel_;
    ObjectRef safe_;            // says that a complete sheet needs no traps
    ObjectRef bronzeTrapOnly_;  // in place of the usual area while gold traps cannot be set yet
    Ref<Label> onlyBronzeTrapCountLabel_;
    SlotPuzzleDataParam puzzle_{nullptr};
    PuzzleProgressParam progress_{nullptr};

    TEMPLATE_FIELDS(PuzzleProgressWindowCommonParts, leftTitlePiece_, rightTitlePiece_, normalTrapArea_,
                    normalBronzeTrapCountLabel_, goldTrapCountLabel_, goldTrapConsumeGemLabel_, safe_,
                    bronzeTrapOnly_, onlyBronzeTrapCountLabel_)
};

}  // namespace Kd521
