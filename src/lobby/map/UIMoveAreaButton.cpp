#include "lobby/map/UIMoveAreaButton.h"

#include "engine/FieldReader.h"
#include "engine/ui/Label.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMoveAreaButton)

void UIMoveAreaButton::Setting(const ObjectRef& stage, std::int32_t area) {
    SetStage(stage);
    if (const auto label = SafeGetComponentInChildren<engine::Label>(stage, "label")) {
        label->SetText(fmt::format("GO TO AREA {}", area));
    }
}

}  // namespace Kd521
