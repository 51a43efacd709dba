// A card that shows its details when it is pressed.
#pragma once

#include "reward/UICardButton.h"

namespace Kd521 {

class UICardDetailWindowButton : public UICardButton {
public:
    void SetOnPreOpen(Callback<> onPreOpen) { onPreOpen_ = std::move(onPreOpen); }
    void SetOnClose(Callback<> onClose) { onClose_ = std::move(onClose); }

protected:
    void OnStart() override;
    void OnRemove() override;

private:
    void Open();

    Callback<> onPreOpen_;
    Callback<> onClose_;
    bool enableFavoriteCardChangeButton_ = false;

    TEMPLATE_FIELDS(UICardDetailWindowButton, enableFavoriteCardChangeButton_)
};

}  // namespace Kd521
