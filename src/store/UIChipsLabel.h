// The player's chips and gems in the header of every screen. They count to each new sum, without what is
// still held back. At a machine a bet is taken at once, and few spins left turn the chips red.
#pragma once

#include "engine/motion/Animator.h"
#include "ui/widget/lists/UIPartsBase.h"
#include "ui/widget/numbers/Number.h"

namespace Kd521 {

class UIBuyChipButton;

class UIChipsLabel : public UIPartsBase {
public:
    void Init() override;

    void SetLabelColor(bool isDanger);
    bool IsSpinCountDanger(std::int64_t leftSpinCount) const;
    void ChangeSmoothTimeForFreeSpinEnd() { smoothTime_ = 2; }

protected:
    void OnStart() override;
    void OnRemove() override;
    void PartsUpdate() override;

private:
    void ObserveSlot();
    void Count(std::int64_t chips);
    void CountAtMachine(std::int64_t chips);
    void StopSound();
    Routine StopSoundAfter(float seconds);

    std::int64_t currentChip_ = -1;
    bool isPlayingSE_ = false;
    RoutineHandle soundEnd_;
    Ref<Kd384varn::Number> numberScript_;

    float smoothTime_ = 0.8F;
    bool useSlotEffect = false;
    std::int32_t thresholdWarning = 100;  // spins

    TEMPLATE_FIELDS(UIChipsLabel, smoothTime_, useSlotEffect, thresholdWarning)
};

// Lets the chips be there from the first moment of a header, and its button for more of them go away.
class HeaderChipsInitializer : public SceneObjectBase {
public:
    void SetActiveBuyButton(bool isActive);

protected:
    void OnCreate() override;

private:
    Ref<UIChipsLabel> chipsLabel_;
    Ref<UIBuyChipButton> buyButton_;

    TEMPLATE_FIELDS(HeaderChipsInitializer, chipsLabel_, buyButton_)
};

class UIGemsLabel : public UIPartsBase {
public:
    void Init() override;
    void set_playSE(bool playsSound) { playSE = playsSound; }  // when gems are spent

protected:
    void OnStart() override;
    void PartsUpdate() override;

private:
    std::int64_t currentGem_ = -1;
    Ref<Kd384varn::Number> numberScript_;

    bool playSE = true;
    float smoothTime = 0.3F;
    Ref<Animator> consumeAnimator;  // may be none

    TEMPLATE_FIELDS(UIGemsLabel, playSE, smoothTime, consumeAnimator)
};

}  // namespace Kd521
