// Lists that build a row when it is first seen.
#include "core/CollisionLinker.h"
#include "engine/art/Display.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/lists/UISimpleScrollView.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// A list 500 units high, with rows of 100.
class ListTest : public WidgetTest {
protected:
    // Starts from the component's default settings; a case that needs others replaces list_ with
    // another MakeList.
    ListTest() { list_ = MakeList(""); }

    // The fields are pasted into the braces of the component, so they must be comma-separated YAML
    // entries, and an empty string leaves the defaults. The grid lies at 250, the upper edge of
    // the 500 high clip area, so the first row of 100 has its centre at 250 - 50 = 200.
    Ref<UISimpleScrollView> MakeList(const std::string& fields) {
        return MakeWith<UISimpleScrollView>("components: [ UISimpleScrollView: {" + fields + "} ]" + R"(
children:
  - name: view
    components: [ Panel: { clips: true, clipSize: [400, 500] }, ScrollView ]
    children:
      - { name: area, components: [ UIDragScrollCollider: { backScrollBarCollider: bar }, DragScroll ] }
      - name: anchor_root
        children: [ { name: pile, components: [ Widget ] }, { name: anchor, components: [ Widget ] } ]
      - { name: grid, at: [0, 250], components: [ Grid: { cellSize: [400, 100] } ] }
  - { name: bar, at: [300, 0], components: [ Widget: { size: [20, 500] }, BoxCollider, ScrollBar ] }
)");
    }

    // Rows named 0, 1, 2 ...
    const UISimpleScrollView::Locations& Allocate(std::int32_t count) {
        // The ids become the row names too, which lets built_ and Active() be compared directly.
        std::vector<std::string> ids;
        for (std::int32_t i = 0; i < count; ++i) ids.push_back(std::to_string(i));
        // Runs when a row is built, not when it is allocated. The id is written down before
        // onBuilt_ is called, so a hook that looks at built_.size() already counts its own row.
        return list_->AllocateGrid(ids, [this](const EventBase& event) {
            const auto cell = UISimpleScrollView::Location::ToLocation(event);
            built_.push_back(cell->id);
            if (onBuilt_) onBuilt_(cell->location());
        });
    }
    // Keeps the order of GetContents(), so it also shows where a row stands among the others.
    std::vector<std::string> Active() {
        std::vector<std::string> names;
        for (const auto& row : list_->GetContents()) {
            if (row->active()) names.push_back(row->name());
        }
        return names;
    }

    Ref<UISimpleScrollView> list_;
    std::vector<std::string> built_;
    std::function<void(const ObjectRef& cell)> onBuilt_;
};

TEST_F(ListTest, BuildsOnlyTheRowsThatWereSeen) {
    // All 500 places are handed out at once, before a single row has been built.
    EXPECT_THAT(Allocate(500), SizeIs(500));
    // From 250 down to the screen's lower edge at -480 there are 730 units, so seven whole rows
    // and part of an eighth are in sight. The screen counts here, not the clip area, which would
    // hold five.
    Frame();
    // The screen is 960 high and the list begins 250 above its middle.
    EXPECT_THAT(built_, ElementsAre("0", "1", "2", "3", "4", "5", "6", "7"));
    EXPECT_EQ(Active(), built_);
    EXPECT_FLOAT_EQ(list_->scrollView()->extent().height, 500 * 100);

    // A float is a share of the way. At the end the last row rests on the clip's lower edge at
    // -250, and the 730 units from there up to 480 again show eight rows, 492 to 499: 16 built in
    // all.
    list_->SetScroll(1.0F);
    Frame();
    EXPECT_EQ(built_.back(), "499");
    EXPECT_THAT(built_, SizeIs(16));
    EXPECT_THAT(Active(), SizeIs(8));
    // Going back builds nothing: the first eight rows were kept and are only made active again,
    // while the last eight are put away.
    list_->SetScroll(0);
    Frames(2);
    EXPECT_THAT(built_, SizeIs(16));
    EXPECT_THAT(Active(), SizeIs(8));

    // An integer is a row index. Row 250 begins at 250 * 100 = 25000, and the way to scroll is the
    // 50000 of content less the 500 in view.
    list_->SetScroll(250);
    EXPECT_FLOAT_EQ(list_->scrollBar()->value(), 25000.F / 49500);
    // Allocating nothing gives an empty result and leaves the 500 rows that are there.
    EXPECT_THAT(list_->AllocateGrid({}, {}), SizeIs(0));
    EXPECT_EQ(list_->contentsCount(), 500);
}

TEST_F(ListTest, DragsAndTheWheelMoveIt) {
    Allocate(50);
    Frames(2);
    // World height 1 is 480 units, half the screen, so this gives the centre of the first row in
    // units from the middle.
    const auto top = [&] { return list_->GetContent(0)->worldPosition().y * 480; };
    EXPECT_FLOAT_EQ(top(), 200);
    Drag({0, 0}, {0, 150});  // between the rows, which have no colliders
    EXPECT_FLOAT_EQ(top(), 350);
    Frame();
    const ObjectRef button = Make("components: [ Widget, BoxCollider ]");
    // The first row is at 350 now, so row 3 is at 350 - 300 = 50, right where the next drag
    // begins. The button's collider takes that press, and the link passes the drag on to the list.
    SafeAddChild(list_->GetContent(3), button);
    CollisionLinker::Add(button, &list_->dragScrollView()->object(), nullptr);
    Drag({0, 50}, {0, 100});
    EXPECT_FLOAT_EQ(top(), 400);
    // Far more than the 200 that were scrolled: the list stops at its top instead of leaving a
    // gap.
    Drag({0, 0}, {0, -1000});
    EXPECT_FLOAT_EQ(top(), 200);
    Frames(2);
    // One notch of the wheel moves the list by one row.
    game_.screen().input().Handle(
        {.kind = PlatformEvent::Kind::Wheel, .position = OnCanvas({0, 0}), .wheel = {0, -1}});
    EXPECT_FLOAT_EQ(top(), 300);
}

// A removed row leaves the list at once, but its object is destroyed later, one in each frame, so
// indices and object lifetimes have to be checked apart.
TEST_F(ListTest, RemovedRowsLeaveOneAFrame) {
    Allocate(50);
    Frame();
    list_->SetScroll(0.5F);
    const ObjectRef first = list_->GetContent(0), second = list_->GetContent(1);
    // Rows can be named by index or by object. Indices close up immediately, so 48 is already out
    // of range once two of 50 are gone.
    EXPECT_TRUE(list_->RemoveContent(0, false));
    EXPECT_TRUE(list_->RemoveContent(second, false));
    EXPECT_FALSE(list_->RemoveContent(second, false));
    EXPECT_FALSE(list_->RemoveContent(48, false));
    // With false as second argument the scroll value stays; the removal with true further down
    // brings it back to 0.
    EXPECT_EQ(list_->scrollBar()->value(), 0.5F);
    EXPECT_EQ(list_->GetIndex(second), -1);
    EXPECT_EQ(list_->GetContent(0)->name(), "2");
    Frame();
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
    Frame();
    EXPECT_FALSE(second);

    // The list now runs from "2" to "49", so this takes "2" and "5". That leaves 46 rows, the last
    // of them 45 rows down plus half a row.
    list_->RemoveContents({list_->GetContent(0), list_->GetContent(3)}, true);
    EXPECT_NEAR(list_->scrollBar()->value(), 0, 1e-6);
    EXPECT_EQ(list_->GetContent(0)->name(), "3");
    EXPECT_EQ(list_->GetContentLast()->position().y, -45 * 100 - 50);

    list_->RemoveContents();
    EXPECT_FALSE(list_->GetContentLast());
    EXPECT_THAT(Allocate(3), SizeIs(3));
}

TEST_F(ListTest, TheOtherRowsGlideWhereOneHasGone) {
    // Gives each row some content, whose place on screen can be followed while the rows move.
    onBuilt_ = [&](const ObjectRef& cell) { SafeAddChild(cell, Make("components: [ Widget ]")); };
    Allocate(7);
    Frame();
    const ObjectRef row = list_->GetContent(2)->child(0);
    const auto place = [&] { return std::lround(row->worldPosition().y * 480); };
    EXPECT_EQ(place(), 0);
    // The row now has index 1, but what it shows stays at 0 for the moment and then glides up to
    // 200 - 100 = 100.
    list_->RemoveContents({list_->GetContent(1)}, true);
    EXPECT_EQ(place(), 0);
    Frames(3);
    EXPECT_THAT(place(), testing::AllOf(testing::Gt(0), testing::Lt(100)));
    Frames(30);
    EXPECT_EQ(place(), 100);

    list_->SetScroll(1.0F);
    Frame();
    // Five rows of 100 exactly fill the view, so nothing is left to scroll and the row is at 100
    // at once, without a glide.
    list_->RemoveContents({list_->GetContent(4)}, true);
    EXPECT_EQ(place(), 100);
}

TEST_F(ListTest, ARowCanRemoveOthersWhileItIsBuilt) {
    // The lists change in the middle of the building pass. Row 0 takes out 1 and 2, so 3 and 4
    // come next; 4 is the third row built and clears everything, itself included, which ends the
    // pass.
    onBuilt_ = [&](const ObjectRef&) {
        if (built_.size() == 1) list_->RemoveContents({list_->GetContent(1), list_->GetContent(2)}, true);
        if (built_.size() == 3) list_->RemoveContents();
    };
    Allocate(10);
    Frames(3);
    EXPECT_THAT(built_, ElementsAre("0", "3", "4"));
    EXPECT_EQ(list_->contentsCount(), 0);
}

TEST_F(ListTest, HiddenRowsComeBack) {
    Allocate(3);
    Frame();
    const ObjectRef row = list_->GetContent(0);
    list_->SetHideFlag(row, true);
    // Hiding is a flag and not a count: set twice, it is undone by a single false.
    list_->SetHideFlag(row, true);
    Frames(2);
    EXPECT_THAT(Active(), ElementsAre("1", "2"));
    EXPECT_EQ(list_->GetContent(0)->position().y, -50);
    // The row returns in a later frame, behind the others and not in its old place, and it is not
    // built a second time.
    list_->SetHideFlag(row, false);
    EXPECT_FALSE(row->active());
    Frames(2);
    EXPECT_THAT(Active(), ElementsAre("1", "2", "0"));
    EXPECT_THAT(built_, SizeIs(3));
}

TEST_F(ListTest, EmptyCellsCompleteTheOnlyLine) {
    list_ = MakeList("cellCount: 3");
    // Empty cells are added only while the first line of three is incomplete: 1 and 2 rows are
    // filled up to 3, but 4 stay 4 although the second line has gaps, and 0 stay 0.
    const struct {
        std::int32_t rows, cells;
    } rows[] = {{1, 3}, {3, 3}, {4, 4}, {0, 0}, {2, 3}};
    for (const auto& row : rows) {
        list_->RemoveContents();
        Allocate(row.rows);
        EXPECT_EQ(list_->contentsCount(), row.cells) << row.rows;
        Frame();
    }
    // The last case left two rows and one empty cell. The new row takes the place of that cell, so
    // the count stays 3 and there is no filler left to remove.
    list_->AddInGrid("more");
    list_->Reflection();
    EXPECT_EQ(list_->contentsCount(), 3);
    EXPECT_THAT(Active(), ElementsAre("0", "1", "more"));
    list_->RemoveFillObjects(true);
    EXPECT_EQ(list_->contentsCount(), 3);
}

TEST_F(ListTest, PagesHoldFreeContentToo) {
    const ObjectRef page =
        Make("components: [ Panel, PartPanel: { id: 7 } ]\nchildren: [ { name: contents } ]");
    SafeAddChild(&list_->object(), page);
    // The content goes under noGrid_root, inside the contents of the page whose id is 7; an id
    // without a page gives null.
    const ObjectRef text = list_->AddInNoGrid(Make("name: text"), 7);
    EXPECT_EQ(page->FindPath("contents/noGrid_root/text"), text);
    EXPECT_EQ(&list_->GetNoGridFromPanelID(7)->object(), text->parent());
    EXPECT_FALSE(list_->GetNoGridFromPanelID(8));
}

TEST_F(ListTest, CanLieOnItsSide) {
    // Index 3 is the second cell of the second column: x is 100 + 50, and with two cells of 80
    // around the middle y is -40. The rectangle holds the centre and then the size of the clip
    // area.
    list_ = MakeList(
        "scrollType: Horizontal, cellCount: 2, cellSize: [100, 80], draggableRect: [10, 0, 300, 160]");
    Allocate(20);
    EXPECT_EQ(Vec2(list_->GetContent(3)->position()), Vec2(150, -40));  // in columns of two
    EXPECT_EQ(list_->scrollPanel()->clipCenter(), Vec2(10, 0));
    EXPECT_EQ(list_->scrollPanel()->clipSize(), Vec2(300, 160));
    list_->SetScroll(1.0F);
    // The right edge of the clip area is at 10 + 150, and the last cell's centre lies half a cell
    // before it.
    EXPECT_NEAR(list_->GetContentLast()->worldPosition().x * 480, 10 + 150 - 50, 0.01);
}

}  // namespace
}  // namespace Kd521
