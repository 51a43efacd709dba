// Buttons that choose a page, step through a list, or move something.
#include "data/Work.h"
#include "engine/ui/Grid.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/buttons/UISlideToggleButton.h"
#include "ui/widget/lists/UIScrollButton.h"
#include "ui/widget/lists/UISelectBox.h"
#include "ui/widget/lists/UISlideButton.h"
#include "ui/widget/lists/UITabHandler.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {
namespace {

// Prepares what the widgets rely on: a ControlManager, Work, and a common button template. The
// time scale is 0, so whatever moves in these tests has to move while the game is halted. The
// template has a different sprite for each state, which lets tests read the state from the
// sprite's name.
class ButtonTest : public WidgetTest {
protected:
    ButtonTest() {
        SafeCreateSceneObjectAndAddComponent<ControlManager>(nullptr, "ControlManager");
        Work::Create();
        clock_.SetTimeScale(0);
        Write("Button.yaml", R"(
components:
  - Sprite: { atlas: Common, sprite: button_blue, size: [80, 40] }
  - BoxCollider
  - Button_Box: { textureName: { usually: button_blue, push: button_green, prohibit: button_gray } }
)");
    }
    // Work is shared beyond the fixture, so it is taken down here and the next test creates it
    // anew.
    ~ButtonTest() override { Work::Destroy(); }

    // Adds the frame in which a button acts on the touch; tests that count time use Tap alone.
    void Click(const ObjectRef& object) {
        Tap(object);
        Frame();
    }
};

TEST_F(ButtonTest, TabsShowTheirPages) {
    const ObjectRef window = Make(R"(
components: [ UITabHandler ]
children:
  - { name: a, at: [-100, 0], use: Button.prefab, components: [ UITab: { view: pageA, icon: iconA } ], children: [ { name: iconA, components: [ Sprite ] } ] }
  - { name: b, use: Button.prefab, components: [ UITab: { view: pageB } ] }
  - { name: c, at: [100, 0], use: Button.prefab, components: [ UITab ] }
  - { name: pageA, components: [ UIView ] }
  - { name: pageB, components: [ UIView ] }
)");
    // Gives the sprites of the three tabs and then the letter of each page that is shown. Green is
    // the chosen tab, gray a disabled one.
    const auto seen = [&] {
        std::string text;
        for (const char* name : {"a", "b", "c"})
            text += window->FindBelow(name)->GetComponent<Sprite>()->sprite() + " ";
        return text + (window->FindBelow("pageA")->active() ? "A" : "") +
               (window->FindBelow("pageB")->active() ? "B" : "");
    };
    const auto icon = window->FindBelow("iconA")->GetComponent<Sprite>();
    Frames(2);
    // Nobody has touched anything yet: the first tab is chosen by itself.
    EXPECT_EQ(seen(), "button_green button_blue button_blue A");
    EXPECT_EQ(icon->color(), WHITE);
    Click(window->FindBelow("b"));
    EXPECT_EQ(seen(), "button_blue button_green button_blue B");
    EXPECT_EQ(icon->color(), UITab::DISABLE_COLOR);

    const auto a = window->FindBelow("a")->GetComponent<UITab>();
    a->DisableTabButton(true);
    // A disabled tab can still be touched, but it leaves the choice and the page as they are.
    Click(&a->object());
    EXPECT_EQ(seen(), "button_gray button_green button_blue B");
    a->EnableTabButton();
    Click(&a->object());
    EXPECT_EQ(seen(), "button_green button_blue button_blue A");
    // This tab has no page: the others are put away and nothing takes their place, and its own
    // sprite stays blue.
    Click(window->FindBelow("c"));
    EXPECT_EQ(seen(), "button_blue button_blue button_blue ");
}

TEST_F(ButtonTest, ArrowsStepThroughTheOptions) {
    const auto box = MakeWith<UISelectBox>(R"(
components: [ UISelectBox: { leftButton: left, rightButton: right, itemLabel: text } ]
children:
  - { name: left, at: [-100, 0], use: Button.prefab, components: [ UISelectBoxButton ] }
  - { name: right, at: [100, 0], use: Button.prefab, components: [ UISelectBoxButton ] }
  - { name: text, components: [ Label ] }
)");
    Frames(2);
    const ObjectRef left = box->object().FindBelow("left"), right = box->object().FindBelow("right");
    const auto hear = [&](std::int32_t index) { heard_ += std::to_string(index); };
    box->Init(std::make_shared<SelectBoxModel>(std::vector<std::string>{"one", "two", "three"}, 0), hear,
              hear);
    // Shows an arrow as "<" or ">" while its button is not prohibited, with the chosen text
    // between them.
    const auto seen = [&] {
        const auto isFree = [](const ObjectRef& arrow) {
            return !arrow->GetComponent<Button>()->IsProhibited();
        };
        return (isFree(left) ? "< " : "") + TextOf(&box->object()) + (isFree(right) ? " >" : "");
    };
    Frame();
    EXPECT_EQ(seen(), "one >");
    Click(right);
    EXPECT_EQ(seen(), "< two >");
    Click(right);
    // The list has ended at "three", so this click changes nothing and is not heard. The calls are
    // 1 and 2 to the right and then 1 back to the left, hence "121".
    Click(right);
    EXPECT_EQ(seen(), "< three");
    Click(left);
    EXPECT_EQ(heard_, "121");

    // Somebody else's lock stays, the arrows' own goes with its reason.
    box->DisableClick(ButtonProhibitSource::ID::COMPONENT);
    Frame();
    EXPECT_EQ(seen(), "< two >");
    box->DisableClick(ButtonProhibitSource::ID::TUTORIAL);
    Frame();
    EXPECT_EQ(seen(), "two");
    // Lifts the lock from this one arrow, at once and without a frame; the right one stays locked.
    left->GetComponent<UISelectBoxButton>()->EnableClick();
    EXPECT_EQ(seen(), "< two");
}

TEST(SelectBox, StaysInsideItsList) {
    SelectBoxModel empty({}, 0);
    EXPECT_EQ(empty.curSelectBoxDataParam().selectData(), "");
    EXPECT_FALSE(empty.CanIncrease() || empty.CanDecrease());
    empty.IncreaseIndex();
    EXPECT_EQ(empty.curIndex(), 0);
    // The highest index is one less than the number of entries, which is -1 for an empty list.
    empty.SetHighestIndex();
    EXPECT_EQ(empty.curIndex(), -1);
    // An index beyond the list gives an empty text when it is read.
    EXPECT_EQ(SelectBoxModel({"a"}, 5).curSelectBoxDataParam().selectData(), "");
}

TEST_F(ButtonTest, APanelSlidesInAndTurnsRound) {
    const ObjectRef root = Make(R"(
children:
  - { name: outside, at: [0, 100] }
  - { name: inside }
  - { name: panel, at: [0, 100] }
  - name: button
    at: [300, 0]
    use: Button.prefab
    components: [ UISlideButton: { arrowIcon: arrow, slideObject: panel, slideInFrom: outside, slideInTo: inside, slideTime: 1 } ]
    children: [ { name: arrow, components: [ Sprite ] } ]
)");
    const auto button = root->FindBelow("button")->GetComponent<UISlideButton>();
    button->SetBeforeSlideInEvent(Hear("in "));
    button->SetBeforeSlideOutEvent(Hear("out "));
    // Tells the height of the panel, 100 outside and 0 inside, and the turn of the arrow.
    const auto seen = [&] {
        return fmt::format("{} {}", root->FindBelow("panel")->position().y,
                           root->FindBelow("arrow")->rotation());
    };
    Frame(0.25);
    Tap(&button->object());
    // The tap itself makes the first step, with the quarter of a second from the last frame: 100
    // units in 1 second is 25, so the panel is at 75 before another frame has run.
    EXPECT_EQ(seen(), "75 180");
    Frame(0.25);
    EXPECT_EQ(seen(), "50 180");
    // Turning back keeps the speed instead of taking the full second: 75 with the tap and 100 one
    // frame later. The arrow stays at 180 on the way in and has turned to 0 once the panel has
    // arrived.
    Tap(&button->object());  // back from where it is
    Frame(0.25);
    EXPECT_EQ(seen(), "100 180");
    EXPECT_EQ(button->slideType(), ButtonSlideType::ID::STOP_OUTER_ENABLE_SLIDE_IN);
    Tap(&button->object());
    Frames(4, 0.25);
    EXPECT_EQ(seen(), "0 0");
    EXPECT_EQ(heard_, "in out in ");
}

TEST_F(ButtonTest, ASwitchSlidesItsKnob) {
    const auto toggle = MakeWith<UISlideToggleButton>(R"(
use: Button.prefab
components: [ UISlideToggleButton: { slider: knob, isDefaultOff: false, offX: -20, onX: 20, slideDuration: 1, disabledBtn: locked } ]
children: [ { name: knob }, { name: locked, active: false } ]
)");
    toggle->SetTurnOnEvent(Hear("on "));
    toggle->SetTurnOffEvent(Hear("off "));
    toggle->AddClickEvent(Hear("click "));
    EXPECT_EQ(toggle->GetSliderValue(), 1);
    Frame(0.25);
    Tap(&toggle->object());
    // The state changes at the tap while the knob is still in its old place; its value follows in
    // later frames, to 0.75 after a quarter of a second.
    EXPECT_TRUE(toggle->IsOff());
    EXPECT_EQ(toggle->GetSliderValue(), 1);
    Frame(0.25);
    EXPECT_FLOAT_EQ(toggle->GetSliderValue(), 0.75F);
    // It is off already, so this neither calls the event again nor starts the slide afresh: three
    // more quarters complete it.
    toggle->TurnOff();
    Frames(3, 0.25);
    EXPECT_EQ(toggle->SliderPosition().x, -20);
    EXPECT_FALSE(toggle->IsSlidingNow());
    toggle->TurnOn();
    // Here true means off. The knob is put there without sliding and without the turn-off event,
    // so "on " remains the last thing heard.
    toggle->InitOnOffState(true);
    Frame(0.25);
    EXPECT_EQ(toggle->GetSliderValue(), 0);
    EXPECT_EQ(heard_, "click off on ");

    // Locking shows the object named as disabledBtn and takes the switch out of reach of touches.
    toggle->EnableClick(false);
    EXPECT_TRUE(toggle->object().FindBelow("locked")->active());
    EXPECT_FALSE(game_.screen().input().FindReach(toggle->object()).point);
}

TEST_F(ButtonTest, ScrollsByRows) {
    const ObjectRef window = Make(R"(
clock: real
children:
  - name: view
    at: [0, 30]
    components: [ Panel: { clips: true, clipSize: [200, 100] }, ScrollView: { contentPivot: Top } ]
    children: [ { name: rows, at: [0, 50], components: [ Grid: { cellSize: [200, 50], cellsPerLine: 1, pivot: Top } ] } ]
  - { name: down, at: [300, 0], use: Button.prefab, components: [ UIScrollButton: { buttonType: DEC_RAPID, scrollView: view } ] }
  - { name: end, at: [300, 100], use: Button.prefab, components: [ UIScrollButton: { buttonType: DEC_LIMIT, scrollView: view } ] }
)");
    const ObjectRef rows = window->FindBelow("rows");
    // Ten rows of 50 make 500 in all, of which the view shows 100; the distances below follow from
    // that.
    for (int i = 0; i < 10; ++i)
        SafeCreateSceneObjectAndAddComponent<Widget>(rows, "row")->SetSize({200, 50});
    Frame(0.25);
    rows->GetComponent<Grid>()->Reposition();
    // The view starts at a height of 30, which is taken off to get the distance scrolled.
    const auto scrolled = [&] { return window->FindBelow("view")->position().y - 30; };
    Tap(window->FindBelow("down"));
    // Comes before the scroll of the first tap has had a frame to run; both together move the view
    // by 100, which is two rows.
    Tap(window->FindBelow("down"));
    Frames(3, 0.25);
    EXPECT_FLOAT_EQ(scrolled(), 100);

    // One that was interrupted can scroll again.
    Tap(window->FindBelow("down"));
    window->SetActive(false);
    window->SetActive(true);
    Frame(0.25);
    Tap(window->FindBelow("end"));
    Frames(3, 0.25);
    // The end of the list: 500 of rows less the 100 that stay in view.
    EXPECT_NEAR(scrolled(), 400, 0.1);

    using Type = ScrollButtonType;
    EXPECT_EQ(Type::ID_TO_VALUE(Type::ID::DEC_LIMIT), "-9999");
    EXPECT_EQ(Type::VALUE_TO_ID("2"), Type::ID::INC_RAPID);
    // An unknown name gives -1 as an index but 0 as an id, so the index is what shows that the
    // name was not found.
    EXPECT_EQ(Type::NAME_TO_IDX("none"), -1);
    EXPECT_EQ(static_cast<std::int32_t>(Type::NAME_TO_ID("none")), 0);
}

}  // namespace
}  // namespace Kd521
