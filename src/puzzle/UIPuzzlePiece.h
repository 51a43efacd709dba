// A piece of a puzzle in its place on a board: its part of the picture, the trap that guards it, and a hand
// that asks to be touched. Objects are found below it by name; what a template lacks is left out.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "core/SoundNames.h"
#include "data/ResourcesAddress.h"
#include "data/puzzle/PuzzleTypes.h"
#include "engine/Fields.h"
#include "engine/motion/Tween.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIPuzzleBoard;

// A piece that lies face down.
class UIPuzzlePieceCore : public SceneObjectBase {
public:
    Ref<Sprite> pieceSprite, hoverSprite;
    Ref<Button> button;
    Ref<BoxCollider> hoverCollider;

protected:
    void Reset() override;

private:
    TEMPLATE_FIELDS(UIPuzzlePieceCore, pieceSprite, hoverSprite, button, hoverCollider)
};

// The badge of a trap. Its ground glows between two colours.
class UIPuzzlePieceTrap : public SceneObjectBase {
public:
    const Ref<Sprite>& trapSprite() const { return trapSprite_; }
    void Show(PuzzleTrapType::ID type);
    void Glow();

private:
    Ref<Sprite> trapSprite_;
    Ref<ColorTween> bgTweenColor_;
    Color bronzeFromColor_, bronzeToColor_, goldFromColor_, goldToColor_;

    TEMPLATE_FIELDS(UIPuzzlePieceTrap, trapSprite_, bgTweenColor_, bronzeFromColor_, bronzeToColor_,
                    goldFromColor_, goldToColor_)
};

class UIPuzzlePiece : public SceneObjectBase {
public:
    static constexpr const char* SPRITE_NAME_ROOT = "Puzzle_$$_NAME1_$$_$$_NAME2_$$";
    static constexpr const char* ATLAS_PATH_ROOT = ResourcesAddress::PuzzlePieceAddress;
    static constexpr float WIDTH_DEFAULT = 58, HEIGHT_DEFAULT = 75;  // on the smallest boards
    static constexpr const char* SE_ATARI = SEName::Atari01;
    static constexpr const char* SE_HAZURE = SEName::Hazure01;

    using OnClick = Callback<Ref<UIPuzzlePiece>>;

    // What a piece is to show.
    struct Content {
        std::string spriteName;  // of the card whose picture it is a part of
        std::int32_t pieceID = 0;
        bool hasPiece = false;
        PuzzlePieceType::ID pieceType = PuzzlePieceType::ID::NO_TRAP;
        Ref<Atlas> atlas = {};
        ObjectRef handForm = {}, trapForm = {};
        OnClick onClick = {};
        // Both are for a piece that lies face down.
        PuzzleGradeType::ID puzzleGrade = PuzzleGradeType::ID::NULL_;
        ObjectRef pieceForm = {};
    };

    // Piece 7 of the card X is Puzzle_X_07; empty without a card.
    static std::string GetSpriteName(const std::string& cardSpriteName, std::int32_t pieceID);

    virtual void InitPiece(const Content& content);
    virtual void CreateTargetPiece(const Content& content);
    virtual void InitButton(bool hasPiece, PuzzlePieceType::ID pieceType, OnClick onClick);
    // Shows what lies on the other side, and what follows. Only pieces of opponents can be turned.
    virtual void Turn(bool isSuccess, Callback<> onTurnEnd, Ref<UIPuzzleBoard> board, bool isAutoSelect) {}

    void CreateHand(const ObjectRef& handForm, PuzzlePieceType::ID pieceType);
    void CreateTrap(const ObjectRef& trapForm, bool hasPiece, PuzzlePieceType::ID pieceType);
    void SetTrapActive(bool hasPiece, PuzzlePieceType::ID trapType, const Ref<UIPuzzlePieceTrap>& trap);
    void EnableTrap();
    // The back of a piece of the sheet on which the player is.
    void SetSimpleTargetPiece(const Ref<Atlas>& atlas, bool hasPiece);

    void DisablePiece();
    void DisableClick() { SetClickable(false); }
    void EnableClick() { SetClickable(true); }
    void DeletePiece();  // removes a piece that lies face down

    const Ref<Sprite>& pieceSprite() const { return pieceSprite_; }
    const ObjectRef& trapLocator() const { return trapLocator_; }

protected:
    void Reset() override;

    bool enableSelect = true;  // a place without a piece cannot be touched in any case
    ObjectRef pieceLocator_, trapLocator_, handLocator_;
    ObjectRef pieceObj_;
    Ref<Sprite> pieceSprite_, hoverSprite_;

private:
    void SetClickable(bool clickable);
    void ApplyClickable();
    void Finish(const Content& content);

    Ref<Button> button_;
    Ref<BoxCollider> hoverCollider_;
    ObjectRef trapRoot_, handRoot_;
    bool hasPiece_ = false;
    Ref<Sprite> trapSprite_;

    TEMPLATE_FIELDS(UIPuzzlePiece, pieceSprite_, hoverSprite_, pieceLocator_, trapLocator_, handLocator_,
                    button_, hoverCollider_)
};

}  // namespace Kd521
