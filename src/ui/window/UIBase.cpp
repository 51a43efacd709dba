/*
 * Passes visibility and widget depth on to the window's object. On removal, a window that was
 * given a param_ also has UIManager destroy its entry, found by innerID_.
 */
#include "ui/window/UIBase.h"

#include "core/WidgetExtension.h"
#include "engine/FieldReader.h"
#include "ui/window/UIManager.h"

namespace Kd384 {

REGISTER_COMPONENT(UIBase)

bool UIBase::activeUI() const {
    return object().activeSelf();
}
void UIBase::setActiveUI(bool active) {
    object().SetActive(active);
}
void UIBase::AdjustUIWidgetDepth(std::int32_t depth) {
    AdjustWidgetDepth(&object(), depth);
}

void UIBase::OnRemove() {
    if (param_) UIManager::DestroyUI(param_->innerID_);
}

}  // namespace Kd384
