/*
 * Shows the player's stage on the button and switches the lobby to the quest on a click. The
 * stored stage is one less than the number shown: 0 reads as 1, and 1,499 as 1,500. Without user
 * info the label keeps its text.
 */
#include "lobby/UIChangeQuestModeButton.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChangeQuestModeButton)

void UIChangeQuestModeButton::OnStart() {
    UICommonButton::OnStart();
    if (!Work::userInfo()) return;
    stageLabel->SetText(fmt::format("{} {}", MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE"),
                                    MsgManager::ToCommaSeparatedStr(Work::userInfo()->stage() + 1)));
}

void UIChangeQuestModeButton::OnClickButton() {
    Work::lobby()->ChangeLobbyType(WorkUserInfo::NORMAL_MAP, LobbyType::QuestLobby);
}

}  // namespace Kd521
