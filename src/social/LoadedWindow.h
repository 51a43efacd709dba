// Opens windows whose templates may have to be fetched first.
#pragma once

#include "app/resource/ResourceManager.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

// After a window could not be opened: fetches its template behind an overlay. One of the actions runs in any case, the
// second one also when such a window is open already.
inline void LoadWindow(const std::string& name, const Callback<>& open, const Callback<>& fail,
                       bool isAllocate = true) {
    using Kd384varn::BoardManager;
    const bool isThere = ResourceManager::IsExist(BoardManager::GetLoadPath(name, true));  // and still does not open
    if (isThere || !BoardManager::IsClose(name)) return fail();
    const Callback<> close = UIWaitForOrderAsyncWindow::CreateUI();
    const auto onLoad = [=](bool isLoaded) {
        close();
        (isLoaded ? open : fail)();
    };
    if (!BoardManager::LoadStart(name, true, onLoad, isAllocate)) onLoad(false);
}

}  // namespace Kd521
