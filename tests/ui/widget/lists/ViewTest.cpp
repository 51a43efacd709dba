// Pages of which one is shown, pages that slide, and items that take turns.
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/lists/UILoopSwitchViewer.h"
#include "ui/widget/lists/UISlideView.h"
#include "ui/widget/lists/UIViewHandler.h"

namespace Kd521 {

// Writes down what becomes of it.
class TestView : public UIView {
public:
    // The calls in the order they came, so that one comparison checks both order and number.
    std::string heard;
    void ResetView() override { heard += "reset "; }

protected:
    void PartsUpdate() override { heard += "update "; }
    void OnSwitchEnabled(bool isNowEnabled) override { heard += isNowEnabled ? "on " : "off "; }
};
REGISTER_COMPONENT(TestView)

class TestSlideView : public UISlideView {
public:
    using UISlideView::PlaySlideIn;
    using UISlideView::PlaySlideOut;
};
// Opens the two slide calls to the tests and makes the type known by name to the YAML below.
REGISTER_COMPONENT(TestSlideView)

namespace {

class ViewTest : public WidgetTest {
protected:
    // Joins the names of the direct children that are active, so "abc" means that no page has been
    // switched off.
    static std::string Shown(const SceneObject& parent) {
        std::string names;
        parent.EachChild([&](const SceneObject& child) {
            if (child.active()) names += child.name();
        });
        return names;
    }
};

TEST_F(ViewTest, ShowsOnePageAtATime) {
    const std::string pages = R"(
children:
  - { name: a, components: [ TestView ] }
  - { name: b, components: [ TestView ] }
  - { name: c, components: [ TestView ] }
)";
    // Pages are switched only when the first view is in the list: a name outside it, autoInit off
    // or an empty list leaves all three active.
    const struct {
        const char* fields;
        const char* shown;
    } rows[] = {
        {"viewList: [a, b, c]", "a"},
        {"viewList: [a, b, c], firstView: b", "b"},
        {"viewList: [a, b], firstView: c", "abc"},
        {"viewList: [a, b, c], autoInit: false", "abc"},
        {"", "abc"},
    };
    for (const auto& row : rows) {
        const auto handler = MakeWith<UIViewHandler>(
            fmt::format("components: [ UIViewHandler: {{ {} }} ]", row.fields) + pages);
        Frame();
        EXPECT_EQ(Shown(handler->object()), row.shown) << row.fields;
    }

    const auto handler =
        MakeWith<UIViewHandler>("components: [ UIViewHandler: { viewList: [a, b] } ]" + pages);
    Frame();
    const auto c = handler->object().FindBelow("c")->GetComponent<TestView>();
    // Adding c switches it off and then on, which makes it the page on show.
    handler->AddView(c);
    EXPECT_EQ(c->heard, "off on ");
    // There are three pages, so 7 is no valid index, and c stays on show.
    handler->EnableView(7);
    EXPECT_EQ(Shown(handler->object()), "c");
    EXPECT_EQ(handler->GetView("c"), handler->GetView(2));
    Frame();
    EXPECT_EQ(c->heard, "off on update ");
    // Reaches the listed page b as well as the one on show, as b's record confirms at the end.
    handler->ResetView();
    EXPECT_EQ(c->heard, "off on update reset ");
    handler->RemoveView(c);
    EXPECT_FALSE(handler->Contains("c"));
    EXPECT_EQ(handler->object().FindBelow("b")->GetComponent<TestView>()->heard, "on reset ");  // never shown
}

TEST_F(ViewTest, SlidesFromWhereItIs) {
    using enum ButtonSlideType::ID;
    // Slides have to run on unscaled time, since the game's clock stands still here.
    clock_.SetTimeScale(0);
    const auto make = [&](const char* time) {
        // The page starts at the outer point, 100 units from the inner one. With a slide time of 1
        // each frame of 0.25 moves it by 25.
        return MakeWith<TestSlideView>(fmt::format(R"(
children:
  - {{ name: out, at: [0, 100] }}
  - {{ name: in }}
  - {{ name: page, at: [0, 100], components: [ TestSlideView: {{ slideInFrom: out, slideInTo: in, slideTime: {} }} ] }}
)",
                                                   time));
    };
    const auto view = make("1");
    const auto height = [&] { return view->object().position().y; };
    Frame(0.25);
    // The call itself makes the first step with the current frame's 0.25, so the page is at 75
    // before another frame has run.
    view->PlaySlideIn();
    EXPECT_FLOAT_EQ(height(), 75);
    Frame(0.25);
    EXPECT_FLOAT_EQ(height(), 50);
    EXPECT_EQ(view->slideType(), SLIDING_IN_ENABLE_SLIDE_OUT);
    // Turns round where the page is: from 50 back to 75, not from the inner end.
    view->PlaySlideOut();
    EXPECT_FLOAT_EQ(height(), 75);
    Frame(0.25);
    EXPECT_EQ(height(), 100);
    EXPECT_EQ(view->slideType(), STOP_OUTER_ENABLE_SLIDE_IN);
    // One step in the call and three frames cover the 100 units; the fourth frame shows that the
    // page doesn't run past the end.
    view->PlaySlideIn();
    Frames(4, 0.25);
    EXPECT_EQ(height(), 0);
    // Already inside, so nothing starts and the state remains the resting one.
    view->PlaySlideIn();
    EXPECT_EQ(view->slideType(), STOP_INNER_ENABLE_SLIDE_OUT);

    // With no slide time the page arrives within the call, without waiting for a frame.
    const auto sudden = make("0");
    sudden->PlaySlideIn();
    EXPECT_EQ(sudden->object().position().y, 0);
    EXPECT_EQ(sudden->slideType(), STOP_INNER_ENABLE_SLIDE_OUT);
}

TEST_F(ViewTest, ItemsTakeTurns) {
    clock_.SetTimeScale(0);
    const auto viewer = MakeWith<UILoopSwitchViewer>(R"(
components: [ UILoopSwitchViewer: { loopItemList: [a, b, c], loopInterval: 1 } ]
children: [ { name: a }, { name: b }, { name: c } ]
)");
    // Notes the item before each half second passes, so an interval of 1 gives two letters for
    // each item. Eight samples make one full round and the first item again.
    const auto watch = [&] {
        std::string seen;
        for (int i = 0; i < 8; ++i) {
            seen += Shown(viewer->object());
            Frame(0.5);
        }
        return seen;
    };
    viewer->PlayLoopAnimation();
    EXPECT_EQ(watch(), "aabbccaa");
    // Begins again at a. After the 4 seconds watched, the old loop stood at b and would have gone
    // on to c; the restarted one reaches b after 1 second.
    viewer->PlayLoopAnimation();
    Frame(1);
    // Stopping leaves the current item on show.
    viewer->StopLoopAnimation();
    EXPECT_EQ(watch(), "bbbbbbbb");
    viewer->PlayLoopAnimation();
    // The loop is still playing when its object goes; the frames after that must get by without
    // it.
    viewer->object().Destroy();
    Frames(3, 1);
}

}  // namespace
}  // namespace Kd521
