// Tells that the server wants a newer version of the game, and leads to the store. It never closes.
#pragma once

#include "net/SystemWindow.h"

namespace Kd521 {

class UIInvalidClientVersionWindow : public SystemWindow {
public:
    // The window that is open already, or a new one; none when there is no template.
    static Ref<UIInvalidClientVersionWindow> CreateUI();

private:
    inline static Ref<UIInvalidClientVersionWindow> open_;

    Ref<Label> title_;
    Ref<Label> message_;
    Ref<ClickButton> storeButton_;

    HiddenCanvas canvas_;

    TEMPLATE_FIELDS(UIInvalidClientVersionWindow, title_, message_, storeButton_)
};

}  // namespace Kd521
