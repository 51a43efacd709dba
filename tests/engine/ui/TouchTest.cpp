// Who hears what of touches, wheels and keys.
#include "WidgetWorld.h"
#include "engine/art/Display.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

class Touch : public WidgetWorld {};

TEST_F(Touch, PressReleaseAndClickGoToThePressedObject) {
    const auto one = AddSquare("one", *root_), other = AddSquare("other", *root_, {200, 0});
    Tap({0, 0});
    EXPECT_EQ(Heard(one), "press release click ");

    // An ear only adds to what it has heard, so it is emptied before the next part.
    Heard(one).clear();
    // The release still goes to the object that was pressed, while the one below the finger hears
    // only of the drop, with the name of what was dragged.
    Drag({0, 0}, {200, 0});  // let go elsewhere
    EXPECT_EQ(Heard(one), "press release ");
    EXPECT_EQ(Heard(other), "drop one ");
    EXPECT_EQ(one->GetComponent<Ear>()->dragged, Vec2(200, 0));

    Heard(one).clear();
    Drag({0, 0}, {30, 20});  // within the object a drag still clicks
    EXPECT_EQ(Heard(one), "press release click ");
}

TEST_F(Touch, ObjectsMayDieOrLoseTheirColliderInBetween) {
    const auto dying = AddSquare("dying", *root_), below = AddSquare("below", *root_, {0, 0}, -1);
    // Held by itself, so that its notes can be read when the object is gone.
    const auto ear = dying->GetComponent<Ear>();
    // The object goes in the middle of its own click, the hardest moment for the input that is
    // calling it.
    ear->onClick = [&] { dying->DestroyNow(); };
    Tap({0, 0});
    EXPECT_EQ(ear->heard, "press release click ");
    EXPECT_EQ(Heard(below), "");  // the touch was the other one's
    Tap({0, 0});
    EXPECT_EQ(Heard(below), "press release click ");

    Heard(below).clear();
    Down({0, 0});
    // The object lives on but can no longer be touched, so it hears neither release nor click.
    below->GetComponent<BoxCollider>()->SetEnabled(false);
    Up({0, 0});
    EXPECT_EQ(Heard(below), "press ");

    const auto gone = AddSquare("gone", *root_);
    Down({0, 0});
    // Only marked for removal here, so it still exists while the finger moves and lifts, yet must
    // hear nothing more. The frame at the end takes it away for good.
    gone->Destroy();
    Move({20, 0});
    Up({20, 0});
    EXPECT_EQ(Heard(gone), "press ");
    Frame();
}

TEST_F(Touch, CamerasAreSwitchedOnAndOffForTheirTrees) {
    const auto low = AddSquare("low", *root_);
    // A second tree with its own camera, whose square lies at the same point as the first but one
    // deeper in front.
    const auto second = world_.Create("System");
    second->AddComponent<UIRoot>();
    const auto camera = Add("Camera", *second)->AddComponent<UICamera>();
    AddSquare("high", *second, {0, 0}, 1);
    EXPECT_EQ(HitAt({0, 0}), "high");
    camera->SetEnabled(false);
    EXPECT_EQ(HitAt({0, 0}), "low");
    EXPECT_EQ(DrawnAt({0, 0}), WHITE);
    // The layers are bits: with 0 the camera passes no touch on, and with bit 5 set it reaches the
    // square once that is moved to layer 5.
    camera_->SetEventLayers(0);
    EXPECT_EQ(HitAt({0, 0}), "");
    camera_->SetEventLayers(1U << 5);
    low->SetLayer(5);
    EXPECT_EQ(HitAt({0, 0}), "low");
    EXPECT_EQ(UICamera::Main(), camera_);
}

// Three keys are sent: A before anything is selected, B after the tap on the first square and C
// after the tap on the other. So the first hears only B. The mouse is a pointer of its own, and
// the taps by finger cause no hovering.
TEST_F(Touch, WheelHoverAndKeys) {
    const auto one = AddSquare("one", *root_);
    AddSquare("other", *root_, {200, 0});
    Send(PlatformEvent::Kind::PointerMove, {0, 0}, PlatformEvent::MOUSE);
    Send(PlatformEvent::Kind::Wheel, {0, 0});
    screen_.input().Handle({.kind = PlatformEvent::Kind::KeyDown, .text = "A"});  // nothing is selected yet
    Tap({0, 0});
    screen_.input().Handle({.kind = PlatformEvent::Kind::KeyDown, .text = "B"});
    Send(PlatformEvent::Kind::PointerMove, {200, 0}, PlatformEvent::MOUSE);
    Tap({200, 0});
    screen_.input().Handle({.kind = PlatformEvent::Kind::KeyDown, .text = "C"});
    EXPECT_EQ(Heard(one), "over scroll press release click B out ");
}

TEST_F(Touch, TheStateOfAFrameCanBeLookedAt) {
    // A reference, so each look below sees the state as it is after the latest event.
    const InputState& state = screen_.input().state();
    const auto key = [&](PlatformEvent::Kind kind, bool repeats = false) {
        screen_.input().Handle({.kind = kind, .on = repeats, .text = "F"});
    };
    key(PlatformEvent::Kind::KeyDown);
    Down({0, 0});
    EXPECT_TRUE(state.WentDown("F") && state.IsHeld("F") && !state.WentUp("F"));
    EXPECT_TRUE(state.touches().at(0).isNew());
    Frame();
    // The key is held and repeats itself in a later frame, which must not count as going down
    // again.
    key(PlatformEvent::Kind::KeyDown, true);
    Move({5, 0});
    EXPECT_TRUE(!state.WentDown("F") && state.IsHeld("F"));
    EXPECT_FALSE(state.touches().at(0).isNew());
    EXPECT_EQ(state.touches()[0].position, OnCanvas({5, 0}));
    key(PlatformEvent::Kind::KeyUp);
    Up({5, 0});
    EXPECT_TRUE(state.WentUp("F") && !state.IsHeld("F") && state.touches().empty());
}

TEST_F(Touch, LosingTheFocusLetsGoWithoutAClick) {
    const auto one = AddSquare("one", *root_);
    Down({0, 0});
    // Without the focus the end of the touch may not arrive, so it is released right away. The Up
    // that follows finds no touch and adds no second release.
    screen_.input().Handle({.kind = PlatformEvent::Kind::Focus, .on = false});
    Up({0, 0});
    EXPECT_EQ(Heard(one), "press release ");
}

TEST_F(Touch, ReachTellsWhatAPlayerCouldNotPress) {
    const auto button = AddSquare("button", *root_);
    // The caption has no collider, so a press at its place goes on to the button that holds it.
    const auto caption = Add("caption", *button);
    caption->AddComponent<Widget>()->SetSize({20, 20});
    const auto reach = [&](const Ref<SceneObject>& object) { return screen_.input().FindReach(*object); };
    EXPECT_EQ(reach(button).point, OnCanvas({0, 0}));
    EXPECT_EQ(reach(caption).point, OnCanvas({0, 0}));  // a press on it is one on its button

    // The cover takes x from -20 to 80 and leaves the button a strip from -50 to -20. On the
    // canvas that ends at 640 - 20 = 620.
    const auto cover = AddSquare("cover", *root_, {30, 0}, 1);
    const auto beside = reach(button).point;  // a strip of it is still free
    ASSERT_TRUE(beside);
    EXPECT_LT(beside->x, 620);
    cover->SetPosition({0, 0, 0});
    EXPECT_EQ(reach(button).obstacle, "button is covered by cover");
    cover->SetActive(false);
    EXPECT_EQ(reach(cover).obstacle, "cover is not shown");
    // Far outside the screen, which ends 640 from its middle, so there is no point to press.
    button->SetPosition({2000, 0, 0});
    EXPECT_FALSE(reach(button).point);
}

TEST_F(Touch, PointsPassBetweenCamerasAndObjects) {
    const auto object = AddSquare("object", *root_, {100, 50});
    // The canvas counts y downwards from the top: 640 + 100 = 740 and 480 - 50 = 430.
    EXPECT_EQ(glm::round(camera_->WorldToScreen(object->worldPosition())), Vec2(740, 430));
    EXPECT_LT(glm::distance(camera_->ScreenToWorld({740, 430}), object->worldPosition()), 1e-4F);

    const auto scene = world_.Create("scene");
    const auto near = Add("near", *scene, {1, 0})->AddComponent<UICamera>();
    near->SetHalfHeight(0.5F);  // shows everything twice as large
    // The point lies 0.1 to the right of the near camera, which stands at 1. Shown twice as large
    // that is 0.2 of half the height, and 0.2 * 480 = 96. The depth of 7 is dropped.
    const Vec3 place = TransferPoint({1.1F, 0, 7}, *near, *camera_, *root_);
    EXPECT_LT(glm::distance(place, Vec3(96, 0, 0)), 0.01F);
}

}  // namespace
}  // namespace engine
