/*
 * Shows the trap counts, the price of a gold trap and the grade signs for one puzzle sheet. Reset
 * looks up the parts by the names of their objects, and SetPuzzle stores the two records and draws
 * everything. After that FrameUpdate renews only the trap labels and the safe sign, so the price,
 * the choice of area and the signs change with the next SetPuzzle.
 */
#include "puzzle/PuzzleProgressWindowCommonParts.h"

#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(PuzzleProgressWindowCommonParts)

void PuzzleProgressWindowCommonParts::Reset() {
    const ObjectRef root(&object());
    leftTitlePiece_ = SafeGetComponent<Sprite>(SafeFindChildren(root, "LeftPiece"));
    rightTitlePiece_ = SafeGetComponent<Sprite>(SafeFindChildren(root, "RightPiece"));
    // Both areas have a child named Count, so each area is found first and its labels are searched
    // from there.
    normalTrapArea_ = SafeFindChildren(root, "Normal");
    normalBronzeTrapCountLabel_ = SafeFindPath<Label>(normalTrapArea_, "Count");
    goldTrapCountLabel_ = SafeFindPath<Label>(normalTrapArea_, "GoldTrap/Count");
    goldTrapConsumeGemLabel_ = SafeGetComponent<Label>(SafeFindChildren(root, "Num"));
    safe_ = SafeFindChildren(normalTrapArea_, "safe");
    bronzeTrapOnly_ = SafeFindChildren(root, "BronzeTrapOnly");
    onlyBronzeTrapCountLabel_ = SafeFindPath<Label>(bronzeTrapOnly_, "Count");
}

void PuzzleProgressWindowCommonParts::SetPuzzle(const SlotPuzzleDataParam& puzzle,
                                                const PuzzleProgressParam& progress) {
    puzzle_ = puzzle;
    progress_ = progress;
    // The records must be stored before this, since both Init methods read them from the fields.
    InitTrapArea();
    InitTitlePieces();
}

void PuzzleProgressWindowCommonParts::FrameUpdate() {
    if (puzzle_ && progress_) UpdateTrapLabels();
}

void PuzzleProgressWindowCommonParts::InitTrapArea() {
    constexpr std::int32_t USUAL_PRICE = 30;
    UpdateTrapLabels();
    if (goldTrapConsumeGemLabel_)
        goldTrapConsumeGemLabel_->SetText(
            std::to_string(GameDataManager::GetParam(GameParamType::ID::PUT_TRAP_GEMS, USUAL_PRICE)));
    // A sheet with exactly BRONZE_TRAP_MAX still shows the bronze area; one more brings the usual
    // one. Without progress the usual area is shown.
    const bool isBronzeOnly = progress_ && progress_.num() <= BRONZE_TRAP_MAX;
    if (normalTrapArea_) normalTrapArea_->SetActive(!isBronzeOnly);
    if (bronzeTrapOnly_) bronzeTrapOnly_->SetActive(isBronzeOnly);
}

// A complete sheet needs no guard any more.
void PuzzleProgressWindowCommonParts::UpdateTrapLabels() {
    if (!progress_) return;
    // InitTrapArea comes here without checking the puzzle, so its validity is tested before its
    // required number is read.
    const bool isComplete =
        IsValid(puzzle_) && IsValid(progress_) && puzzle_.requiredNum() == progress_.num();
    if (safe_) safe_->SetActive(isComplete);
    const auto text = [&](std::int32_t count, std::int32_t most) {
        // A count of 2 out of 3 reads 2/3, but on a complete sheet it reads 0/0, whatever traps
        // are recorded.
        return isComplete ? std::string("0/0") : fmt::format("{}/{}", count, most);
    };
    const std::string bronze = text(progress_.bronzeTrapCount(), BRONZE_TRAP_MAX);
    for (const auto& label : {normalBronzeTrapCountLabel_, onlyBronzeTrapCountLabel_}) {
        if (label) label->SetText(bronze);
    }
    if (goldTrapCountLabel_)
        goldTrapCountLabel_->SetText(text(progress_.goldTrapCount(), PuzzleTraps::GoldMax(progress_.num())));
}

void PuzzleProgressWindowCommonParts::InitTitlePieces() {
    if (!puzzle_) return;
    for (const auto& sprite : {leftTitlePiece_, rightTitlePiece_}) {
        if (sprite) sprite->SetSprite(PuzzleGradeType::GetPuzzleSpriteName(puzzle_.grade()));
    }
}

}  // namespace Kd521
