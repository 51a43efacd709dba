// Counts whole seconds down to 0 on its own label, then calls back.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UICountDownTimer : public PjSystem::SceneObjectBase {
public:
    void StartCountDown(engine::Callback<> callback);

protected:
    void OnCreate() override { cntLabel_ = GetComponent<engine::Label>(); }
    void FrameUpdate() override { cntDownCoroutine_.Step(); }

private:
    engine::Routine CountDown(engine::Callback<> callback);

    std::int32_t countTime_ = 10;  // seconds
    bool useScaledTime_ = true;    // stands still while a window holds the game
    engine::Routine cntDownCoroutine_;
    engine::Ref<engine::Label> cntLabel_;

    TEMPLATE_FIELDS(UICountDownTimer, countTime_, useScaledTime_)
};

}  // namespace Kd521
