// Leads to the game's page on the social network, until the player has been there.
#pragma once

#include "ui/dialog/info/InfoWindowBase.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// The window and its entry in the lobby's queue are tied together by WINDOW_NAME: CreateUI opens
// the window under that name, and the entry's UpdateRun hands the same name to FinishAfter.
class UILikeFanPageWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "LikeFanPage";
    static constexpr const char* BTN_CLOSE = "close_btn";
    static constexpr const char* BTN_OK = "green250x75";

    static Task<void> CreateUI(std::string title, std::string btnText);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;

private:
    void OnClickOK();

    // Set by the first accepted click on OK and not reset in this class, so one window opens the
    // page at most once.
    bool isClicked_ = false;
};

class InfoWindow_LikeFanPage : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);

private:
    void UpdateInit() override;
    void UpdateRun() override { FinishAfter(UILikeFanPageWindow::WINDOW_NAME); }
};

}  // namespace Kd521
