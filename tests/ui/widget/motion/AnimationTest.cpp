/*
 * Checks the animator helpers, the relay of animation events, the behaviours of animator states
 * and the resetting of tweens. Controllers are written as YAML into a temporary folder, which
 * Templates is given, and SetController then picks one by its file name without the extension. The
 * file therefore has to exist before that call. Triggers and the reset flag are set between frames
 * and take effect when the next one runs.
 */
#include "engine/Templates.h"
#include "engine/motion/Tween.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TestWorld.h"
#include "ui/widget/motion/AnimationEventHandler.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/TweenResetChecker.h"

#include <fstream>

namespace Kd521 {
namespace {

class Animations : public TestWorld {
protected:
    Animations() {
        std::ofstream(folder_.path() / "Coin.yaml") << R"(
parameters: { trigger: [toss, stop], bool: [out] }
states:
  rest: { on: { toss: up } }
  up: { clip: { name: flight, length: 1.2345, events: { 0.1: CallAnimationEvent Up, 0.2: CallAnimationEvent up } } }
)";
        animator_->SetController("Coin");
    }

    // The folder must be declared before templates_, which is constructed from its path.
    TemporaryFolder folder_;
    Templates templates_{folder_.path()};
    ObjectRef coin_ = world_.Create("coin");
    Ref<AnimationEventHandler> events_ = coin_->AddComponent<AnimationEventHandler>();
    Ref<Animator> animator_ = coin_->AddComponent<Animator>();
};

TEST_F(Animations, AreStartedAndMeasured) {
    animator_->SetEnabled(false);
    EXPECT_EQ(GetAnimator(coin_), animator_);
    // Enables the animator and sets the trigger in one call. Both triggers are cleared again
    // before a frame can use them, so the state is still rest.
    EnableWithSetTrigger(animator_, "toss");
    EXPECT_TRUE(animator_->enabled());
    animator_->SetTrigger("stop");
    ResetAllTriggers(animator_);
    Frame();
    EXPECT_TRUE(IsSameName(animator_, "rest"));
    // 1.2345 seconds are 1234.5 milliseconds, and the fraction is dropped. An unknown clip or no
    // animator gives 0.
    EXPECT_EQ(AnimUtil::GetAnimationMotionLengthMilliSecond(animator_, "flight"), 1234);
    EXPECT_EQ(AnimUtil::GetAnimationMotionLength(animator_, "fall"), 0);
    EXPECT_EQ(AnimUtil::GetAnimationMotionLength(nullptr, "flight"), 0);
    EnableWithSetTrigger(nullptr, "toss");

    std::string all, some;
    events_->AnimationEventCalledAsObservable().Subscribe([&](const auto& name) { all += name; });
    // The filter compares case: the event "Up" at 0.1 reaches only the first subscriber, "up" at
    // 0.2 reaches both.
    events_->AnimationEventCalledAsObservable("up").Subscribe([&](const auto& name) { some += name; });
    EnableWithSetTrigger(animator_, "toss");
    Frames(12);
    EXPECT_EQ(all, "Upup");
    EXPECT_EQ(some, "up");
    EXPECT_EQ(AnimUtil::GetCurrentAnimationClipLengthMilliSecond(animator_), 1234);
}

TEST_F(Animations, CanEndTheirWindowOrThemselves) {
    // Leaving the first state switches the animator off, so the second one waits until it is
    // enabled again. When that has played, ObjDestroy takes away the tagged window two levels
    // above the animator, not just the animator's own object.
    std::ofstream(folder_.path() / "End.yaml") << R"(
states:
  in: { behaviours: [ InActiveAnimationControl: { isExitCallBack: true } ], then: out }
  out: { clip: { length: 0.1 }, then: end, behaviours: [ ObjDestroy ] }
)";
    const ObjectRef window = world_.Create("window"), board = world_.Create("board", window.get());
    window->SetTag("uiBase");
    const auto animator = world_.Create("animator", board.get())->AddComponent<Animator>();
    animator->SetController("End");
    Frames(5);
    EXPECT_FALSE(animator->enabled());
    animator->SetEnabled(true);
    Frames(5);
    EXPECT_FALSE(window);
}

TEST_F(Animations, RewindTweensOfAGroup) {
    const auto checker = coin_->AddComponent<TweenResetChecker>();
    checker->tweenGroup = 2;
    const auto one = StartTween<ScaleTween>(*coin_, Vec3(3), 1),
               two = StartTween<ScaleTween>(*world_.Create("x", coin_.get()), Vec3(3), 1);
    // Only this tween joins the checker's group, although it belongs to a child; the one on the
    // coin itself stays outside.
    two->SetGroup(2);
    Frames(15);
    const float before = one->progress();
    checker->reset = true;
    // A frame without time: the reset is carried out, but no tween moves on, so both progress
    // values can be compared exactly.
    Frame(0);
    EXPECT_EQ(one->progress(), before);
    EXPECT_EQ(two->progress(), 0);
    EXPECT_FALSE(checker->reset);
}

}  // namespace
}  // namespace Kd521
