// Explains the quick tournament: what each place wins, and how the prizes grow from round to round.
#pragma once

#include "engine/ui/Label.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIQuickTournamentInfoWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "QuickTournamentInfo";

    // A window that cannot be opened is over at once.
    static void CreateUI(Callback<> onClose = {});

private:
    void SetRewards();
    void SetScales();

    RefList<Kd384varn::Number> rewardLabelList_;  // from the first place on
    RefList<Label> scaleLabelList_;               // from the first round on

    TEMPLATE_FIELDS(UIQuickTournamentInfoWindow, rewardLabelList_, scaleLabelList_)
};

}  // namespace Kd521
