/*
 * Shows, hides and moves the single mask. The static methods do nothing without an instance; the
 * others work on an animator for fading in and out, a collider for touches and two panels for the
 * darkness. When the mask changes its place, lastPanel stands in at the old one, and arrived_
 * shifts the darkness across, frame by frame, through Darken.
 */
#include "ui/window/WindowMaskManager.h"

#include "engine/FieldReader.h"
#include "engine/motion/Curve.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(WindowMaskManager)

void WindowMaskManager::CreateMask(bool enableCollider) {
    if (!instance() || IsActive()) return;
    // A mask caught while fading out jumps straight to its shown state instead of starting a new
    // fade. RemoveMask does the reverse with one that is still fading in.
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
    if (instance()) instance()->Move(depth, sortingOrder);
}

void WindowMaskManager::SetDark(bool isDark) {
    if (!instance()) return;
    instance()->isDark_ = isDark;
    instance()->Darken();
}

void WindowMaskManager::Move(std::int32_t depth, std::int32_t sortingOrder) {
    const std::int32_t place = maskPanel->sortingOrder(), last = lastPanel->sortingOrder();
    // A window that has just come is bright at once.
    const bool isLastInFront = place < sortingOrder && sortingOrder < last;
    const bool isPlaceInFront = !isActive_ && sortingOrder < place;
    if (!isDark_ || isPlaceInFront) {
        arrived_ = 1;
    } else if (place != sortingOrder && (arrived_ > 0.5F || last == sortingOrder || isLastInFront)) {
        // The two panels swap roles, so arrived_ is mirrored: a finished move at 1 starts again
        // from 0, and one turned back at 0.3 goes on from 0.7, which leaves both places as dark as
        // they were. On other moves before the half, lastPanel stays put and only the mask goes on
        // to the new place.
        lastPanel->SetDepth(maskPanel->depth());
        lastPanel->SetSortingOrder(place);
        arrived_ = 1 - arrived_;
    }
    maskPanel->SetDepth(depth);
    maskPanel->SetSortingOrder(sortingOrder);
    Darken();
}

void WindowMaskManager::FrameUpdate() {
    constexpr float SECONDS = 0.4F, LONGEST_STEP = 0.05F;  // a frame that came late must not make it blink
    if (arrived_ >= 1) return;
    // Unscaled time keeps this going when the game's time is slowed or stopped. A step adds at
    // most 0.05 / 0.4 = 0.125, so a full move takes at least 8 frames.
    arrived_ = std::min(arrived_ + std::min(UnscaledDeltaTime(), LONGEST_STEP) / SECONDS, 1.F);
    Darken();
}

// What is behind both places stays equally dark all the time.
void WindowMaskManager::Darken() {
    constexpr float LIGHT = 0.25F;  // that the mask lets through
    static const Curve SLOWLY({{0.2F, 0, {}, 0}, {0.5F, 0.5F, 5, 5}, {0.8F, 1, 0}});
    const auto shade = [this](const Component& place, float share) {
        // Two layers multiply the light they let through, so the shares go into the exponent. At a
        // share of 0.5 each, both alphas are about 0.67, each layer lets 0.5 through, and together
        // that is 0.25, the same as one full mask.
        const float alpha = (1 - std::pow(LIGHT, share)) / (1 - LIGHT);
        place.GetComponent<Widget>()->SetAlpha(isDark_ ? alpha : 0);
    };
    const float share = SLOWLY.At(arrived_);
    shade(*maskCollider, share);
    shade(*lastPanel, 1 - share);
}

void WindowMaskManager::Show(bool enableCollider) {
    // A trigger left over from MaskIn or MaskOut could otherwise pull the animator out of the
    // state set here.
    ResetAllTriggers(animator);
    animator->Play(AnimationStateName::WindowMaskNt);
    maskCollider->SetEnabled(enableCollider);
    isActive_ = true;
}

void WindowMaskManager::Hide() {
    ResetAllTriggers(animator);
    // One that has gone already must not come back to fade once more.
    if (!animator->IsIn(AnimationStateName::NoWindowMask)) animator->Play(AnimationStateName::NoWindowMask);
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
    // Touches pass at once, while the mask is still fading.
    maskCollider->SetEnabled(false);
    EnableWithSetTrigger(animator, "out");
}

bool WindowMaskManager::IsInInAnimation() const {
    // MaskIn sets isActive_ before the animator has left NoWindowMask, so that pairing counts as
    // fading in as well.
    return animator->IsIn(AnimationStateName::WindowMaskOpen) ||
           (animator->IsIn(AnimationStateName::NoWindowMask) && isActive_);
}

bool WindowMaskManager::IsInOutAnimation() const {
    // Likewise MaskOut clears isActive_ while the animator may still be in the shown state.
    return animator->IsIn(AnimationStateName::WindowMaskClose) ||
           (animator->IsIn(AnimationStateName::WindowMaskNt) && !isActive_);
}

}  // namespace Kd521
