// The overlay that holds the player up while an answer is awaited. There is one for everybody: who closes it
// closes it for all. Calls to the server whose names end in WithWaitForOrder open and close it themselves.
//
//     UIWaitForOrderWindow::CreateUI();
//     ...
//     UIWaitForOrderWindow::CloseUI({this, &Shop::ShowGoods});    // never called when none was open
//
// Somebody else may have closed it meanwhile. What has to go on in any case is given to
// GameConnectionManager::CloseWaitForOrder instead.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd384 {

class UIWaitForOrderWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "WaitForOrder";

    // `isOnlyMask` leaves out the turning sign in the middle. Without `displayMask` the screen stays bright.
    static void CreateUI(bool isOnlyMask = false, bool displayMask = true) {
        Open<UIWaitForOrderWindow>(isOnlyMask, displayMask);
    }
    // The callbacks run when the overlay has closed, and when it has vanished.
    static void CloseUI(Callback<> onClose = {}, Callback<> onDestroy = {}) {
        Close(WINDOW_NAME, std::move(onClose), std::move(onDestroy));
    }
    // Whether the overlay is open and not closing yet.
    static bool IsOpen();
    // The seconds after `CloseUI` in which nothing new should be shown.
    static float CloseAnimTime();

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    template <class T>
    static Ref<T> Open(bool isOnlyMask, bool displayMask) {
        const ObjectRef board = OpenBoard(T::WINDOW_NAME, isOnlyMask, displayMask);
        return board ? board->GetComponent<T>() : nullptr;
    }
    static void Close(const std::string& windowName, Callback<> onClose, Callback<> onDestroy);

    void SECall() override {}

private:
    static ObjectRef OpenBoard(const std::string& windowName, bool isOnlyMask, bool displayMask);
    using UICommonWindow::Close;
};

}  // namespace Kd384
