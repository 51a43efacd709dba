// The ladder beside some bonus games: a row for each prize, and a cursor at the one that is reached.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

// Not open yet: the rows stay as the template has them, and the cursor is at its goal at once.
class BonusGameRewardTable : public SceneObjectBase {
public:
    // To a place below its parent, in so many seconds.
    Routine MoveCursorCoroutine(Vec3 endPos, float time);

protected:
    virtual void CreateRewardTable() {}

    ObjectRef cursor_;
    engine::RefList<SceneObject> locatorList_;  // the rows, the lowest prize first

    TEMPLATE_FIELDS(BonusGameRewardTable, cursor_)
};

}  // namespace Kd521
