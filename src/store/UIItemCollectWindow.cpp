#include "store/UIItemCollectWindow.h"

#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"

namespace Kd521 {

void UIItemCollectWindow::CreateUI(const ItemCollectOptions& options, const engine::Callback<>& onClose) {
    if (options.itemCategory == ItemCategory::ID::CHIP) Work::chip()->ReleaseActingBuffer(options.bufferKey);
    if (options.itemCategory == ItemCategory::ID::GEM) Work::gem()->ReleaseActingBuffer(options.bufferKey);
    onClose();
}

engine::Task<void> UIItemCollectWindow::CreateUIAsync(ItemCollectOptions options) {
    CreateUI(options);
    return {};
}

}  // namespace Kd521
