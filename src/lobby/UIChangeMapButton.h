// Leads to the map of the event that is open now, or back to the hall.
#pragma once

#include "ui/widget/buttons/BehindMenuButton.h"

namespace Kd521 {

class UIChangeMapButton : public BehindMenuButton {
protected:
    void OnClickButton() override;

private:
    bool backToLobby_ = false;

    TEMPLATE_FIELDS(UIChangeMapButton, backToLobby_)
};

}  // namespace Kd521
