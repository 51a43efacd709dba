// Small answers to touches.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Camera.h"
#include "engine/ui/PointerListener.h"

namespace Kd521 {

// Sets a flag of an animator while the mouse is over its object.
class SetAnimatorBoolParamOnHover : public SceneObjectBase, public PointerListener {
public:
    void Enable() { enable_ = true; }
    void Disable();  // the flag stays off
    void OnHover(bool over) override;

protected:
    void FrameUpdate() override { KeepOff(); }

private:
    void KeepOff();

    Ref<Animator> animator_;
    std::string paramName_ = "HOVER";
    bool enable_ = true;

    TEMPLATE_FIELDS(SetAnimatorBoolParamOnHover, animator_, paramName_, enable_)
};

// Sends out a particle where a finger comes down.
class TapEffectHandler : public SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    Ref<ParticleSystem> tapEffect_;
    Ref<Camera> camera_;

    TEMPLATE_FIELDS(TapEffectHandler, tapEffect_, camera_)
};

}  // namespace Kd521
