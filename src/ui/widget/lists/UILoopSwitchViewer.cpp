/*
 * Cycles through a list of objects with a cancellable coroutine that shows each for a set time.
 */
#include "ui/widget/lists/UILoopSwitchViewer.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UILoopSwitchViewer)

void UILoopSwitchViewer::PlayLoopAnimation() {
    // Also cancels a loop already running, so that two never take turns at once.
    InactiveAllLabel();
    if (loopItemList.empty()) return;
    cancellationTokenSource = Cancellation();
    ShowInTurn(cancellationTokenSource);
}

void UILoopSwitchViewer::InactiveAllLabel() {
    for (const auto& item : loopItemList) item->SetActive(false);
    StopLoopAnimation();
}

// The list must not be empty, as the modulo divides by its size.
Task<void> UILoopSwitchViewer::ShowInTurn(Cancellation cancellation) {
    for (std::size_t index = 0;; index = (index + 1) % loopItemList.size()) {
        const Ref<SceneObject> item = loopItemList[index];
        item->SetActive(true);
        co_await RealSeconds(loopInterval).With(this).With(cancellation);
        item->SetActive(false);
    }
}

}  // namespace Kd521
