#include "store/UIChipsLabel.h"

#include "core/MsgText.h"
#include "data/Work.h"
#include "engine/FieldReader.h"
#include "store/WorkChip.h"
#include "store/WorkGem.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChipsLabel)
REGISTER_COMPONENT(UIGemsLabel)

namespace {

template <class Wallet>
void Show(const engine::Component& component, const engine::Ref<Wallet>& wallet) {
    const std::int64_t sum = wallet ? wallet->TotalSubtractedBuffer() : 0;
    component.GetComponentInChildren<engine::Label>()->SetText(MsgText::ToCommaSeparatedStr(sum));
}

}  // namespace

void UIChipsLabel::FrameUpdate() {
    Show(*this, Work::chip());
}
void UIGemsLabel::FrameUpdate() {
    Show(*this, Work::gem());
}

}  // namespace Kd521
