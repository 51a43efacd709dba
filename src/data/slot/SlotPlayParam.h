// What client and server say to each other during a play, from its start to its end.
#pragma once

#include "data/battle/CurrentBossStatusParam.h"
#include "data/event/RankingRecords.h"
#include "data/gift/SlotWithOthersParam.h"
#include "data/mission/SlotMissionClearReport.h"
#include "data/mission/StageInfoParam.h"
#include "data/player/UserRecords.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "data/slot/SlotBetParam.h"
#include "data/slot/SpinResultParam.h"
#include "data/store/PlayerLevelUpRewardParam.h"

namespace Kd521 {

// --- the start ---

class SlotStartParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)
};

// Why a play may not start.
class SlotRestrictionCode : public EnumHolder<SlotRestrictionCode> {
public:
    MEMBER_ENUM(ID, NULL_, EVENT_ENDED, NEED_VIP_RANK)
};

// What an interrupted play hands on to the next one.
class InheritSlotPlayParams : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, inheritPlayID)
    JSON_FIELD(std::int64_t, freeSpinCount)  // left
    JSON_FIELD(std::int32_t, freeSpinExtensionCount)
    JSON_FIELD(std::string, reel)
    JSON_FIELD(std::string, prevReel)
    JSON_FIELD(BetParam, bet)
    JSON_FIELD(bool, hasSeenBonusGame)  // which comes again with the next normal spin
    JSON_FIELD(bool, enableScaleMissionProgressWithGemEverySpin)
    JSON_FIELD(std::string, scaleCollectID)
    JSON_FIELD(std::string, scaleAttackID)

    bool IsInherited() const { return !inheritPlayID().empty(); }
};

class SlotStartResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, playID)
    JSON_FIELD(bool, playEnable)
    JSON_ENUM(SlotRestrictionCode::ID, restrictionCode, SlotRestrictionCode::ID::NULL_)
    JSON_FIELD(SlotResultParam, results)
    JSON_FIELD(CurrentBossStatusResponseParam, bossStatus)
    JSON_FIELD(std::int32_t, autoSummon)  // 1: bosses are summoned by themselves
    // A defeated boss that stood for another player, of whose pieces the player has not chosen one yet.
    JSON_FIELD(CurrentBossStatusResponseParam, fallenRival)
    JSON_FIELD(UserBalanceParam, balance)
    JSON_FIELD(DailyGroupRankingResponse, groupRankingResponse)
    JSON_FIELD(EventGroupRankingResponse, eventGroupRankingResponse)
    JSON_FIELD(QuickTournamentResponse, quickTournamentResponse)  // only with a result to show
    JSON_FIELD(InheritSlotPlayParams, inheritSlotPlayParams)
    JSON_FIELD(UserMissionProgressParam, missionProgress)
    JSON_FIELD(JsonConverter, counter)
    JSON_FIELD(JsonConverter, pool)
    JSON_FIELD(std::string, machineRateID)
};

// --- reports of finished spins ---

class PlayUpdateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, playID)
    JSON_FIELD(std::int32_t, spins)   // since the update before
    JSON_FIELD(std::int32_t, number)  // of this update within the play, from 1
    JSON_FIELD(std::string, transactionID)
};

// What happened on the server meanwhile.
class PlayUpdateHistoryLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(CurrentBossStatusResponseParam, destroyedBoss, "bossReset")
    JSON_FIELD(CurrentBossStatusResponseParam, nextBoss, "newBoss")
    JSON_LIST(JsonConverter, spin)  // each with "curReel", the reel kind that it was taken from
    JSON_FIELD(std::int32_t, playUpdateNumber, "number")

    bool HasDestroyedBoss() const { return IsValid(destroyedBoss()); }
    bool HasNextBoss() const { return IsValid(nextBoss()); }

private:
    static bool IsValid(const JsonConverter& boss) { return boss && !boss.isEmpty(); }
};

class PlayUpdateResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, freeChips)
    JSON_FIELD(std::int64_t, purchasedChips)
    JSON_FIELD(std::int64_t, exp)
    JSON_FIELD(std::int64_t, level)
    JSON_FIELD(std::int64_t, addedExp)
    JSON_LIST(PlayerLevelUpRewardParam, levelUpRewards)
    JSON_FIELD(SlotResultParam, addedResults)
    JSON_FIELD(std::string, machineRateID)
    JSON_FIELD(DailyGroupRankingResponse, groupRankingResponse)
    JSON_FIELD(EventGroupRankingResponse, eventGroupRankingResponse)
    JSON_FIELD(QuickTournamentResponse, quickTournamentResponse)
    JSON_FIELD(bool, isEventEnded)
    JSON_FIELD(CurrentBossStatusResponseParam, bossStatus)
    JSON_FIELD(PuzzleProgressParam, puzzle)
    JSON_FIELD(SlotWithOthersResponseParam, slotWithOthers)
    JSON_FIELD(PlayUpdateHistoryLogParam, history)
    JSON_FIELD(std::int32_t, number)
};

class RegenerateSpinResultsResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(SlotSpinResultParamList, spinResults)
};

// --- purchases ---

class ExtendSpinsLeftWithGemResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserDataParam, user)
    JSON_FIELD(std::int32_t, totalExtendedSpinsLeft)
    JSON_FIELD(std::int32_t, spinsLeftExtensionCount)
};

class ExtendFreeSpinWithGemResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserDataParam, user)
    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(std::int32_t, extensionCount)
    JSON_FIELD(std::int32_t, extendedFreeSpinCount)
    JSON_FIELD(std::int32_t, freeSpinCount)
    JSON_FIELD(std::string, reel)
};

// --- the end ---

class PlayEndParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, playID)
    JSON_ENUM(SlotMissionEndState::ID, missionState, SlotMissionEndState::ID::NULL_)
};

class PlayEndResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserDataParam, user)
    JSON_FIELD(SlotMissionClearReport, missionClearReport)  // when a mission was cleared
};

}  // namespace Kd521
