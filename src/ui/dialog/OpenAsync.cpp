/*
 * Brings in a template before its window is opened, and holds the caller back until the load has
 * ended.
 */
#include "ui/dialog/OpenAsync.h"

#include "app/resource/ResourceManager.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

Task<void> LoadTemplateAsync(std::string windowName, BoardOptions options) {
    const std::string path = BoardManager::GetLoadPath(windowName, options.allUse, options.parentDirectory);
    if (ResourceManager::IsExist(path) || !BoardManager::IsClose(windowName)) co_return;
    const Callback<> closeOverlay = UIWaitForOrderAsyncWindow::CreateUI();
    // Set on success and failure alike. The result is dropped here, as the caller finds out when
    // it tries to open the window.
    const auto isEnded = std::make_shared<bool>(false);
    BoardManager::LoadStart(
        windowName, options.allUse, [isEnded](bool) { *isEnded = true; }, true, options.parentDirectory);
    co_await Until([isEnded] { return *isEnded; });
    closeOverlay();
}

}  // namespace Kd384
