// Where the piece lies in a slot of a puzzle card, in games that deal pieces.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class PuzzlePieceOffset : public SceneObjectBase {
public:
    Vec3 offset() const { return offset_; }

private:
    Vec3 offset_{0, 0, 0};

    TEMPLATE_FIELDS(PuzzlePieceOffset, offset_)
};

}  // namespace Kd521
