/*
 * Sends a copy of the template's trap from a start position to a piece on the board.
 * GenerateEffect makes the copy, sets its start and hands it the progress and the board; the
 * copy's own FrameUpdate then picks the target and starts the tweens. The caller's callback hangs
 * on the end of the position tween.
 */
#include "puzzle/AddTrapEffectGenerator.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAddTrapEffect)
REGISTER_COMPONENT(AddTrapEffectGenerator)

void AddTrapEffectGenerator::GenerateEffect(const ObjectRef& root, Vec2 startPos, PuzzleTrapType::ID trapType,
                                            const PuzzleProgressParam& progress,
                                            const Ref<UIPuzzleBoard>& puzzleBoard,
                                            const Callback<>& onTween) {
    if (!root) return;
    const ObjectRef form = instance() ? instance()->form_ : nullptr;
    const ObjectRef made = form ? AddCopy(*form, root) : nullptr;
    const auto effect = SafeGetComponent<UIAddTrapEffect>(made);
    // Where no flight is possible the callback runs here, or a caller waiting for the arrival
    // would never go on.
    if (!effect || !puzzleBoard) return onTween();
    made->SetActive(true);
    effect->Set(trapType, startPos, onTween);
    // FrameUpdate does not start the flight until both the progress and the board are set.
    effect->progress = progress;
    effect->puzzleBoard = puzzleBoard;
}

void UIAddTrapEffect::Set(PuzzleTrapType::ID type, Vec2 startPos, const Callback<>& onTween) {
    trapType_ = type;
    const Vec3 start(startPos, 0);
    object().SetPosition(start);
    if (icon_) icon_->SetSprite(type == PuzzleTrapType::ID::BRONZE_TRAP ? "BronzeTrap" : "GoldTrap");
    tweenPosition_->SetFrom(start);
    tweenPosition_->onFinish().Add(onTween);
}

std::optional<std::int32_t> UIAddTrapEffect::GetTrappedPiece(const PuzzleProgressParam& progress) {
    const auto pieces = progress.ownPieceList();
    // The clamp below needs an upper bound of at least 1.
    if (pieces.empty()) return std::nullopt;
    const std::int32_t traps = progress.bronzeTrapCount() + progress.goldTrapCount();
    // With 2 bronze traps, 1 gold trap and 5 pieces this takes index 2. No traps give index 0, and
    // 7 traps are cut to 5, which gives index 4.
    return pieces[static_cast<std::size_t>(std::clamp(traps, 1, static_cast<std::int32_t>(pieces.size())) -
                                           1)];
}

void UIAddTrapEffect::FrameUpdate() {
    if (isStarted_ || !progress || !puzzleBoard) return;
    isStarted_ = true;
    // The target is read once, at the start; without pieces the trap flies to position 0.
    const std::int32_t target = GetTrappedPiece(progress).value_or(0);
    tweenPosition_->SetTo(puzzleBoard->GetTrapLocalPos(target));
    tweenPosition_->PlayForward();
    if (!tweenScale_) return;
    tweenScale_->SetTo(puzzleBoard->GetTrapLocalScale());
    tweenScale_->PlayForward();
}

void UIAddTrapEffect::RemoceMaskCollider() {
    if (maskCollider_) maskCollider_->SetEnabled(false);
}

}  // namespace Kd521
