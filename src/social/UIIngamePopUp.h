// Tells for a moment what another player has achieved. The player can say that it is good.
#pragma once

#include "core/SceneObjects.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "reward/UICollectionCardImage.h"
#include "social/IngamePopUpParam.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIIngamePopUp : public SceneObjectBase {
public:
    static constexpr const char* NT_ANIM = "ui_000_096_00_jackPotOther_nt";  // after the tap
    static constexpr const char* OUT_ANIM = "ui_000_096_00_jackPotOther_out";

    void InitContent(const IngamePopUpParam& param);

private:
    void InitPuzzle(std::int32_t sheet);
    void InitChips(std::int64_t chips);
    void OnClickGoodButton();
    void ProhibitGoodButton();
    Routine LeaveSoon();

    Ref<UIFacebookIcon> facebookIcon_;
    Ref<Button_Box> button_;
    Ref<Label> nameLabel_;
    Ref<Animator> animator_;
    ObjectRef chipRoot_, chipTitle_;
    Ref<Number> chipsNumber_;
    ObjectRef puzzleRoot_, puzzleTitle_;
    Ref<UICollectionCardImage> card_;
    Ref<Sprite> piece_;

    TEMPLATE_FIELDS(UIIngamePopUp, facebookIcon_, button_, nameLabel_, animator_, chipRoot_, chipTitle_,
                    chipsNumber_, puzzleRoot_, puzzleTitle_, card_, piece_)
};

// Shows such notices in its place, one after another.
class AutoIngamePopUpGenerator : public SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    ObjectRef popUpObject_;  // to copy from
    ObjectRef currentPopUp_;

    TEMPLATE_FIELDS(AutoIngamePopUpGenerator, popUpObject_)
};

}  // namespace Kd521
