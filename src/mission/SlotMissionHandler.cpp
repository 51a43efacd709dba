/*
 * Turns what happens on the machine into progress of the current mission and tells whether that
 * mission is running, won or lost. The public Add methods work out an amount and pass it with a
 * mission type to Add, which drops it unless the stage is in mission play and its mission has that
 * type. The handler keeps nothing itself: progress lives in Work::slotStageInfo(), which
 * GetMissionState asks for the outcome.
 */
#include "mission/SlotMissionHandler.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/event/WorkEventGroupRanking.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"

namespace Kd521 {

using Type = SlotMissionType::ID;
using Only = SlotMissionRestrictType::ID;
using State = SlotMissionState::ID;

// Counts when the mission is of that type.
void SlotMissionHandler::Add(Type type, std::int64_t base) {
    const auto& stage = Work::slotStageInfo();
    if (!stage->isMissionPlayMode() || stage->curMissionType() != type) return;
    stage->AddProgressNum(base);
    stage->UpdateCurProgressPercent();
}

void SlotMissionHandler::AddOneSpinProgress(Type type, std::int64_t payout, std::int64_t missionProgress,
                                            bool, bool isFreeSpin) {
    Add(type, rules::SpinProgress(type, Work::slotStageInfo()->curRestrictionType(), payout, missionProgress,
                                  isFreeSpin));
}

void SlotMissionHandler::AddSymbolProgress(std::int32_t symbolCount, bool isFreeSpin) {
    const auto& stage = Work::slotStageInfo();
    const ItemSymbolDataParam item = stage->GetCurMissionItemSymbol();
    // Without an item the symbols themselves count; with one, the item decides how much they are
    // worth, also by whether the spin was free.
    const std::int64_t count = item.IsNull() ? symbolCount : item.CalcItemCount(symbolCount, isFreeSpin);
    const std::int64_t base = stage->GetSymbolCountCalcSpecialEffect(count);
    Add(Type::SYMBOL, base);
    if (item.IsNull() || symbolCount <= 0) return;
    // The ranking and the sound take the scaled number, while Add got the plain one: a base of 4
    // at scale 3 gives 12 items.
    const std::int64_t items = base * stage->GetLastSpinProgressScale();
    Work::eventGroupRanking()->AddPlayerItemCollectScore(Work::lobby()->lobbyMapID(), items);
    PlayItemCollectSE(items);
}

void SlotMissionHandler::AddBonusStartProgress(bool isBonusGameStart, bool isFreeSpin) {
    const Only only = Work::slotStageInfo()->curRestrictionType();
    if (isBonusGameStart) Add(Type::BONUS, rules::BonusGameProgress(Type::BONUS, only, 0, isFreeSpin));
}

void SlotMissionHandler::AddBonusPayoutProgress(std::int64_t payout) {
    const Only only = Work::slotStageInfo()->curRestrictionType();
    Add(Type::PAYOUT, rules::BonusGameProgress(Type::PAYOUT, only, payout, false));
}

void SlotMissionHandler::AddFreeSpinStartProgress() {
    Add(Type::FREE_SPIN, 1);
}
void SlotMissionHandler::AddDestroyBossMissionProgress() {
    Add(Type::DESTROY_BOSS, 1);
}

void SlotMissionHandler::AddBigWinMissionProgress(WIN_LEVEL winLevel) {
    const auto& stage = Work::slotStageInfo();
    // Add checks this too, but here it keeps the lookup of winLevel to missions that are about big
    // wins.
    if (!stage->isMissionPlayMode() || stage->curMissionType() != Type::BIG_WIN) return;
    const JsonConverter param = stage->missionParam().mission().param();
    const std::string wanted = param ? param.Get<std::string>("winLevel") : "";
    if (!wanted.empty())
        Add(Type::BIG_WIN, rules::BigWinProgress(wanted, static_cast<std::int32_t>(winLevel)));
}

void SlotMissionHandler::PlayItemCollectSE(std::int64_t obtainItemCount) {
    const auto& slot = Work::slot()->slotHandler();
    if (obtainItemCount <= 0 || !slot) return;
    // The larger bound is tried first: with bounds of 10 and 20, 25 items take the first sound, 12
    // the second and 3 the third.
    SoundManager::Play(obtainItemCount >= slot->bigItemCollectCount()      ? SEName::BattleRewardCollect
                       : obtainItemCount >= slot->middleItemCollectCount() ? "SE_SNOW02"
                                                                           : "SE_SNOW01");
}

// ---- Whether the mission is over

State SlotMissionHandler::GetMissionState(bool) const {
    const auto& stage = Work::slotStageInfo();
    if (stage->isFreePlayMode()) return State::PLAYING;
    // Asked before the spins, so a goal reached with the very last spin is a win and not a
    // failure.
    if (stage->IsCompletedMission()) return State::COMPLETED;
    return stage->hasSpinsLeft() ? State::PLAYING : State::FAILED;
}

bool SlotMissionHandler::IsEndMission(bool checkInFreeSpin) const {
    if (checkInFreeSpin && Work::slot()->IsInFreeSpinReel()) return false;
    return GetMissionState(checkInFreeSpin) != State::PLAYING;
}

}  // namespace Kd521
