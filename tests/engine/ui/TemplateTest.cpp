// Widgets as templates describe them.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "WidgetWorld.h"
#include "engine/Templates.h"
#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

// Every test has a folder of its own with a copy of the atlases, where it can write templates
// without touching the sources.
class WidgetTemplates : public WidgetWorld {
protected:
    WidgetTemplates() {
        std::filesystem::copy(SOURCE_ROOT "/assets/Atlas", folder_.path() / "Atlas",
                              std::filesystem::copy_options::recursive);
    }
    // Each call overwrites the same file and reads it through new Templates, so nothing of the
    // text before can be left over. The stream is a temporary and is closed at the end of its
    // statement, which puts the whole text on the disk before it is read.
    Ref<SceneObject> Make(const std::string& text, SceneObject* parent = nullptr) {
        std::ofstream(folder_.path() / "screen.yaml") << text;
        Templates templates(folder_.path());
        return templates.Create("screen.prefab", parent);
    }

    TemporaryFolder folder_;
};

// The examples in the handbook, which show every kind of widget, work as it says.
TEST_F(WidgetTemplates, TheHandbookIsRight) {
    std::stringstream page;
    page << std::ifstream(SOURCE_ROOT "/docs/widgets.md").rdbuf();
    const std::string text = page.str(), fence = "```yaml\n";
    std::vector<Ref<SceneObject>> examples;
    // The examples bring their own screen, so the one of the fixture, with its camera, has to go
    // before they are made.
    root_->DestroyNow();
    // Each round skips the opening fence and takes the text up to the closing one. The search then
    // goes on inside the example. The closing fence cannot be taken for a new beginning, as "yaml"
    // does not follow it.
    for (std::size_t at = text.find(fence); at != std::string::npos; at = text.find(fence, at)) {
        at += fence.size();
        examples.push_back(Make(text.substr(at, text.find("```", at) - at)));
        ASSERT_TRUE(examples.back());
    }
    // Another example in the handbook has to be counted here, and the code below relies on the
    // first being the screen.
    ASSERT_EQ(examples.size(), 2U);
    const Ref<SceneObject> screen = examples[0];
    Frame();
    screen_.Draw();
    // Leaves a picture in the temporary folder for people to look at; nothing is compared with it.
    display_->renderer().Read().WritePng(std::filesystem::path(testing::TempDir()) / "widgets.png");
    // A world unit is half the height of the screen, 480 points, so the clock stands at 1.125
    // units.
    EXPECT_EQ(screen->FindBelow("clock")->worldPosition().x * 480, 540);

    const auto list = screen->FindBelow("list")->GetComponent<ScrollView>();
    EXPECT_NEAR(list->verticalBar()->shown(), 0.75, 0.001);
    // Presses where the input itself finds the object free, not simply at its middle. When nothing
    // is free, the assertion leaves only this lambda, and its message names the obstacle.
    const auto tap = [&](const std::string& name) {
        const auto reach = screen_.input().FindReach(*screen->FindBelow(name));
        ASSERT_TRUE(reach.point) << reach.obstacle;
        screen_.input().Handle(
            {.kind = PlatformEvent::Kind::PointerDown, .pointer = 0, .position = *reach.point});
        screen_.input().Handle(
            {.kind = PlatformEvent::Kind::PointerUp, .pointer = 0, .position = *reach.point});
    };
    const Vec3 start = list->object().position();
    list->Drag({0, 30});
    EXPECT_NE(list->object().position(), start);
    // Only this tap comes between the two looks, so it is the button that brings the list back to
    // where the drag began.
    tap("ok");
    EXPECT_EQ(list->object().position(), start);

    // Text events name no receiver. The tap selects the field that is to get them.
    tap("playerName");
    const auto input = screen->FindBelow("playerName")->GetComponent<TextInput>();
    screen_.input().Handle({.kind = PlatformEvent::Kind::Text, .text = "Zoë"});
    EXPECT_EQ(input->text(), "Zoë");
}

TEST_F(WidgetTemplates, WiderScreensMoveWhatIsAnchored) {
    // Half of 1280 is 640, so the right edge less 60 gives 580, and half of the way to the left
    // edge, -320, less 130 gives -450. With 1700 the same sums are 850 - 60 = 790 and -425 - 130 =
    // -555.
    const auto edges = [&](float width) {
        const auto display = ScriptedDisplay({width, Display::HEIGHT});
        // Make is not told of any screen, so the one with the wanted width must already stand when
        // the template is made. No frame passes before the places are read: anchors have to work
        // at once.
        const Screen screen(*display);
        const auto root = Make(R"(
children:
  - { name: edge, components: [ Anchor: { side: Right, offset: [-60, 438] } ] }
  - { name: between, components: [ Anchor: { side: Left, reach: 0.5, offset: [-130, 0] } ] })",
                               root_.get());
        return std::pair{Vec2(root->child(0)->position()), Vec2(root->child(1)->position())};
    };
    EXPECT_EQ(edges(1280), std::pair(Vec2(580, 438), Vec2(-450, 0)));
    EXPECT_EQ(edges(1700), std::pair(Vec2(790, 438), Vec2(-555, 0)));
}

TEST_F(WidgetTemplates, CopiesKeepWrittenCallbacksOnly) {
    const auto screen = Make(R"(
children:
  - name: button
    components: [ Widget: { size: [50, 50] }, BoxCollider, ClickButton: { onClick: grid.Reposition } ]
    children: [ { name: icon, components: [ Sprite: { atlas: Common, sprite: close, alpha: 0.5 } ] } ]
  - name: grid
    components: [ Grid: { cellSize: [10, 10] } ]
    children: [ { name: cell, at: [77, 0] } ]
)",
                             root_.get());
    ASSERT_TRUE(screen);
    std::int32_t added = 0;
    // This callback is added in code and not written in the template, so the copy must come
    // without it.
    screen->FindPath("button")->GetComponent<ClickButton>()->onClick().Add([&] { ++added; });
    const auto copy = world_.Copy(*screen, root_.get());
    Frame();
    const auto cell = copy->FindPath("grid/cell"), other = screen->FindPath("grid/cell");
    // Both cells are pushed away from their places after the frame, so that any order found later
    // is the work of the click.
    cell->SetPosition({77, 0, 0});
    other->SetPosition({77, 0, 0});
    // The copied button has to arrange the grid of its own copy. Its cell goes to 5, the middle of
    // a cell 10 wide, while the original stays at 77.
    copy->FindPath("button")->GetComponent<ClickButton>()->OnClick();
    EXPECT_EQ(cell->position().x, 5);
    EXPECT_EQ(other->position().x, 77);
    EXPECT_EQ(added, 0);
    const auto icon = copy->FindPath("button/icon")->GetComponent<Sprite>();
    EXPECT_EQ(icon->alpha(), 0.5);
    EXPECT_EQ(icon->atlas(), screen->FindPath("button/icon")->GetComponent<Sprite>()->atlas());
}

TEST_F(WidgetTemplates, SpritesShowWhatTheirAtlasHas) {
    // It is not named again, but gives the atlases below their folder, so it has to live as long
    // as they are loaded.
    Templates templates(folder_.path());
    const auto sprite = Add("sprite", *root_)->AddComponent<Sprite>();
    sprite->SetSprite("panel_red");
    EXPECT_EQ(DrawnAt({0, 0}), BLACK);  // it has no atlas yet
    Ref<Atlas> loaded;
    // The target is a parameter and not a capture: a coroutine keeps its parameters, while
    // captures would go with the lambda. The variable behind the reference must still outlive the
    // task.
    const auto load = [](Ref<Atlas>& loaded) -> Task<void> {
        loaded = co_await Atlas::LoadAsync("Atlas/Common.prefab");
    };
    const auto loading = load(loaded);
    EXPECT_FALSE(loaded);  // never inside the call
    Frame();
    ASSERT_TRUE(loaded);
    // The short name and the whole path lead to one and the same atlas, which is not loaded twice.
    EXPECT_EQ(loaded, Atlas::Load("Common"));
    sprite->SetAtlas(loaded);
    sprite->SetNativeSize();
    EXPECT_EQ(sprite->size(), Vec2(96, 104));
    EXPECT_GT(DrawnAt({0, 0}).r, 0.3);

    sprite->SetKind(SpriteKind::Filled);
    // The sprite is 96 wide, so half of it is x from -48 to 0: -20 is painted and 20 is empty.
    sprite->SetFill(0.5);
    EXPECT_GT(DrawnAt({-20, 0}).r, 0.3);
    EXPECT_EQ(DrawnAt({20, 0}), BLACK);
    // Flipping turns the picture but not the filling. If it turned both, the new direction would
    // be undone and the left half would stay painted.
    sprite->SetFlip(true, false);
    sprite->SetDirection(FillDirection::RightToLeft);
    EXPECT_EQ(DrawnAt({-20, 0}), BLACK);
    EXPECT_GT(DrawnAt({20, 0}).r, 0.3);

    // The sprite still holds the same atlas, whose content is now another, and must stop showing a
    // picture that is no longer in it.
    loaded->ReplaceBy(*Atlas::Load("Symbols"));  // which has no such sprite
    EXPECT_EQ(DrawnAt({20, 0}), BLACK);
}

// One that gets another look for a moment hardly changes, whichever look comes next.
TEST_F(WidgetTemplates, SpritesFadeFromOneLookToAnother) {
    Templates templates(folder_.path());
    const auto sprite = Add("sprite", *root_)->AddComponent<Sprite>();
    sprite->SetAtlas(Atlas::Load("Common"));
    // The size is set anew with each look, since it belongs to the sprite shown and not to the
    // widget.
    const auto show = [&](const char* name) {
        sprite->SetSprite(name);
        sprite->SetNativeSize();
        return DrawnAt({0, 0});
    };
    // One round goes back to the look it came from, the other on to a third.
    for (const char* const next : {"panel_red", "panel_dark"}) {
        const float red = show("panel_red").r;
        sprite->FadeTo("panel_green");
        Frames(2);
        EXPECT_NEAR(DrawnAt({0, 0}).r, red, 0.1 * red) << next;
        // The fade is cut short after two frames. Starting the next one must not jump, so the red
        // may be off by a tenth at most.
        sprite->FadeTo(next);
        EXPECT_NEAR(DrawnAt({0, 0}).r, red, 0.1 * red) << next;
        Frames(10);
        EXPECT_EQ(DrawnAt({0, 0}), show(next));
    }

    // What is half faded stays so: the two looks do not add up.
    const auto light = [&] {
        // Adds the channels up, so that looks of different colours can be compared by their
        // brightness over black.
        const Color color = DrawnAt({0, 0});
        return color.r + color.g + color.b;
    };
    sprite->SetAlpha(0.5);
    show("panel_green");
    const float green = light();
    show("panel_red");
    const float red = light();
    sprite->FadeTo("panel_green");
    // The frame passes at the end of each round, so the first look falls on the very moment the
    // fade begins. Brightness has to stay between that of the two looks, with 7 percent to spare;
    // two half faded looks laid over each other would exceed it.
    for (int i = 0; i < 10; ++i, Frame()) {
        EXPECT_GT(light(), 0.93 * std::min(red, green)) << i;
        EXPECT_LT(light(), 1.07 * std::max(red, green)) << i;
    }
}

}  // namespace
}  // namespace engine
