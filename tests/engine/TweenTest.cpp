/*
 * Runs tweens frame by frame on the clock of a test world and compares what they move with numbers
 * worked out by hand. A frame lasts 1/30 of a second, so a tween of one second takes 30 of them,
 * and the expected values follow from counting frames. Callbacks on onFinish count into one member
 * of the fixture, which shows when a tween ends and how often it says so. The last test builds its
 * object from a template file instead and plays tweens as a group.
 */
#include <fstream>

#include "TemporaryFolder.h"
#include "TestWorld.h"
#include "engine/Templates.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

class TweenTest : public TestWorld {
protected:
    std::function<void()> Told() {
        return [this] { ++told_; };
    }
    float x() const { return object_->position().x; }

    Ref<SceneObject> object_ = world_.Create("icon");
    int told_ = 0;
};

TEST_F(TweenTest, GoesOnFromWhereItStands) {
    // The way is 30 units in 30 frames, one unit a frame: 20 forward, 5 back to 15, 14 forward to
    // 29, and only the next frame reaches 30 and tells of the end.
    const auto tween = StartTween<PositionTween>(*object_, {30, 0, 0}, 1);
    tween->onFinish().Add(Told());
    EXPECT_EQ(x(), 0);
    Frames(20);
    EXPECT_NEAR(x(), 20, 1e-3);
    tween->PlayReverse();
    Frames(5);
    EXPECT_NEAR(x(), 15, 1e-3);
    tween->PlayForward();
    Frames(14);
    EXPECT_EQ(told_, 0);
    Frame();
    EXPECT_EQ(told_, 1);
    EXPECT_EQ(x(), 30);
    EXPECT_FALSE(tween->enabled());

    tween->PlayForward();  // at its end already
    // Playing towards an end already reached tells of it in the next frame, not within the call,
    // so callers are not called back while still in PlayForward.
    EXPECT_EQ(told_, 1);
    Frame();
    EXPECT_EQ(told_, 2);
    tween->SetDuration(0);
    // A delay of 0.1 seconds is three frames. Without a duration the value then jumps, so two
    // frames show 30 and the third 0.
    tween->SetDelay(0.1F);
    tween->PlayReverse();
    Frames(2);
    EXPECT_EQ(x(), 30);
    Frame();
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(told_, 3);
}

TEST_F(TweenTest, KeepsStepWithWhatCodeMoves) {
    Frame();
    const auto tween = StartTween<PositionTween>(*object_, {30, 0, 0}, 1);
    // Takes the step of this frame at once. Together with the nine frames after it that makes ten
    // units, so the step is not taken twice.
    tween->MoveAtOnce();
    EXPECT_NEAR(x(), 1, 1e-3);
    Frames(9);
    EXPECT_NEAR(x(), 10, 1e-3);
    tween->PlayReverse();
    tween->MoveAtOnce();  // it is on its way, and moves in the next step anyway
    EXPECT_NEAR(x(), 10, 1e-3);
}

TEST_F(TweenTest, FinishCallbackMayPlayOnOrDestroy) {
    const auto tween = StartTween<ScaleTween>(*object_, Vec3(2), 0.1F);
    // Turns the tween round from within its own callback, after three frames. As it is added once
    // only, the second end, at scale 1, does not start it again.
    tween->onFinish().AddOnce([&] { tween->PlayReverse(); });
    tween->onFinish().Add(Told());
    Frames(3);
    EXPECT_EQ(object_->scale(), Vec3(2));
    Frames(3);
    EXPECT_EQ(object_->scale(), Vec3(1));
    EXPECT_EQ(told_, 2);
    tween->onFinish().Add([&] { object_->DestroyNow(); });
    // It already stands at its start, so one frame ends it, and the callback destroys the object
    // while the tween is still telling. The reference must then be empty.
    tween->PlayReverse();
    Frame();
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, RepeatsOnTheClockOfItsObject) {
    const auto pulse = StartTween<RotationTween>(*object_, 90, 0.3F);
    pulse->SetRepeat(TweenRepeat::PingPong);
    clock_.SetTimeScale(0);
    Frames(3);
    EXPECT_EQ(object_->rotation(), 0);
    pulse->SetRealTime(true);
    // A way of 90 degrees in nine frames is 10 a frame. Twelve frames go up to 90 and three back,
    // to 60; after 21, one full round of 18 is over and the value is at 30 again.
    Frames(12);
    EXPECT_NEAR(object_->rotation(), 60, 1e-2);
    Frames(9);
    EXPECT_NEAR(object_->rotation(), 30, 1e-2);
    pulse->SetRealTime(false);
    pulse->SetRepeat(TweenRepeat::Loop);
    // Game time still stands, so it moves on only because its object now follows real time. From
    // 30, eight frames lead to 110, which Loop wraps to 20.
    object_->SetClock(SceneObject::ClockKind::Real);
    pulse->PlayForward();
    Frames(8);
    EXPECT_NEAR(object_->rotation(), 20, 1e-2);
}

// All that share a pace move in the same frames, whenever they began, and none loses time.
TEST_F(TweenTest, ASlowPaceLeavesFramesAsTheyWere) {
    const auto first = StartTween<RotationTween>(*object_, 90, 0.9F);
    first->SetPace(2);
    Frames(1);
    const auto other = world_.Create("other");
    const auto second = StartTween<RotationTween>(*other, 90, 0.9F);
    second->SetPace(2);
    std::int32_t still = 0;
    for (int i = 0; i < 20; ++i) {
        const float before = object_->rotation(), otherBefore = other->rotation();
        Frames(1);
        const bool moves = object_->rotation() != before;
        still += moves ? 0 : 1;
        // The second tween began one frame later, so its first two frames are left out; from then
        // on both must move or rest together.
        if (i > 1) EXPECT_EQ(other->rotation() != otherBefore, moves) << i;
    }
    EXPECT_EQ(still, 10);
    // By now 30 frames have passed, and the way takes 27, so moving in every second frame must not
    // have made it longer.
    Frames(9);
    EXPECT_FLOAT_EQ(object_->rotation(), 90) << "it ends in time";
}

TEST_F(TweenTest, TemplatesPlayThoseLeftEnabled) {
    const TemporaryFolder folder;
    Templates templates(folder.path());
    std::ofstream(folder.path() / "Icon.yaml") << R"(
components:
  - Widget
  - AlphaTween: { from: 0, to: 1, duration: 0.1, curve: EaseIn }
  - ColorTween: { enabled: false, from: ff0000, to: 0000ff, group: 2, duration: 0.1 }
  - ScaleTween: { enabled: false, to: [7, 8, 1], group: 2, duration: 0.2 }
  - TweenGroup
)";
    const auto icon = templates.Create("Icon.prefab");
    ASSERT_TRUE(icon);
    const auto widget = icon->GetComponent<Widget>();
    EXPECT_EQ(widget->alpha(), 0);  // before anything is drawn
    icon->SetActive(false);
    Frames(9);
    icon->SetActive(true);
    Frame();
    // After one of three frames a third of the time is over, and EaseIn squares it to 1/9. The
    // nine frames spent inactive do not count.
    EXPECT_NEAR(widget->alpha(), 1 / 9.F, 1e-3);
    Frames(2);
    EXPECT_EQ(widget->alpha(), 1);

    const auto group = icon->GetComponent<TweenGroup>();
    group->onFinish().AddOnce(Told());
    group->Play(2);
    // In the group the colour needs three frames and the scale six. After five the colour is done,
    // but the group tells of its end only with its slowest tween.
    Frames(5);
    EXPECT_EQ(widget->color(), Color(0, 0, 1));
    EXPECT_EQ(told_, 0);
    Frame();
    EXPECT_EQ(icon->scale(), Vec3(7, 8, 1));
    EXPECT_EQ(told_, 1);
}

}  // namespace
}  // namespace engine
