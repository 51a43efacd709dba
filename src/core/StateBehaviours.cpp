// What the states of animators can do to their objects. Only the animators' texts name them.
#include "core/Names.h"
#include "engine/FieldReader.h"
#include "engine/motion/Animator.h"

namespace Kd521 {

// Switches the animator off when the state begins, or when it ends.
class InActiveAnimationControl : public StateBehaviour {
public:
    void OnStateEnter(Animator& animator) override {
        if (!isExitCallBack_) animator.SetEnabled(false);
    }
    void OnStateExit(Animator& animator) override {
        if (isExitCallBack_) animator.SetEnabled(false);
    }

private:
    bool isExitCallBack_ = false;
    TEMPLATE_FIELDS(InActiveAnimationControl, isExitCallBack_)
};
REGISTER_COMPONENT(InActiveAnimationControl)

// Destroys the window in which the animator stands when the state ends, or just the animator's object.
class ObjDestroy : public StateBehaviour {
public:
    void OnStateExit(Animator& animator) override {
        if (isSelf_)
            animator.object().Destroy();
        else
            (*FindCommonOperation("destroyWindow"))(animator.object(), "");
    }

private:
    bool isSelf_ = false;
    TEMPLATE_FIELDS(ObjDestroy, isSelf_)
};
REGISTER_COMPONENT(ObjDestroy)

}  // namespace Kd521
