// The settings. What the player changes counts at once, but for the language and the graphics: these wait
// until the window closes, when everything is saved on the server.
#pragma once

#include "config/ConfigContentGenerator.h"
#include "ui/widget/buttons/BehindMenuButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIConfigWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "Config";

    static void CreateUI(Callback<> onClose = {}) {
        UICommonWindow::CreateUI<UIConfigWindow>(WINDOW_NAME, {}, std::move(onClose));
    }
    static void ForceCloseWindow();  // what has changed is saved, but nothing on the screen is made anew

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void UpdateClose() override;
    void OnRemove() override;

private:
    Task<void> SaveAsync();
    Task<void> ReloadAsync();

    ConfigContentGenerator::Rows rows_;
    Ref<Grid> uiGridObject_;
    Ref<ScrollView> scrollView_;

    TEMPLATE_FIELDS(UIConfigWindow, rows_, uiGridObject_, scrollView_)
};

// Opens the settings. At a machine the music plays on, while the sounds of a spin are silent.
class UIConfigButton : public BehindMenuButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
