// A waiting overlay that stands for a call to the server: the developer decides how the call ends.
#pragma once

#include "engine/ui/Label.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

class UIWaitForOrderDebugWindow : public UIWaitForOrderWindow {
public:
    static constexpr const char* WINDOW_NAME = "WaitForOrderDebug";

    static void CreateUI(bool isOnlyMask = false, bool displayMask = true);
    // Closes by itself after `waitTime` seconds of real time.
    static void CreateUI(const std::string& api, float waitTime, Callback<> onDestroy,
                         bool isOnlyMask = false, bool displayMask = true);
    // Has a button for success and one for failure. The callback runs when the overlay has closed, or, with
    // the second call, when it has vanished.
    static void CreateUI(const std::string& api, Callback<> onSuccess, Callback<> onFailure,
                         bool isOnlyMask = false, bool displayMask = true);
    static void CreateUICallbackOnDestroy(const std::string& api, Callback<> onSuccess, Callback<> onFailure,
                                          bool isOnlyMask = false, bool displayMask = true);
    static void CloseUI(Callback<> onClose = {}, Callback<> onDestroy = {}) {
        Close(WINDOW_NAME, std::move(onClose), std::move(onDestroy));
    }

    std::string windowName() const override { return WINDOW_NAME; }

private:
    static Ref<UIWaitForOrderDebugWindow> OpenFor(const std::string& api, bool isOnlyMask, bool displayMask);
    void InitActiveDebugObjects();
    void PlayAutoClose(float waitTime, Callback<> onDestroyEvent);

    Ref<Button> successButton_;
    Ref<Button> failureButton_;
    Ref<Label> apiLabel_;
    RefList<SceneObject> debugObjects_;  // seen only in the template

    TEMPLATE_FIELDS(UIWaitForOrderDebugWindow, successButton_, failureButton_, apiLabel_, debugObjects_)
};

}  // namespace Kd521
