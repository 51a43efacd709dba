// The buttons beside the player's chips.
#pragma once

#include <optional>

#include "mission/SlotMissionHandler.h"
#include "ui/widget/buttons/BehindMenuButton.h"

namespace Kd521 {

// Leaves the machine for the lobby, unless a reward is about to be handed out.
class UI_HomeButton : public BehindMenuButton {
public:
    void SetMissionHandler(const SlotMissionHandler& handler) { slotMissionHandler_ = handler; }

protected:
    void FrameUpdate() override;
    void OnClickButton() override;

private:
    std::optional<SlotMissionHandler> slotMissionHandler_;
};

// Explains the machine.
class UI_HelpButton : public BehindMenuButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
