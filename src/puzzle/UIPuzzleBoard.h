// A sheet of a puzzle with the pieces that somebody has of it. Its template has a place for each piece, in
// the order of their numbers; the picture comes from the card that completing the sheet gives.
#pragma once

#include "data/puzzle/PuzzleProgressParam.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "engine/Task.h"
#include "puzzle/UIPuzzlePiece.h"

namespace Kd521 {

class UIPuzzleBoard : public SceneObjectBase {
public:
    using AtlasRef = Ref<Atlas>;

    // Copies the template in `path` for a sheet of this size into `area`; none without such a template.
    template <class T>
    static Ref<T> Create(const char* path, const SlotPuzzleDataParam& sheet, const ObjectRef& area) {
        const ObjectRef board = CreateObject(path, sheet, area);
        return board ? board->GetOrAddComponent<T>() : nullptr;
    }
    // None when the atlas cannot be had. A downloaded atlas is released with its owner.
    static Task<AtlasRef> GetPuzzlePieceAtlasAsync(SlotPuzzleDataParam sheet, std::string cardSpriteName,
                                                   ObjectRef owner);

    // --- what it shows; with an obtained piece or trap the newest one is still on its way ---
    virtual Task<void> InitAsync(SlotPuzzleDataParam puzzleParam, PuzzleProgressParam progress,
                                 bool isObtainedPiece, bool initPiece);
    void InitWithTrapIconAsync(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                               bool isObtainedTrap);
    // In a fight for pieces. With a grade they lie face down, and can be touched.
    void InitForBattleAsync(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                            bool isObtainedPiece, PuzzlePieceType::ID pieceType,
                            PuzzleGradeType::ID gradeType, UIPuzzlePiece::OnClick onClickPiece);
    void ResetBoard(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                    bool isObtainedPiece);
    void ResetBoardForBattle(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress,
                             bool isObtainedPiece);

    // --- its pieces; a number outside the board means the nearest one ---
    Ref<UIPuzzlePiece> GetPiece(std::int32_t index) const;  // none on a board without pieces
    void EnableTrap(std::int32_t index);
    Vec3 GetPieceLocalPos(std::int32_t index) const;
    Vec3 GetTrapLocalPos(std::int32_t index) const;
    Vec3 GetTrapLocalScale() const;
    void DisableClickPieces();
    void EnableClickPieces();

    // How the piece looks that was won at this position, counted from 0; -1 for one that is not there.
    PuzzlePieceType::ID GetPuzzleTrapType(std::int32_t order) const;
    static PuzzlePieceType::ID GetPuzzleTrapType(std::int32_t order, PuzzlePieceType::ID pieceType) {
        return order < 0 ? PuzzlePieceType::ID::NO_TRAP : pieceType;
    }

protected:
    void SetSheet(const SlotPuzzleDataParam& puzzleParam, const PuzzleProgressParam& progress);

    RefList<UIPuzzlePiece> pieces_;
    PuzzleProgressParam progress_{nullptr};
    SlotPuzzleDataParam puzzleParam_{nullptr};

private:
    static ObjectRef CreateObject(const char* path, const SlotPuzzleDataParam& sheet, const ObjectRef& area);

    void DisablePieces();
    Task<void> InitBoardPieceAsync(UIPuzzlePiece::OnClick onClickPiece, bool isInBattle);
    std::vector<std::int32_t> ShownPieces() const;

    AtlasRef atlas_;  // of its sheet; kept, so that a board which is laid out again is never empty
    ObjectRef pieceForm_, trapForm_, handForm_;
    Ref<Sprite> frame_;  // in the metal of the sheet's grade
    bool isObtainedPiece_ = false;
    bool isObtainedTrap_ = false;
    PuzzlePieceType::ID pieceType_ = PuzzlePieceType::ID::NULL_;
    PuzzleGradeType::ID gradeType_ = PuzzleGradeType::ID::NULL_;
    std::int32_t layout_ = 0;  // number of the newest layout

    TEMPLATE_FIELDS(UIPuzzleBoard, pieces_, pieceForm_, trapForm_, handForm_, frame_)
};

}  // namespace Kd521
