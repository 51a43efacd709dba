// A new trap flies to the piece that it is to guard.
#pragma once

#include "core/SingletonSceneObject.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "puzzle/UIPuzzleBoard.h"

namespace Kd521 {

// The flying trap.
class UIAddTrapEffect : public SceneObjectBase {
public:
    PuzzleProgressParam progress{nullptr};
    Ref<UIPuzzleBoard> puzzleBoard;

    void Set(PuzzleTrapType::ID type, Vec2 startPos, const Callback<>& onTween);
    void RemoceMaskCollider();  // for the template's animation

    // The last piece that has a trap; none when there are no pieces.
    static std::optional<std::int32_t> GetTrappedPiece(const PuzzleProgressParam& progress);

protected:
    void FrameUpdate() override;

private:
    Ref<PositionTween> tweenPosition_;
    Ref<ScaleTween> tweenScale_;
    Ref<Sprite> icon_;
    Ref<BoxCollider> maskCollider_;
    PuzzleTrapType::ID trapType_ = PuzzleTrapType::ID::BRONZE_TRAP;
    bool isStarted_ = false;

    TEMPLATE_FIELDS(UIAddTrapEffect, tweenPosition_, tweenScale_, icon_, maskCollider_)
    TEMPLATE_OPERATIONS(UIAddTrapEffect, RemoceMaskCollider)
};

// Stands in each window that shows such flights.
class AddTrapEffectGenerator : public SingletonSceneObject<AddTrapEffectGenerator> {
public:
    // The callback runs when the trap has arrived, and at once where none can fly; never without a root.
    static void GenerateEffect(const ObjectRef& root, Vec2 startPos, PuzzleTrapType::ID trapType,
                               const PuzzleProgressParam& progress, const Ref<UIPuzzleBoard>& puzzleBoard,
                               const Callback<>& onTween);

private:
    ObjectRef form_;

    TEMPLATE_FIELDS(AddTrapEffectGenerator, form_)
};

}  // namespace Kd521
