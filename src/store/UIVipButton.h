// The emblem of the player's VIP rank in a header, which opens the list of all ranks.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIVipButton : public UICommonButton {
protected:
    void Reset() override;
    void OnStart() override;
    void FrameUpdate() override;
    void OnClickButton() override;

private:
    void DrawEmblem();

    std::int64_t curVipPoint_ = -1;  // for which the emblem was drawn
    Ref<Sprite> emblemIcon_;
    Ref<Label> rankName_;  // may be none

    TEMPLATE_FIELDS(UIVipButton, emblemIcon_, rankName_)
};

}  // namespace Kd521
