#include "reward/UISlotSpecialCardHelpWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/BoardLoader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotSpecialCardHelpWindow)

namespace {

Task<void> OpenSpecialCardHelpAsync(Callback<> onClose) {
    co_await LoadBoardAsync(UISlotSpecialCardHelpWindow::WINDOW_NAME);
    UICommonWindow::CreateUI<UISlotSpecialCardHelpWindow>(UISlotSpecialCardHelpWindow::WINDOW_NAME, {.nestingPanelNo = 0},
                                                          std::move(onClose));
}

}  // namespace

void UISlotSpecialCardHelpWindow::CreateUI(const Callback<>& onClose) { OpenSpecialCardHelpAsync(onClose); }

}  // namespace Kd521
