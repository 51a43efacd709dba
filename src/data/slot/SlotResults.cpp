/*
 * Keeps the spin results, bonus game results and boss states that the server sends for a play and
 * hands them out one at a time. The start answer fills the spin queues and the boss list, and play
 * updates add to them. Getters show the head without removing it; a Consume call then takes it off
 * and, for spins, remembers it as the last result. Which spin queue is current depends on the reel
 * state in Work, so that state must not change between reading a spin and consuming it.
 */
#include "data/slot/SlotResults.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {
namespace {

// Missing results or spin results come out as null, so callers need just one test.
SlotSpinResultParamList ResultsOf(const SlotResultParam& results, const char* reel) {
    const auto spinResults = results ? results.spinResults() : nullptr;
    return spinResults ? spinResults.Get(reel) : nullptr;
}

}  // namespace

// ---- Answers

void SlotResults::SetSlotStartResponseParam(const SlotStartResponseParam& response) {
    resultParam_ = response;
    const CurrentBossStatusResponseParam boss = response.bossStatus();
    const SlotResultParam results = response.results();
    // The boss list starts over with the play and stays empty if the answer names no boss.
    bossStatusList_.Clear();
    if (boss) bossStatusList_.Add(boss);
    // A boss without spins for its coming is there already: old spins must not bring another boss.
    if (boss && !ResultsOf(results, COME_BOSS)) ClearComeBossSpinResults();

    SetDefaultSpinResults(ResultsOf(results, DEFAULT));
    SetFreeSpinResults(ResultsOf(results, FREE_SPIN));
    SetComeBossSpinResults(ResultsOf(results, COME_BOSS));
}

void SlotResults::SetPlayUpdateResponse(const PlayUpdateResponse& response) {
    const SlotResultParam added = response.addedResults();
    const std::pair<const char*, Queue*> kinds[] = {{DEFAULT, &defaultSpinResultList_},
                                                    {FREE_SPIN, &freeSpinResultList_},
                                                    {COME_BOSS, &comeBossSpinResultList_}};
    for (const auto& [reel, queue] : kinds) {
        // New spins go behind those still waiting; a kind that the answer leaves out keeps its
        // queue.
        if (const auto results = ResultsOf(added, reel)) queue->AddRange(results.results());
    }

    if (added && !added.bonusResults().empty()) {
        // Bonus results live inside the start answer, so its missing levels are created from the
        // outside in before anything is added. The adding counts on BonusResults() giving a handle
        // on the stored list and not a copy.
        if (!resultParam_) resultParam_ = SlotStartResponseParam();
        if (!resultParam_.results()) resultParam_.set_results({});
        if (!resultParam_.results().bonusResults()) resultParam_.results().set_bonusResults({});
        BonusResults().AddRange(added.bonusResults());
    }

    if (const CurrentBossStatusResponseParam boss = response.bossStatus()) {
        // The status concerns the current boss: it replaces the head and leaves any entries behind
        // it in place.
        if (bossStatusList_.empty())
            bossStatusList_.Add(boss);
        else
            bossStatusList_.Set(0, boss);
    }
}

// A null or empty answer leaves the queue as it is, so this cannot be used to clear one.
void SlotResults::Replace(Queue& queue, const SlotSpinResultParamList& results) {
    if (!results || results.isEmpty()) return;
    queue = results.results() ? results.results() : Queue();
}

// ---- Spins

bool SlotResults::IsEmpty(const Queue& queue) {
    // A null entry at the front counts as having no result.
    return queue.empty() || !queue.front();
}

SlotSpinResultParam SlotResults::Head(const Queue& queue) {
    return IsEmpty(queue) ? SlotSpinResultParam(nullptr) : queue.front().Copy<SlotSpinResultParam>();
}

void SlotResults::Consume(Queue& queue) {
    // The head has to be read before it is removed. With an empty queue the last result becomes
    // null, and lastSpinResultReel() then gives an empty grid.
    lastSpinResultParam_ = Head(queue);
    // Tests queue.empty() and not IsEmpty(), so that a null entry is removed too and cannot block
    // the spins behind it.
    if (!queue.empty()) queue.RemoveAt(0);
}

SlotSpinResultParam SlotResults::GetCurSpinResultParamFromWork() const {
    // The boss reel goes before free spins if both states hold. ConsumeSpinResultList keeps the
    // same order, or it would remove another spin than the one read here.
    if (Work::slotStageInfo()->IsInComeBossReel()) return curComeBossSpinResult();
    return Work::slot()->IsInFreeSpinReel() ? curFreeSpinResult() : curDefaultSpinResult();
}

// Goes by the given state alone and ignores the boss reel; states other than FREE and NORMAL give
// null.
SlotSpinResultParam SlotResults::GetCurSpinResultParam(FreeSpinState::ID freeSpinState) const {
    if (freeSpinState == FreeSpinState::ID::FREE) return curFreeSpinResult();
    if (freeSpinState == FreeSpinState::ID::NORMAL) return curDefaultSpinResult();
    return nullptr;
}

void SlotResults::ConsumeSpinResultList() {
    if (Work::slotStageInfo()->IsInComeBossReel())
        ConsumeComeBossSpinResultList();
    else
        Consume(Work::slot()->IsInFreeSpinReel() ? freeSpinResultList_ : defaultSpinResultList_);
}

SlotGrid SlotResults::lastSpinResultReel() const {
    if (!lastSpinResultParam_ || lastSpinResultParam_.reels().empty()) return {};
    // Of several grids in one spin the last one counts.
    return lastSpinResultParam_.reels().back().ToVector();
}

// ---- The play

std::string SlotResults::playID() const {
    return resultParam_ ? resultParam_.playID() : "";
}

InheritSlotPlayParams SlotResults::inheritSlotPlayParams() const {
    const InheritSlotPlayParams inherited = resultParam_ ? resultParam_.inheritSlotPlayParams() : nullptr;
    // Without an inherited play id the block counts as absent, so callers need only test for null.
    return inherited && inherited.IsInherited() ? inherited : nullptr;
}

// ---- Bonus games

JsonList<PickCardsResultParam> SlotResults::BonusResults() const {
    const SlotResultParam results = resultParam_ ? resultParam_.results() : nullptr;
    return results ? results.bonusResults() : nullptr;
}

PickCardsResultParam SlotResults::curBonusResult() const {
    const auto results = BonusResults();
    if (!results.empty()) return results.front().Copy<PickCardsResultParam>();
    // Logs the lack of a result, with the start answer attached if there is one, and goes on with
    // a default-constructed result.
    GameConnectionManager::SendClientLog(ClientLogCode::ID::NO_BONUS_GAME_RESULTS,
                                         resultParam_ ? JsonConverter(resultParam_) : JsonConverter());
    return {};
}

void SlotResults::ConsumeBonusResultList() {
    // The removal has to reach the list inside resultParam_, so this too counts on getting a
    // handle on it.
    auto results = BonusResults();
    if (!results.empty()) results.RemoveAt(0);
}

// ---- Bosses

CurrentBossStatusResponseParam SlotResults::bossStatusHead() const {
    return bossStatusList_.empty() ? CurrentBossStatusResponseParam(nullptr) : bossStatusList_.front();
}

CurrentBossStatusResponseParam SlotResults::curBossStatus() const {
    const auto boss = bossStatusHead();
    return boss ? boss.Copy<CurrentBossStatusResponseParam>() : nullptr;
}

void SlotResults::ConsumeBossResult() {
    // The next boss in the list, if there is one, becomes the current one.
    if (!bossStatusList_.empty()) bossStatusList_.RemoveAt(0);
}

CurrentBossStatusResponseParam SlotResults::fallenRival() const {
    return resultParam_ ? resultParam_.fallenRival() : nullptr;
}

std::string SlotResults::curBossTargetFacebookID() const {
    const auto boss = bossStatusHead();
    return boss ? boss.targetUserfacebookID() : "";
}

std::string SlotResults::curBossTargetUserName() const {
    const auto boss = bossStatusHead();
    return boss ? boss.targetUserName() : "";
}

}  // namespace Kd521
