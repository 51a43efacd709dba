// Opens the list of all machines. A notice tells of days on which all of them are open.
#pragma once

#include "ui/widget/buttons/BehindMenuButton.h"

namespace Kd521 {

class UI_SlotsButton : public BehindMenuButton {
protected:
    void OnStart() override;
    void OnClickButton() override;

private:
    ObjectRef specialOpenNotice_;

    TEMPLATE_FIELDS(UI_SlotsButton, specialOpenNotice_)
};

}  // namespace Kd521
