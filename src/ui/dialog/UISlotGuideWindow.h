// A machine's own guide page, for whoever sits there for the first time.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISlotGuideWindow : public UICommonWindow {
public:
    static constexpr const char* Directory = "Message/SlotGuide/Page1/";

    // The machine goes by the name that its assets have. Not every one has a page.
    static Ref<UISlotGuideWindow> CreateUI(const std::string& slotName);
    static Task<void> CreateUIAsync(std::string slotName);

    std::string windowName() const override { return replacedWindowName_; }

private:
    std::string replacedWindowName_;
};

}  // namespace Kd521
