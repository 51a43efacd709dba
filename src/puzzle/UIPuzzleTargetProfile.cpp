/*
 * Fills the face and name of an opponent, taking the Facebook icon for a real player and a local
 * sprite for a dummy.
 */
#include "puzzle/UIPuzzleTargetProfile.h"

#include "data/puzzle/DummyUserName.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

void UIPuzzleTargetProfile::Show(PuzzleBattleTargetUserParam target, const Ref<UIFacebookIcon>& icon,
                                 const Ref<MsgSetterForUILabel>& name, const Ref<Sprite>& dummyIcon) {
    const bool isDummy = target.isDummyUser();
    if (icon && !isDummy) icon->Init(target.facebookID(), ICON_SIZE, ICON_SIZE, 0, true);
    if (name) name->SetNameParams({DummyUserName::GetFirstName(target.name())});
    if (!dummyIcon) return;
    // The random face is drawn only while none is set. A real player's dummy icon is merely
    // hidden.
    if (isDummy && target.dummySpriteName().empty())
        target.set_dummySpriteName(UISpriteUtil::GetRandomSpriteName(dummyIcon, true));
    dummyIcon->SetSprite(target.dummySpriteName());
    dummyIcon->object().SetActive(isDummy);
}

}  // namespace Kd521
