// Who an opponent is: a face and a first name. Both windows that show one fill the same widgets.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/puzzle/PuzzleBattleTargetUserParam.h"
#include "engine/ui/Sprite.h"
#include "social/UIFacebookIcon.h"

namespace Kd521 {

struct UIPuzzleTargetProfile {
    static constexpr std::int32_t ICON_SIZE = 148;

    // An opponent who is no real player gets any of the faces, and keeps it.
    static void Show(PuzzleBattleTargetUserParam target, const Ref<UIFacebookIcon>& icon,
                     const Ref<MsgSetterForUILabel>& name, const Ref<Sprite>& dummyIcon);
};

}  // namespace Kd521
