/*
 * Slips false symbols in among those of the result as the reels stop, then breaks them and lets
 * the column close up. StartSpin stores the false cells, StopSpin resets a count of open rows per
 * reel, and GetSymbolName uses that count to tell which row it is filling. The reveal throws the
 * stars, swaps them for breaking particles and moves the symbols down frame by frame. STOP is set
 * only when this chain has ended.
 */
#include "slot/reels/SlotPanelTorvaneNinja01.h"

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotPanelTorvaneNinja01)
REGISTER_COMPONENT(SlotPanelZiriZeroda01)

using State = SlotPanelState::ID;

void SlotPanelTorvaneNinja01::StartSpin(std::optional<SlotGrid> symbols, bool isFast,
                                        std::int32_t reachStartReelNum, std::int32_t reachEndReelNum,
                                        bool playSymbolOpen, CellList dummySymbolList,
                                        const SlotGrid& dummyResultList) {
    StartSpin(std::move(symbols), isFast, reachStartReelNum, reachEndReelNum);
    SetMoveSymbolLists(dummySymbolList);
    SetReveal(playSymbolOpen, std::move(dummySymbolList));
    stopSEs_ = paramHandler().GetStopSEs(dummyResultList);
    // Removes the breaking particles of the last reveal, which stay on the reels until the next
    // spin.
    for (const auto& reel : reels()) reel->DeleteCreatedObjects();
}

// ---- Stopping with false symbols

void SlotPanelTorvaneNinja01::StopSpin(const SpriteNames& symbols) {
    SlotPanel::StopSpin(symbols);
    // The count is reset only if the reels have really begun to slow down, and it starts at the
    // full number of rows.
    if (state() == State::DECELERATION) leftSymbolNumList_.assign(reels().size(), row_);
}

// A false symbol takes no name from the queue, so those of the result come in a row higher from there on.
std::string SlotPanelTorvaneNinja01::GetSymbolName(std::int32_t reelNumber, ReelState state) {
    if (state != ReelState::STOPPING) return GetDummySymbol(reelNumber);
    std::int32_t& left = leftSymbolNumList_.at(static_cast<std::size_t>(reelNumber));
    // Rows fill from the bottom: with 3 rows and 5 columns, the first symbol of reel 1 is for cell
    // 1 + 5 * 2 = 11. Once the count is 0 the index is negative and matches no cell of the grid.
    if (canCurPlaySymbolChange_ && IsChangeSymbol(reelNumber + column_ * (left - 1))) {
        --left;
        return GetStrangeSymbol(reelNumber);
    }
    const auto name = TakeStopSymbol(reelNumber, state);
    // A filler doesn't lower the count, because the row still waits for its symbol.
    if (!name) return GetDummySymbol(reelNumber);
    --left;
    return *name;
}

// ---- The reveal

void SlotPanelTorvaneNinja01::SymbolChange() {
    if (changeSymbolList_.empty()) {
        SetState(State::STOP);
    } else if (SetState(State::SYMBOL_CHANGING)) {
        const SlotBasicParam machine = param_.basic();
        // Loaded once and then kept, and a form already set in the field takes precedence.
        if (!breakSymbolParticle_) {
            breakSymbolParticle_ = ResourceManager::GetRes<SceneObject>(
                fmt::format("Scene/Casino2D{}/Prefab/Slot/{}_particle.prefab", machine.slotName(),
                            machine.slotShortName()));
        }
        StartSymbolChangeCoroutine();
    }
}

Routine SlotPanelTorvaneNinja01::SymbolChangeCoroutine() {
    SetMoveState();
    // Each half is awaited, so nothing breaks before the stars have struck.
    co_await ThrowStarsCoroutine();
    co_await BreakSymbolsCoroutine();
    EndSymbolChange();
}

Routine SlotPanelTorvaneNinja01::ThrowStarsCoroutine() {
    constexpr double PAUSE = 0.1;
    const RowLists falseRows = GetChangeSymbolReelIndexList();
    for (std::size_t i = 0; i < falseRows.size(); ++i) {
        // Reels without false symbols cost no pause: with some on reels 0 and 3, the second throw
        // follows after 0.1 s, not 0.3 s.
        if (falseRows[i].empty()) continue;
        reels().at(i)->CreateObjectOnSymbols(falseRows[i], throwingStar_);
        co_await GameSeconds(PAUSE);
    }
    co_await GameSeconds(afterThrowStarWaitTime_);
}

Routine SlotPanelTorvaneNinja01::BreakSymbolsCoroutine() {
    // The stars go before the particles are created. Afterwards the same call would remove the
    // particles too.
    for (const auto& reel : reels()) reel->DeleteCreatedObjects();
    SoundManager::Play(SEName::Vanish01);
    const RowLists falseRows = GetChangeSymbolReelIndexList(), moveNums = GetSymbolMoveNumList();
    for (std::int32_t i = 0; i < column_; ++i) {
        const auto index = static_cast<std::size_t>(i);
        reels()[index]->CreateObjectOnSymbols(falseRows[index], breakSymbolParticle_);
        // The start positions are taken after the copying, which puts the symbols where they fall
        // from.
        CopyUpperSymbol(i);
        UpdateMoveStartPosition(i);
    }

    // The time is the sum since the start, as SymbolMove expects. It begins with one frame's
    // length, so the symbols move at once.
    for (double time = World::current().clock().deltaTime();
         !SymbolMove(symbolMoveAcceleration_, time, moveNums); time += World::current().clock().deltaTime()) {
        co_await NextFrame();
    }
    StopSymbolMove();
}

Routine SlotPanelZiriZeroda01::ThrowStarsCoroutine() {
    EachReelOf(changeSymbolList_,
               [this](SlotReel& reel, const auto& rows) { reel.CreateObjectOnSymbols(rows, throwingStar_); });
    // With no pauses between reels, a single flight time holds for all stars, and the usual wait
    // is added to it.
    const float flight =
        AnimUtil::GetAnimationMotionLength(GetAnimator(throwingStar_), "ZiriZeroda01SymbolChangeIn");
    co_await GameSeconds(flight + afterThrowStarWaitTime_);
}

}  // namespace Kd521
