/*
 * Opens the machine list on a click and, from its start on, watches whether the term for opening
 * all machines is valid, to show or hide the notice accordingly.
 */
#include "lobby/UI_SlotsButton.h"

#include "data/event/EventScheduleManager.h"
#include "engine/FieldReader.h"
#include "lobby/UILobbySlotsMenuWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_SlotsButton)

void UI_SlotsButton::OnStart() {
    BehindMenuButton::OnStart();
    Watch(*this, [] {
        return EventScheduleManager::IsValid("TERM_OPEN_TO_ALL");
    }).Subscribe([this](bool isOpenToAll) {
        if (specialOpenNotice_) specialOpenNotice_->SetActive(isOpenToAll);
    });
}

void UI_SlotsButton::OnClickButton() {
    UILobbySlotsMenuWindow::CreateUI();
}

}  // namespace Kd521
