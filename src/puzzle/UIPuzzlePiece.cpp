/*
 * Shows one place of a puzzle board: a part of the picture or a face-down back, with a trap badge,
 * a hand and a touch area. InitPiece fills the sprites of the place itself, while
 * CreateTargetPiece puts in a copy of a face-down piece and works on the sprites of that copy.
 * Both end in Finish, which sets up hand, trap, visibility and button from the same Content.
 * Finish also stores hasPiece_, which together with enableSelect decides later whether the piece
 * can be touched.
 */
#include "puzzle/UIPuzzlePiece.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/puzzle/SlotPuzzleDataParam.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzlePieceCore)
REGISTER_COMPONENT(UIPuzzlePieceTrap)
REGISTER_COMPONENT(UIPuzzlePiece)

// ---- The parts of a piece

void UIPuzzlePieceCore::Reset() {
    pieceSprite = SafeGetComponent<Sprite>(object().FindBelow("s_cardFront"));
    const ObjectRef mask = object().FindBelow("mask");
    hoverSprite = SafeGetComponent<Sprite>(mask);
    button = SafeGetComponent<Button>(mask);
    hoverCollider = SafeGetComponent<BoxCollider>(mask);
}

// Any type other than BRONZE_TRAP gets the golden look. The colours are set before Glow, because
// the tween runs between them.
void UIPuzzlePieceTrap::Show(PuzzleTrapType::ID type) {
    const bool isBronze = type == PuzzleTrapType::ID::BRONZE_TRAP;
    if (trapSprite_) trapSprite_->SetSprite(isBronze ? "BronzeTrap" : "GoldTrap");
    if (!bgTweenColor_) return;
    bgTweenColor_->SetFrom(isBronze ? bronzeFromColor_ : goldFromColor_);
    bgTweenColor_->SetTo(isBronze ? bronzeToColor_ : goldToColor_);
    Glow();
}

void UIPuzzlePieceTrap::Glow() {
    if (bgTweenColor_) bgTweenColor_->PlayForward();
}

void UIPuzzlePiece::Reset() {
    pieceLocator_ = object().FindBelow("PieceLoc");
    trapLocator_ = object().FindBelow("TrapLoc");
    handLocator_ = object().FindBelow("HandLoc");
    // Until CreateTargetPiece replaces it, the picture is drawn by the locator's own sprite.
    pieceSprite_ = SafeGetComponent<Sprite>(pieceLocator_);
    const ObjectRef mask = object().FindBelow("mask");
    hoverSprite_ = SafeGetComponent<Sprite>(mask);
    button_ = SafeGetComponent<Button>(mask);
    hoverCollider_ = SafeGetComponent<BoxCollider>(mask);
}

// ---- What it shows

std::string UIPuzzlePiece::GetSpriteName(const std::string& cardSpriteName, std::int32_t pieceID) {
    if (cardSpriteName.empty()) return {};
    // The number is padded to two digits: 7 becomes 07, while 12 stays 12.
    return MsgManager::ReplaceName(SPRITE_NAME_ROOT, cardSpriteName, fmt::format("{:02}", pieceID));
}

void UIPuzzlePiece::InitPiece(const Content& content) {
    const std::string name = GetSpriteName(content.spriteName, content.pieceID);
    for (const auto& sprite : {pieceSprite_, hoverSprite_}) {
        if (!sprite) continue;
        // The atlas goes in before the name, since the name means a sprite of that atlas.
        sprite->SetAtlas(content.atlas);
        sprite->SetSprite(name);
    }
    Finish(content);
}

void UIPuzzlePiece::CreateTargetPiece(const Content& content) {
    // The old copy has to go first: pieceObj_ is overwritten below, and after that nothing here
    // could destroy it.
    DeletePiece();
    if (content.pieceForm && pieceLocator_) {
        pieceObj_ = ShowCopy(*content.pieceForm, pieceLocator_);
        // From here on the fields point at the parts of the copy, so that Finish, DisablePiece and
        // the click methods act on it and not on the template's own parts.
        if (const auto core = pieceObj_->GetComponent<UIPuzzlePieceCore>()) {
            pieceSprite_ = core->pieceSprite;
            hoverSprite_ = core->hoverSprite;
            hoverCollider_ = core->hoverCollider;
            button_ = core->button;
        }
    }
    for (const auto& sprite : {pieceSprite_, hoverSprite_}) {
        if (sprite) sprite->SetSprite(PuzzleGradeType::GetPieceSpriteName(content.puzzleGrade));
    }
    Finish(content);
    // Has to come after Finish, which stores hasPiece_ and sets collider and hand by type and
    // callback. This overrides both, so a piece that was locked with DisableClick stays locked
    // when it is laid out again.
    ApplyClickable();
}

void UIPuzzlePiece::Finish(const Content& content) {
    hasPiece_ = content.hasPiece;
    CreateHand(content.handForm, content.pieceType);
    CreateTrap(content.trapForm, content.hasPiece, content.pieceType);
    SafeSetActive(pieceSprite_, content.hasPiece);
    InitButton(content.hasPiece, content.pieceType, content.onClick);
}

void UIPuzzlePiece::CreateHand(const ObjectRef& handForm, PuzzlePieceType::ID pieceType) {
    if (!handForm || !handLocator_) return;
    // The copy is made on the first layout only; later ones reuse it and just change whether it is
    // seen.
    if (!handRoot_) handRoot_ = AddCopy(*handForm, handLocator_);
    handRoot_->SetActive(pieceType == PuzzlePieceType::ID::BATTLE_TARGET_PUZZLE);
}

void UIPuzzlePiece::CreateTrap(const ObjectRef& trapForm, bool hasPiece, PuzzlePieceType::ID pieceType) {
    if (!trapForm || !trapLocator_) return;
    if (!trapRoot_) trapRoot_ = AddCopy(*trapForm, trapLocator_);
    const auto trap = trapRoot_->GetComponent<UIPuzzlePieceTrap>();
    trapSprite_ = trap ? trap->trapSprite() : nullptr;
    SetTrapActive(hasPiece, pieceType, trap);
}

void UIPuzzlePiece::SetTrapActive(bool hasPiece, PuzzlePieceType::ID trapType,
                                  const Ref<UIPuzzlePieceTrap>& trap) {
    using enum PuzzlePieceType::ID;
    // The badge first follows hasPiece, then the type may hide it. With GOLD_TRAP and no piece
    // yet, the root stays hidden but its sprite and colours are already prepared, so that
    // EnableTrap can reveal it later.
    SafeSetActive(trapRoot_, hasPiece);
    switch (trapType) {
        case NO_TRAP:
            SafeSetActive(trapRoot_, false);
            return;
        case BRONZE_TRAP:
        case GOLD_TRAP:
            SafeSetActive(trapSprite_, true);
            if (trap)
                trap->Show(trapType == BRONZE_TRAP ? PuzzleTrapType::ID::BRONZE_TRAP
                                                   : PuzzleTrapType::ID::GOLD_TRAP);
            return;
        case PUZZLE_COMPLETE:
        case BATTLE_PLAYER_PUZZLE:
        case BATTLE_TARGET_PUZZLE:
            SafeSetActive(trapRoot_, false);
            return;
        // Other types leave the badge as hasPiece has set it.
        default:
            return;
    }
}

// Only reveals the badge and starts the glow. Its metal is the one that the last SetTrapActive
// chose.
void UIPuzzlePiece::EnableTrap() {
    SafeSetActive(trapRoot_, true);
    SafeSetActive(trapSprite_, true);
    if (const auto trap = SafeGetComponent<UIPuzzlePieceTrap>(trapRoot_)) trap->Glow();
}

// Leaves hasPiece_ alone, so the click methods still go by the last InitPiece or
// CreateTargetPiece.
void UIPuzzlePiece::SetSimpleTargetPiece(const Ref<Atlas>& atlas, bool hasPiece) {
    if (!pieceSprite_) return;
    pieceSprite_->object().SetActive(hasPiece);
    if (!hasPiece) return;
    pieceSprite_->SetAtlas(atlas);
    const std::string back =
        PuzzleGradeType::GetPieceSpriteName(Work::puzzleProgress()->GetCurrentPuzzle().grade());
    // Without a name for the back, the sprite keeps the one it had.
    if (!back.empty()) pieceSprite_->SetSprite(back);
    pieceSprite_->SetSize({WIDTH_DEFAULT, HEIGHT_DEFAULT});
    pieceSprite_->object().SetPosition(Vec3(0));
}

// Hides the parts but destroys nothing and keeps hasPiece_, so the place can be filled again.
void UIPuzzlePiece::DisablePiece() {
    SafeSetActive(handRoot_, false);
    SafeSetActive(trapRoot_, false);
    SafeSetActive(pieceSprite_, false);
    if (hoverSprite_) hoverSprite_->SetEnabled(false);
}

void UIPuzzlePiece::DeletePiece() {
    if (pieceObj_) pieceObj_->Destroy();
    pieceObj_ = nullptr;
}

// ---- Touches

void UIPuzzlePiece::InitButton(bool hasPiece, PuzzlePieceType::ID pieceType, OnClick onClick) {
    if (!hoverCollider_ || !button_ || !hoverSprite_) return;
    const bool isTouched = onClick && hasPiece;
    if (isTouched) {
        button_->SetDeleTriggerEvent(
            Callback<>(this, [onClick](UIPuzzlePiece& piece) { onClick(Ref<UIPuzzlePiece>(&piece)); }));
    }
    // A callback and a piece are not enough: with BATTLE_PLAYER_PUZZLE the handler is set, yet
    // collider, hover sprite and button stay off.
    const bool isEnabled = isTouched && pieceType == PuzzlePieceType::ID::BATTLE_TARGET_PUZZLE;
    hoverCollider_->SetEnabled(isEnabled);
    hoverSprite_->SetEnabled(isEnabled);
    button_->SetEnabled(isEnabled);
}

void UIPuzzlePiece::SetClickable(bool clickable) {
    enableSelect = clickable;
    ApplyClickable();
}

void UIPuzzlePiece::ApplyClickable() {
    const bool isClickable = enableSelect && hasPiece_;
    if (hoverCollider_) {
        hoverCollider_->SetEnabled(isClickable);
        // The object is switched as well as the collider. Where Reset found the parts, it is the
        // mask, which also carries the hover sprite and the button.
        hoverCollider_->object().SetActive(isClickable);
    }
    SafeSetActive(handRoot_, isClickable);
}

}  // namespace Kd521
