#include "store/UIChipsLabel.h"

#include "core/MsgText.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChipsLabel)
REGISTER_COMPONENT(UIGemsLabel)

namespace {

void Show(const engine::Component& component, std::int64_t sum) {
    component.GetComponentInChildren<engine::Label>()->SetText(MsgText::ToCommaSeparatedStr(sum));
}

}  // namespace

void UIChipsLabel::FrameUpdate() {
    Show(*this, Work::chip() ? Work::chip()->GetChipInCurrentScene() : 0);
}
void UIGemsLabel::FrameUpdate() {
    Show(*this, Work::gem() ? Work::gem()->TotalSubtractedBuffer() : 0);
}

}  // namespace Kd521
