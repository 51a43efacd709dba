// The base of the buttons in headers and menus.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class BehindMenuButton : public UICommonButton {
public:
    bool isEnable() const { return isEnable_; }
    void set_isEnable(bool isEnable) { isEnable_ = isEnable; }

private:
    bool isEnable_ = true;
};

}  // namespace Kd521
