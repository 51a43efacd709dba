/*
 * Shows the goal, gauge and limit of the machine's mission, or the free play panel when there is
 * none. OnStart chooses between them and sets the gauge to the progress already made. After a spin
 * UpdateProgress moves the gauge and the limit, and IsEndProgress tells when that movement is
 * over. Between calls the panel remembers the last count of spins and how far it has been
 * shortened. The help button and the symbol object decide for themselves whether to show.
 */
#include "mission/UIMission.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/TutorialInfoDataManager.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMission)
REGISTER_COMPONENT(UIMissionHelpButton)
REGISTER_COMPONENT(DieIfNotSymbolCollectMission)

namespace {

constexpr float GAUGE_SECONDS = 1;

// How many times the last spin has counted for the mission, without the level of collecting items.
std::int64_t ProgressScaleOfLastSpin() {
    const auto& stage = Work::slotStageInfo();
    const SlotSpinResultParam last = stage->slotResults()->lastSpinResultParam();
    // With no spin yet, or no machine running, the factor is 1, which UpdateProgress treats as
    // nothing to show.
    if (!last || !Work::slot()->HasSlotHandler()) return 1;
    // The two factors multiply: a bonus of 2 with a gem scale of 3 counts the spin six times.
    return SlotSpinResultBonusProgressParam::AppliedBonusProgressScale(last.bonusProgress(),
                                                                       stage->missionParam()) *
           Work::slot()->slotHandler()->scaleMissionProgressWithGemEverySpinSwitch().GetAppliedScale();
}

// Goes from the mission to its icon and from there to the tutorial. Without a stage or in free
// play the result is empty, which hides the help button.
TutorialInfoDataParam TutorialOfMission() {
    const auto& stage = Work::slotStageInfo();
    if (!stage || !stage->isMissionPlayMode()) return {};
    const MissionIconParam icon = MissionIconDataManager::GetMissionIconParam(stage->missionParam());
    return TutorialInfoDataManager::GetTutorialInfoDataParam(icon.tutorialID());
}

}  // namespace

// ---- The panel

void UIMission::OnStart() {
    const auto& stage = Work::slotStageInfo();
    // A missing stage is treated like free play, so ShowMission can rely on having one.
    const bool isMission = stage && stage->isMissionPlayMode();
    missionAll_->SetActive(isMission);
    gaugeAll_->SetActive(isMission);
    freePlay_->SetActive(!isMission);
    if (isMission) ShowMission();
}

void UIMission::ShowMission() {
    const auto& stage = Work::slotStageInfo();
    progressBar_->set_curMsnNum(stage->CurProgressPercent() / 100);  // where the player left it, full or not
    progressBar_->UpdateBar(false, GAUGE_SECONDS);
    // With nothing beside it, the sentence may be as long as the gauge.
    constexpr float WHOLE_LINE = 512;
    if (stage->GetLimitText().empty()) labelExplain_->SetWidth(WHOLE_LINE);
    labelExplain_->SetText(stage->txtMission());
    iconMission_->SetSprite(stage->missionIconSpriteName());
    // Stored before the label is updated; otherwise the first count could pass for bought spins
    // and make the label jump.
    spinsLeft_ = stage->curSpinsLeft();
    UpdateLimitLabel();
    ShowStage();
}

void UIMission::ShowStage() {
    // Stage title and number give way to a single label on a stage that can be replayed. The texts
    // are set in both cases, hidden or not.
    const bool canReplay = Work::slotStageInfo()->stageParam().canReplay();
    labelTitle_->object().SetActive(!canReplay);
    labelStageNum_->object().SetActive(!canReplay);
    labelChallenge_->object().SetActive(canReplay);
    // The name that such stages have on their map.
    labelChallenge_->SetText(MsgManager::GetText(Work::lobby()->isEventMap() ? "MSG_ID_GAME_MAP_ENDLESS"
                                                                             : "MSG_ID_GAME_CHALLENGE"));
    labelTitle_->SetText(MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE"));
    labelStageNum_->SetText(std::to_string(Work::userInfo()->curOpenStage()));
}

// The argument is the whole shortening, not a step: the same value twice changes nothing, and 0
// restores the full length.
void UIMission::Shorten(float by) {
    // What the sentence loses in length it gets in height, for a second line.
    constexpr float LINE = 29;
    const float shorter = by - shortened_;
    // Height grows by a quarter of the length lost, up to 29, and only the difference from the
    // last call is applied. Going from 0 to 80 adds 20, from 80 to 160 adds 9, and back to 0 takes
    // 29 away.
    const float higher = std::min(by / 4, LINE) - std::min(shortened_ / 4, LINE);
    shortened_ = by;
    for (const auto& part : long_) part->SetWidth(part->size().x - shorter);
    for (const ObjectRef& last :
         {ObjectRef(&labelLimit_->object()), ObjectRef(&bonusProgressEffect_->object())})
        last->SetPosition(last->position() - Vec3(shorter, 0, 0));
    for (const auto& part : high_) part->SetSize(part->size() + Vec2(0, higher));
    // The gauge moves down by half of what the high parts gain, and up again when they shrink.
    gaugeAll_->SetPosition(gaugeAll_->position() - Vec3(0, higher / 2, 0));
}

// ---- With every spin

// The label jumps when the player has bought more spins.
void UIMission::UpdateLimitLabel() {
    const auto& stage = Work::slotStageInfo();
    if (stage->isFreePlayMode()) return;
    labelLimit_->SetText(stage->GetLimitText());
    // The new count is stored whether the label jumps or not. Going from 5 to 4 does nothing; from
    // 4 to 14 triggers the jump.
    if (stage->curSpinsLeft() > std::exchange(spinsLeft_, stage->curSpinsLeft()))
        EnableWithSetTrigger(GetAnimator(&labelLimit_->object()), "Hit");
}

void UIMission::UpdateProgress() {
    const auto& stage = Work::slotStageInfo();
    if (stage->isFreePlayMode()) return;
    UpdateLimitLabel();
    // With no progress there is no movement to wait for, so the bar is told to end at once. The
    // bonus effect is left out as well.
    if (stage->CurProgressPercent() == stage->prePercent()) return progressBar_->PerformEnd();
    progressBar_->UpdateBar(true, GAUGE_SECONDS);
    const std::int64_t scale = ProgressScaleOfLastSpin();
    if (scale <= 1 || !bonusProgressEffect_) return;
    bonusProgressEffect_->set_progressScale(scale);
    bonusProgressEffect_->PlayEffect();
}

bool UIMission::IsEndProgress() const {
    // In free play UpdateProgress does not touch the bar, so there is nothing to wait for.
    return Work::slotStageInfo()->isFreePlayMode() || progressBar_->IsEndPerformance();
}

// ---- Beside the panel

void UIMissionHelpButton::OnStart() {
    UICommonButton::OnStart();
    object().SetActive(!TutorialOfMission().isEmpty());
}

void UIMissionHelpButton::OnClickButton() {
    WorkTutorial::CreateTutorialWindow(TutorialOfMission(), {});
}

void DieIfNotSymbolCollectMission::FrameUpdate() {
    // Until a machine is running, the object keeps the state it has. After that the kind of
    // mission decides anew with every update.
    if (!Work::instance() || !Work::slot()->HasSlotHandler()) return;
    object().SetActive(Work::slotStageInfo()->IsItemSymbolCollectMission());
}

}  // namespace Kd521
