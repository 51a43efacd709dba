// One order for drawing and for hits, clipping, alpha and colour.
#include <future>

#include "WidgetWorld.h"
#include "engine/art/Display.h"
#include "engine/art/Picture.h"
#include "engine/art/Renderer.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Material.h"
#include "engine/ui/Painter.h"
#include "engine/ui/Sorting.h"

namespace engine {
namespace {

// The layers are declared for the whole program and not for one world, so the destructor empties
// the list again for the tests that follow.
class PaintOrder : public WidgetWorld {
protected:
    // A layer that is named later stands further in front, so "window" covers "game" whatever the
    // numbers below it say.
    PaintOrder() { DeclareSortingLayers({"back", "game", "window"}); }
    ~PaintOrder() override { DeclareSortingLayers({}); }

    // Each panel gets an object of its own, which callers reach through the returned component to
    // hang widgets below it.
    Ref<Panel> AddPanel(SceneObject& parent, const std::string& layer, std::int32_t order,
                        std::int32_t depth) {
        const auto panel = Add("panel", parent)->AddComponent<Panel>();
        panel->SetSortingLayer(layer);
        panel->SetSortingOrder(order);
        panel->SetDepth(depth);
        return panel;
    }
};

TEST_F(PaintOrder, FrontmostIsDrawnAndHit) {
    struct Place {
        const char* layer;
        std::int32_t order, panelDepth, depth;
    };
    // The second one of each row is in front, wherever it stands in the tree.
    const struct {
        // Each row sets the rule it checks against those that come after it: first the layer, then
        // the order, then the depth of the panel, then that of the widget. In the third row both
        // depths add up to 0 on either side, so a comparison of their sums would find a tie where
        // the panel's depth has to decide. In the last row a layer that was not declared loses to
        // "game" in spite of its greater depth.
        Place behind, front;
    } rows[] = {
        {{"game", 9, 9, 9}, {"window", 0, 0, 0}},
        {{"game", 1, 9, 9}, {"game", 2, 0, 0}},
        {{"game", 1, -1'000'000, 1'000'000}, {"game", 1, 1'000'000, -1'000'000}},
        {{"game", 1, 1, -1'000'000}, {"game", 1, 1, 1'000'000}},
        {{"no such layer", 0, 0, 1}, {"game", 0, 0, 0}},
    };
    for (const auto& row : rows) {
        // Both orders of creation are tried, since among equals the place in the tree would decide
        // and could hide a rule that does not work.
        for (const bool frontFirst : {false, true}) {
            // The two squares lie on the same spot and differ in name and colour, so one point
            // tells both who is hit and who is drawn.
            const auto add = [&](const Place& place, const char* name, const Color& color) {
                const auto panel = AddPanel(*root_, place.layer, place.order, place.panelDepth);
                AddSquare(name, panel->object(), {0, 0}, place.depth)
                    ->GetComponent<Widget>()
                    ->SetColor(color);
                return panel;
            };
            Ref<Panel> panels[2];
            if (frontFirst) panels[1] = add(row.front, "front", WHITE);
            panels[0] = add(row.behind, "behind", BLACK);
            if (!frontFirst) panels[1] = add(row.front, "front", WHITE);
            SCOPED_TRACE(fmt::format("{} {} {} {}", row.front.layer, row.front.order, row.front.panelDepth,
                                     frontFirst));
            EXPECT_EQ(HitAt({0, 0}), "front");
            EXPECT_EQ(DrawnAt({0, 0}), WHITE);
            // They have to go at once. The "window" panel of the first row would otherwise cover
            // the "game" panels of the rows after it.
            for (const auto& panel : panels) panel->object().DestroyNow();
        }
    }
}

TEST_F(PaintOrder, AmongEqualsTheLaterInTheTreeIsInFront) {
    const auto first = AddSquare("first", *root_);
    const auto inPanel = AddPanel(*root_, "", 0, 0);
    AddSquare("second", inPanel->object());
    EXPECT_EQ(HitAt({0, 0}), "second");
    // The root holds the camera, this square and the panel, so 9 is past the end and puts the
    // square last.
    first->SetSiblingIndex(9);
    EXPECT_EQ(HitAt({0, 0}), "first");
    // Squares reach 50 from their middle, so 70 is beside both of them.
    EXPECT_EQ(HitAt({70, 0}), "");
}

// A collider without a widget has no depth of its own and borrows that of the widgets below it.
// Here the list borrows 5 from its row and so beats the depth 3 of the other square.
TEST_F(PaintOrder, CollidersWithoutAWidgetStandBehindWhatTheyHold) {
    const auto list = Add("list", *root_);
    list->AddComponent<BoxCollider>()->SetSize({400, 400});
    AddSquare("row", *list, {0, 0}, 5);
    // It covers x from 50 to 150 and so overlaps the list, which reaches to 200, but only touches
    // the edge of the row.
    AddSquare("other", *root_, {100, 0}, 3);
    EXPECT_EQ(HitAt({0, 0}), "row");
    EXPECT_EQ(HitAt({0, 150}), "list");
    EXPECT_EQ(HitAt({80, 0}), "list");  // it stands where its row stands, in front of the other
    // With its row the list loses the depth it stood on, and the other square comes out in front
    // at the same point.
    list->child(0)->DestroyNow();
    EXPECT_EQ(HitAt({80, 0}), "other");
}

TEST_F(PaintOrder, NestedPanelsClipDrawingAndHits) {
    const auto outer = AddPanel(*root_, "", 0, 0), inner = AddPanel(outer->object(), "game", 0, 0);
    AddSquare("square", inner->object());  // from -50 to 50
    outer->SetClips(true);
    // A region is given by its middle and its whole size: this one lets through x from -30 to 30,
    // the inner one y from -30 to 30. What is left of the square is what lies in both, so (28, 28)
    // is seen, (40, 0) is cut by the outer panel and (0, 40) by the inner one.
    outer->SetClipRegion({0, 0}, {60, 200});
    inner->SetClips(true);
    inner->SetClipRegion({0, 0}, {200, 60});
    const struct {
        Vec2 point;
        bool seen;
    } rows[] = {{{0, 0}, true}, {{40, 0}, false}, {{0, 40}, false}, {{28, 28}, true}};
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("{} {}", row.point.x, row.point.y));
        EXPECT_EQ(HitAt(row.point), row.seen ? "square" : "");
        EXPECT_EQ(DrawnAt(row.point), row.seen ? WHITE : BLACK);
    }
    // The offset moves the window and not the square: x from 10 to 70 is let through now, so the
    // old middle is cut off and 40 is free.
    outer->SetClipOffset({40, 0});
    EXPECT_EQ(HitAt({40, 0}), "square");
    EXPECT_EQ(HitAt({0, 0}), "");
}

TEST_F(PaintOrder, AlphaFadesWhatIsBelowAndColourDoesNot) {
    const auto panel = AddPanel(*root_, "", 0, 0);
    const auto parent = AddSquare("parent", panel->object(), {-200, 0});
    // The place counts from the parent, so the child ends up in the middle of the screen, clear of
    // the parent's own square.
    AddSquare("child", *parent, {200, 0});
    parent->GetComponent<Widget>()->SetColor({1, 0, 0, 0.5F});
    panel->SetAlpha(0.5F);
    // Half of the panel times half of the parent leaves 0.25 of the child's white over black. Its
    // green is 0.25 as well, which it would not be if the parent's red were passed down. The
    // parent itself has no green at all.
    const Color child = DrawnAt({0, 0}), own = DrawnAt({-200, 0});
    EXPECT_NEAR(child.r, 0.25, 0.01);
    EXPECT_NEAR(child.g, 0.25, 0.01);
    EXPECT_NEAR(own.r, 0.25, 0.01);
    EXPECT_EQ(own.g, 0);
}

TEST_F(PaintOrder, DrawablesTakePartWithTheirOwnPlace) {
    // It stands under no panel, so its layer, order and queue are what places it among the panels.
    // It is smaller than the square behind it, but covers the point that is looked at.
    class Spark : public Drawable {
    public:
        void Draw(Painter& painter) override { painter.Fill(Rect::Centered({0, 0}, {20, 20}), {0, 1, 0}); }
    };
    const auto window = AddPanel(*root_, "window", 5, 10005);
    AddSquare("window", window->object());
    const auto spark = Add("spark", *root_)->AddComponent<Spark>();
    spark->SetSortingLayer("window");
    // The window has order 5. With the same order the spark is still hidden, and only a greater
    // one brings it out.
    const struct {
        std::int32_t order;
        bool seen;
    } rows[] = {{4, false}, {5, false}, {6, true}};
    for (const auto& row : rows) {
        spark->SetSortingOrder(row.order);
        EXPECT_EQ(DrawnAt({0, 0}), (row.seen ? Color{0, 1, 0} : WHITE)) << row.order;
    }
    spark->SetSortingOrder(5);
    // The order is back at 5, where the spark was hidden a moment ago, so it is the queue alone
    // that lifts it over the window.
    spark->SetRenderQueue(3200);
    EXPECT_EQ(DrawnAt({0, 0}), (Color{0, 1, 0})) << "in front of all panels of its order";
}

// Places are followed without building the list anew, which must look the same.
TEST_F(PaintOrder, FollowsWhatMoves) {
    const auto panel = AddPanel(*root_, "game", 0, 0);
    const auto list = AddPanel(panel->object(), "game", 1, 0);
    list->SetClips(true);
    list->SetClipRegion({0, 0}, {300, 300});
    const auto row = Add("row", list->object());
    const auto square = AddSquare("square", *row);
    const auto hidden = AddSquare("hidden", *row, {100, 0});
    // It is left out of the first list, yet its own place and that of its row change before it is
    // switched on, so it must come in at the newest place.
    hidden->SetActive(false);
    const auto shade = AddSquare("shade", *square, {0, 100});
    // The changes add up, as none is taken back. Some do two things before the next look, such as
    // switching an object on and moving its parent, because following the movement alone would
    // miss that the list has another member.
    const std::function<void()> changes[] = {
        [&] { square->SetPosition({20, 5, 0}); },
        [&] { row->SetScale({2, 0.5F, 1}), square->SetRotation(30); },
        [&] { panel->object().SetPosition({-40, 0, 0}); },
        [&] { camera_->object().SetPosition({15, 25, 0}); },
        [&] { hidden->SetPosition({50, 50, 0}); },
        [&] { hidden->SetActive(true), row->SetPosition({0, 9, 0}); },
        [&] { shade->SetParent(root_.get()), shade->SetPosition({7, 0, 0}); },
        [&] { square->GetComponent<Widget>()->SetAlpha(0.5F), row->SetPosition({1, 1, 0}); },
        [&] { square->Destroy(), row->SetPosition({3, 0, 0}); },
    };
    for (std::size_t i = 0; i < std::size(changes); ++i) {
        // Brings the list up to date first, so that the change meets a finished list which can be
        // followed.
        screen_.order();
        changes[i]();
        const DrawList& followed = screen_.order();
        // This one has no past and reads everything from the canvas, so it serves as the measure
        // for the followed one.
        DrawList anew;
        anew.Refresh(screen_.canvas());
        // The loop below reads both lists by the same index, so it must not start when their
        // lengths differ.
        ASSERT_EQ(followed.size(), anew.size()) << i;
        for (std::size_t place = 0; place < anew.size(); ++place) {
            const DrawList::Item &one = followed[place], &other = anew[place];
            EXPECT_EQ(one.component, other.component) << i;
            EXPECT_EQ(one.alpha, other.alpha) << i;
            // Places are compared exactly: following must reach the very same numbers as building,
            // without small errors that grow with each move.
            EXPECT_EQ(one.placement.x, other.placement.x) << i;
            EXPECT_EQ(one.placement.y, other.placement.y) << i;
            EXPECT_EQ(one.placement.origin, other.placement.origin) << i;
            // An item's clip is looked up through the list it belongs to, so each list is asked
            // for its own.
            EXPECT_EQ(followed.clip(one), anew.clip(other)) << i;
        }
    }
}

TEST_F(PaintOrder, FollowsNobodyWhoMovesAsItDies) {
    // Moves its object while that is being removed, which reports a movement of something that has
    // already left the list.
    class LastJump : public Component {
        void OnRemove() override { object().SetPosition({9, 0, 0}); }
    };
    AddSquare("square", *root_);
    AddSquare("dying", *root_)->AddComponent<LastJump>();
    EXPECT_EQ(screen_.order().size(), 2U);
    // Child 0 is the camera and child 1 the square that stays, so 2 is the dying one.
    root_->child(2)->Destroy();
    EXPECT_EQ(screen_.order().size(), 1U);
    Frame();  // its memory goes
    EXPECT_EQ(screen_.order().size(), 1U);
}

TEST_F(PaintOrder, CallbacksChangeCornersAndMaterial) {
    const auto image = std::make_shared<Bitmap>(2, 2);
    std::ranges::fill(image->pixels(), 0xFFFFFFFF);
    const auto widget = Add("image", *root_)->AddComponent<TextureWidget>();
    widget->SetImage(image);
    std::int32_t fills = 0;
    // The corners arrive around the middle of the widget, beginning at the lower left and going on
    // to the upper left. Moving them by 100 makes the widget cover x from 50 to 150, which the
    // next two looks confirm.
    widget->SetFillCallback([&](Widget&, std::int32_t, std::vector<Vec3>& corners, auto&, auto&) {
        ++fills;
        EXPECT_EQ(corners[0], Vec3(-50, -50, 0));
        EXPECT_EQ(corners[1], Vec3(-50, 50, 0));
        for (Vec3& corner : corners) corner.x += 100;
    });
    EXPECT_EQ(DrawnAt({100, 0}), WHITE);
    EXPECT_EQ(DrawnAt({0, 0}), BLACK);
    EXPECT_EQ(fills, 1);  // nothing has changed in between
    // Asks for one more fill. The count of 2 at the end shows that the changes of the material
    // after it cause none.
    widget->MarkChanged();

    // Paints the whole picture red or green after one number of the material, so the colour on the
    // screen tells which number has arrived.
    RegisterShader("red", {.pixels = [](Bitmap& picture, const Material& material) {
                       std::ranges::fill(picture.pixels(),
                                         material.Number("_Rate") > 0 ? 0xFFFF0000 : 0xFF00FF00);
                   }});
    float rate = 0;
    // It is called anew for each drawing: the rate is held by reference, and raising it to 1
    // changes the colour without a word to the widget.
    widget->SetRenderCallback([&](Material& material) {
        material.SetShader("red");
        material.SetNumber("_Rate", rate);
    });
    EXPECT_EQ(DrawnAt({100, 0}), (Color{0, 1, 0}));
    rate = 1;
    EXPECT_EQ(DrawnAt({100, 0}), (Color{1, 0, 0}));
    EXPECT_EQ(fills, 2);
}

// A square of one colour, drawn by another thread as soon as it may.
class LatePicture : public Picture {
public:
    explicit LatePicture(std::uint32_t pixel) : pixel_(pixel) {}

    Rect bounds() const override { return {0, 0, 100, 100}; }
    // Does the same work at once, so it blocks its caller until the promise is kept.
    Bitmap Draw(float scale) const override { return DrawBehind(scale)(); }
    // A promise gives out its future once and throws at a second request, so a picture can be
    // drawn only one time, by this or by Draw.
    std::function<Bitmap()> DrawBehind(float scale) const override {
        // The work takes copies of all it needs and does not touch the picture again from the
        // other thread. The future is shared because a std::function must be copyable.
        return [pixel = pixel_, size = PixelSize(bounds(), scale), may = may.get_future().share()] {
            may.wait();
            Bitmap bitmap(size.x, size.y);
            std::ranges::fill(bitmap.pixels(), pixel);
            return bitmap;
        };
    }

    // Taking the future changes the promise, while drawing is const, hence mutable. The test keeps
    // the promise when the drawing may finish.
    mutable std::promise<void> may;

private:
    std::uint32_t pixel_;
};

class InWindow : public WidgetWorld {
protected:
    struct Square : Widget {
        std::shared_ptr<const Picture> picture;
        // The picture is 100 wide and high and hangs from its upper left corner, so its middle is
        // that of the screen, where Shown looks.
        void Draw(Painter& painter) override { DrawWhole(painter, picture, {-50, 50}, WHITE); }
    };

    // The comma sets the variable before the window is opened, as SDL chooses its video driver
    // when it starts. The dummy driver needs no real screen.
    InWindow() : WidgetWorld((setenv("SDL_VIDEODRIVER", "dummy", 1), OpenWindow("test"))) {}

    // Unlike DrawnAt it counts the frame it has drawn and looks at the middle of whatever size the
    // window has.
    Color Shown() {
        screen_.Draw();
        clock_.CountDrawnFrame();
        const Bitmap picture = display_->renderer().Read();
        return picture.At(picture.width() / 2, picture.height() / 2);
    }
};

// Else a button that is pressed would be gone for a moment.
TEST_F(InWindow, AWidgetKeepsItsPictureUntilTheNextOneIsDrawn) {
    const Color red = Color::Rgb(0xFF0000), blue = Color::Rgb(0x0000FF);
    const auto first = std::make_shared<LatePicture>(0xFFFF0000),
               next = std::make_shared<LatePicture>(0xFF0000FF),
               last = std::make_shared<LatePicture>(0xFFFF0000);
    const auto square = Add("square", *root_)->AddComponent<Square>();
    square->picture = first;
    first->may.set_value();
    EXPECT_EQ(Shown(), red);
    square->picture = next;
    // The next picture cannot be finished yet, so three frames in a row have to show the old one.
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(Shown(), red);
    next->may.set_value();
    // The other thread finishes when it gets its turn, so frames are drawn until the colour
    // changes. The limit of 500 lets the test fail instead of hang.
    for (int frame = 0; frame < 500 && Shown() == red; ++frame) {
    }
    EXPECT_EQ(Shown(), blue);

    square->object().SetActive(false);
    // While it is switched off the widget falls out of use, so its blue picture must not return to
    // fill the gap before the last one is ready.
    for (int frame = 0; frame < 2; ++frame) EXPECT_EQ(Shown(), BLACK);
    square->object().SetActive(true);
    square->picture = last;
    EXPECT_EQ(Shown(), BLACK) << "what it has shown long ago";
    // Lets go of the drawing that may still wait, so that no thread is left blocked at the end.
    last->may.set_value();
}

}  // namespace
}  // namespace engine
