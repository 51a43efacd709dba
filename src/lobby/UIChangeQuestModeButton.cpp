#include "lobby/UIChangeQuestModeButton.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/SlotStageDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "engine/FieldReader.h"
#include "mission/UIMissionButton.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChangeQuestModeButton)

namespace {

std::int64_t NextStage() { return Work::userInfo()->stage() + 1; }

}  // namespace

void UIChangeQuestModeButton::OnStart() {
    UICommonButton::OnStart();
    if (!Work::userInfo()) return;
    stageLabel->SetText(fmt::format("{} {}", MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE", MsgType::ID::MSG_TYPE_GAME),
                                    MsgManager::ToCommaSeparatedStr(NextStage())));
}

void UIChangeQuestModeButton::OnClickButton() {
    UIMissionButton::OpenStage(SlotStageDataManager::GetNormalStageID(static_cast<std::int32_t>(NextStage())));
}

}  // namespace Kd521
