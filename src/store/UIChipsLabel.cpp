/*
 * Shows chips and gems as numbers that run to each new sum. Init puts up the first sum without
 * counting, and PartsUpdate then compares the present sum with the last one. A chips label with
 * useSlotEffect treats losses and wins differently, and during free spins it takes its sums from
 * an observed property instead of PartsUpdate. HeaderChipsInitializer may run Init early, which is
 * why OnStart asks isInit first.
 */
#include "store/UIChipsLabel.h"

#include "app/scene/SceneTransitionManager.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "store/UIBuyButtons.h"

namespace Kd521 {

REGISTER_COMPONENT(UIChipsLabel)
REGISTER_COMPONENT(UIGemsLabel)
REGISTER_COMPONENT(HeaderChipsInitializer)

namespace {

constexpr const char* COUNTING = SEName::Score01;

std::int64_t ChipsNow() {
    // A negative sum is shown as 0.
    return std::max<std::int64_t>(Work::chip()->GetChipInCurrentScene(), 0);
}

bool IsFreeSpinning() {
    // The reel is asked only once a slot handler is known to exist.
    return Work::slot()->HasSlotHandler() && Work::slot()->IsInFreeSpinReel();
}

}  // namespace

// ---- Chips

void UIChipsLabel::OnStart() {
    if (!isInit()) Init();
}
void UIChipsLabel::OnRemove() {
    StopSound();
}

void UIChipsLabel::Init() {
    if (!Work::instance()) return;
    numberScript_ = GetComponentInChildren<Number>(true);
    // Starting from the sum on show means that the first update finds no change and plays no
    // sound.
    currentChip_ = ChipsNow();
    numberScript_->InitText(currentChip_);
    if (useSlotEffect) ObserveSlot();
    UIPartsBase::Init();
}

void UIChipsLabel::ObserveSlot() {
    const auto& slot = Work::slot();
    slot->ChipWarningNotifiedAsObservable()
        .Distinct()
        .Subscribe([this](std::int64_t left) { SetLabelColor(IsSpinCountDanger(left)); })
        .EndWith(*this);
    slot->IsEndedFreeSpinReactiveProperty()
        .Subscribe([this](bool isEnded) {
            if (isEnded) ChangeSmoothTimeForFreeSpinEnd();
        })
        .EndWith(*this);
    slot->FreeSpinnigChipReactiveProperty()
        .Subscribe([this](std::int64_t chips) {
            // Outside free spins PartsUpdate supplies the sums, so values from here are dropped to
            // keep the two sources apart.
            if (IsFreeSpinning()) CountAtMachine(chips);
        })
        .EndWith(*this);
}

void UIChipsLabel::SetLabelColor(bool isDanger) {
    constexpr Color DANGER{1, 0.25F, 0.25F, 1};
    numberScript_->SetColor(isDanger ? DANGER : Color(1));
}

bool UIChipsLabel::IsSpinCountDanger(std::int64_t leftSpinCount) const {
    // The threshold itself counts as danger: with the default of 100, a label at 100 spins left
    // turns red and at 101 does not.
    return useSlotEffect && SceneTransitionManager::IsSlotScene() && !IsFreeSpinning() &&
           leftSpinCount <= thresholdWarning;
}

void UIChipsLabel::PartsUpdate() {
    if (!Work::instance()) return;
    if (!useSlotEffect) return Count(ChipsNow());
    if (Work::slot()->HasSlotHandler() && !IsFreeSpinning()) CountAtMachine(ChipsNow());
}

void UIChipsLabel::Count(std::int64_t chips) {
    if (chips != currentChip_) {
        currentChip_ = chips;
        numberScript_->SetChips(chips, smoothTime_);
        // The flag keeps a further change during the count from starting the loop again. The sound
        // ends in an update where the sum is unchanged and the number is no longer dirty.
        if (!std::exchange(isPlayingSE_, true)) SoundManager::Play(COUNTING, {.isLoop = true});
    } else if (isPlayingSE_ && !numberScript_->isDirty()) {
        StopSound();
    }
}

void UIChipsLabel::CountAtMachine(std::int64_t chips) {
    constexpr float USUAL_TIME = 0.8F;
    if (chips == currentChip_) return;
    const bool isWin = chips > currentChip_;
    currentChip_ = chips;
    // From 500 to 480 the text jumps at once; from 500 to 700 it counts for smoothTime_ with
    // sound.
    if (!isWin) return numberScript_->InitText(chips);
    StopSound();
    numberScript_->SetChips(chips, smoothTime_);
    isPlayingSE_ = true;
    SoundManager::Play(COUNTING, {.isLoop = true});
    // The timer of an earlier win would otherwise cut off the sound that has just started.
    StopRoutine(soundEnd_);
    soundEnd_ = StartRoutine(StopSoundAfter(smoothTime_));
    // The longer time set at the end of free spins serves one win. It is put back only after the
    // number and the sound timer have been given it, and the flag is cleared with it.
    if (!Work::slot()->IsEndedFreeSpinReactiveProperty()) return;
    Work::slot()->IsEndedFreeSpinReactiveProperty() = false;
    smoothTime_ = USUAL_TIME;
}

Routine UIChipsLabel::StopSoundAfter(float seconds) {
    co_await RealSeconds(seconds);
    StopSound();
}

void UIChipsLabel::StopSound() {
    // The sound is stopped by its name, so a label that has not started it leaves it alone.
    if (std::exchange(isPlayingSE_, false)) SoundManager::Stop(COUNTING, SoundManager::DefaultSEFadeTime);
}

void HeaderChipsInitializer::OnCreate() {
    // References that are already set are kept, and only missing ones are looked up.
    if (!chipsLabel_) chipsLabel_ = GetComponent<UIChipsLabel>();
    if (!buyButton_) buyButton_ = GetComponentInChildren<UIBuyChipButton>(true);
    if (chipsLabel_ && !chipsLabel_->isInit()) chipsLabel_->Init();
}

void HeaderChipsInitializer::SetActiveBuyButton(bool isActive) {
    if (buyButton_) buyButton_->object().SetActive(isActive);
}

// ---- Gems

void UIGemsLabel::OnStart() {
    if (!isInit()) Init();
}

void UIGemsLabel::Init() {
    if (!Work::gem()) return;
    numberScript_ = GetComponentInChildren<Number>(true);
    currentGem_ = Work::gem()->TotalSubtractedBuffer();
    numberScript_->InitText(Work::gem()->displayNum());
    UIPartsBase::Init();
}

void UIGemsLabel::PartsUpdate() {
    if (!Work::instance()) return;
    const std::int64_t gems = Work::gem()->TotalSubtractedBuffer();
    if (gems == currentGem_) return;
    // Only a fall, such as 50 to 30, plays the animation and sound; a rise just counts. The
    // comparison uses TotalSubtractedBuffer, while the text comes from displayNum.
    if (gems < currentGem_) {
        if (consumeAnimator) consumeAnimator->Play("gem_consume");
        if (playSE) SoundManager::Play(SEName::Collect02);
    }
    currentGem_ = gems;
    numberScript_->SetChips(Work::gem()->displayNum(), smoothTime);
}

}  // namespace Kd521
