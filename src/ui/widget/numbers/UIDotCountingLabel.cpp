/*
 * Writes a message with changing dots from a routine that OnCreate makes and that is started as
 * soon as a message ID is set.
 */
#include "ui/widget/numbers/UIDotCountingLabel.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDotCountingLabel)

void UIDotCountingLabel::StartDotCount() {
    // FrameUpdate comes here each frame, so a routine that is running must not be started twice.
    if (!messageID_.empty() && !coroutine_.running()) coroutine_ = StartRoutine(enumerator_);
}

Routine UIDotCountingLabel::CountDots() {
    // All texts are equally wide, so that the message stands still.
    constexpr std::array DOTS{"   ", ".  ", ".. ", "..."};
    const auto label = GetComponent<Label>();
    if (!label) co_return;
    const std::string message = MsgManager::GetText(messageID_, messageType_);
    // The count goes 0, 1, 2, 3 and back to 0, one round in two seconds.
    for (std::size_t count = 0;; count = (count + 1) % DOTS.size()) {
        label->SetText(message + DOTS[count]);
        co_await GameSeconds(0.5);
    }
}

}  // namespace Kd521
