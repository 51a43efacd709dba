#include "reward/UISimpleGemCollectWindow.h"

#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

void UISimpleGemCollectWindow::CreateUI(std::int64_t count, const engine::Callback<>& onClose) {
    Work::gem()->Add(count);
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
    onClose();
}

}  // namespace Kd521
