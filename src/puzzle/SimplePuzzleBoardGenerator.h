// Puts a small board into its place, which shows the pieces that somebody has of a sheet.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Fields.h"

namespace Kd521 {

class SimplePuzzleBoardGenerator : public SceneObjectBase {
public:
    // Nothing happens without a sheet or a record.
    void Generate(const SlotPuzzleDataParam& puzzle, const PuzzleProgressParam& progress);

private:
    ObjectRef simplePuzzleBoard_;  // what is copied
    ObjectRef locator_;

    TEMPLATE_FIELDS(SimplePuzzleBoardGenerator, simplePuzzleBoard_, locator_)
};

}  // namespace Kd521
