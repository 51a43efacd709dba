// Takes the place of a window that asked players to invite friends: it shows nothing, and only counts as
// seen.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindow_InviteWindow : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    // True from the login whose number is the row's first parameter, until the player has invited somebody.
    static bool IsValid(const InfoParamData& row);

private:
    void UpdateRun() override { SetStepFinish(); }
};

}  // namespace Kd521
