// Counts whole seconds down to 0 on its own label, then calls back.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UICountDownTimer : public SceneObjectBase {
public:
    void StartCountDown(Callback<> callback);

protected:
    void OnCreate() override { cntLabel_ = GetComponent<Label>(); }
    void FrameUpdate() override { cntDownCoroutine_.Step(); }

private:
    Routine CountDown(Callback<> callback);

    std::int32_t countTime_ = 10;  // seconds
    bool useScaledTime_ = true;    // stands still while a window holds the game
    Routine cntDownCoroutine_;
    Ref<Label> cntLabel_;

    TEMPLATE_FIELDS(UICountDownTimer, countTime_, useScaledTime_)
};

}  // namespace Kd521
