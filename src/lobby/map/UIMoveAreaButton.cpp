#include "lobby/map/UIMoveAreaButton.h"

#include "core/MsgText.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMoveAreaButton)

void UIMoveAreaButton::Setting(const ObjectRef& stage, std::int32_t area) {
    SetStage(stage);
    if (const auto label = SafeGetComponentInChildren<engine::Label>(stage, "label")) {
        label->SetText(MsgText::ReplaceNum(MsgText::GetText("MSG_ID_GAME_LOBBY_MOVE_AREA", MsgType::ID::MSG_TYPE_GAME), area));
    }
}

}  // namespace Kd521
