// Opens a window, and loads its template first when it is not there yet:
//
//     const auto window = co_await OpenAsync<UICoinToss>("CoinToss");
//     if (!window) co_return;            // it is open already, or cannot be had
//     window->SetToss(toss);             // still before its first frame
#pragma once

#include "ui/window/BoardManager.h"
#include "ui/window/UICommonWindow.h"

namespace Kd384 {

// Loads the template of a window behind a waiting overlay. Ends at once when the template is there or being
// loaded, or the window is open.
Task<void> LoadTemplateAsync(std::string windowName, BoardOptions options);

// A window whose template is there opens at once. One that cannot be opened counts as closed: none is given,
// and the callback runs. A template without a component of the type gets one.
template <std::derived_from<UIBoardBase> T = UICommonWindow>
Task<Ref<T>> OpenAsync(std::string windowName, BoardOptions options = {}, Callback<> onClose = {}) {
    co_await LoadTemplateAsync(windowName, options);
    if constexpr (std::derived_from<T, UICommonWindow>) {
        co_return UICommonWindow::CreateUI<T>(windowName, options, onClose);
    } else {
        const std::string board = BoardManager::CreateBoard_(windowName, options);
        if (board.empty()) {
            onClose();
            co_return nullptr;
        }
        const Ref<T> window = BoardManager::GetMessageParam(board)->obj->GetOrAddComponent<T>();
        window->onClose.AddOnce(onClose);
        co_return window;
    }
}

}  // namespace Kd384
