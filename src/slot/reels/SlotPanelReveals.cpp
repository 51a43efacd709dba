// What the reels show once they rest: win animations, symbols that change, and symbols that fall.
#include <numeric>

#include "app/resource/ResourceManager.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "slot/reels/SlotPanel.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

using State = SlotPanelState::ID;

// ---- Win animations

void SlotPanel::SymbolAnimation(const CellList& cells, bool useFacebookIcon) {
    // Calls in any other state are dropped, not kept for later. The icon flag has no effect here.
    if (state_ != State::STOP) return;
    EachReelOf(cells, [](SlotReel& reel, const SlotReel::Rows& rows) { reel.SymbolAnimation(rows); });
}

void SlotPanel::SymbolAnimationForBossBattle(const CellList& cells, bool useFacebookIcon, bool useDummyIcon) {
    // Plain reels have no icon to show, so a battle win looks like any other unless a subclass
    // overrides this.
    SymbolAnimation(cells, useFacebookIcon);
}

void SlotPanel::StopSymbolAnimation() {
    for (const auto& reel : reels()) reel->StopSymbolAnimation();
}

float SlotPanel::GetAnimLength(std::int32_t cell) {
    const auto count = static_cast<std::int32_t>(reels().size());
    // Cells are numbered row by row: with 5 reels, cell 7 is on reel 7 % 5 = 2 in row 7 / 5 = 1.
    // The reel then converts the row, since its symbols have an order of their own.
    const SlotReel& reel = *reels().at(static_cast<std::size_t>(cell % count));
    return reel.symbols()
        .at(static_cast<std::size_t>(reel.ConvertCellIndexToSymbolIndex(cell / count)))
        ->symbolAnimTime();
}

// ---- Symbols that change

std::string SlotPanel::symbolChangeClipName() const {
    return std::string(AnimationMotionName::SymbolChange);
}

// A downloaded machine brings its own effect, unless there is one that was built in for it.
void SlotPanel::SetSymbolChangeEffectTime() {
    const auto data = ResourceManager::GetResData(SlotSymbol::GetChangeEffectPath(param_.basic()));
    const bool isBuiltIn = data && data->isComplete();
    const auto form = isBuiltIn ? data->res<SceneObject>() : Work::slot()->SymbolChangeForm();
    // The effect lasts as long as its clip. A built-in entry that is complete but holds no form
    // counts as one second. In the other cases without an animator the former time stays.
    if (const auto animator = GetAnimator(form))
        changeEffectTime_ = AnimUtil::GetAnimationMotionLength(animator, symbolChangeClipName());
    else if (isBuiltIn && !form)
        changeEffectTime_ = 1;
}

void SlotPanel::SymbolChange() {
    if (changeSymbolList_.empty()) {
        SetState(State::STOP);
    } else if (SetState(State::SYMBOL_CHANGING)) {
        // The effect starts together with the coroutine, whose waits are measured against the
        // effect's length.
        SymbolChangeEffect(changeSymbolList_);
        StartSymbolChangeCoroutine();
    }
}

// Both values are replaced for each spin, so an empty list also clears the cells of the spin
// before, and SymbolChange then skips the reveal.
void SlotPanel::SetReveal(bool playSymbolChange, CellList cells) {
    canCurPlaySymbolChange_ = playSymbolChange;
    changeSymbolList_ = std::move(cells);
}

void SlotPanel::StartSymbolChangeCoroutine() {
    // A routine that is still running is stopped first. Otherwise it would change sprites and set
    // STOP in the middle of the new reveal.
    StopRoutine(changeCoroutine_);
    changeCoroutine_ = StartRoutine(SymbolChangeCoroutine());
}

Routine SlotPanel::SymbolChangeCoroutine() {
    return ChangeSymbolsCoroutine(param_.basic().slotShortName() + "_wild");
}

// The sprite name is taken by value because the routine outlives the call that made it, and a
// reference to the caller's temporary string would dangle.
Routine SlotPanel::ChangeSymbolsCoroutine(std::string sprite) {
    constexpr double AFTERWARDS = 1;
    // The sprites change halfway through the effect, while it covers them. With an effect of 2 s
    // they change after 1 s, and the reveal ends after another 1 + 1 = 2 s.
    co_await GameSeconds(changeEffectTime_ / 2);
    ChangeSymbolSprites(changeSymbolList_, sprite);
    co_await GameSeconds(AFTERWARDS + changeEffectTime_ / 2);
    EndSymbolChange();
}

void SlotPanel::EndSymbolChange() {
    // This runs as the last step of the routine itself, so the handle is only dropped and nothing
    // is stopped.
    changeCoroutine_ = nullptr;
    SetState(State::STOP);
}

// The sound is played once for the whole list, however many reels take part.
void SlotPanel::SymbolChangeEffect(const CellList& cells) {
    EachReelOf(cells, [](SlotReel& reel, const SlotReel::Rows& rows) { reel.SymbolChangeEffect(rows); });
    SoundManager::Play(SEName::WinWave01);
}
// Silent, for callers that change cells one at a time and bring their own sound.
void SlotPanel::SymbolChangeEffect(std::int32_t cell) {
    EachReelOf({cell}, [](SlotReel& reel, const SlotReel::Rows& rows) { reel.SymbolChangeEffect(rows); });
}
void SlotPanel::StopSymbolChangeEffect() {
    for (const auto& reel : reels()) reel->StopSymbolChangeEffect();
}
void SlotPanel::EndSymbolChangeEffect() {
    for (const auto& reel : reels()) reel->EndSymbolChangeEffect();
}

void SlotPanel::ChangeSymbolSprites(const CellList& cells, const std::string& sprite) {
    EachReelOf(cells,
               [&](SlotReel& reel, const SlotReel::Rows& rows) { reel.ChangeSymbolSprites(rows, sprite); });
}
void SlotPanel::ChangeSymbolSprite(std::int32_t cell, const std::string& sprite) {
    ChangeSymbolSprites({cell}, sprite);
}

// ---- Symbols that fall

// In each column everything from the top down to the lowest gap is going to move.
void SlotPanel::SetMoveSymbolLists(const CellList& vanishing) {
    // Starts from empty lists, so columns without a gap don't move and nothing is left from the
    // last spin.
    moveSymbolLists_.assign(static_cast<std::size_t>(column_), {});
    for (const std::int32_t cell : vanishing) {
        if (cell < 0 || cell >= row_ * column_) continue;
        auto& rows = moveSymbolLists_[static_cast<std::size_t>(cell % column_)];
        // A list holds the rows from 0 to the lowest gap and only ever grows, so the order of the
        // cells doesn't matter. With 5 columns, cell 2 gives column 2 the rows {0}, and cell 12
        // extends them to {0, 1, 2}.
        const auto count = static_cast<std::size_t>(cell / column_) + 1;
        if (rows.size() >= count) continue;
        rows.resize(count);
        std::iota(rows.begin(), rows.end(), 0);
    }
}

SlotPanel::RowLists SlotPanel::GetChangeSymbolReelIndexList() const {
    // There is one list per column, and those without changing cells stay empty, so callers can
    // index the result by reel.
    RowLists lists(static_cast<std::size_t>(column_));
    for (const auto& [column, rows] :
         SpinResultUtil::ConvertValidSymbolListtoDictionary(changeSymbolList_, column_, row_)) {
        lists[static_cast<std::size_t>(column)] = rows;
    }
    return lists;
}

// From the bottom up each row gets the next symbol that stays, and after those the ones above the frame.
SlotPanel::RowLists SlotPanel::GetSymbolMoveNumList() const {
    RowLists lists(static_cast<std::size_t>(column_), SlotReel::Rows(static_cast<std::size_t>(row_)));
    for (std::int32_t column = 0; column < column_; ++column) {
        // Example with 3 rows and a gap in row 1: row 2 keeps its symbol and gets 0, row 1 takes
        // the one from row 0 and gets 1, and row 0 takes the one from -1, just above the frame,
        // and gets 1. The list is {1, 1, 0}. Below zero the source simply counts on upwards, as
        // gaps exist only inside the frame.
        std::int32_t from = row_ - 1;
        for (std::int32_t row = row_ - 1; row >= 0; --row, --from) {
            while (from >= 0 && IsChangeSymbol(from * column_ + column)) --from;
            lists[static_cast<std::size_t>(column)][static_cast<std::size_t>(row)] = row - from;
        }
    }
    return lists;
}

void SlotPanel::SetMoveState() {
    for (const auto& reel : reels()) reel->SetMoveState();
}

// Each symbol of the column takes the place, and the look, of the one that is going to fall into its row. The
// one just above the frame has the row after the last.
void SlotPanel::CopyUpperSymbol(std::int32_t column) {
    const auto index = static_cast<std::size_t>(column);
    const SlotReel::Rows moveNums = GetSymbolMoveNumList().at(index);
    const SlotReel::Rows& rows = moveSymbolLists_.at(index);
    SlotReel& reel = *reels().at(index);
    // Goes from the bottom up because a source is never below its target: from the top down,
    // symbols would be overwritten before they were copied. It also hands the names from the queue
    // to the lowest newcomers first.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
        // Turns the distance back into the source row: row 0 with a distance of 1 comes from -1,
        // the symbol waiting above the frame. From -2 upwards no symbol exists yet, so one is set
        // with the next name.
        const std::int32_t from = *row - moveNums[static_cast<std::size_t>(*row)];
        if (from >= 0)
            reel.CopySymbol(*row, from);
        else if (from == -1)
            reel.CopySymbol(*row, row_);
        else
            reel.SetSymbol(*row, from, NextStopSymbol(column));
    }
}

std::string SlotPanel::NextStopSymbol(std::int32_t column) {
    // When the queue has no name left, a filler falls in instead.
    const auto name = stopSymbolQueues().GetSpriteName(column);
    return name ? *name : GetDummySymbol(column);
}

void SlotPanel::UpdateMoveStartPosition(std::int32_t column) {
    const auto index = static_cast<std::size_t>(column);
    reels().at(index)->UpdateMoveStartPosition(moveSymbolLists_.at(index));
}

bool SlotPanel::SymbolMove(Vec3 acceleration, double time, const RowLists& moveNums) {
    bool haveArrived = true;
    for (std::size_t i = 0; i < reels().size(); ++i) {
        // The call stands to the right of &= so that it runs for each reel. With a
        // short-circuiting && the reels after the first one still falling would stand still. The
        // time counts from the start of the fall, not from the last frame.
        haveArrived &= reels()[i]->SymbolMove(moveSymbolLists_.at(i), acceleration, time, moveNums.at(i));
    }
    return haveArrived;
}

void SlotPanel::StopSymbolMove() {
    for (const auto& reel : reels()) {
        reel->FixMovedSymbolPos();
        reel->StopSymbolMove();
    }
}

}  // namespace Kd521
