/*
 * Fills one row of the mission list from the mission's data and the player's stored progress, and
 * decides whether a machine gets the mark of a new one. SetMissionContent does the row in one
 * pass: help, bets, text, limit, pictures and gauge. Optional parts are switched both on and off,
 * so nothing depends on how the copied form was left. Stored progress feeds both the spins left
 * and the gauge.
 */
#include "mission/UIMissionSelectContent.h"

#include "core/rules/Missions.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/mission/MissionUtil.h"
#include "data/mission/TutorialInfoDataManager.h"
#include "data/mission/WorkMissionProgress.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/SlotUtil.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "lobby/SlotIcon.h"

namespace Kd521 {

REGISTER_COMPONENT(UINewSlotIcon)
REGISTER_COMPONENT(UIMissionSelectContent)

namespace {

constexpr std::int32_t DIGITS = 4, DECIMALS = 3;  // of sums

}  // namespace

// ---- The mark of a new machine

void UINewSlotIcon::SetNewIconActive(const std::string& slotID, bool isFreePlay) {
    const UserFlagID::ID played = SlotUtil::GetSlotFirstPlayFlag(slotID);
    // Only free play asks whether the machine is open at the player's stage; a mission may use it
    // regardless.
    const bool canPlay = !isFreePlay || RododiviDataManager::IsOpen(slotID, Work::userInfo()->stage());
    object().SetActive(
        GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DISPLAY_SLOT_FIRST_PLAY_GUIDE) &&
        canPlay && played != UserFlagID::ID{} &&  // machines of battles are not remembered
        !Work::flag()->GetFlag(played));
}

// ---- The row

void UIMissionSelectContent::SetMissionContent(const SlotStageMissionParam& missionParam,
                                               std::int32_t missionID, const std::string& stageID) {
    const MissionIconParam icon = MissionIconDataManager::GetMissionIconParam(missionParam);
    const auto progress = Work::missionProgress()->GetMissionProgressParam(stageID, missionParam.slotID());
    const StageMissionDetailParam mission = missionParam.mission();
    SetHelp(icon.tutorialID());
    freeBet_->SetActive(missionParam.isFree());
    SetLowestBet(missionParam);

    // Exactly one of the two labels is active, and the text goes to that one.
    const bool isLimited = !mission.restrictions().empty();
    missionLabelWithLimit->object().SetActive(isLimited);
    missionLabelNoLimit->object().SetActive(!isLimited);
    (isLimited ? missionLabelWithLimit : missionLabelNoLimit)
        ->SetText(MissionUtil::GetMissionText(missionParam));
    // Without stored progress nothing counts as played or added, so the limit is shown in full.
    txtRemain_->SetText(LimitText(missionParam, progress ? progress.totalExtendedSpinsLeft() : 0,
                                  progress ? progress.spins() : 0));

    if (const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(missionParam.slotID()))
        SetSlotIconAsync(sprStgCard_, machine.basic());
    sprMsnIcon_->SetSprite(icon.sprite());
    newIcon->SetNewIconActive(missionParam.slotID(), false);

    // Without stored progress the stage's work data gives the percentage, by the mission's place
    // in the list.
    const float percent = progress ? rules::ProgressPercent(progress.progress(), mission.threshold())
                                   : Work::slotStageInfo()->GetCurPercent(missionID);
    // The fill runs from 0 to 1: 45 percent gives 0.45, and 130 percent stays at 1.
    sprGauge_->SetFill(std::min(percent / 100, 1.0F));
}

// A mission pays the same whatever the bet, so its bets are higher than those of the machine itself.
void UIMissionSelectContent::SetLowestBet(const SlotStageMissionParam& missionParam) {
    const BetListParam bets = SlotBetDataManager::GetSlotBetListParam(missionParam.bet());
    // Free missions have no bet to name, and a missing or empty list has no lowest one.
    const bool isShown = !missionParam.isFree() && bets && !bets.isEmpty();
    lowestBet_->object().SetActive(isShown);
    if (isShown)
        lowestBet_->SetText(MsgManager::ReplaceNumSIPrefix(
            MsgManager::GetText("MSG_ID_GAME_MISSION_LOWEST_BET"), DIGITS, DECIMALS, bets.minBet().price()));
}

void UIMissionSelectContent::SetHelp(const std::string& tutorialID) {
    const TutorialInfoDataParam row = TutorialInfoDataManager::GetTutorialInfoDataParam(tutorialID);
    // A mission whose tutorial has no row gets no help button. The callback keeps its own copy of
    // the row, as it runs long after this method has ended.
    helpButton_->object().SetActive(!row.isEmpty());
    helpButton_->SetDeleTriggerEvent(Callback<>([row] { WorkTutorial::CreateTutorialWindow(row, {}); }));
}

// Of several restrictions only the first one is shown.
std::string UIMissionSelectContent::LimitText(const SlotStageMissionParam& missionParam,
                                              std::int64_t extended, std::int64_t played) {
    const auto restrictions = missionParam.mission().restrictions();
    // A first restriction of another type gives an empty text, even if a spin limit follows it.
    if (restrictions.empty() || restrictions.front().type() != SlotMissionRestrictType::ID::SPIN) return {};
    // Bought spins raise the limit: 50 allowed, 10 added and 45 played leave 15. With 70 played
    // the result would be -10 and is shown as 0.
    const std::int64_t left = std::max<std::int64_t>(restrictions.front().param() + extended - played, 0);
    return MsgManager::ReplaceNumSIPrefix(
        MsgManager::GetText("MSG_ID_MISSION_RST_SPIN", MsgType::ID::MSG_TYPE_MISSION), DIGITS, DECIMALS,
        left);
}

}  // namespace Kd521
