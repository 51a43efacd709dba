// The one dim mask of the game, which stands behind the front-most window and takes the touches beside it. It
// is an object of the scene "WindowMask"; without that scene nothing happens.
#pragma once

#include "core/SingletonSceneObject.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

class WindowMaskManager : public SingletonSceneObject<WindowMaskManager> {
public:
    // A mask that is shown already stays as it is.
    static void CreateMask(bool enableCollider = true);
    static void RemoveMask();
    // The same without an animation.
    static void ForceCreate(bool enableCollider = true);
    static void ForceRemove();

    // The mask stands there at once. The darkness of one that is shown already follows softly, so that a
    // window which is covered only for a moment does not blink.
    static void SetMaskDepth(std::int32_t depth, std::int32_t sortingOrder);
    // A mask that is not dark only takes the touches.
    static void SetDark(bool isDark);
    static bool IsActive() { return instance() && instance()->isActive_; }

protected:
    void FrameUpdate() override;

private:
    void Move(std::int32_t depth, std::int32_t sortingOrder);
    void Darken();
    void Show(bool enableCollider);
    void Hide();
    void MaskIn(bool enableCollider);
    void MaskOut();
    // Whether the mask is still fading in, or still fading out.
    bool IsInInAnimation() const;
    bool IsInOutAnimation() const;

    Ref<Panel> maskPanel;
    Ref<Panel> lastPanel;  // where the mask was before
    Ref<Animator> animator;
    Ref<BoxCollider> maskCollider;
    bool isActive_ = false;
    bool isDark_ = true;
    float arrived_ = 1;  // how far the darkness has followed the mask, from 0 to 1

    TEMPLATE_FIELDS(WindowMaskManager, maskPanel, lastPanel, animator, maskCollider)
};

}  // namespace Kd521
