/*
 * Makes one copy of the card for each enabled machine at the start, lays the copies out and fits
 * the scroll view to the canvas. Later frames only compare the canvas width with the clip width
 * and fit again when they differ. The cards are neither rebuilt nor sorted again here, so their
 * order is that of the start.
 */
#include "lobby/UILobbySlotsRow.h"

#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"
#include "lobby/UILobbySlotsMenuContent.h"
#include "lobby/UILobbySlotsMenuWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbySlotsRow)

void UILobbySlotsRow::OnStart() {
    if (!Work::instance()) return;
    auto machines = SlotMachineDataManager::GetAllEnableFreePlaySlotIDs();
    // Stable, so that open and locked machines each keep the order in which the list gave them.
    std::ranges::stable_partition(machines, [](const std::string& slotID) {
        return RododiviDataManager::IsOpen(slotID, Work::userInfo()->stage());
    });
    for (const std::string& slotID : machines) AddCard(slotID);
    // The cards need their places before FitIntoScreen measures the extent.
    row->Reposition();
    FitIntoScreen();
}

void UILobbySlotsRow::AddCard(const std::string& slotID) {
    const ObjectRef copy = World::current().Copy(*card, &row->object());
    copy->SetName(slotID);
    copy->SetActive(true);
    const auto content = copy->GetComponent<UILobbySlotsMenuContent>();
    content->InitContent(slotID);
    UILobbySlotsMenuWindow::BindButtons(content, {});
    for (const auto& button : {content->playButton(), content->unlockButton()}) {
        if (const auto& control = ControlManager::instance()) control->AddButton(button);
    }
}

void UILobbySlotsRow::AfterUpdate() {
    if (Screen::exists() && Screen::current().canvas().x != view->panel()->clipSize().x) FitIntoScreen();
}

void UILobbySlotsRow::FitIntoScreen() {
    if (!Screen::exists()) return;
    const float width = Screen::current().canvas().x;
    view->panel()->SetClipRegion({0, 0}, {width, view->panel()->clipSize().y});
    // Cards 1500 wide on a canvas of 1280 begin at the left, so that the first is seen; cards 900
    // wide are centred.
    view->SetContentPivot(view->extent().size().x > width ? Pivot::Left : Pivot::Center);
    view->ResetPosition();
}

}  // namespace Kd521
