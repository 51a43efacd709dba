#include "slot/reels/hud/UIFreeSpin.h"

#include "core/SceneObjects.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFreeSpin)

void UIFreeSpin::SetCount(std::int32_t n) {
    if (!countLabel_) countLabel_ = SafeGetComponentInChildren<Label>(&object(), LABEL_COUNT);
    if (countLabel_) countLabel_->SetText(std::to_string(n));
}

}  // namespace Kd521
