// What all views of a boss write and colour alike.
#pragma once

#include "core/SceneObjects.h"
#include "data/battle/CurrentBossDataParam.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class BossBattleUtil {
public:
    static Color GetGradeColor(BossGradeType::ID grade);
    static std::string GetLevelText(const CurrentBossStatusResponseParam& boss);  // "Level 12"
    // In the colour of the boss's grade. Either label can be missing.
    static void ShowNameAndLevel(const CurrentBossDataParam& boss, const Ref<Label>& name,
                                 const Ref<Label>& level);
    // Bosses that hold a piece of the puzzle show which kind it is. Any of the objects can be missing.
    static void SetActivePieceIcon(const BossDataParam& boss, const ObjectRef& pieceIcon,
                                   const ObjectRef& goldPiece, const ObjectRef& silverPiece,
                                   const ObjectRef& bronzePiece);
};

// Shows its object only in missions that ask for fallen bosses.
class DieIfNotDestroyBossMission : public SceneObjectBase {
protected:
    void OnStart() override { DoIt(); }
    void FrameUpdate() override { DoIt(); }

private:
    void DoIt();
};

}  // namespace Kd521
