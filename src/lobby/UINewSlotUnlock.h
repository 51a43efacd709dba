// Presents a new machine, and the stage whose missions are the first to be played there.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UINewSlotUnlock : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "NewSlotUnlock";

    static Ref<UINewSlotUnlock> CreateUI(const SlotMachineParam& machine, Callback<> onClose);
    // Ends when the window has closed.
    static Task<void> CreateUIAsync(SlotMachineParam machine, Callback<> onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void SECall() override;

private:
    RefList<MsgSetterForUILabel> slotNameLabels;
    Ref<Sprite> slotIcon;
    Ref<MsgSetterForUILabel> stage;

    TEMPLATE_FIELDS(UINewSlotUnlock, slotNameLabels, slotIcon, stage)
};

}  // namespace Kd521
