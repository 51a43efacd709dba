// The emblem of the player's VIP rank in a header, which opens the list of all ranks.
#pragma once

#include "ui/widget/UICommonButton.h"

namespace Kd521 {

// Not open yet: the emblem is that of its template, and a click does nothing.
class UIVipButton : public UICommonButton {
    TEMPLATE_FIELDS(UIVipButton)
};

}  // namespace Kd521
