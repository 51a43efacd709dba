/*
 * Loads a window's template behind an overlay, and turns the loader's callback into a result that
 * a coroutine can await.
 */
#include "ui/dialog/BoardLoader.h"

#include "app/resource/ResourceManager.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

Task<bool> LoadBoardAsync(std::string name) {
    if (ResourceManager::IsExist(BoardManager::GetLoadPath(name, true))) co_return true;
    if (!BoardManager::IsClose(name)) co_return false;
    // Empty until the callback runs, so that a failed load, which stores false, ends the wait too.
    const auto answer = std::make_shared<std::optional<bool>>();
    const Callback<> closeOverlay = UIWaitForOrderAsyncWindow::CreateUI();
    BoardManager::LoadStart(name, true, [answer](bool isThere) { *answer = isThere; });
    co_await Until([answer] { return answer->has_value(); });
    closeOverlay();
    co_return **answer;
}

}  // namespace Kd384
