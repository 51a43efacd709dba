#include "ui/dialog/UISlotGuideWindow.h"

#include "app/resource/ResourceManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotGuideWindow)

Ref<UISlotGuideWindow> UISlotGuideWindow::CreateUI(const std::string& slotName) {
    const std::string name = slotName + "Guide";
    if (!ResourceManager::IsExist(BoardManager::GetLoadPath(name, true, Directory))) return nullptr;
    const auto window = UICommonWindow::CreateUI<UISlotGuideWindow>(name, {.parentDirectory = Directory});
    if (window) window->replacedWindowName_ = name;
    return window;
}

Task<void> UISlotGuideWindow::CreateUIAsync(std::string slotName) {
    if (const auto window = CreateUI(slotName)) co_await window->WaitUntilClosed();
}

}  // namespace Kd521
