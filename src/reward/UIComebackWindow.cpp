#include "reward/UIComebackWindow.h"

#include "data/Work.h"
#include "data/store/WorkChip.h"

namespace Kd521 {

void UIComebackWindow::CreateUI(std::int64_t, const engine::Callback<>& onClose) {
    Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    onClose();
}

}  // namespace Kd521
