// A machine's own guide page, for whoever sits there for the first time. The page takes its symbols and texts
// from the machine's record.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISlotGuideWindow : public UICommonWindow {
public:
    static constexpr const char* Directory = "Message/SlotGuide/Page1/";

    // `slotName` is the machine's name in its assets. None for a machine without a page.
    static Ref<UISlotGuideWindow> CreateUI(const std::string& slotName);
    static Task<void> CreateUIAsync(std::string slotName);

    std::string windowName() const override { return replacedWindowName_; }

private:
    void ShowTexts(const SlotMachineParam& machine);
    Task<void> ShowSymbolsAsync(SlotMachineParam machine);

    std::string replacedWindowName_;

    Ref<MsgSetterForUILabel> title_, text_;
    std::vector<Ref<Sprite>> dearest_;  // the symbols that pay most, in this order
    std::vector<Ref<Sprite>> wilds_, scatters_, bonuses_;

    TEMPLATE_FIELDS(UISlotGuideWindow, title_, text_, dearest_, wilds_, scatters_, bonuses_)
};

}  // namespace Kd521
