/*
 * Keeps the square of bingo cells, marks those that balls strike and finds the lines they
 * complete. Init builds the grid from the locators in the scene and must come first; InitCells
 * then spreads free cells and numbers, and CreateScoreValueList searches for balls that give the
 * wanted number of lines on just this sheet. During play ApplyValue changes the marks and
 * remembers the markers of new lines, while UpdateCells and PlayBingoEffect show them later, when
 * the caller's animation is ready. The list of numbers on the sheet is built on demand and emptied
 * whenever the cells are filled anew.
 */
#include "bonus/BingoSheet.h"

#include <bit>
#include <cmath>

#include "app/sound/SoundManager.h"
#include "core/MathUtil.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/bonus/BonusGameImageDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(BingoCell)
REGISTER_COMPONENT(BingoSheet)

void BingoCell::UpdateContent() {
    // A free cell counts as struck from the start and carries 0, which is no ball.
    if (isFree) {
        value = 0;
        isHit_ = true;
    }
    const std::string text = isFree ? "FREE" : std::to_string(value);
    if (const auto label = SafeGetComponentInChildren<Label>(&object(), "Label")) label->SetText(text);
    if (const auto picture = SafeGetComponentInChildren<Sprite>(&object(), "Card")) {
        const std::string slotID = Work::slotStageInfo()->curSlotID();
        // The text, a number or FREE, is also the key of the picture for the current machine.
        picture->SetSprite(BonusGameImageDataManager::GetImageParam(slotID, text).sprite());
    }
    SafeSetActive(SafeFindChildren(&object(), "Black"), !isHit());
}

// ---- The sheet

void BingoSheet::SetSheetSize(std::int32_t cellCount) {
    // The root is cut to a whole number: 9 cells give a side of 3, and so would 10, whose last
    // cell would not enter the grid.
    size_ = static_cast<std::int32_t>(std::sqrt(static_cast<double>(cellCount)));
}

void BingoSheet::Init() {
    const ObjectRef form = SafeFindChildren(&object(), "CellForm");
    RefList<BingoCell> cells;
    for (std::int32_t n = 0; form; ++n) {
        const ObjectRef place = SafeFindChildren(&object(), fmt::format("Cell{:02}Locator", n));
        // The locators are numbered from 00 without a gap; the first one missing ends the search.
        if (!place) break;
        const ObjectRef cell = ShowCopy(*form, place);
        cells.push_back(cell->GetComponent<BingoCell>());
    }
    SetSheetSize(static_cast<std::int32_t>(cells.size()));
    grid_.assign(static_cast<std::size_t>(size_), RefList<BingoCell>(static_cast<std::size_t>(size_)));
    for (std::int32_t n = 0; n < size_ * size_; ++n) {
        const auto& cell = cells[static_cast<std::size_t>(n)];
        // Cells are laid out row by row: with a side of 3, cell 5 goes to row 1, column 2.
        cell->row = n / size_;
        cell->column = n % size_;
        grid_[static_cast<std::size_t>(cell->row)][static_cast<std::size_t>(cell->column)] = cell;
    }
    // The form is the pattern for the copies, so it can go only after the loop.
    SafeDestroy(form);
    isInitialised_ = true;
}

void BingoSheet::InitCells(std::int32_t freeCellCount, std::int32_t min, std::int32_t max) {
    // A sheet without cells would divide by zero when the numbers are split among the columns.
    if (size_ == 0) return;
    const auto setFree = [&] {
        const Values free =
            MathUtil::GetRandomNumbers(0, size_ * size_ - 1, std::min(freeCellCount, size_ * size_));
        for (const auto& row : grid_) {
            for (const auto& cell : row) {
                cell->isFree = std::ranges::find(free, cell->row * size_ + cell->column) != free.end();
                // Written with each new spread, because GetBingoCount judges the spread by these
                // marks. It also wipes the strikes of an earlier round.
                cell->isHit_ = cell->isFree;
            }
        }
    };
    constexpr std::int32_t MOST_TRIES = 100;  // with too many free cells there is always a line
    setFree();
    // A spread that already holds a line is thrown again. Fewer free cells than a side cannot fill
    // a line, so they need no check.
    for (std::int32_t i = 0; i < MOST_TRIES && freeCellCount >= size_ && GetBingoCount() > 0; ++i) setFree();

    // Each column has its own band of numbers, so no number appears in two columns. From 1 to 15
    // with three columns a band is 5 wide: 1 to 5, 6 to 10 and 11 to 15.
    const std::int32_t band = (max - min + 1) / size_;
    for (std::int32_t column = 0; column < size_; ++column) {
        const std::int32_t first = min + band * column;
        const Values values = MathUtil::GetRandomNumbers(first, first + band - 1, size_);
        for (std::int32_t row = 0; row < size_; ++row) {
            const auto& cell = At(row, column);
            cell->value = cell->isFree ? 0 : values.at(static_cast<std::size_t>(row));
        }
    }
    // The cells have new numbers, so the list of the old ones must go, or hitValueList would keep
    // returning it.
    hitValueList_.clear();
    pickValueList_.clear();
    UpdateCells();
}

void BingoSheet::UpdateCells() {
    for (const auto& row : grid_) {
        for (const auto& cell : row) cell->UpdateContent();
    }
}

const BingoSheet::Values& BingoSheet::hitValueList() {
    // Filled on the first call after InitCells and kept from then on. It holds the numbers of all
    // cells that are not free, struck or not.
    if (!hitValueList_.empty()) return hitValueList_;
    for (const auto& row : grid_) {
        for (const auto& cell : row) {
            if (!cell->isFree) hitValueList_.push_back(cell->value);
        }
    }
    return hitValueList_;
}

// ---- A ball

Ref<BingoCell> BingoSheet::GetHitCell(std::int32_t value) const {
    for (const auto& row : grid_) {
        for (const auto& cell : row) {
            // Free cells are passed over, as their 0 is not a number that was drawn. A cell that
            // has been struck is still found.
            if (!cell->isFree && cell->value == value) return cell;
        }
    }
    return nullptr;
}

void BingoSheet::ApplyValue(std::int32_t value) {
    pickValueList_.push_back(value);
    // Emptied before the cell is looked up, so that a miss does not leave the lines of the ball
    // before to be celebrated again.
    curBingoLineEffectList_.clear();
    const auto cell = GetHitCell(value);
    if (!cell) return;
    cell->isHit_ = true;
    curBingoLineEffectList_ = GetCurBingoLineEffectList(cell);
}

// ---- Lines

BingoSheet::HitSheet BingoSheet::GetHitSheet() const {
    HitSheet hits;
    for (const auto& row : grid_) {
        auto& line = hits.emplace_back();
        for (const auto& cell : row) line.push_back(cell->isHit());
    }
    return hits;
}

std::int32_t BingoSheet::GetBingoCount(const Values& withValues) const {
    // Works on a copy of the marks, so sets of balls can be tried without touching the sheet.
    // Values that are not on it change nothing.
    HitSheet hits = GetHitSheet();
    for (const std::int32_t value : withValues) {
        if (const auto cell = GetHitCell(value))
            hits[static_cast<std::size_t>(cell->row)][static_cast<std::size_t>(cell->column)] = true;
    }
    return GetBingoCount(hits);
}

std::int32_t BingoSheet::GetBingoCount(const HitSheet& hits) const {
    const auto size = static_cast<std::size_t>(size_);
    // A table that does not match the sheet's side has no lines, and the loops below may index
    // without further tests.
    if (hits.size() != size || std::ranges::any_of(hits, [&](const auto& row) { return row.size() != size; }))
        return 0;
    const auto isFull = [&](auto cell) {
        for (std::size_t i = 0; i < size; ++i) {
            const auto [row, column] = cell(i);
            if (!hits[row][column]) return 0;
        }
        return 1;
    };
    using Place = std::pair<std::size_t, std::size_t>;
    // Both diagonals are counted here, then a column and a row for each step of the loop: at most
    // 2 + 3 + 3 = 8 lines on a side of 3.
    std::int32_t lines = isFull([&](std::size_t i) { return Place(i, size - 1 - i); }) +
                         isFull([](std::size_t i) { return Place(i, i); });
    for (std::size_t line = 0; line < size; ++line) {
        lines += isFull([&](std::size_t i) { return Place(i, line); }) +
                 isFull([&](std::size_t i) { return Place(line, i); });
    }
    return lines;
}

bool BingoSheet::IsLine(const std::function<Ref<BingoCell>(std::int32_t)>& cell) const {
    for (std::int32_t i = 0; i < size_; ++i) {
        if (!cell(i)->isHit()) return false;
    }
    return true;
}

RefList<SceneObject> BingoSheet::GetCurBingoLineEffectList(const Ref<BingoCell>& cell) const {
    RefList<SceneObject> markers;
    const auto add = [&](const std::string& name) {
        if (const ObjectRef marker = SafeFindChildren(&object(), name)) markers.push_back(marker);
    };
    // Only lines through the struck cell are looked at, as no others can have been completed by
    // this ball. The mark must already be set, which ApplyValue does before calling.
    const std::int32_t row = cell->row, column = cell->column;
    if (IsLine([&](std::int32_t i) { return At(i, column); })) add(fmt::format("VerticalLine{:02}", column));
    if (IsLine([&](std::int32_t i) { return At(row, i); })) add(fmt::format("HorizontalLine{:02}", row));
    // Row and column add up to size_ - 1 on this diagonal: with a side of 3, row 0 and column 2
    // lie on it. The middle cell lies on both diagonals and can bring two markers.
    if (row + column + 1 == size_ && IsLine([&](std::int32_t i) { return At(i, size_ - 1 - i); }))
        add("DiagonalLine00");
    if (row == column && IsLine([&](std::int32_t i) { return At(i, i); })) add("DiagonalLine01");
    return markers;
}

// Looks at every set of numbers on the sheet that the balls could hit. Among those that come nearest to the
// wanted lines each is as likely as if the balls were drawn by chance.
BingoSheet::Values BingoSheet::CreateScoreValueList(std::int32_t wantedLines, std::int32_t ballCount,
                                                    std::int32_t min, std::int32_t max) {
    constexpr std::size_t MOST_HITS = 16;  // each further number doubles the sets to look at
    Values onSheet = hitValueList();
    onSheet.resize(std::min(onSheet.size(), MOST_HITS));
    Values others;
    for (std::int32_t value = min; value <= max; ++value) {
        // Balls that miss are taken only from numbers not on the sheet, so filling up with them
        // later cannot add a line.
        if (!GetHitCell(value)) others.push_back(value);
    }
    const auto misses = static_cast<std::int32_t>(others.size());
    const auto waysToMiss = [&](std::int32_t count) {
        double ways = 1;
        // The number of ways to choose that many misses. For 4 out of 9 the product goes 9, 36,
        // 84, 126.
        for (std::int32_t i = 0; i < count; ++i) ways *= static_cast<double>(misses - i) / (i + 1);
        return static_cast<float>(ways);
    };

    Values chosen;
    std::int32_t smallestGap = std::numeric_limits<std::int32_t>::max();
    float total = 0;
    auto& random = *Game::current().devices().random;
    // Each bit of set stands for one number on the sheet. Six numbers give 64 sets, from no hit to
    // all six.
    for (std::uint32_t set = 0; set < 1U << onSheet.size(); ++set) {
        const std::int32_t missing = ballCount - std::popcount(set);
        // Skips sets with more hits than balls, and those that would need more misses than there
        // are numbers to miss with.
        if (missing < 0 || missing > misses) continue;
        Values hits;
        for (std::size_t i = 0; i < onSheet.size(); ++i) {
            if (set >> i & 1) hits.push_back(onSheet[i]);
        }
        const std::int32_t gap = std::abs(GetBingoCount(hits) - wantedLines);
        if (gap > smallestGap) continue;
        // A nearer set makes all earlier ones worthless, so the weights start again from zero. If
        // the wanted count cannot be reached, the nearest one is what remains.
        if (gap < smallestGap) total = 0;
        smallestGap = gap;
        const float ways = waysToMiss(missing);
        total += ways;
        // Each set replaces the choice with the chance of its share in the total so far, so no
        // list of candidates is kept. After a set of weight 84, one of weight 126 takes over in
        // 126 of 210 cases.
        if (random.Range(0.0F, total) <= ways) chosen = std::move(hits);
    }
    const auto shuffle = [&](Values& values) {
        for (std::size_t left = values.size(); left > 1; --left)
            std::swap(values[left - 1],
                      values[static_cast<std::size_t>(random.Range(0, static_cast<std::int32_t>(left)))]);
    };
    // Mixing the misses decides which of them are used; chosen is then filled up to ballCount with
    // them.
    shuffle(others);
    for (const std::int32_t value : others) {
        if (std::ssize(chosen) < ballCount) chosen.push_back(value);
    }
    // Hits stand before misses until here; without this the player would strike first and miss
    // afterwards.
    shuffle(chosen);
    return chosen;
}

// ---- What is seen

void BingoSheet::PlayBingoEffect() {
    // The markers are those of the last ball given to ApplyValue, so this has to run before the
    // next one.
    for (const ObjectRef& marker : curBingoLineEffectList_) marker->SetActive(true);
    SoundManager::Play(SEName::Extend01);
}

void BingoSheet::PlayGameEndAnimation() {
    for (const auto& row : grid_) {
        for (const auto& cell : row) EnableWithSetTrigger(GetAnimator(&cell->object()), "OUT");
    }
}

}  // namespace Kd521
