// What the server has dealt for the running play: finished spins in a queue for each kind of reels, the
// outcomes of bonus games, and the bosses to come. One store serves all plays; a start replaces what it
// brings and leaves the rest.
//
// What is read from a queue is an independent copy.
#pragma once

#include <optional>

#include "data/slot/SlotMachineParam.h"
#include "data/slot/SlotPlayParam.h"
#include "data/slot/SlotStates.h"

namespace Kd521 {

class SlotResults {
public:
    using Queue = JsonList<SlotSpinResultParam>;

    static constexpr const char* DEFAULT = "DEFAULT";
    static constexpr const char* FREE_SPIN = "FREE_SPIN";
    static constexpr const char* COME_BOSS = "COME_BOSS";

    // --- what answers bring ---
    void SetSlotStartResponseParam(const SlotStartResponseParam& response);
    void SetPlayUpdateResponse(const PlayUpdateResponse& response);
    // These replace a queue; a missing or empty record leaves it as it is.
    void SetDefaultSpinResults(const SlotSpinResultParamList& results) {
        Replace(defaultSpinResultList_, results);
    }
    void SetFreeSpinResults(const SlotSpinResultParamList& results) { Replace(freeSpinResultList_, results); }
    void SetComeBossSpinResults(const SlotSpinResultParamList& results) {
        Replace(comeBossSpinResultList_, results);
    }
    void ClearDefaultSpinResults() { defaultSpinResultList_.Clear(); }
    void ClearFreeSpinResults() { freeSpinResultList_.Clear(); }
    void ClearComeBossSpinResults() { comeBossSpinResultList_.Clear(); }

    // --- the next spins; none when a queue is empty ---
    SlotSpinResultParam curDefaultSpinResult() const { return Head(defaultSpinResultList_); }
    SlotSpinResultParam curFreeSpinResult() const { return Head(freeSpinResultList_); }
    SlotSpinResultParam curComeBossSpinResult() const { return Head(comeBossSpinResultList_); }
    bool IsDefaultSpinResultsEmpty() const { return IsEmpty(defaultSpinResultList_); }
    bool IsFreeSpinResultsEmpty() const { return IsEmpty(freeSpinResultList_); }
    bool IsComeBossSpinResultsEmpty() const { return IsEmpty(comeBossSpinResultList_); }
    const Queue& defaultSpinResultList() const { return defaultSpinResultList_; }
    const Queue& freeSpinResultList() const { return freeSpinResultList_; }
    const Queue& comeBossSpinResultList() const { return comeBossSpinResultList_; }

    // The next spin of the reels that turn now.
    SlotSpinResultParam GetCurSpinResultParamFromWork() const;
    // Free spins or normal ones only.
    SlotSpinResultParam GetCurSpinResultParam(FreeSpinState::ID freeSpinState) const;

    // Takes the next spin of the reels that turn now. It stays readable as the last one.
    void ConsumeSpinResultList();
    void ConsumeComeBossSpinResultList() { Consume(comeBossSpinResultList_); }
    const SlotSpinResultParam& lastSpinResultParam() const { return lastSpinResultParam_; }  // none at first
    SlotGrid lastSpinResultReel() const;                                                     // its last grid

    // --- the play ---
    std::string playID() const;
    InheritSlotPlayParams inheritSlotPlayParams() const;  // none when no play was interrupted

    // --- bonus games ---
    // When the server has sent no outcome: the lowest win, and the lack is reported.
    PickCardsResultParam curBonusResult() const;
    void ConsumeBonusResultList();

    // --- bosses ---
    CurrentBossStatusResponseParam curBossStatus() const;  // none when no boss is known
    // The boss itself, for whoever has to note something on it.
    CurrentBossStatusResponseParam bossStatusHead() const;
    void ConsumeBossResult();
    void ClearBossStatus() { bossStatusList_.Clear(); }
    bool IsBossStatusEmpty() const { return bossStatusList_.empty(); }
    bool HasBossStatus() const { return !IsBossStatusEmpty(); }
    bool IsBossBattleResume() const { return HasBossStatus() && IsComeBossSpinResultsEmpty(); }
    CurrentBossStatusResponseParam fallenRival() const;  // from an earlier play, with a piece still to choose
    std::string curBossTargetFacebookID() const;
    std::string curBossTargetUserName() const;

private:
    static bool IsEmpty(const Queue& queue);
    static SlotSpinResultParam Head(const Queue& queue);
    static void Replace(Queue& queue, const SlotSpinResultParamList& results);
    void Consume(Queue& queue);
    JsonList<PickCardsResultParam> BonusResults() const;  // none when there is no list

    SlotStartResponseParam resultParam_{nullptr};
    Queue defaultSpinResultList_;
    Queue freeSpinResultList_;
    Queue comeBossSpinResultList_;
    JsonList<CurrentBossStatusResponseParam> bossStatusList_;
    SlotSpinResultParam lastSpinResultParam_{nullptr};
};

}  // namespace Kd521
