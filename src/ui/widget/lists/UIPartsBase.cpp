/*
 * Hands the enabled mark to a hook at each `Init` and just before the stored mark changes.
 */
#include "ui/widget/lists/UIPartsBase.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPartsBase)

void UIPartsBase::Init() {
    isInit_ = true;
    OnSwitchEnabled(isEnabled_);
}

void UIPartsBase::set_isEnabled(bool isEnabled) {
    if (isEnabled == isEnabled_) return;
    OnSwitchEnabled(isEnabled);
    isEnabled_ = isEnabled;
}

}  // namespace Kd521
