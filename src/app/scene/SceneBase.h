// The bases of the scripts that lead through a scene: they set it up over some frames, and then run it.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/Step.h"
#include "engine/Enum.h"

namespace Kd384 {

class SceneBase : public SceneObjectBase {
public:
    MEMBER_ENUM(STEP, NOP, INIT, STAY, END)

protected:
    void OnStart() override { step_.set_step(STEP::INIT); }
    void FrameUpdate() override {
        switch (step_.step()) {
            case STEP::NOP:
                return;
            case STEP::INIT:
                return SetUp();
            case STEP::STAY:
                return UpdateStay();
            case STEP::END:
                return UpdateEnd();
        }
    }

    // One of these three runs in each frame. A set-up of several frames counts its sub-steps, and calls this
    // base function at its end.
    virtual void UpdateInit() { step_.set_step(STEP::STAY); }
    virtual void UpdateStay() {}
    virtual void UpdateEnd() { step_.set_step(STEP::NOP); }

    Step<STEP> step_;

private:
    void SetUp();
};

// One part of a scene, which may wait until the scene itself is set up.
class SubSceneBase : public SceneBase {
public:
    const Ref<SceneBase>& mainScene() const { return mainScene_; }
    void set_mainScene(Ref<SceneBase> scene) { mainScene_ = std::move(scene); }
    bool isMainSceneComplete() const { return mainScene_ && mainScene_->isComplete(); }

private:
    Ref<SceneBase> mainScene_;
};

}  // namespace Kd384
