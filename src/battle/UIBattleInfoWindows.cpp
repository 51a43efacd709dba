/*
 * Opens the two boards through the common window's CreateUI, each under its own WINDOW_NAME and
 * with no special options, and hands on the callback for its closing.
 */
#include "battle/UIBattleInfoWindows.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISummonsInfoWindow)
REGISTER_COMPONENT(UISummonsInfoButton)
REGISTER_COMPONENT(UIBossLevelInfoWindow)
REGISTER_COMPONENT(UIBossLevelInfoButton)

void UISummonsInfoWindow::CreateUI(const Callback<>& onClose) {
    UICommonWindow::CreateUI<UISummonsInfoWindow>(WINDOW_NAME, {}, onClose);
}

void UIBossLevelInfoWindow::CreateUI(const Callback<>& onClose) {
    UICommonWindow::CreateUI<UIBossLevelInfoWindow>(WINDOW_NAME, {}, onClose);
}

}  // namespace Kd521
