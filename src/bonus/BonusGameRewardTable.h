// The ladder beside some bonus games: a row for each prize, and a cursor at the one that is reached.
//
// Its rows are the objects "ScoreFrame01", "ScoreFrame02" and so on, each with a "Label"; they stand for the
// score names "NORMAL01", "NORMAL02" and so on.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

class BonusGameRewardTable : public SceneObjectBase {
public:
    // Moves the cursor to a place below its parent, in `time` seconds.
    Routine MoveCursorCoroutine(Vec3 endPos, float time);

protected:
    void OnCreate() override;
    void OnStart() override;
    virtual void CreateRewardTable();

    ObjectRef cursor_;
    RefList<SceneObject> locatorList_;  // the rows, the lowest prize first

    TEMPLATE_FIELDS(BonusGameRewardTable, cursor_)
};

}  // namespace Kd521
