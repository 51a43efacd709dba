/*
 * Feeds key and pointer events into a simulated widget world and checks which callbacks follow.
 * Events are handed over right after a frame begins, and the rest of the frame then works on them.
 * Callbacks made by Hear append a word to one shared string, which Heard returns and empties, so
 * an expectation sees what came since the last one. The last two tests cover handing touches on
 * from one collider to another, and the depths and positions of widget trees.
 */
#include "core/CollisionLinker.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "core/WidgetExtension.h"
#include "engine/art/Display.h"
#include "tests/engine/ui/WidgetWorld.h"

using namespace Kd521;

namespace {

class Input : public WidgetWorld {
protected:
    void Key(const std::string& key, bool isDown) {
        using enum PlatformEvent::Kind;
        screen_.input().Handle({.kind = isDown ? KeyDown : KeyUp, .text = key});
    }
    // Events arrive at the beginning of a frame.
    void FrameWith(const std::function<void()>& events) {
        clock_.BeginFrame();
        events();
        GoThroughFrame();
    }
    Callback<> Hear(const char* text) {
        return [this, text] { heard_ += text; };
    }
    // Hides the function of the same name in WidgetWorld, which therefore has to be called with
    // its class name below.
    std::string Heard() { return std::exchange(heard_, ""); }

    ObjectRef input_ = world_.Create("input");

private:
    std::string heard_;
};

TEST_F(Input, TellsShortAndLongKeys) {
    using enum KeyInput::EVENT_TYPE;
    for (int i = 0; i < 2; ++i) ExternalInput::CreateIns<KeyInput>(input_);
    // The second CreateIns adds no further child, so one instance serves both calls.
    EXPECT_EQ(input_->childCount(), 1u);
    KeyInput::ContentInput("Space", TRIGGER, Hear("down "), false);
    // The last argument makes a callback go after its first call: "once " is heard in the first
    // valid hold and not in the next.
    KeyInput::ContentInput("Space", TRIGGER, Hear("once "), true);
    KeyInput::ContentInput("Space", RELEASE, Hear("up "), false);
    KeyInput::ContentInput("Space", PUSH, Hear("long "), false);
    // Presses, waits and releases. A hold of 25 frames still counts as short and ends in RELEASE;
    // at 40 frames PUSH is heard instead and the release stays silent.
    const auto hold = [&](int frames) {
        FrameWith([&] { Key("Space", true); });
        Frames(frames);
        FrameWith([&] { Key("Space", false); });
        return Heard();
    };
    EXPECT_EQ(hold(3), "");  // not valid yet
    KeyInput::SetValid(true);
    EXPECT_EQ(hold(25), "down once up ");
    EXPECT_EQ(hold(40), "down long ");
    FrameWith([&] { Key("Space", true); });
    // Switching input off in the middle of a press drops that press: neither "long " nor "up "
    // follows.
    KeyInput::SetValid(false);
    FrameWith([&] { Key("Space", false); });
    Frames(40);
    EXPECT_EQ(Heard(), "down ");
    KeyInput::SetValid(true);

    FrameWith([&] { Key("Space", true); });
    FrameWith([&] {  // another window is chosen
        Key("Space", false);
        // The focus event comes in the same frame as the release and cancels it, so "up " is
        // missing.
        screen_.input().Handle({.kind = PlatformEvent::Kind::Focus});
    });
    Frames(40);
    EXPECT_EQ(Heard(), "down ");
    for (const char* key : {"Left Ctrl", "Right Alt"}) {
        FrameWith([&] { Key(key, true); });
        FrameWith([&] { Key("Space", true); });
        // The modifier is let go before Space is. What counts is that it was down when Space was
        // pressed.
        FrameWith([&] { Key(key, false); });
        FrameWith([&] { Key("Space", false); });
        EXPECT_EQ(Heard(), "") << key;
    }
    EXPECT_EQ(hold(3), "down up ");

    KeyInput::Clear();
    EXPECT_EQ(hold(3), "");
}

TEST_F(Input, TellsTouchesOfSingleColliders) {
    using enum MouseInput::EVENT_TYPE;
    using Key = MouseInput::MOUSE_KEY;
    ExternalInput::CreateIns<MouseInput>(input_);
    MouseInput::SetValid(true);
    const auto left = AddSquare("left", *root_, {-200, 0})->GetComponent<BoxCollider>();
    AddSquare("right", *root_, {200, 0});
    MouseInput::ContentInput(left, Key::LEFT, Hear("down "), TRIGGER, false);
    MouseInput::ContentInput(left, Key::LEFT, Hear("up "), RELEASE, false);
    MouseInput::ContentInput(left, Key::LEFT, Hear("click "), ONE_CLICK, false);
    MouseInput::ContentInput(left, Key::LEFT, Hear("double "), DOUBLE_CLICK, false);
    MouseInput::ContentInput(left, Key::NONE, Hear("over "), HOVER, false);
    MouseInput::ContentInput(left, Key::NONE, Hear("out "), OUT, false);
    const auto tap = [&](Vec2 from, Vec2 to) {
        FrameWith([&] { Down(from); });
        FrameWith([&] { Up(to); });
    };
    // The release is reported to the collider that was pressed, although the pointer is over the
    // other square by then.
    tap({-200, 0}, {200, 0});
    EXPECT_EQ(Heard(), "down up ");
    // A click is held back for some frames because a second tap may still turn it into a double
    // click.
    Frames(8);
    EXPECT_EQ(Heard(), "click ");
    for (int i = 0; i < 2; ++i) tap({-200, 0}, {-200, 0});
    Frames(8);
    // "double " comes before the second "down ", and no single click follows it.
    EXPECT_EQ(Heard(), "down up double down up ");
    tap({200, 0}, {200, 0});
    EXPECT_EQ(Heard(), "");

    MouseInput::HoverUpdate();
    for (const float x : {-200.F, 200.F}) {
        FrameWith([&] { Move({x, 0}); });
        Frames(6);
    }
    // Resting for six frames on each place adds nothing: entering and leaving are heard one time
    // each.
    EXPECT_EQ(Heard(), "over out ");
}

TEST_F(Input, CanBeHandedOn) {
    const auto list = AddSquare("list", *root_, {0, 300});
    const auto button = AddSquare("button", *root_);
    const auto linker = CollisionLinker::Add(button, nullptr, list->GetComponent<BoxCollider>());
    // Adding the same link again gives back the existing linker, so events are not handed on
    // twice.
    EXPECT_EQ(CollisionLinker::Add(button, nullptr, list->GetComponent<BoxCollider>()), linker);
    Tap({0, 0});
    EXPECT_EQ(WidgetWorld::Heard(list), WidgetWorld::Heard(button));
    Drag({0, 0}, {0, 30});
    EXPECT_EQ(list->GetComponent<Ear>()->dragged, Vec2(0, 30));
    linker->isEnable = false;
    WidgetWorld::Heard(list).clear();
    Tap({0, 0});
    EXPECT_EQ(WidgetWorld::Heard(list), "");
}

TEST_F(Input, WidgetsAreMeasuredAsTrees) {
    const auto parent = AddSquare("parent", *root_, {-200, 0}, 4);
    const auto child = AddSquare("child", *parent, {50, 10}, 9);
    child->SetActive(false);
    AdjustWidgetDepth(parent, 100);
    // The change is added to each depth, and the inactive child counts as well: 4 + 100 and 9 +
    // 100 give 104 and 109.
    EXPECT_EQ(GetWidgetDepthRange(parent), std::pair(104, 109));
    EXPECT_FALSE(GetWidgetDepthRange(nullptr));
    // The child lies at 50 inside a parent at -200, which makes -150.
    EXPECT_NEAR(TransformChange2DToWidget(child).x, -150, 0.01);
}

}  // namespace
