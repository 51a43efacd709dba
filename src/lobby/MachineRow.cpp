/*
 * Fills the row once at the start with a copy of the card for each open machine, then keeps the
 * view as wide as the canvas. A click leads through Play() to the lobby, which changes the scene.
 * The row is not filled again later, so a machine that opens meanwhile is missing until the
 * component starts anew.
 */
#include "lobby/MachineRow.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sprite.h"
#include "lobby/LobbyMusic.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(MachineRow)

void MachineRow::OnStart() {
    if (!Work::instance()) return;
    PlayLobbyMusic();  // a machine has taken its own along
    for (const std::string& slotID : SlotMachineDataManager::GetAllEnableFreePlaySlotIDs()) {
        const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID);
        if (!RododiviDataManager::IsOpen(machine, Work::userInfo()->stage())) continue;
        const ObjectRef copy = World::current().Copy(*card, &row->object());
        copy->SetName(slotID);
        copy->SetActive(true);
        if (const auto picture = copy->GetComponent<engine::Sprite>())
            picture->SetSprite(machine.basic().sprite());
        if (const auto title = copy->GetComponentInChildren<engine::Label>()) {
            title->SetText(MsgManager::GetText(machine.basic().titleMessageID(), MsgType::ID::MSG_TYPE_GAME));
        }
        // The handler outlives the loop and so holds its own copy of the ID. The card must have a
        // ClickButton, while picture and title may be missing.
        copy->GetComponent<engine::ClickButton>()->onClick().Add([slotID] { Play(slotID); });
    }
    // The copies are laid out first, because FitIntoScreen() measures their extent.
    row->Reposition();
    FitIntoScreen();
}

void MachineRow::AfterUpdate() {
    if (engine::Screen::exists() && engine::Screen::current().canvas().x != view->panel()->clipSize().x) FitIntoScreen();
}

void MachineRow::FitIntoScreen() {
    if (!engine::Screen::exists()) return;
    const float width = engine::Screen::current().canvas().x;
    view->panel()->SetClipRegion({0, 0}, {width, view->panel()->clipSize().y});
    // On a canvas 1280 wide, cards of 1500 in all start at the left edge and scroll, while cards
    // of 900 are centred.
    view->SetContentPivot(view->extent().size().x > width ? engine::Pivot::Left : engine::Pivot::Center);
    view->ResetPosition();
}

// Some windows leave the lobby beside them open to touches.
void MachineRow::Play(const std::string& slotID) {
    if (BoardManager::ExistOpeningWindow()) return;
    UIWaitForOrderWindow::CreateUI(false, true);
    // Must come before the change of scene, which reads the machine and the mode from
    // slotStageInfo().
    Work::slotStageInfo()->StartFreePlayMode(slotID);
    Work::lobby()->ChangeGameSceneDirect(slotID, {});
}

}  // namespace Kd521
