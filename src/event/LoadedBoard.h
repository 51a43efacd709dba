// Opens a window whose template may have to be loaded first: behind a waiting overlay, in no time for the ones that a
// scene has brought along. The opening runs in any case, so that whoever waits for the window hears when there is none.
//
//     OpenWhenLoaded(WINDOW_NAME, [onClose] { UICommonWindow::CreateUI<UITopNWindow>(WINDOW_NAME, {}, onClose); });
#pragma once

#include "app/resource/ResourceManager.h"
#include "engine/Callback.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

inline void OpenWhenLoaded(const std::string& name, engine::Callback<> open) {
    using Kd384varn::BoardManager;
    const bool isLoaded = PjSystem::ResourceManager::IsExist(BoardManager::GetLoadPath(name, true));
    if (isLoaded || !BoardManager::IsClose(name)) return open();
    const engine::Callback<> closeOverlay = Kd384::UIWaitForOrderAsyncWindow::CreateUI();
    BoardManager::LoadStart(name, true, [closeOverlay, open](bool) {
        closeOverlay();
        open();
    });
}

}  // namespace Kd521
