// The way to the bonus roulette: shows how long it is until the next free spin, and opens it when there is
// one. The lobby and the machines have a variant each.
#pragma once

#include "core/EachSecond.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

class BonusRouletteButtonBase : public SceneObjectBase {
public:
    static constexpr const char* BTN_BONUS = "bonus_button";      // the waiting face
    static constexpr const char* BTN_COLLECT = "collect_button";  // a spin is free

    bool IsAvailableNow() const;
    std::int64_t GetRemainingTicks() const;
    static bool IsTimeBoostCampaingHeld();

protected:
    void OnStart() override;
    virtual void OnClickCollect() = 0;

    void SetupTimeBoostCampaignLabel();
    void ShowRemainingTime();
    // Keeps notices away while the roulette is open.
    Routine CheckStart();

    Ref<Button> uiBonusButton_, uiCollectButton_;
    Ref<Label> timerLabel_;

private:
    EachSecond second_;
    const std::string rouletteID_ = "LOGIN_RLT_DAILY";
};

}  // namespace Kd521
