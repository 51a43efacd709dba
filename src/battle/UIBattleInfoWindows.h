// Boards that explain battles, and the buttons that open them: what a summon is, and what a boss's level
// means.
#pragma once

#include "engine/Fields.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISummonsInfoWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SummonsInfo";
    static void CreateUI(const Callback<>& onClose = {});
};

class UISummonsInfoButton : public UICommonButton {
protected:
    void OnClickButton() override { UISummonsInfoWindow::CreateUI(); }
};

class UIBossLevelInfoWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "BossLevelInfo";
    static void CreateUI(const Callback<>& onClose = {});
};

class UIBossLevelInfoButton : public UICommonButton {
protected:
    void OnClickButton() override { UIBossLevelInfoWindow::CreateUI(); }
};

}  // namespace Kd521
