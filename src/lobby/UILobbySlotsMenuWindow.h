// All machines of free play. Those that are locked say when they open; some open early for gems.
#pragma once

#include "data/slot/SlotMachineParam.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {
class UILobbySlotsMenuContent;
}

namespace Kd384 {

class UILobbySlotsMenuWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "LobbySlotsMenu";

    static void CreateUI(Callback<> onClose = {});
    // Lets a machine be played or opened early by its buttons, wherever it is shown.
    static void BindButtons(const Ref<UILobbySlotsMenuContent>& content, const Callback<>& onPlay);

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void AddContent(const UISimpleScrollView::Location& cell);
    static void OnClickPlayButton(const std::string& slotID, const Callback<>& onPlay);
    static void OnClickUnlockButton(const Ref<UILobbySlotsMenuContent>& content);
    static void UnlockSlotMachineWithGem(const Ref<UILobbySlotsMenuContent>& content,
                                         const SlotMachineParam& machine);

    Ref<UISimpleScrollView> normalSlotsScrollView_;
    ObjectRef freeSlotForm_;

    TEMPLATE_FIELDS(UILobbySlotsMenuWindow, normalSlotsScrollView_, freeSlotForm_)
};

}  // namespace Kd384
