/*
 * Writes down a slot play as JSON entries in three lists and sends them as reports. spinLogList_
 * mixes spins, requests and answers in the order in which they happen. tempSpinResultLogList_
 * gathers the spins since the last comparison of chips; when the two sides differ, it goes into an
 * entry of notMatchedChipLogList_ and starts anew. Append bounds the first and the last of these
 * lists, and the senders empty a list with Take as they hand it over.
 */
#include "slot/WorkSlotLog.h"

#include "battle/BossBattleHandler.h"
#include "battle/ScaleSelectModels.h"
#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/battle/BattleLogParam.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "slot/WorkSlotServerConnector.h"
#include "slot/reels/SpinResultHandler.h"

namespace Kd521 {
namespace {

using Logs = WorkSlotLog::Logs;

// SendNotMatchedChipLog compares a text made here with "0", so a zero has to stay a bare "0".
std::string Amount(std::int64_t number) {
    return MsgManager::ToCommaSeparatedStrForAllNum(number);
}

// The head that the exchange entries share: PRE_CONNECT stands for a request about to be sent,
// CONNECT for what came back.
JsonConverter Entry(const char* type, const char* requestCode) {
    JsonConverter entry;
    entry.Add("type", type);
    entry.Add("requestCode", requestCode);
    return entry;
}

// Null, not 0, when there is no slot handler, so that a reader of the log can tell "no machine"
// from "no free spins left".
JsonValue LeftFreeSpinCount() {
    if (!Work::slot()->HasSlotHandler()) return nullptr;
    return Work::slot()->slotHandler()->leftFreeSpinCountInSpining();
}

// Puts the client's number beside the server's, to show an update that was lost or counted twice.
// The client's is read at the time of the call, which may be later than the request. Without a
// response the entry has the client's number alone; a response without history gives 0 for the
// history.
void AddPlayUpdateNumberLog(JsonConverter& entry, const PlayUpdateResponse& response) {
    JsonConverter numbers;
    numbers.Add("client", Work::slotServerConnector()->playUpdateNumber());
    if (response) {
        numbers.Add("server", response.number());
        numbers.Add("server(history)", response.history() ? response.history().playUpdateNumber() : 0);
    }
    entry.Add("playUpdateNumber", numbers);
}

// The client's entries name the reel under "reel", the server's under "curReel", hence the key.
ConsumedReelCountLogParam GetConsumedReels(const Logs& spins, const char* key) {
    ConsumedReelCountLogParam counts;
    for (const JsonConverter spin : spins) {
        const std::string& reel = spin.Get<std::string>(key);
        // Only names that a new counter holds from the start are counted; a spin at another reel
        // is passed over.
        if (counts.ContainsKey(reel)) counts.Add(reel, counts.Get<std::int32_t>(reel) + 1);
    }
    return counts;
}

// Both HP values come from the caller, because the handler has already taken over the server's
// state when this is written.
JsonConverter BossBattleLog(const PlayUpdateResponse& response, std::int64_t before, std::int64_t after) {
    JsonConverter log;
    const auto handler = Work::slotStageInfo()->bossBattleHandler();
    // Reached on the reel where a boss may still come, too, so a missing battle is a normal case
    // and gets a note.
    if (IsNullOrEmpty(response.bossStatus()) || !handler || !handler->IsInBossBattle()) {
        log.Add("note", "No Boss Status");
        return log;
    }
    log.Add("clientBoss", handler->currentData().Copy<JsonConverter>());
    log.Add("serverBoss", response.bossStatus());
    if (const PlayUpdateHistoryLogParam history = response.history()) {
        if (history.HasDestroyedBoss()) log.Add("serverDestroyedBoss", history.destroyedBoss());
        if (history.HasNextBoss()) log.Add("serverNextBoss", history.nextBoss());
    }
    log.Add("beforeUpdateHP", before);
    log.Add("afterUpdateHP", after);
    return log;
}

// What is written down while a report is on its way belongs to the next one.
Logs Take(Logs& logs) {
    return std::exchange(logs, Logs());
}

// A loss gives a negative win: 1000 before and 800 after make -200.
ChipTransitionLogParam Transition(std::int64_t before, std::int64_t after) {
    ChipTransitionLogParam log;
    log.set_before(Amount(before));
    log.set_after(Amount(after));
    log.set_win(Amount(after - before));
    return log;
}

}  // namespace

// ---- Spins

void WorkSlotLog::ClearAllLogs() {
    // Nothing is sent here, so entries that no report has taken yet are lost.
    spinLogList_ = {};
    tempSpinResultLogList_ = {};
    notMatchedChipLogList_ = {};
}

// The limit is for the entries before the new one, which comes on top.
void WorkSlotLog::Append(Logs& logs, const JsonConverter& entry) {
    // A negative setting is raised to 0 before the cast, as it would become a huge size otherwise.
    // With a limit of 3, a list of 4 loses its oldest entry and then gets the new one, so it holds
    // 4 again. With 0 only the newest stays.
    const auto most = static_cast<std::size_t>(
        std::max(GameDataManager::GetParam(GameParamType::ID::SLOT_REEL_LOG_MAX), 0));
    while (logs.size() > most) logs.RemoveAt(0);
    logs.Add(entry);
}

// Needs a slot handler, which AddSpinResultLog checks before it calls. Outside a boss battle the
// damage and boss fields stay unset, and only the id of the attack scale is written.
SlotBattleAttackLogParam WorkSlotLog::GetBattleAttackLog() {
    SlotBattleAttackLogParam log;
    const auto& machine = Work::slot()->slotHandler();
    const auto boss = machine->bossBattleHandler();
    const auto results = machine->spinResultHandler();
    if (Work::slotStageInfo()->IsInBossBattle() && results) {
        log.set_baseDamage(static_cast<std::int32_t>(results->collectedAttackSymbolDic().size()));
        log.set_totalDamage(results->collectedAttackSymbolNumWithSpecialEffect());
        log.set_bossID(boss->currentData().bossID());
        log.set_hp(boss->hp());
        log.set_maxHp(boss->currentData().maxHP());
        log.set_escapeTurn(boss->leftSpin());
    }
    log.set_scaleAttackID(machine->scaleAttackSelectModel().curScaleAttackDataParam().scaleAttackID());
    return log;
}

// Writes each spin twice: a short form for the diary and a fuller one, with the chips, for the
// next comparison.
void WorkSlotLog::AddSpinResultLog(const SlotResults& slotResults, std::int32_t leftFreeSpinCount) {
    if (!Work::slot()->HasSlotHandler()) return;
    const char* const reel = Work::slotStageInfo()->curReelName();
    JsonConverter left;
    left.Add(SlotResults::DEFAULT, slotResults.defaultSpinResultList().size());
    left.Add(SlotResults::FREE_SPIN, slotResults.freeSpinResultList().size());
    left.Add(SlotResults::COME_BOSS, slotResults.comeBossSpinResultList().size());
    SlotBossBattleLogParam spin;
    spin.set_type("SPIN");
    spin.set_reel(reel);
    spin.set_attackLog(GetBattleAttackLog());
    spin.set_leftReelCounts(left);
    spin.set_leftFreeSpinCount(leftFreeSpinCount);
    Append(spinLogList_, spin);

    // A bet of 500 with a payout of 300 is written as "-200" under "+-".
    const std::int64_t bet = Work::slot()->GetCurrentBet(), payout = Work::slot()->GetCurrentPayout();
    JsonConverter result;
    result.Add("reel", reel);
    result.Add("attack", GetBattleAttackLog());
    result.Add("spinResult", slotResults.lastSpinResultParam());
    result.Add("bet", Amount(bet));
    result.Add("totalPayout", Amount(payout));
    result.Add("+-", Amount(payout - bet));
    // Added without Append and so without a limit: the reel counts of a mismatch would be wrong if
    // older spins had been dropped. The list shrinks only when the chips are compared or the logs
    // are cleared.
    tempSpinResultLogList_.Add(result);
}

// ---- Exchanges with the server

void WorkSlotLog::AddPrePlayUpdateLog(std::int32_t spinCount) {
    // Written before the request goes out. If no CONNECT entry follows, the answer has not been
    // handled.
    JsonConverter entry = Entry("PRE_CONNECT", "PLAY_UPDATE");
    AddPlayUpdateNumberLog(entry, nullptr);
    entry.Add("requiredSpinCount", spinCount);
    entry.Add("leftFreeSpinCount", LeftFreeSpinCount());
    Append(spinLogList_, entry);
}

void WorkSlotLog::AddPlayUpdateLog(const PlayUpdateResponse& response, std::int64_t beforeBossHP,
                                   std::int64_t afterBossHP) {
    JsonConverter entry = Entry("CONNECT", "PLAY_UPDATE");
    AddPlayUpdateNumberLog(entry, response);
    // An answer that could not be read still leaves an entry, so the request before it does not
    // look unanswered.
    if (!response) {
        entry.Add("response", "空");
        Append(spinLogList_, entry);
        return;
    }
    const auto& stage = Work::slotStageInfo();
    if (stage->IsInBossBattle() || stage->IsInComeBossReel()) {
        entry.Add("bossBattle", BossBattleLog(response, beforeBossHP, afterBossHP));
    }
    // Without a history there are no server spins to list or count.
    const Logs spins = response.history() ? response.history().spin() : nullptr;
    JsonConverter reels;
    reels.Add("result", spins);
    reels.Add("consume", GetConsumedReels(spins, "curReel"));
    entry.Add("serverReel", reels);
    entry.Add("leftFreeSpinCount", LeftFreeSpinCount());
    Append(spinLogList_, entry);
}

// Shared by the reroll of a boss and the change of the attack scale. A null response counts as a
// failure, and results and boss status are added only if the answer carries them.
void WorkSlotLog::AddBossLog(const char* requestCode, const GameResponseParam& response) {
    JsonConverter entry = Entry("CONNECT", requestCode);
    const bool isSuccess = response && !response.isError();
    entry.Add("isSuccess", isSuccess ? "True" : "False");
    entry.Add("machineState", SlotMachineState::ID_TO_NAME(Work::slot()->GetMachineState()));
    if (const auto result = response.result<PlayUpdateResponse>()) {
        entry.Add("addResults", result.addedResults());
        entry.Add("bossBattle", result.bossStatus());
    }
    entry.Add("leftFreeSpinCount", LeftFreeSpinCount());
    Append(spinLogList_, entry);
}

void WorkSlotLog::AddExtendFreeSpinLog(std::int32_t leftFreeSpinCount,
                                       const ExtendFreeSpinWithGemResponseParam& response) {
    // The stage still has to hold the old count here, so call this before it takes over the count
    // of the response; otherwise both sides of the arrow would be the same.
    const std::int32_t before = Work::slotStageInfo()->curFreeSpinExtensionCount(),
                       added = response.extendedFreeSpinCount();
    JsonConverter entry = Entry("CONNECT", "EXTEND_FREE_SPIN_WITH_GEM");
    entry.Add("isSuccess", response.isSuccess() ? "True" : "False");
    entry.Add("machineState", SlotMachineState::ID_TO_NAME(Work::slot()->GetMachineState()));
    entry.Add("extensionCount", fmt::format("{} -> {}", before, response.extensionCount()));
    // With 3 spins left and 10 added this reads "3 + 10 -> 13". The sum is made in 64 bits, so it
    // cannot overflow.
    entry.Add("leftFreeSpinCount", fmt::format("{} + {} -> {}", leftFreeSpinCount, added,
                                               std::int64_t{leftFreeSpinCount} + added));
    entry.Add("serverFreeSpinCount", std::to_string(response.freeSpinCount()));
    entry.Add("serverReel", response.reel());
    Append(spinLogList_, entry);
}

void WorkSlotLog::AddNotMatchedChipLog(std::int64_t preChip, std::int64_t differenceChip,
                                       std::int64_t serverPostChip, const PlayUpdateResponse& response) {
    // Both transitions start at preChip, so they differ only in their ends. From 1000 with a
    // difference of -200 the client expects 800; if the server says 900, the wins are -200 and
    // -100 and the diff is -100.
    const std::int64_t expected = SaturatedSum(preChip, differenceChip);
    ChipDifferenceLogParam diff;
    diff.set_client(Transition(preChip, expected));
    diff.set_server(Transition(preChip, serverPostChip));
    diff.set_diff(Amount(expected - serverPostChip));

    const Logs serverReels = response.history() ? response.history().spin() : nullptr;
    JsonConverter counts;
    counts.Add("client", GetConsumedReels(tempSpinResultLogList_, "reel"));
    counts.Add("server", GetConsumedReels(serverReels, "curReel"));
    NotMachedChipLogParam entry;
    entry.set_diff(diff);
    entry.set_clientReels(tempSpinResultLogList_);
    entry.set_serverReels(serverReels);
    entry.set_consumedReelCount(counts);
    AddPlayUpdateNumberLog(entry, response);
    Append(notMatchedChipLogList_, entry);
    // These spins now belong to this entry. The next comparison must start with an empty list, or
    // they would be counted again.
    ClearTempSpinResultLog();
}

// ---- Reports

void WorkSlotLog::SendNotMatchedChipLog(std::function<void()> callback) {
    // The oldest entry decides. An empty list or a difference of "0" sends nothing, while an entry
    // without a readable difference is still sent.
    const JsonConverter first = notMatchedChipLogList_.empty() ? nullptr : notMatchedChipLogList_.front();
    const ChipDifferenceLogParam diff = first ? first.Get<ChipDifferenceLogParam>("diff") : nullptr;
    const bool isWorthIt = !IsNullOrEmpty(first) && (IsNullOrEmpty(diff) || diff.diff() != "0");
    // The answer is ignored: the caller goes on in the same way whether the report has arrived or
    // not.
    const auto finish = [callback = std::move(callback)](const GameResponseParam&) {
        if (callback) callback();
    };
    if (!isWorthIt)
        finish(nullptr);
    else
        GameConnectionManager::SendClientSlotLog(ClientLogCode::ID::NOT_MATCH_CHIPS,
                                                 Take(notMatchedChipLogList_), finish);
}

// With an empty list the callback gets a null response at once, before this returns.
void WorkSlotLog::SendSpinResultLog(ClientLogCode::ID id, RequestResultCallback callback) {
    if (!spinLogList_.empty())
        GameConnectionManager::SendClientLog(id, Take(spinLogList_), std::move(callback));
    else if (callback)
        callback(nullptr);
}

void WorkSlotLog::SendSpinResultLog(ClientLogCode::ID id, const JsonConverter& log,
                                    RequestResultCallback callback) {
    // The extra entry goes to the front, past the limit of Append. As the list is then never
    // empty, this overload always sends.
    spinLogList_.Insert(0, log);
    SendSpinResultLog(id, std::move(callback));
}

void WorkSlotLog::SendExceptionLog(const ExceptionLogDetailParam& detail, RequestResultCallback callback) {
    // Tested before the detail is inserted, as the list could not be empty afterwards. An
    // exception without any diary is not reported, and its detail is dropped.
    if (spinLogList_.empty()) {
        if (callback) callback(nullptr);
        return;
    }
    // The detail travels twice: as the head of the diary and as an argument of its own.
    spinLogList_.Insert(0, detail);
    GameConnectionManager::SendClientExceptionLog(detail, "", Take(spinLogList_), std::move(callback));
}

}  // namespace Kd521
