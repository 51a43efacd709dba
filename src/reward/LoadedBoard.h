// Opens a board whose template may have to be loaded first, behind a waiting overlay:
//
//     OpenLoadedBoard<UIComebackWindow>(WINDOW_NAME, {.nestingPanelNo = 1}, onClose, [=](UIComebackWindow& window) { ... });
//
// The close action runs in any case: at once when the board is open already or cannot be had.
#pragma once

#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/BoardManager.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

template <std::derived_from<UIBoardBase> T>
void OpenLoadedBoard(const std::string& name, const BoardOptions& options, const Callback<>& onClose,
                     const std::function<void(T&)>& setUp = {}, bool canLoad = true) {
    if (BoardManager::CreateBoard(name, options)) {
        const ObjectRef object = BoardManager::GetMessageParam(name)->obj;
        Ref<T> window = object->GetComponent<T>();
        if (!window) window = object->AddComponent<T>();
        if (setUp) setUp(*window);
        window->onClose.AddOnce(onClose);
        return;
    }
    if (!canLoad || !BoardManager::IsClose(name)) return onClose();
    const Callback<> closeOverlay = UIWaitForOrderAsyncWindow::CreateUI();
    BoardManager::LoadStart(name, true, [=](bool isLoaded) {
        closeOverlay();
        if (!isLoaded) return onClose();
        OpenLoadedBoard<T>(name, options, onClose, setUp, false);
    });
}

}  // namespace Kd521
