#include "store/UIPlayerLevelGauge.h"

#include "data/Work.h"
#include "engine/FieldReader.h"
#include "store/WorkPlayerLevel.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPlayerLevelGauge)

void UIPlayerLevelGauge::FrameUpdate() {
    if (const auto& level = Work::PlayerLevel())
        levelLabel->SetText(std::to_string(level->localLevel().value()));
}

}  // namespace Kd521
