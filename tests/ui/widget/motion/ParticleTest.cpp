// Particles between the panels of windows, and widgets that break into pieces.
#include "engine/art/Renderer.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Material.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TextureWidget.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/motion/ParticleClose.h"
#include "ui/widget/motion/ParticleEffectManager.h"
#include "ui/widget/pictures/SimpleCollapseEffectController.h"
#include "ui/widget/pictures/UIWidgetTessellator.h"

namespace Kd521 {
namespace {

using testing::ElementsAre;

// Checks two kinds of effect: particles that a window places among its panels, and a widget cut
// into cells that a blast throws apart. Both halves build their objects from YAML text, step the
// frames by hand and compare orders, counts, values or pixels. The effect and the manager's
// dictionary are there before any test spawns from them. In the second half the tessellator makes
// the cells, while the controller counts the seconds and hands them to the material with which the
// pieces are drawn.
class WindowParticles : public WidgetTest {
protected:
    WindowParticles() {
        // The root emits 100 sparks a second, so its count tells how much time has passed for it.
        // The child stands for a part that keeps order 50 whatever the window has.
        Write("Sparks.yaml", R"(
components: [ ParticleSystem: { rate: 100, glyph: "*" }, UnpauseParticleSystem ]
children: [ { name: more, components: [ ParticleSystem, ParticleLayerEnforcer: { TargetSortingOrder: 50 } ] } ]
)");
        Make(
            "components: [ ParticleEffectManager: { ParticleEffectSetting: { particlePairDictionary: { "
            "TwinkleWindow: Sparks.prefab } } } ]");
    }
    static std::vector<std::int32_t> Orders(const ObjectRef& below) {
        std::vector<std::int32_t> orders;
        for (const auto& system : below->GetComponentsInChildren<ParticleSystem>())
            orders.push_back(system->sortingOrder());
        return orders;
    }
};

TEST_F(WindowParticles, GoWithTheWindowsOrder) {
    // The last two entries must add nothing: Fireworks001 has no effect in the dictionary, and the
    // other names no parent.
    const auto panel = MakeWith<Panel>(R"(
components:
  - Panel: { sortingOrder: 120 }
  - UIWindowParticleSpawner:
      PairList:
        - { ParentObject: front, ParticleEffectType: TwinkleWindow, IsForeground: true, LocalPosition: [5, 6] }
        - { ParentObject: back, ParticleEffectType: TwinkleWindow }
        - { ParentObject: back, ParticleEffectType: Fireworks001 }
        - { ParticleEffectType: TwinkleWindow }
children: [ { name: front }, { name: back } ]
)");
    Frames(2);
    const ObjectRef front = panel->object().FindBelow("front"), back = panel->object().FindBelow("back");
    // The foreground effect stands 2 above the panel's 120, the other one at 120 itself.
    EXPECT_THAT(Orders(front), ElementsAre(122, 50));
    EXPECT_THAT(Orders(back), ElementsAre(120, 50));
    EXPECT_EQ(Vec2(front->child(0)->position()), Vec2(5, 6));
    EXPECT_EQ(front->GetComponentInChildren<ParticleSystem>()->sortingLayer(), "window");
    panel->SetSortingOrder(130);
    Frames(3);
    // The new order brings a second effect at 130 + 2, while the one made at 122 is still there.
    EXPECT_THAT(Orders(front), ElementsAre(122, 50, 132, 50));
}

TEST_F(WindowParticles, FlyInRealTimeUnlessToldOtherwise) {
    const auto create = [&](bool ignoreTimeScale, bool destroyAfterPlay) {
        return ParticleEffectManager::instance()->CreateParticleForWidget(
            ParticleType::TwinkleWindow, root_, 1, Vec3(0), "window", ignoreTimeScale, destroyAfterPlay);
    };
    const auto count = [](const ObjectRef& effect) {
        return effect->GetComponent<ParticleSystem>()->count();
    };
    const ObjectRef real = create(true, false), game = create(false, false), once = create(true, true);
    Frame(0);
    clock_.SetTimeScale(0.5);
    // 0.4 real seconds make 40 sparks. At half speed the scaled effect has lived for 0.2 seconds
    // and made 20.
    Frames(4, 0.1);
    EXPECT_NEAR(count(real), 40, 1);
    EXPECT_NEAR(count(game), 20, 1);
    ParticleClose::ParticleOpenOrClose(game, false);
    Frame(0.1);
    // Closing stops new sparks but leaves those in flight; running on, it would have made 5 more.
    EXPECT_NEAR(count(game), 20, 1);
    Frames(20, 0.1);
    EXPECT_FALSE(once);  // one second of sparks, and one until they are gone
    EXPECT_TRUE(real);
}

// ---- Collapse

TEST(Collapse, DividesAWidgetIntoEqualCells) {
    const auto grid = Ref(NewObject<UIWidgetGridTessellatorForSimpleCollapseEffect>());
    // The corners go bottom left, top left, top right, bottom right. The uvs below have their 0 at
    // the top.
    const std::vector<Vec3> square{{0, 0, 0}, {0, 30, 0}, {60, 30, 0}, {60, 0, 0}};
    const struct {
        std::int32_t level;
        std::size_t corners;
    } rows[] = {{1, 4}, {3, 36}, {0, 0}};
    for (const auto& row : rows) {
        // A level of n gives n * n cells with four corners each: 3 makes 9 cells and 36 corners, 0
        // leaves nothing to draw.
        grid->set_DivLevel(row.level);
        std::vector<Vec3> verts = square;
        std::vector<Vec2> uvs{{0, 1}, {0, 0}, {1, 0}, {1, 1}};
        std::vector<Color> cols(4, BLACK);
        TextureWidget widget;
        grid->Tessellate(widget, 0, verts, uvs, cols);
        EXPECT_EQ(verts.size(), row.corners);
        EXPECT_EQ(cols, std::vector(row.corners, WHITE));
        if (row.level == 1) EXPECT_EQ(verts, square);
        if (row.level != 3) continue;
        EXPECT_EQ(verts[4], Vec3(20, 0, 0));  // rows from the bottom, each from the left
        // Corner 14 is the top right one of cell 3 (3 * 4 + 2), the first cell of the second row.
        // Its height of 20 out of 30 gives a v of 1 - 2/3.
        EXPECT_EQ(verts[14], Vec3(20, 20, 0));
        EXPECT_NEAR(uvs[14].y, 1 / 3.F, 1e-6);
    }
}

class CollapseTest : public WidgetTest {
protected:
    Ref<SimpleCollapseEffectController> MakeController(const std::string& fields) {
        return MakeWith<SimpleCollapseEffectController>(
            "at: [240, -120]\ncomponents: [ SimpleCollapseEffectController: {" + fields + "} ]");
    }
    static float Number(SimpleCollapseEffectController& controller, const char* name) {
        Material material;
        controller.OnRender(material);
        return material.Number(name);
    }
};

TEST_F(CollapseTest, TheClockRunsBothWays) {
    // With a duration, forward time stops at startTime + duration (0.5 + 3 = 3.5) and reverse time
    // at startTime - duration (3 - 2 = 1), while a loop falls back to 0 on reaching 3. Time begins
    // at elapsedTime, not at startTime, so the reverse row without one is at 1 from the first
    // frame.
    const struct {
        const char* fields;
        std::vector<float> seconds;
    } rows[] = {
        {"", {1, 2, 3, 4}},
        {"timeScale: 2", {2, 4, 6, 8}},
        {"ignoreSceneTimeScale: false, timeScale: 2", {0, 0, 0, 0}},
        {"useDuration: true, duration: 3, startTime: 0.5", {1, 2, 3, 3.5F}},
        {"useDuration: true, duration: 3, enableLoop: true", {1, 2, 0, 1}},
        {"useDuration: true, duration: 2, startTime: 3, elapsedTime: 3, reversePlay: true", {2, 1, 1, 1}},
        {"useDuration: true, duration: 2, startTime: 3, reversePlay: true", {1, 1, 1, 1}},
        {"autoPlay: false", {0, 0, 0, 0}},
    };
    // With the game stopped, a controller moves only if it ignores the scene's time scale, as it
    // does by default.
    clock_.SetTimeScale(0);
    for (const auto& row : rows) {
        const auto controller = MakeController(row.fields);
        std::vector<float> seen;
        for (int i = 0; i < 4; ++i) {
            Frame(1);
            seen.push_back(Number(*controller, "_ElapsedTime"));
        }
        EXPECT_EQ(seen, row.seconds) << row.fields;
        controller->RestartAutoPlay();
        // A restart goes to 0 at once, in reverse play too, without waiting for a frame.
        EXPECT_EQ(Number(*controller, "_ElapsedTime"), 0);
    }
}

TEST_F(CollapseTest, TheMaterialGetsEachValue) {
    const auto controller =
        MakeController("zWrite: false, particleSpeedMin: 7, particleGravityMax: [1, 2, 3, 4]");
    Material material;
    controller->OnRender(material);
    const Vec4 center = material.Vector("_BlastCenter");
    EXPECT_NEAR(center.x, 240, 0.01);
    EXPECT_NEAR(center.y, -120, 0.01);
    EXPECT_EQ(material.Vector("_BlastAxis"), Vec4(0, 1, 0, 0));
    EXPECT_EQ(material.Number("_ZWrite", 5), 0);
    EXPECT_EQ(material.Number("_BlendDst"), 10);
    EXPECT_EQ(material.Number("_ParticleSpeedMin"), 7);
    EXPECT_EQ(material.Vector("_ParticleGravityMax"), Vec4(1, 2, 3, 4));
    EXPECT_EQ(material.Number("_DeleteParticleOnOverMaxTransLengthByBlast"), 1);
}

TEST_F(CollapseTest, PiecesFlyAwayFromTheBlast) {
    const ObjectRef widget = Make(R"(
components:
  - Sprite: { atlas: Common, sprite: panel_yellow, size: [100, 100] }
  - UIWidgetGridTessellatorForSimpleCollapseEffect: { widget: ., divLevel: 10 }
  - UIWidgetMaterialBridge: { widget: ., props: blast }
children:
  - name: blast
    components:
      - SimpleCollapseEffectController: { blastExpandSpeed: 1000, particleSpeedMin: 200, particleSpeedMax: 200, useDuration: true, duration: 1 }
)");
    // Each call draws the screen anew and looks at the red part of one pixel, which is high where
    // the yellow sprite is.
    const auto drawn = [&](Vec2 point) {
        game_.screen().Draw();
        return game_.screen()
                   .display()
                   .renderer()
                   .Read()
                   .At(static_cast<std::int32_t>(OnCanvas(point).x),
                       static_cast<std::int32_t>(OnCanvas(point).y))
                   .r > 0.5F;
    };
    EXPECT_TRUE(drawn({7, 7}));
    EXPECT_FALSE(drawn({7, 150}));
    Frame(1);
    EXPECT_FALSE(drawn({7, 7}));
    // It then flies for the other 0.955 seconds at 200 a second, about 191 units straight away
    // from the centre: 5 + 21 = 26 and 45 + 190 = 235.
    EXPECT_TRUE(drawn({26, 235}));  // the piece that was at 5, 45 and was hit after 0.045 seconds
    // Both components hang a callback on the widget and have to take it off when they are
    // disabled, or the widget would go on calling them.
    widget->GetComponent<UIWidgetMaterialBridge>()->SetEnabled(false);
    widget->GetComponent<UIWidgetTessellatorBase>()->SetEnabled(false);
    EXPECT_FALSE(widget->GetComponent<Widget>()->fillCallback());
    EXPECT_FALSE(widget->GetComponent<Widget>()->renderCallback());
}

}  // namespace
}  // namespace Kd521
