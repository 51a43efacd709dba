/*
 * Checks how many particles a system holds over time, which clock moves them and where they are
 * drawn. Make builds a system from YAML text; the tests then step frames or call Simulate by hand,
 * and the last one reads a pixel back from the screen.
 */
#include "TestWorld.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Screen.h"
#include "engine/ui/UICamera.h"

namespace engine {
namespace {

class ParticleTest : public TestWorld {
protected:
    // Particles on an active object "sparks" below `parent`.
    Ref<ParticleSystem> Make(const std::string& text, SceneObject* parent = nullptr) {
        const std::string file = "test.yaml";
        const TextNode node = ParseTextTree(text, file);
        // The text fills a template and the copy is what runs, so the template can go as soon as
        // it is copied.
        const auto source = world_.CreateTemplate("sparks");
        FieldReader(node, file, *source, *source)
            .Fill(*source->AddComponent("ParticleSystem"),
                  [](const Error& error) { ADD_FAILURE() << error.what(); });
        const auto copy = world_.Copy(*source, parent, World::Placing::UiChild);
        source->DestroyNow();
        return copy->GetComponent<ParticleSystem>();
    }
};

TEST_F(ParticleTest, CountsAndEndsWithoutDrawing) {
    const auto sparks = Make(
        "{ rate: 30, bursts: { 0: 5, 0.25: 2 }, duration: 0.5, loop: false, life: 0.2, destroysWhenDone: "
        "true }");
    Frame();
    // The burst at 0 gives 5 and the rate adds 1.
    EXPECT_EQ(sparks->count(), 6);
    Frames(9);
    EXPECT_EQ(sparks->count(), 8);  // the first have gone, the second burst has come
    Frames(5);
    // Playing ends with the duration, being alive with the last particle. destroysWhenDone waits
    // for the latter.
    EXPECT_FALSE(sparks->isPlaying());
    EXPECT_TRUE(sparks->isAlive());
    Frames(6);
    EXPECT_FALSE(sparks);
}

TEST_F(ParticleTest, FollowsGameTimeOrTheHand) {
    const auto rain = Make("{ rate: 30, life: 10, limit: 20 }");
    const auto below = Make("{ playsAtOnce: false, rate: 30, life: 10 }", &rain->object());
    rain->object().SetClock(SceneObject::ClockKind::Real);
    clock_.SetTimeScale(0);
    // At time scale 0 nothing is emitted, although the object itself is set to the real clock.
    Frames(5);
    EXPECT_EQ(rain->count(), 0);
    // Half a second at rate 30 makes 15. The next 5 seconds would add 150, but the limit stops at
    // 20.
    rain->Simulate(0.5);
    EXPECT_EQ(rain->count(), 15);
    EXPECT_EQ(below->count(), 0);
    rain->Simulate(5);
    EXPECT_EQ(rain->count(), 20);

    // Play reaches the system below too, as Clear does at the end.
    rain->Play();
    EXPECT_TRUE(below->isPlaying());
    below->SetEmission(false);
    below->Simulate(1);
    EXPECT_EQ(below->count(), 0);
    below->Emit(3);
    // Stop leaves flying particles alone: 6.5 of their 10 seconds have passed at most.
    rain->Stop();
    rain->Simulate(1);
    EXPECT_EQ(rain->count(), 20);
    rain->Clear();
    EXPECT_FALSE(rain->isAlive() || below->isAlive());
}

TEST_F(ParticleTest, AreDrawnWhereTheyFly) {
    const auto display = ScriptedDisplay();
    Screen screen(*display);
    const auto root = world_.Create("UI Root");
    root->AddComponent<UIRoot>();
    const auto camera = world_.Create("Camera", root.get())->AddComponent<UICamera>();
    // Speed 0 keeps the particle where it was born, and life 10 puts Frame(5) halfway through the
    // fade.
    const auto star = Make(
        "{ glyph: ⭐, inWorld: true, bursts: { 0: 1 }, loop: false, life: 10, speed: 0, size: 100, "
        "tintOverLife: [ffffff, ffffff00] }",
        root.get());
    star->object().SetPosition({200, 100, 0});
    const auto drawn = [&] {
        screen.Draw();
        return display->renderer().Read().At(840, 380);
    };
    Frame();
    EXPECT_GT(drawn().r, 0.9F);
    EXPECT_LT(drawn().b, 0.4F);
    star->object().SetPosition({0, 0, 0});
    Frame(5);
    EXPECT_NEAR(drawn().r, 0.48F, 0.03F);  // it has stayed behind, half faded
}

}  // namespace
}  // namespace engine
