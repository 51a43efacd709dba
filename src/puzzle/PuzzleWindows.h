// How the windows of the puzzle open. A template that is not loaded yet is fetched first; whoever waits for a window that
// cannot be opened hears that it has closed, or the machine behind it would stand still.
#pragma once

#include "app/resource/ResourceManager.h"
#include "ui/dialog/UIWaitForOrderAsyncWindow.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class PuzzleWindows {
public:
    static constexpr std::int32_t PANELS = 10'500, PANELS_IN_FRONT = 11'500;  // room for panels in them

    template <class T>
    static void Open(std::string name, std::int32_t panels, std::function<void(T&)> onOpen, Callback<> onFailure) {
        if (TryToOpen(name, panels, onOpen)) return;
        const bool isLoaded = ResourceManager::IsExist(BoardManager::GetLoadPath(name, true));
        if (isLoaded || !BoardManager::IsClose(name)) return onFailure();

        const Callback<> closeOverlay = UIWaitForOrderAsyncWindow::CreateUI();
        BoardManager::LoadStart(name, true, [=](bool isThere) {
            closeOverlay();
            if (!isThere || !TryToOpen(name, panels, onOpen)) onFailure();
        });
    }

private:
    template <class T>
    static bool TryToOpen(const std::string& name, std::int32_t panels, const std::function<void(T&)>& onOpen) {
        const auto window = UICommonWindow::CreateUI<T>(name, {.nestingPanelNo = panels});
        if (window) onOpen(*window);
        return window.wasSet();
    }
};

}  // namespace Kd521
