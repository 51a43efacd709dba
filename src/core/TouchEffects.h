// Not used by the game so far. Small answers to touches that only templates name.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Camera.h"
#include "engine/ui/PointerListener.h"

namespace Kd521 {

// Sets a flag of an animator while the mouse is over its object.
class SetAnimatorBoolParamOnHover : public PjSystem::SceneObjectBase, public engine::PointerListener {
public:
    void Enable() { enable_ = true; }
    void Disable();  // the flag stays off
    void OnHover(bool over) override;

protected:
    void FrameUpdate() override { KeepOff(); }

private:
    void KeepOff();

    engine::Ref<engine::Animator> animator_;
    std::string paramName_ = "HOVER";
    bool enable_ = true;

    TEMPLATE_FIELDS(SetAnimatorBoolParamOnHover, animator_, paramName_, enable_)
};

// Sends out a particle where a finger comes down.
class TapEffectHandler : public PjSystem::SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    engine::Ref<engine::ParticleSystem> tapEffect_;
    engine::Ref<engine::Camera> camera_;

    TEMPLATE_FIELDS(TapEffectHandler, tapEffect_, camera_)
};

}  // namespace Kd521
