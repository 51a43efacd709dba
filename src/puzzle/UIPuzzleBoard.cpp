/*
 * Draws a sheet as a board of pieces, showing which ones are owned and which of those carry a
 * trap. The Init methods store the sheet, the progress and the flags and then start
 * InitBoardPieceAsync, which gets the card's atlas and fills in the pieces. The atlas is kept
 * until the sheet changes. As loading takes time and a newer call can overtake it, layout_ numbers
 * the runs and an outdated one gives up after its wait. A piece's place in the list of owned
 * pieces decides its trap.
 */
#include "puzzle/UIPuzzleBoard.h"

#include "app/remote/AddressUtility.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "app/resource/ResourceManager.h"
#include "core/Collections.h"
#include "data/MsgManager.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/art/Atlas.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleBoard)

ObjectRef UIPuzzleBoard::CreateObject(const char* path, const SlotPuzzleDataParam& sheet,
                                      const ObjectRef& area) {
    if (IsNullOrEmpty(sheet) || !area) return nullptr;
    // The path has places for two numbers, and a size of 3 puts 3 into both, so each size needs a
    // board of its own.
    return ResourceManager::CreateObject(MsgManager::ReplaceNum(path, sheet.size(), sheet.size()), area);
}

// Taken by value, since the arguments must outlast the wait for the load.
Task<UIPuzzleBoard::AtlasRef> UIPuzzleBoard::GetPuzzlePieceAtlasAsync(SlotPuzzleDataParam sheet,
                                                                      std::string cardSpriteName,
                                                                      ObjectRef owner) {
    if (cardSpriteName.empty()) co_return nullptr;
    const std::string eventID = sheet.puzzleGroupDataParam().eventID();
    // Such a sheet has its atlas among the app's own resources, so there is no load to wait for.
    if (!sheet.isAddressable()) {
        co_return UISpriteUtil::GetAtlas(
            MsgManager::ReplaceName(UIPuzzlePiece::ATLAS_PATH_ROOT, eventID, cardSpriteName));
    }
    co_return co_await AddressableAssetsLoader::LoadForAsync<Atlas>(
        owner, AddressUtility::GetPuzzlePieceAtlasAddress(cardSpriteName, eventID));
}

// ---- What it shows

void UIPuzzleBoard::SetSheet(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress) {
    // The atlas belongs to one sheet. The comparison has to come before puzzleParam_ is
    // overwritten, or it would compare the new sheet with itself.
    if (!puzzleParam.IsSame(puzzleParam_)) atlas_ = nullptr;
    puzzleParam_ = puzzleParam;
    progress_ = progress;
    if (frame_ && !IsNullOrEmpty(puzzleParam))
        frame_->SetSprite(PuzzleGradeType::GetPuzzleShortName(puzzleParam.grade(), false) + "Board");
}

Task<void> UIPuzzleBoard::InitAsync(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                                    bool isObtainedPiece, bool initPiece) {
    isObtainedPiece_ = isObtainedPiece;
    SetSheet(puzzleParam, progress);
    // Without initPiece only the data and the frame change, and the pieces stay as they were.
    if (initPiece) co_await InitBoardPieceAsync({}, false);
}

void UIPuzzleBoard::InitWithTrapIconAsync(const SlotPuzzleDataParam& puzzleParam,
                                          const PuzzleProgressParam& progress, bool isObtainedTrap) {
    isObtainedTrap_ = isObtainedTrap;
    SetSheet(puzzleParam, progress);
    // Not awaited, so the pieces may be filled in after this method has returned.
    InitBoardPieceAsync({}, false);
}

void UIPuzzleBoard::InitForBattleAsync(const SlotPuzzleDataParam& puzzleParam,
                                       const PuzzleProgressParam& progress, bool isObtainedPiece,
                                       PuzzlePieceType::ID pieceType, PuzzleGradeType::ID gradeType,
                                       UIPuzzlePiece::OnClick onClickPiece) {
    SetSheet(puzzleParam, progress);
    pieceType_ = pieceType;
    gradeType_ = gradeType;
    isObtainedPiece_ = isObtainedPiece;
    // Has to come last, because the run reads the type, the grade and the flag stored above.
    InitBoardPieceAsync(std::move(onClickPiece), true);
}

void UIPuzzleBoard::ResetBoard(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                               bool isObtainedPiece) {
    // The old pieces are switched off first, so that they do not stand there while a new atlas
    // loads.
    DisablePieces();
    InitAsync(puzzleParam, progress, isObtainedPiece, true);
}

void UIPuzzleBoard::ResetBoardForBattle(const SlotPuzzleDataParam& puzzleParam,
                                        const PuzzleProgressParam& progress, bool isObtainedPiece) {
    DisablePieces();
    // The type and the grade are those of the last InitForBattleAsync, which must therefore have
    // come before. No click handler is passed on.
    InitForBattleAsync(puzzleParam, progress, isObtainedPiece, pieceType_, gradeType_, {});
}

void UIPuzzleBoard::DisablePieces() {
    for (const auto& piece : pieces_) {
        if (piece) piece->DisablePiece();
    }
}

std::vector<std::int32_t> UIPuzzleBoard::ShownPieces() const {
    std::vector<std::int32_t> pieces =
        progress_ ? progress_.ownPieceList().ToVector() : std::vector<std::int32_t>();
    // The piece just won is taken to be the last in the list and is held back: 2, 5, 8 gives 2, 5.
    if (isObtainedPiece_ && !pieces.empty()) pieces.pop_back();
    return pieces;
}

Task<void> UIPuzzleBoard::InitBoardPieceAsync(UIPuzzlePiece::OnClick onClickPiece, bool isInBattle) {
    if (IsNullOrEmpty(puzzleParam_)) co_return;
    // If run 1 waits for its atlas and a second call raises layout_ to 2, run 1 finds 1 against 2
    // when it wakes up and leaves the pieces to run 2.
    const std::int32_t layout = ++layout_;
    const std::vector<std::int32_t> shown = ShownPieces();
    UIPuzzlePiece::Content content{.spriteName = CardDataManager::GetCard(puzzleParam_.itemID()).sprite()};
    if (!atlas_) {
        const AtlasRef atlas = co_await GetPuzzlePieceAtlasAsync(puzzleParam_, content.spriteName, &object());
        // The board itself may also have gone during the wait.
        if (!alive() || layout != layout_) co_return;
        atlas_ = atlas;
    }
    // Outside a battle there is nothing to show without pictures; in a battle the pieces are set
    // up all the same, as one has to be chosen.
    if (!atlas_ && !isInBattle) co_return;

    content.atlas = atlas_;
    content.handForm = handForm_;
    content.trapForm = trapForm_;
    content.pieceForm = pieceForm_;
    content.onClick = std::move(onClickPiece);
    content.puzzleGrade = gradeType_;
    for (std::int32_t id = 0; id < std::ssize(pieces_); ++id) {
        // A piece's ID is its index here, so the order of pieces_ has to match the IDs in the
        // progress.
        const auto piece = pieces_[static_cast<std::size_t>(id)];
        if (!piece) continue;
        const auto place = std::ranges::find(shown, id);
        // The place among the shown pieces, or -1: with 2 and 5 shown, piece 5 gets 1 and piece 3
        // gets -1.
        const std::int32_t order =
            place == shown.end() ? -1 : static_cast<std::int32_t>(place - shown.begin());
        content.pieceID = id;
        content.hasPiece = order >= 0;
        content.pieceType = isInBattle ? GetPuzzleTrapType(order, pieceType_) : GetPuzzleTrapType(order);
        // A grade marks the opponent's board, whose pieces are made as targets.
        if (isInBattle && gradeType_ != PuzzleGradeType::ID::NULL_)
            piece->CreateTargetPiece(content);
        else
            piece->InitPiece(content);
    }
}

// ---- The pieces

PuzzlePieceType::ID UIPuzzleBoard::GetPuzzleTrapType(std::int32_t order) const {
    using enum PuzzlePieceType::ID;
    // A piece that is not shown carries no trap, but on a complete sheet it still counts as
    // complete.
    if (!progress_ || order < 0) return progress_ && progress_.IsComplete() ? PUZZLE_COMPLETE : NO_TRAP;
    if (progress_.IsComplete()) return PUZZLE_COMPLETE;
    // Traps lie on the first pieces of the list, bronze before gold. With 2 bronze and 1 gold,
    // places 0 and 1 are bronze, 2 is gold and 3 has none. A trap just obtained lowers the bronze
    // count by one.
    const std::int32_t bronze = progress_.bronzeTrapCount() - (isObtainedTrap_ ? 1 : 0);
    if (order >= bronze + progress_.goldTrapCount()) return NO_TRAP;
    return order < bronze ? BRONZE_TRAP : GOLD_TRAP;
}

Ref<UIPuzzlePiece> UIPuzzleBoard::GetPiece(std::int32_t index) const {
    // Has to precede the clamp, whose bounds would be 0 and -1 for an empty board, which
    // std::clamp does not allow.
    if (pieces_.empty()) return nullptr;
    // An index outside the board gives the nearest end: with 9 pieces, -1 gives the first and 20
    // the last.
    return pieces_[static_cast<std::size_t>(std::clamp<std::ptrdiff_t>(index, 0, std::ssize(pieces_) - 1))];
}

void UIPuzzleBoard::EnableTrap(std::int32_t index) {
    if (const auto piece = GetPiece(index)) piece->EnableTrap();
}

Vec3 UIPuzzleBoard::GetPieceLocalPos(std::int32_t index) const {
    const auto piece = GetPiece(index);
    if (!piece || !piece->pieceSprite()) return Vec3(0);
    // The two positions are simply added, which holds as long as the piece itself is neither
    // scaled nor turned.
    return piece->object().position() + piece->pieceSprite()->object().position();
}

Vec3 UIPuzzleBoard::GetTrapLocalPos(std::int32_t index) const {
    const auto piece = GetPiece(index);
    // Without a piece or a locator the result is the origin, which a caller cannot tell from a
    // real place there.
    if (!piece || !piece->trapLocator()) return Vec3(0);
    return piece->object().position() + piece->trapLocator()->position();
}

Vec3 UIPuzzleBoard::GetTrapLocalScale() const {
    // Read from the form, so the scale is known before any piece has a trap; without a trap sprite
    // it is 1.
    const auto trap = SafeGetComponent<UIPuzzlePieceTrap>(trapForm_);
    return trap && trap->trapSprite() ? trap->trapSprite()->object().scale() : Vec3(1);
}

void UIPuzzleBoard::DisableClickPieces() {
    for (const auto& piece : pieces_) piece->DisableClick();
}
void UIPuzzleBoard::EnableClickPieces() {
    for (const auto& piece : pieces_) piece->EnableClick();
}

}  // namespace Kd521
