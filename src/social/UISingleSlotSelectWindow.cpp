/*
 * Opens a window that lists slot machines and reports the one left chosen when it closes. CreateUI
 * stores the ids and the first choice, UpdateOpen hands the ids to the list, and the list copies
 * its template once for each id. The list alone holds the chosen id; the entries ask it and change
 * it through IsSelected, Select and UnSelect.
 */
#include "social/UISingleSlotSelectWindow.h"

#include "core/CollisionLinker.h"
#include "data/MsgManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "engine/FieldReader.h"
#include "lobby/SlotIcon.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotSelectSelectButton)
REGISTER_COMPONENT(UISingleSlotSelect)
REGISTER_COMPONENT(UISingleSlotSelectWindow)

// ---- A machine

void UISlotSelectSelectButton::Init(const std::string& slotID, const Ref<UISingleSlotSelect>& uiSlotSelect) {
    slotMachineParam_ = SlotMachineDataManager::GetSlotMachineParam(slotID);
    uiSlotSelect_ = uiSlotSelect;
    const SlotBasicParam machine = slotMachineParam_.basic();
    if (machine) {
        slotNameLabel_->SetText(MsgManager::GetText(machine.titleMessageID()));
        SetSlotIconAsync(slotCardImage_, machine);
    }
    selectCursor_->SetActive(false);
    selectBtn_->SetDeleTriggerEvent(Callback<>(
        this, [](UISlotSelectSelectButton& self) { self.IsSelected() ? self.UnSelect() : self.Select(); }));
    // The list does not tell an entry that another one was chosen. Each entry watches the shared
    // choice instead, so the cursor of the former one goes out by itself.
    Watch(*this, [this] { return IsSelected(); }).Subscribe([this](bool isSelected) {
        selectCursor_->SetActive(isSelected);
    });
}

bool UISlotSelectSelectButton::IsSelected() const {
    return isInit() && uiSlotSelect_->IsSelected(slotMachineParam_.slotID());
}
void UISlotSelectSelectButton::Select() {
    if (isInit()) uiSlotSelect_->Select(slotMachineParam_.slotID());
}
void UISlotSelectSelectButton::UnSelect() {
    if (isInit()) uiSlotSelect_->UnSelect(slotMachineParam_.slotID());
}

// ---- The list

void UISingleSlotSelect::SetSlotList(const std::vector<std::string>& slotIDs) {
    const ObjectRef area(&uiDragScrollView_->object());
    // Entries are only added here, so a second call with the same ids would list each machine
    // twice.
    for (const std::string& id : slotIDs) {
        const ObjectRef entry = AddCopy(selectBtnTemplate_->object(), &uiGrid_->object());
        entry->SetName(id);
        entry->SetActive(true);
        entry->GetComponent<UISlotSelectSelectButton>()->Init(id, this);
        for (const auto& button : entry->GetComponentsInChildren<Button>(true)) {
            CollisionLinker::Add(&button->object(), area, area->GetComponent<BoxCollider>());
        }
    }
    // The entries get their places first, since the scroll position and the bars depend on where
    // they lie.
    uiGrid_->Reposition();
    uiScrollView_->ResetPosition();
    uiScrollView_->UpdateBars();
}

// ---- The window

Task<void> UISingleSlotSelectWindow::CreateUI(std::vector<std::string> slotIDs, std::string templateName,
                                              std::string initSelectSlotID, Callback<std::string> onClose) {
    // The arguments are taken by value because the lines after the wait may run when the caller's
    // strings are gone.
    const auto window = co_await OpenAsync<UISingleSlotSelectWindow>(templateName);
    if (!window) co_return onClose(initSelectSlotID);
    window->slotIDs_ = slotIDs;
    // Works before there are entries, since the list keeps just the id and each entry compares
    // itself with it later.
    window->uiSingleSlotSelect_->Select(initSelectSlotID);
    // The id is read at the moment of closing, so the callback gets the last choice, or an empty
    // string if it was taken back.
    window->onClose.AddOnce(
        [select = window->uiSingleSlotSelect_, onClose] { onClose(select->SelectedSlotID()); });
}

void UISingleSlotSelectWindow::UpdateOpen() {
    UICommonWindow::UpdateOpen();
    uiSingleSlotSelect_->SetSlotList(slotIDs_);
}

}  // namespace Kd521
