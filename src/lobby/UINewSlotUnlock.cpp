/*
 * Opens the window and fills its titles, icon and stage number from the machine's basic data. The
 * task does the same through CreateUI and then waits for the closing, or ends at once if no window
 * could be made.
 */
#include "lobby/UINewSlotUnlock.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "lobby/SlotIcon.h"

namespace Kd521 {

REGISTER_COMPONENT(UINewSlotUnlock)

Ref<UINewSlotUnlock> UINewSlotUnlock::CreateUI(const SlotMachineParam& machine, Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UINewSlotUnlock>(WINDOW_NAME, {.foregroundParticle = true},
                                                                  std::move(onClose));
    if (!window) return nullptr;
    window->slotIcon->SetEnabled(static_cast<bool>(machine));
    // Without a machine the window still opens, with its icon switched off and its labels left
    // alone.
    if (!machine) return window;
    for (const auto& name : window->slotNameLabels) {
        name->SetMessageToUILabel(machine.basic().titleMessageID(), MsgType::ID::MSG_TYPE_GAME);
    }
    SetSlotIconAsync(window->slotIcon, machine.basic());
    window->stage->SetNumParams({machine.basic().openStageNum()});
    return window;
}

// The machine comes by value: the coroutine keeps its own copy while it waits.
Task<void> UINewSlotUnlock::CreateUIAsync(SlotMachineParam machine, Callback<> onClose) {
    const auto window = CreateUI(machine, std::move(onClose));
    if (window) co_await window->WaitUntilClosed();
}

void UINewSlotUnlock::SECall() {
    SoundManager::Play(SEName::NewSlotUnlock01);
}

}  // namespace Kd521
