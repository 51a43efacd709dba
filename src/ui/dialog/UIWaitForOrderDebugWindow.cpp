/*
 * Puts up the waiting overlay under a board name of its own and lets a timer or one of two buttons
 * end the pretended call. The overloads that take an API name go through OpenFor, which hides the
 * debug objects and writes the label. CloseUI then finds the overlay by that board name, so
 * neither the timer nor the buttons have to hold on to the window.
 */
#include "ui/dialog/UIWaitForOrderDebugWindow.h"

#include "core/TimeUtil.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWaitForOrderDebugWindow)

void UIWaitForOrderDebugWindow::CreateUI(bool isOnlyMask, bool displayMask) {
    const auto window = Open<UIWaitForOrderDebugWindow>(isOnlyMask, displayMask);
    if (window) window->InitActiveDebugObjects();
}

Ref<UIWaitForOrderDebugWindow> UIWaitForOrderDebugWindow::OpenFor(const std::string& api, bool isOnlyMask,
                                                                  bool displayMask) {
    const auto window = Open<UIWaitForOrderDebugWindow>(isOnlyMask, displayMask);
    if (!window) return nullptr;
    window->InitActiveDebugObjects();
    window->apiLabel_->SetText("API : " + api);
    return window;
}

void UIWaitForOrderDebugWindow::CreateUI(const std::string& api, float waitTime, Callback<> onDestroy,
                                         bool isOnlyMask, bool displayMask) {
    const auto window = OpenFor(api, isOnlyMask, displayMask);
    if (!window) return;
    // Both buttons go, so that only the timer is left to end this call.
    window->successButton_->object().SetActive(false);
    window->failureButton_->object().SetActive(false);
    window->PlayAutoClose(waitTime, std::move(onDestroy));
}

void UIWaitForOrderDebugWindow::CreateUI(const std::string& api, Callback<> onSuccess, Callback<> onFailure,
                                         bool isOnlyMask, bool displayMask) {
    const auto window = OpenFor(api, isOnlyMask, displayMask);
    if (!window) return;
    window->successButton_->AddDeleTriggerEvent([onSuccess] { CloseUI(onSuccess); });
    window->failureButton_->AddDeleTriggerEvent([onFailure] { CloseUI(onFailure); });
}

void UIWaitForOrderDebugWindow::CreateUICallbackOnDestroy(const std::string& api, Callback<> onSuccess,
                                                          Callback<> onFailure, bool isOnlyMask,
                                                          bool displayMask) {
    const auto window = OpenFor(api, isOnlyMask, displayMask);
    if (!window) return;
    // The callback goes in the second place of CloseUI, so it waits until the overlay has
    // vanished, while the CreateUI above passes it in the first.
    window->successButton_->AddDeleTriggerEvent([onSuccess] { CloseUI({}, onSuccess); });
    window->failureButton_->AddDeleTriggerEvent([onFailure] { CloseUI({}, onFailure); });
}

void UIWaitForOrderDebugWindow::InitActiveDebugObjects() {
    for (const auto& object : debugObjects_) object->SetActive(false);
}

void UIWaitForOrderDebugWindow::PlayAutoClose(float waitTime, Callback<> onDestroyEvent) {
    // The callback is captured by value because the timer fires after this method has returned.
    StartRoutine(TimeUtil::ExecTimeout([onDestroyEvent] { CloseUI({}, onDestroyEvent); }, waitTime));
}

}  // namespace Kd521
