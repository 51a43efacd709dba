// Grids, scroll views, their bars, and rows that wrap.
#include "WidgetWorld.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WrapContent.h"

namespace engine {
namespace {

class List : public WidgetWorld {
protected:
    // Makes a view 100 units high and 200 wide, with rows of 50 below each other.
    void Fill(int rows) {
        view_ = Add("view", *root_)->AddComponent<ScrollView>();
        const auto panel = view_->object().AddComponent<Panel>();
        panel->SetClips(true);
        panel->SetClipRegion({0, 0}, {200, 100});
        grid_ = Add("grid", view_->object())->AddComponent<Grid>();
        grid_->SetCellSize({200, 50});
        grid_->SetCellsPerLine(1);
        for (int i = 0; i < rows; ++i) {
            AddSquare("row" + std::to_string(i), grid_->object())->GetComponent<Widget>()->SetSize({200, 50});
        }
        // The rows need their places before ResetPosition below can line the view up with them.
        grid_->Reposition();
        bar_ = Add("bar", *root_, {500, 0})->AddComponent<ScrollBar>();
        bar_->SetDirection(FillDirection::TopToBottom);
        view_->SetVerticalBar(bar_);
        // With this effect a drag stops at the ends of the list. Tests about momentum set another
        // one.
        view_->SetDragEffect(DragEffect::None);
        view_->ResetPosition();
    }
    // Names what lies at the centres of the two rows that fit into the view. A single space means
    // that no row is there.
    std::string Shown() { return HitAt({0, 25}) + " " + HitAt({0, -25}); }

    Ref<ScrollView> view_;
    Ref<Grid> grid_;
    Ref<ScrollBar> bar_;
};

TEST_F(List, GridLaysOutHiddenCellsInSiblingOrder) {
    const auto grid = Add("grid", *root_)->AddComponent<Grid>();
    grid->SetCellSize({10, 20});
    const struct {
        GridArrangement arrangement;
        std::int32_t perLine;
        Pivot pivot;
        // Places are cell centres: with cells of 10 by 20 and the pivot at the top left, the first
        // is at (5, -10). Zero per line means one endless line, and centersRest moves the lone
        // third cell to x = 10, the middle of a line of two.
        std::vector<Vec2> places;
        bool centersRest = false;
    } rows[] = {
        {GridArrangement::Horizontal, 2, Pivot::TopLeft, {{5, -10}, {15, -10}, {5, -30}}},
        {GridArrangement::Vertical, 2, Pivot::TopLeft, {{5, -10}, {5, -30}, {15, -10}}},
        {GridArrangement::Horizontal, 0, Pivot::Center, {{-10, 0}, {0, 0}, {10, 0}}},
        {GridArrangement::Vertical, 1, Pivot::BottomRight, {{-25, 10}, {-15, 10}, {-5, 10}}},
        {GridArrangement::Horizontal, 2, Pivot::TopLeft, {{5, -10}, {15, -10}, {10, -30}}, true},
    };
    // The middle cell is switched off and must still take up its place.
    for (int i = 0; i < 3; ++i) Add("cell", grid->object())->SetActive(i != 1);
    for (const auto& row : rows) {
        grid->SetArrangement(row.arrangement);
        grid->SetCellsPerLine(row.perLine);
        grid->SetPivot(row.pivot);
        grid->SetCentersRest(row.centersRest);
        grid->Reposition();
        for (std::size_t i = 0; i < 3; ++i)
            EXPECT_EQ(Vec2(grid->object().child(i)->position()), row.places[i]) << i;
    }
}

TEST_F(List, ADestroyedRowLeavesItsPlaceInTheSameFrame) {
    Fill(3);
    const auto last = grid_->object().child(2);
    grid_->object().child(1)->Destroy();
    grid_->Reposition();
    // The third row moves up from -125 to -75 although the destroyed one went in this very frame.
    EXPECT_EQ(last->position().y, -75);
    grid_->object().child(0)->Destroy();
    grid_->RepositionLater();
    // RepositionLater leaves the rows where they are until the next frame.
    EXPECT_EQ(last->position().y, -75);
    Frame();
    EXPECT_EQ(last->position().y, -25);
}

TEST_F(List, BarsFollowAndLeadTheView) {
    Fill(6);
    EXPECT_EQ(view_->extent().size(), Vec2(200, 300));
    EXPECT_EQ(Shown(), "row0 row1");
    EXPECT_FLOAT_EQ(bar_->value(), 0);
    // The view shows 100 of 300 units.
    EXPECT_FLOAT_EQ(bar_->shown(), 1 / 3.F);

    view_->Drag({0, 50});
    EXPECT_EQ(Shown(), "row1 row2");
    // 50 of the 200 units that do not fit have been scrolled.
    EXPECT_FLOAT_EQ(bar_->value(), 0.25);
    // The clip region moves against the view, so it stays in place on the screen while the rows
    // pass behind it.
    EXPECT_EQ(view_->panel()->clipOffset(), -Vec2(view_->object().position()));

    bar_->SetValue(1);
    EXPECT_EQ(Shown(), "row4 row5");
    view_->Drag({0, 1000});
    EXPECT_EQ(Shown(), "row4 row5");  // there is no more

    // Leaves two rows, which are exactly as high as the view.
    for (int i = 2; i < 6; ++i) grid_->object().child(static_cast<std::size_t>(i))->SetActive(false);
    view_->ResetPosition();  // now everything fits
    EXPECT_FLOAT_EQ(bar_->value(), 0);
    EXPECT_FLOAT_EQ(bar_->shown(), 1);
    EXPECT_EQ(Shown(), "row0 row1");

    bar_->Follow(0, 0.0001F);  // a very long list
    // The bar keeps a smallest size, however little of the list it stands for, so that it can
    // still be grabbed.
    EXPECT_GT(bar_->shown(), 0.05F);
}

// Windows grow while they open, and what is counted in their units is rounded.
TEST_F(List, ABarStaysHiddenWhenAllRowsFitExactly) {
    Fill(2);
    for (int percent = 70; percent < 110; ++percent) {
        root_->SetScale(Vec3(static_cast<float>(percent) / 100));
        // Rows and view are both 100 high, so a comparison without tolerance would bring up the
        // bar at any scale where rounding makes the rows a trace higher.
        view_->UpdateBars();
        EXPECT_FALSE(bar_->object().activeSelf()) << percent;
    }
}

TEST_F(List, AMovedClipOffsetLeavesThePanelAlone) {
    Fill(6);
    const Vec3 before = view_->object().position();
    view_->panel()->SetClipOffset(view_->panel()->clipOffset() - Vec2(0, 50));
    EXPECT_EQ(view_->object().position(), before);
    EXPECT_EQ(HitAt({0, 25}), "");
    // The region now reaches from 0 down to -100 while the rows have stayed: row0 at 25 is cut
    // off, and row2 at -75 has come into it.
    EXPECT_EQ(HitAt({0, -75}), "row2");
}

TEST_F(List, WhatARowCutsOffMakesTheListNoLonger) {
    Fill(3);
    const auto window = Add("window", *grid_->object().child(2))->AddComponent<Panel>();
    window->SetClips(true);
    window->SetClipRegion({0, 0}, {200, 50});
    AddSquare("picture", window->object())->GetComponent<Widget>()->SetSize({200, 500});
    // The picture is 500 high, but its panel shows 50 of it, so the list stays at three rows of
    // 50.
    EXPECT_NEAR(view_->extent().height, 150, 0.01);
}

TEST_F(List, APressThatScrolledGivesNoClick) {
    Fill(6);
    for (const auto& row : grid_->object().children()) row->AddComponent<DragScroll>();
    const auto row = grid_->object().child(0);
    Drag({0, 10}, {0, 25});
    EXPECT_EQ(Heard(row), "press release ");
    Heard(row).clear();
    // The first row now spans 15 to 65, so this press still meets it. The list ends where it
    // began, and yet the press has scrolled and gives no click.
    Drag({0, 45}, {0, 30});  // back to the start
    EXPECT_EQ(Heard(row), "press release ");
    Heard(row).clear();
    Drag({0, 40}, {0, 20});  // there is nothing above the first row, so nothing scrolls
    // The pointer went further than in the two drags before, which shows that scrolling decides
    // about the click, not the distance.
    EXPECT_EQ(Heard(row), "press release click ");
}

TEST_F(List, MomentumCarriesOnAndSpringsBack) {
    Fill(12);
    view_->SetDragEffect(DragEffect::MomentumAndSpring);
    Frame();
    Down({500, 400});  // a list that nobody can hold lets go by itself
    view_->Press(true);
    for (int i = 0; i < 4; ++i) {
        view_->Drag({0, 10});
        Frame();
    }
    view_->Press(false);
    const float released = view_->object().position().y;
    Frames(60);
    EXPECT_GT(view_->object().position().y, released + 20);
    EXPECT_EQ(view_->momentum(), Vec2(0));

    // Presses are counted: after two down and one up the view is still held, so it must not spring
    // back yet.
    for (const bool isDown : {true, true, false}) view_->Press(isDown);  // one of two fingers has left
    view_->Drag({0, -2000});                                             // far beyond the first row
    EXPECT_EQ(Shown(), " ");
    view_->Press(false);
    Frame();
    // A short touch during the way back must not leave the list stranded beyond its end.
    for (const bool isDown : {true, false}) view_->Press(isDown);  // touched on its way back
    Frames(60);
    EXPECT_EQ(Shown(), "row0 row1");
}

TEST_F(List, AQuickFingerFlingsTheListToo) {
    Fill(24);
    view_->SetDragEffect(DragEffect::MomentumAndSpring);
    grid_->object().child(1)->AddComponent<DragScroll>();
    Frame();
    Down({0, -40});
    Frame();
    // No frame passes between this move and the release, so the speed must come from the movement
    // itself and not from what a frame saw.
    Move({0, 0});
    Up({0, 40});
    const float released = view_->object().position().y;
    Frames(60);
    EXPECT_GT(view_->object().position().y, released + 100);
}

TEST_F(List, ThrownAgainstItsEndTheListRunsOutAndComesBack) {
    Fill(12);
    view_->SetDragEffect(DragEffect::MomentumAndSpring);
    Frame();
    const float end = view_->object().position().y;
    for (const bool isTouchedThere : {false, true}) {
        Down({500, 400});
        view_->Press(true);
        // The way adds up to 200 - 180 = 20, so the list is let go just before its end and runs
        // over it by momentum alone.
        for (const float way : {200, -60, -60, -60}) {
            view_->Drag({0, way});
            Frame();
        }
        view_->Press(false);
        Up({500, 400});
        Frame();
        const float beyond = view_->object().position().y;
        EXPECT_LT(beyond, end);
        Frame();
        // One frame later it is still on its way out, so the spring does not cut the momentum off
        // at once.
        EXPECT_LT(view_->object().position().y, beyond);
        for (const bool isDown : {true, false}) {
            // The second round repeats the throw with a short touch beyond the end, which must not
            // keep the list from coming back.
            if (isTouchedThere) view_->Press(isDown);
        }
        Frames(60);
        EXPECT_EQ(Shown(), "row0 row1") << isTouchedThere;
    }
}

TEST_F(List, SpringsBackWhenWhatAFingerHeldWasSwitchedOff) {
    Fill(12);
    view_->SetDragEffect(DragEffect::MomentumAndSpring);
    const auto row = grid_->object().child(0);
    row->AddComponent<DragScroll>();
    // Loses first the row that the finger holds, then the whole view around it.
    for (SceneObject* lost : {row.get(), &view_->object()}) {
        Frame();
        Down({0, 25});
        Move({0, -400});
        EXPECT_EQ(Shown(), " ");
        // The release comes while the object is off, so the view has to drop the hold by itself or
        // it would never spring back.
        lost->SetActive(false);
        Frame();
        Up({0, -400});
        lost->SetActive(true);
        Frames(60);
        EXPECT_EQ(Shown(), "row0 row1") << lost->name();
    }
}

TEST_F(List, ARowWrapsWithinItsLimits) {
    Fill(0);
    view_->SetDirection(ScrollDirection::Horizontal);
    const auto row = Add("tiles", view_->object())->AddComponent<WrapContent>();
    for (int i = 0; i < 3; ++i) Add("tile", row->object());
    std::vector<std::int32_t> places;
    row->SetItemCallback([&](SceneObject&, std::int32_t place) { places.push_back(place); });
    Frame();
    // The third tile is first given place 2 and then moved to -1, so it is reported twice.
    EXPECT_EQ(places, (std::vector{0, 1, 2, -1}));  // the last one is nearer on the other side
    places.clear();
    view_->MoveBy({-200, 0});
    Frame();
    // The view has moved on by two places, from 0 to 2. The tiles at 0 and -1 go three places
    // further, to 3 and 2, and the one at 1 stays.
    EXPECT_EQ(places, (std::vector{3, 2}));
    places.clear();
    row->SetMinIndex(2);
    row->SetMaxIndex(4);
    view_->MoveBy({-1000, 0});
    Frame();
    // The view is now far beyond place 4, and no tile may follow it there, so nothing is reported.
    EXPECT_EQ(places, std::vector<std::int32_t>());
}

}  // namespace
}  // namespace engine
