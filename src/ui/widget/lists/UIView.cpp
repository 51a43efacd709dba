/*
 * Shows and hides a page through its object, which is switched on before a first `InitView` runs.
 */
#include "ui/widget/lists/UIView.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIView)

void UIView::InitView() {
    UIPartsBase::Init();
    set_isEnabled(true);
}

void UIView::EnableView() {
    object().SetActive(true);
    if (!isInit()) InitView();
}

void UIView::DisableView() {
    object().SetActive(false);
}

}  // namespace Kd521
