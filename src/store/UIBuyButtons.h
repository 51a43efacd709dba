// The buttons beside the player's chips and gems that lead to the stores.
#pragma once

#include "engine/ui/BoxCollider.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIBuyChipButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override;
    virtual void OpenStore();

private:
    Ref<BoxCollider> buttonCollider;

    TEMPLATE_FIELDS(UIBuyChipButton, buttonCollider)
};

class UIBuyGemButton : public UIBuyChipButton {
protected:
    void OpenStore() override;
};

}  // namespace Kd521
