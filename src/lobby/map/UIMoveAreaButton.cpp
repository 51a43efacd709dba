/*
 * Labels a stage's button with the number of the area it leads to and removes the button at the
 * first tap. Setting supplies stage and number; OnStart hooks OnClick to the button.
 */
#include "lobby/map/UIMoveAreaButton.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Label.h"
#include "lobby/map/CasinoLobbyStageMap.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMoveAreaButton)

void UIMoveAreaButton::Setting(const ObjectRef& stage, std::int32_t area) {
    SetStage(stage);
    goToArea_ = area;
    if (const auto label = SafeGetComponentInChildren<Label>(stage, "label")) {
        label->SetText(MsgManager::ReplaceNum(MsgManager::GetText("MSG_ID_GAME_LOBBY_MOVE_AREA"), goToArea_));
    }
}

void UIMoveAreaButton::OnStart() {
    UILobbyMapButtonBase::OnStart();
    if (uiButton()) uiButton()->AddDeleTriggerEvent({this, &UIMoveAreaButton::OnClick});
}

void UIMoveAreaButton::OnClick() {
    const auto map = SafeGetComponent<CasinoLobbyStageMap>(World::current().Find("Map_Top"));
    // The flag is raised only once the map was found, so a tap without one changes nothing and a
    // later tap still counts.
    if (!map || std::exchange(isPushedMoveButton_, true)) return;
    uiButton()->Destroy();
}

}  // namespace Kd521
