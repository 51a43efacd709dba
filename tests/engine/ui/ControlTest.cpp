// Texts that are written, sliders, and the controls of the second and the immediate-mode toolkit.
#include "WidgetWorld.h"
#include "engine/art/Display.h"
#include "engine/art/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Gui.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sorting.h"

namespace engine {
namespace {

class Controls : public WidgetWorld {
protected:
    // A key stays down until a KeyUp is sent for it, which matters for held keys such as Left
    // Ctrl.
    void Key(const std::string& key, PlatformEvent::Kind kind = PlatformEvent::Kind::KeyDown) {
        screen_.input().Handle({.kind = kind, .text = key});
    }
    void Write(const std::string& text) {
        screen_.input().Handle({.kind = PlatformEvent::Kind::Text, .text = text});
    }
};

TEST_F(Controls, TextIsWrittenWhereTheCaretStands) {
    const auto field = AddSquare("field", *root_);
    const auto label = Add("text", *field)->AddComponent<Label>();
    label->SetSize({400, 0});
    const auto input = field->AddComponent<TextInput>();
    std::int32_t changes = 0, ends = 0;
    input->onChange().Add([&] { ++changes; });
    input->onEnd().Add([&] { ++ends; });
    input->SetHint("Name");
    Frame();
    // The hint stands in the label while the input is empty, and goes once a tap gives the field
    // the focus.
    EXPECT_EQ(label->text(), "Name");

    Tap({0, 0});
    EXPECT_EQ(label->text(), "");
    Write("né🇯🇵x");
    // Moves the caret in front of the x, so that Backspace meets the flag.
    Key("Left");
    Key("Backspace");  // a whole flag
    EXPECT_EQ(input->text(), "néx");
    Key("Return");
    EXPECT_EQ(input->text(), "né\nx");
    // Write, Backspace and Return each count once; moving the caret and setting the hint do not.
    EXPECT_EQ(changes, 3);
    Frame();
    EXPECT_EQ(label->layout().lines(), 2);

    // "né", the line break and "x" make four, which leaves room for one more.
    input->SetMaxLength(5);
    Write("[ab");  // has room for its first letter, which is shown as it is: no colour code
    EXPECT_EQ(input->text(), "né\n[x");
    EXPECT_EQ(label->layout().plain(), input->text());
    // Selects the whole text. Ctrl is still held when the next letter arrives, and that letter
    // must not replace the selection.
    Key("Left Ctrl");
    Key("A");
    Write("ф");  // comes with these keys where letters are Cyrillic
    Key("Left Ctrl", PlatformEvent::Kind::KeyUp);
    Write("🇯🇵y");  // in place of everything; the flag counts for four
    Write("z");
    // Four for the flag and one for the y reach the limit of five, so the z is refused.
    EXPECT_EQ(input->text(), "🇯🇵y");
    // A tap outside the field ends the input, and what is written afterwards goes nowhere.
    Tap({500, 0});
    EXPECT_EQ(ends, 1);
    Write("z");
    EXPECT_EQ(input->text(), "🇯🇵y");
}

TEST_F(Controls, WhatAnInputMethodComposesIsSeenAndKept) {
    const auto field = AddSquare("field", *root_);
    const auto label = Add("text", *field)->AddComponent<Label>();
    const auto input = field->AddComponent<TextInput>();
    input->SetText("ab");
    Frame();
    Tap({0, 0});
    Key("End");
    Key("Left");
    // Sends the unfinished text of an input method. Each draft replaces the one before it, so 그
    // followed by 글 leaves one syllable.
    const auto compose = [&](const char* text) {
        screen_.input().Handle({.kind = PlatformEvent::Kind::Draft, .text = text});
    };
    compose("한");
    EXPECT_EQ(label->text(), "a한b");
    // The label shows the draft at the caret, while the input's own text stays as it was until
    // something is written.
    EXPECT_EQ(input->text(), "ab");
    Tap({label->box().x + label->layout().CaretAt(2).x, 0});  // right behind it
    EXPECT_EQ(label->text(), "a한b");
    // The draft is not tied to the place where it began: it goes with the caret, here from between
    // a and b to the end.
    Tap({45, 0});  // behind all that is seen
    EXPECT_EQ(label->text(), "ab한");
    // Brings the caret back between a and b, where the finished syllable then replaces the draft.
    Key("Left");
    Write("한");
    compose("그");
    compose("글");
    Tap({500, 0});  // the player has finished before the input method
    // Losing the focus takes the pending draft into the text, so 글 is kept although no Text event
    // came for it.
    EXPECT_EQ(input->text(), "a한글b");

    Tap({0, 0});
    input->SetMaxLength(4);
    compose("자");
    Write("자");  // would be too long
    // The text already has its four characters. The refused syllable must also vanish from the
    // label, where it was shown as a draft.
    EXPECT_EQ(label->text(), "a한글b");

    input->SetMaxLength(6);
    Write("자모음");  // a long text comes in parts
    Write("표");
    // The tap in the middle put the caret between 한 and 글. Two of the three letters fit into the
    // limit of six, and the single one after them finds no room.
    EXPECT_EQ(label->text(), "a한자모글b");
}

TEST_F(Controls, LettersAreWrittenBeforeThoseThatTheyJoin) {
    const auto field = AddSquare("field", *root_);
    const auto input = field->AddComponent<TextInput>();
    input->SetText("राम");
    Frame();
    Tap({0, 0});
    Key("Home");
    for (const char* letter : {"श", "्"}) Write(letter);  // now one character with the first of the name
    // The caret now stands inside a character, between the written code points and the र that they
    // join. Backspace has to take both written ones and leave that र alone.
    Key("Backspace");
    EXPECT_EQ(input->text(), "राम");
    for (const char* letter : {"श", "्", "र", "ी"}) Write(letter);
    EXPECT_EQ(input->text(), "श्रीराम");
}

TEST_F(Controls, AButtonThatWasOffFromTheStartIsNotGreyForGood) {
    const auto square = AddSquare("button", *root_);
    const auto button = square->AddComponent<ClickButton>();
    button->SetClickable(false);
    Frame();
    EXPECT_NE(square->GetComponent<Widget>()->color(), WHITE);
    // If the button took its normal colour from the widget after greying it, switching it on would
    // bring back grey. The colour must return at once, without another frame.
    button->SetClickable(true);
    EXPECT_EQ(square->GetComponent<Widget>()->color(), WHITE);
}

TEST_F(Controls, SlidersFollowThePointer) {
    const auto way = AddSquare("way", *root_);
    way->GetComponent<Widget>()->SetSize({200, 20});
    const auto slider = way->AddComponent<Slider>();
    std::vector<float> values;
    slider->onChange().Add([&] { values.push_back(slider->value()); });
    Frame();
    Drag({-50, 0}, {50, 0});
    Drag({0, 0}, {900, 0});
    slider->SetValue(1);
    // The slider spans -100 to 100, so x = -50 gives 0.25 and x = 50 gives 0.75. The second drag
    // starts at 0.5 and is held at 1 beyond the end, after which SetValue(1) changes nothing and
    // is not reported.
    EXPECT_EQ(values, (std::vector{0.25F, 0.75F, 0.5F, 1.F}));
}

TEST_F(Controls, ACanvasStandsOnTopAndNeedsNoCamera) {
    DeclareSortingLayers({"game", "debug"});
    // Lies right under the canvas button and would take its taps if the canvas did not come first.
    AddSquare("game", *root_, {0, 0}, 1'000'000);
    const auto canvas = world_.Create("Canvas");
    canvas->AddComponent<Canvas>();
    const auto button = AddSquare("button", *canvas);
    std::int32_t clicks = 0;
    button->AddComponent<CanvasButton>()->onClick().Add([&] { ++clicks; });
    Frame();
    for (const bool hasCamera : {true, false}) {
        camera_->SetEnabled(hasCamera);
        Tap({40, 40});
    }
    // One tap with the camera on and one with it off.
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(HitAt({60, 0}), "");

    const auto image = Add("image", *canvas)->AddComponent<CanvasImage>();
    image->SetAlpha(0);
    image->FadeTo(0.8F, 1, true);
    // With time standing still, the fade has to run on real time, as its last argument asks: half
    // a second of one gives 0.4, and at 1.1 seconds it stays at 0.8.
    clock_.SetTimeScale(0);
    Frame(0.5);
    EXPECT_NEAR(image->alpha(), 0.4, 0.01);
    Frame(0.6);
    EXPECT_NEAR(image->alpha(), 0.8, 0.01);
    // The layers are declared for no particular world, so they are emptied again for the tests
    // that follow.
    DeclareSortingLayers({});
}

TEST_F(Controls, ADropdownListsItsOptions) {
    const auto canvas = world_.Create("Canvas");
    canvas->AddComponent<Canvas>();
    const auto object = AddSquare("tools", *canvas);  // 100 high, options below it
    const auto label = Add("text", *object)->AddComponent<Label>();
    const auto dropdown = object->AddComponent<CanvasDropdown>();
    std::int32_t changes = 0;
    dropdown->onChange().Add([&] { ++changes; });
    dropdown->AddOptions({"none", "restart", "speed"});
    Frame();
    EXPECT_EQ(HitAt({0, -100}), "");
    Tap({0, 0});
    EXPECT_EQ(HitAt({0, -100}), "none");
    // Each option is as high as the control, so their centres lie at -100, -200 and -300, and this
    // is the third.
    Tap({0, -300});
    EXPECT_EQ(dropdown->chosen(), "speed");
    EXPECT_EQ(label->text(), "speed");
    EXPECT_EQ(HitAt({0, -100}), "");
    Tap({0, 0});
    Tap({500, 0});  // elsewhere: nothing is chosen
    EXPECT_EQ(HitAt({0, -100}), "");
    dropdown->SetValue(2);
    // The third option was chosen already, so setting it again is no change.
    EXPECT_EQ(changes, 1);
}

// Every control once; what they gave is kept in the fields.
class Tool : public GuiComponent {
public:
    std::string name = "a";
    float speed = 0;
    std::int32_t clicks = 0, chosen = 0;
    bool on = false, isOtherPage = false;
    Vec2 scrolled{0, 0};
    Rect window{600, 100, 200, 100};

protected:
    // Each control gets its state as an argument and returns the new one, so the fields carry it
    // from one call to the next.
    void OnGui() override {
        gui::Box({0, 0, 400, 900});
        gui::Label({0, 0, 100, 20}, "Tool");
        if (gui::Button({0, 20, 100, 20}, "Run")) ++clicks;
        on = gui::Toggle({0, 40, 100, 20}, on, "On");
        // Takes the same rectangle and the same turn in the order of calls as the text field, so
        // that a tap meant for one could be mistaken for a tap on the other.
        if (isOtherPage) clicks += gui::Button({0, 60, 100, 20}, "In place of the field");
        if (!isOtherPage) name = gui::TextField({0, 60, 100, 20}, name);
        speed = gui::Slider({0, 80, 100, 20}, speed, 0, 10);
        // Shows 100 of 200 units, so it scrolls by 100 at most. The four choices inside are 50
        // high each.
        scrolled = gui::ScrollArea({0, 100, 100, 100}, scrolled, {100, 200}, [&] {
            chosen = gui::SelectionGrid({0, 0, 100, 200}, chosen, {"a", "b", "c", "d"});
        });
        window = gui::Window(window, "Window", [] { gui::Label({0, 30, 100, 20}, "inside"); });
    }
};

TEST_F(Controls, ImmediateControlsAnswerOnTheNextFrame) {
    const auto tool = Add("tool", *root_)->AddComponent<Tool>();
    const auto tap = [&](Vec2 place) {  // from the top left corner
        // Input has its origin in the middle of the screen with y upwards, so the corner is at
        // (-640, 480). The frame after the tap lets OnGui see it.
        Tap({place.x - 640, 480 - place.y});
        Frame();
    };
    Frame();
    Frame();
    tap({50, 30});
    // One more frame without a tap shows that the click is not counted again.
    Frame();
    EXPECT_EQ(tool->clicks, 1);
    tap({50, 50});
    EXPECT_TRUE(tool->on);
    tap({50, 70});
    Write("b");
    Frame();
    EXPECT_EQ(tool->name, "ab");
    tool->isOtherPage = true;
    Frame();
    EXPECT_EQ(tool->clicks, 1) << "the tap on the field";
    tool->isOtherPage = false;
    Frame();
    tap({75, 90});
    // 75 of the slider's 100 units, on a range from 0 to 10.
    EXPECT_FLOAT_EQ(tool->speed, 7.5);
    tap({50, 175});
    // 75 units below the area's top, which is in the second choice, from 50 to 100.
    EXPECT_EQ(tool->chosen, 1);
    screen_.input().Handle({.kind = PlatformEvent::Kind::Wheel, .position = {50, 150}, .wheel = {0, -5}});
    Frame();
    EXPECT_EQ(tool->scrolled, Vec2(0, 100));
    Frame();
    tap({50, 175});
    // The same place on the screen is now 75 + 100 = 175 units down the content, in the fourth
    // choice.
    EXPECT_EQ(tool->chosen, 3);
    Drag({0, 360}, {30, 340});
    Frame();
    // The drag starts at (640, 120) from the corner, inside the window. It goes 30 to the right
    // and 20 down, and so does the window.
    EXPECT_EQ(tool->window.min(), Vec2(630, 120));
    tool->object().SetActive(false);
    EXPECT_EQ(HitAt({-590, 450}), "");
}

}  // namespace
}  // namespace engine
