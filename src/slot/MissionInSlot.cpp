// How a machine counts the mission that is played on it, for the player to see. The server counts for itself.
#include <limits>

#include "battle/BossBattleHandler.h"
#include "battle/ScaleSelectModels.h"
#include "core/Collections.h"
#include "core/rules/Battles.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/MissionUtil.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/reward/SpecialCardDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkItem.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "mission/UIMissionSelectContent.h"

namespace Kd521 {

using Restriction = SlotMissionRestrictType::ID;

namespace {

// Stands for a mission without a spin limit, so that a comparison with the spins left still works.
constexpr std::int32_t NO_LIMIT = std::numeric_limits<std::int32_t>::max();

// A stage without a mission gives a null list, and the loops below go through it as through an
// empty one.
JsonList<SlotMissionRestrictionParam> RestrictionsOf(const SlotStageMissionParam& missionParam) {
    const StageMissionDetailParam mission = missionParam.mission();
    return mission ? mission.restrictions() : nullptr;
}

}  // namespace

// ---- The mission

void WorkSlotStageInfo::StartMissionPlayMode(const SlotStageParam& slotStageParam,
                                             const SlotStageMissionParam& missionParam,
                                             const Ref<UIMissionSelectContent>& slotMissionContent,
                                             std::int32_t n) {
    // The icon already on the selection screen is preferred; without that content, or without an
    // icon in it, the mission data supplies the sprite.
    const auto& icon = slotMissionContent ? slotMissionContent->sprMsnIcon() : nullptr;
    StartMissionPlayMode(
        slotStageParam, MissionUtil::GetMissionText(missionParam),
        icon ? icon->sprite() : MissionIconDataManager::GetMissionIconParam(missionParam).sprite(), n);
}

// Returns a copy, so changes to it do not reach `counts_`; an index that has no entry gives a
// default count.
WorkSlotStageInfo::MissionCount WorkSlotStageInfo::Count(std::int32_t index) const {
    return GetValueOrDefault(counts_, index);
}

// Keeps the id inside the list: with 3 missions an id of 5 becomes 2 and -1 becomes 0. For an
// empty list `last` is -1, and the `max` keeps the upper bound of `clamp` from falling below the
// lower one. The result is then 0, which is no valid index, so `missionParam` checks for an empty
// list first.
std::size_t WorkSlotStageInfo::MissionPosition() const {
    const auto last = static_cast<std::int32_t>(stageParam_.missions().size()) - 1;
    return static_cast<std::size_t>(std::clamp(curMissionID_, 0, std::max(last, 0)));
}

SlotStageMissionParam WorkSlotStageInfo::missionParam() const {
    const auto missions = stageParam_.missions();
    return missions.empty() ? SlotStageMissionParam() : missions[MissionPosition()];
}

// The stage is stored first because `missionParam` reads from it. The previous percentage is set
// to the current one at the end, so a new stage does not start with a jump in progress.
void WorkSlotStageInfo::SetSlotStageParam(SlotStageParam slotStageParam) {
    stageParam_ = slotStageParam ? std::move(slotStageParam) : SlotStageParam();
    const StageMissionDetailParam mission = missionParam().mission();
    Count().threshold = mission ? mission.threshold() : 0;
    UpdateCurMissionRestrictionType();
    preProgressPercent_ = CurProgressPercent();
}

void WorkSlotStageInfo::UpdateCurMissionRestrictionType() {
    Count().restriction = Restriction::NULL_;
    for (const SlotMissionRestrictionParam restriction : RestrictionsOf(missionParam())) {
        // Limits, such as those on spins, are passed over if `rules::IsLimit` says so; of several
        // others the last one stays.
        if (!rules::IsLimit(restriction.type())) Count().restriction = restriction.type();
    }
}

SlotMissionType::ID WorkSlotStageInfo::curMissionType() const {
    const StageMissionDetailParam mission = isMissionPlayMode() ? missionParam().mission() : nullptr;
    return mission ? mission.type() : SlotMissionType::ID::NULL_;
}

// Empty for missions that are not about symbols. Of several symbols only the first counts.
std::string WorkSlotStageInfo::GetCurMissionTargetSymbol() const {
    if (curMissionType() != SlotMissionType::ID::SYMBOL) return {};
    const JsonConverter param = missionParam().mission().param();
    const auto symbols = param ? param.Get<JsonList<std::string>>("symbols") : nullptr;
    return symbols.empty() ? "" : symbols.front();
}

ItemSymbolDataParam WorkSlotStageInfo::GetCurMissionItemSymbol() const {
    return ItemSymbolDataManager::GetParam(GetCurMissionTargetSymbol());
}

// ---- Spins

void WorkSlotStageInfo::AddCurSpinNum(FreeSpinState::ID freeSpinState) {
    // Free spins do not use up the spins of a mission.
    if (freeSpinState == FreeSpinState::ID::NORMAL && isMissionPlayMode()) ++Count().spins;
}

// Gives the limit as the mission states it, not what is left: with a limit of 30 it stays 30 after
// 12 spins. -1 means free play or no spin limit.
std::int32_t WorkSlotStageInfo::GetCurRestSpinNum() const {
    if (isFreePlayMode()) return -1;
    for (const SlotMissionRestrictionParam restriction : RestrictionsOf(missionParam())) {
        if (restriction.type() == Restriction::SPIN) return static_cast<std::int32_t>(restriction.param());
    }
    return -1;
}

// The stated limit plus the extensions: 30 and 10 more make 40. After 12 counted spins
// `curSpinsLeft` is 28.
std::int32_t WorkSlotStageInfo::curMaxSpinsLeft() const {
    return isSpinRestrictionMission() ? GetCurRestSpinNum() + curTotalExtendedSpinsLeft() : NO_LIMIT;
}
std::int32_t WorkSlotStageInfo::curSpinsLeft() const {
    return isSpinRestrictionMission() ? curMaxSpinsLeft() - curSpinNum() : NO_LIMIT;
}

std::string WorkSlotStageInfo::GetLimitText() const {
    std::string text;
    for (const SlotMissionRestrictionParam restriction : RestrictionsOf(missionParam())) {
        if (restriction.type() == Restriction::SPIN) {
            const std::string message =
                MsgManager::GetText("MSG_ID_MISSION_RST_SPIN", MsgType::ID::MSG_TYPE_MISSION);
            text = MsgManager::AddWarningColor(MsgManager::ReplaceNumSIPrefix(message, 4, 3, curSpinsLeft()));
        }
    }
    // Still empty when the mission has no spin restriction.
    return text;
}

// ---- Progress

void WorkSlotStageInfo::AddProgressNum(std::int64_t baseProgress) {
    std::int64_t progress = 0;
    // A product that does not fit into 64 bits is replaced by the largest value, and the saturated
    // sum below keeps the total from wrapping round.
    if (__builtin_mul_overflow(baseProgress, GetLastSpinProgressScale(), &progress)) {
        progress = std::numeric_limits<std::int64_t>::max();
    }
    Count().progress = SaturatedSum(Count().progress, progress);
    const ItemSymbolDataParam item = GetCurMissionItemSymbol();
    // The item gets the scaled amount too: 5 symbols at a scale of 6 add 30 to the progress and 30
    // to the item.
    if (!item.IsNull()) Work::item()->Get(item.itemID()).Add(progress);
}

// The three scales multiply: a bonus of 2, a gem switch of 3 and a collect scale of 1 make 6.
// Without a last spin or a machine the scale is 1, which leaves the progress as it is.
std::int64_t WorkSlotStageInfo::GetLastSpinProgressScale() const {
    const SlotSpinResultParam last = slotResults_->lastSpinResultParam();
    if (!last || !Work::slot()->HasSlotHandler()) return 1;
    const auto& machine = Work::slot()->slotHandler();
    return SlotSpinResultBonusProgressParam::AppliedBonusProgressScale(last.bonusProgress(), missionParam()) *
           machine->scaleMissionProgressWithGemEverySpinSwitch().GetAppliedScale() *
           machine->scaleCollectSelectModel().played().scale();
}

void WorkSlotStageInfo::CalcCurProgressPercent() {
    MissionCount& count = Count();
    count.percent = rules::ProgressPercent(count.progress, count.threshold);
}

// Saves the old percentage before the new one is worked out, so the two span the last step: from
// 20 to 35, for instance.
void WorkSlotStageInfo::UpdateCurProgressPercent() {
    preProgressPercent_ = CurProgressPercent();
    CalcCurProgressPercent();
}

// The other way round from `UpdateCurProgressPercent`: both values end up equal, at 35 and 35, and
// there is no step to show.
void WorkSlotStageInfo::UpdateInitProgressPrercent() {
    CalcCurProgressPercent();
    preProgressPercent_ = CurProgressPercent();
}

// Clears what was counted but leaves the threshold and the restriction, which belong to the
// mission and still hold for the next try.
void WorkSlotStageInfo::OnMissionFailed() {
    MissionCount& count = Count();
    count.progress = 0;
    count.percent = 0;
    count.spins = count.spinsLeftExtensions = count.extendedSpins = 0;
    Work::missionProgress()->SetClientMissionProgress(stageParam_.stageID(), curSlotID());
}

// ---- The boss

Ref<BossBattleHandler> WorkSlotStageInfo::bossBattleHandler() const {
    return Work::slot()->HasSlotHandler() ? Work::slot()->slotHandler()->bossBattleHandler() : nullptr;
}
// Not the opposite of `IsInBossBattle`: both are false for another kind of mission and while there
// is no handler.
bool WorkSlotStageInfo::IsInComeBossReel() const {
    if (!IsDestroyBossMission()) return false;
    const auto handler = bossBattleHandler();
    return handler && !handler->IsInBossBattle();
}
bool WorkSlotStageInfo::IsInBossBattle() const {
    if (!IsDestroyBossMission()) return false;
    const auto handler = bossBattleHandler();
    return handler && handler->IsInBossBattle();
}

// ---- Collected symbols

std::int64_t WorkSlotStageInfo::SpecialEffectPercent() const {
    std::int64_t percent = 100;
    const StageEventParam event = curStageEventParam();
    if (event.isEmpty()) return percent;
    for (const auto& card : SpecialCardDataManager::GetSpecialCardsFromEventID(event.eventID())) {
        if (card.IsOwned()) percent += card.num();
    }
    return percent;
}

// The same percentage as a factor, 150 as 1.5.
double WorkSlotStageInfo::GetSpecialEffectScale() const {
    return static_cast<double>(SpecialEffectPercent()) / 100;
}

// Works from the whole percentage and not from the `double` above.
std::int64_t WorkSlotStageInfo::GetSymbolCountCalcSpecialEffect(std::int64_t count) const {
    return rules::WithCards(count, SpecialEffectPercent());
}

std::int64_t WorkSlotStageInfo::GetAttackScale() const {
    if (!Work::slot()->HasSlotHandler()) return 1;
    return Work::slot()->slotHandler()->scaleAttackSelectModel().curScaleAttackDataParam().scale();
}

// Free spins double the attack: a scale of 3 becomes 6. The scale is narrowed before it is
// doubled, so the doubled value has to fit into 32 bits.
std::int32_t WorkSlotStageInfo::GetAttackScaleWithFreeSpin() const {
    return static_cast<std::int32_t>(GetAttackScale()) * (IsInFreeSpinReel() ? 2 : 1);
}

// Adds `count` just as it comes, with no card percentage applied here, and drops it when no event
// is valid.
void WorkSlotStageInfo::AddEventItemAfterAttack(std::int64_t count) {
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    if (!event.isEmpty()) Work::item()->Get(event.itemID()).Add(count);
}

}  // namespace Kd521
