#include "ui/window/WindowMaskManager.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(WindowMaskManager)

void WindowMaskManager::CreateMask(bool enableCollider) {
    if (!instance() || IsActive()) return;
    if (instance()->IsInOutAnimation())
        instance()->Show(enableCollider);
    else
        instance()->MaskIn(enableCollider);
}

void WindowMaskManager::RemoveMask() {
    if (!IsActive()) return;
    if (instance()->IsInInAnimation())
        instance()->Hide();
    else
        instance()->MaskOut();
}

void WindowMaskManager::ForceCreate(bool enableCollider) {
    if (instance()) instance()->Show(enableCollider);
}

void WindowMaskManager::ForceRemove() {
    if (instance()) instance()->Hide();
}

void WindowMaskManager::SetMaskDepth(std::int32_t depth, std::int32_t sortingOrder) {
    if (!instance()) return;
    instance()->maskPanel->SetDepth(depth);
    instance()->maskPanel->SetSortingOrder(sortingOrder);
}

void WindowMaskManager::SetDark(bool isDark) {
    if (instance()) instance()->maskCollider->GetComponent<Widget>()->SetAlpha(isDark ? 1 : 0);
}

void WindowMaskManager::Show(bool enableCollider) {
    ResetAllTriggers(animator);
    animator->Play(AnimationStateName::WindowMaskNt);
    maskCollider->SetEnabled(enableCollider);
    isActive_ = true;
}

void WindowMaskManager::Hide() {
    ResetAllTriggers(animator);
    animator->Play(AnimationStateName::NoWindowMask);
    maskCollider->SetEnabled(false);
    isActive_ = false;
}

void WindowMaskManager::MaskIn(bool enableCollider) {
    isActive_ = true;
    maskCollider->SetEnabled(enableCollider);
    EnableWithSetTrigger(animator, "in");
}

void WindowMaskManager::MaskOut() {
    isActive_ = false;
    maskCollider->SetEnabled(false);
    EnableWithSetTrigger(animator, "out");
}

bool WindowMaskManager::IsInInAnimation() const {
    return animator->IsIn(AnimationStateName::WindowMaskOpen) ||
           (animator->IsIn(AnimationStateName::NoWindowMask) && isActive_);
}

bool WindowMaskManager::IsInOutAnimation() const {
    return animator->IsIn(AnimationStateName::WindowMaskClose) ||
           (animator->IsIn(AnimationStateName::WindowMaskNt) && !isActive_);
}

}  // namespace Kd521
