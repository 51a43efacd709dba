/*
 * Tests the animator with small YAML files that are written to a temporary folder, loaded and then
 * played frame by frame. The operation Hear, the Listener behaviour and callbacks append to the
 * global `heard`; Heard() hands that list out and empties it, so an expectation covers what came
 * since the one before. The counts of frames rest on a frame of 1/30 s: six frames take a clip of
 * 0.1 s to a normalized time of 2. The last fixture loads the animator files of the assets
 * instead.
 */
#include <fstream>
#include <future>

#include "TemporaryFolder.h"
#include "TestWorld.h"
#include "engine/Templates.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/TextureCache.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

using Texts = std::vector<std::string>;

// Writes down what animators tell.
Texts heard;
// std::exchange leaves an empty list behind. A test that skips a call finds the older notices in
// its next expectation.
Texts Heard() {
    return std::exchange(heard, {});
}

// Puts the name of the object before the text, so `Hear up` on a coin becomes "coin up". Die
// destroys its caller at once, in the middle of the animator's notices, to show that the animator
// can bear that.
REGISTER_OPERATION(Hear, [](SceneObject& caller, const std::string& text) {
    heard.push_back(caller.name() + " " + text);
})
REGISTER_OPERATION(Die, [](SceneObject& caller, const std::string&) { caller.DestroyNow(); })

class Listener : public StateBehaviour {
public:
    // Filled from the YAML, and tells several listeners apart in `heard`.
    std::string title;
    void OnStateEnter(Animator& animator) override { heard.push_back(title + " enters " + animator.state()); }
    void OnStateExit(Animator&) override { heard.push_back(title + " leaves"); }
    TEMPLATE_FIELDS(Listener, title)
};
REGISTER_COMPONENT(Listener)

class Steered : public Component {
public:
    // Fields of five types for curves to write to; TEMPLATE_FIELDS makes them reachable by name,
    // as in Steered.size.
    std::string text;
    std::int32_t count = 0;
    float size = 0;
    Color tint;
    bool on = false;
    // Not a template field. A test sets it by hand to close a ring of references with the
    // animator.
    Ref<Animator> steering;
    TEMPLATE_FIELDS(Steered, text, count, size, tint, on)
};
REGISTER_COMPONENT(Steered)

class AnimatorTest : public TestWorld {
protected:
    // `heard` is global and would otherwise carry notices over from the test before.
    void SetUp() override { heard.clear(); }

    void Write(const std::string& name, const std::string& text) {
        const auto path = folder_.path() / name;
        std::filesystem::create_directories(path.parent_path());
        // Replaces a file of the same name. The stream is a temporary that closes at the end of
        // the statement, so the text is on the disk before anybody loads it.
        std::ofstream(path) << text;
    }

    // An active object "coin" with an animator.
    Ref<Animator> Make(const std::string& text) {
        // The counter gives each call its own file, so a second animator in a test does not
        // overwrite the first one's.
        const std::string name = "Test" + std::to_string(++made_);
        Write("Animator/" + name + ".yaml", text);
        const auto animator = world_.Create("coin")->AddComponent<Animator>();
        animator->SetController(name);
        return animator;
    }

    // Has to stand before templates_, which reads its path while the members are initialised in
    // this order.
    TemporaryFolder folder_;
    Templates templates_{folder_.path()};
    int made_ = 0;
};

// `then` leads from open to stay without any help, stay waits for `out`, and close tells its event
// halfway and removes the window at its exit.
constexpr const char* WINDOW = R"(
parameters: { trigger: [in], bool: [out, shine], int: [level] }
states:
  open:  { clip: { length: 0.3, scale: [0.8, 1] }, then: stay }
  stay:  { on: { out: close } }
  close: { clip: { name: window_out, length: 0.2, alpha: [1, 0], events: { 0.1: Hear SE_CLOSE } }, then: end, exit: destroyWindow }
)";

TEST_F(AnimatorTest, WindowOpensStaysAndGoes) {
    Write("Animator/Window.yaml", WINDOW);
    Write("Message/Toss.yaml",
          "tag: uiBase\nchildren:\n  - name: board\n    components: [Widget, Animator: { controller: Window "
          "}]");
    // The file was written as Toss.yaml and is asked for as Toss.prefab.
    const auto source = templates_.Load("Message/Toss.prefab");
    EXPECT_EQ(source->GetComponentInChildren<Animator>(true)->ClipLength("window_out"), 0.2);

    const auto window = world_.Copy(*source);
    const auto board = window->FindPath("board");
    const auto animator = board->GetComponent<Animator>();
    EXPECT_EQ(animator->state(), "open");
    EXPECT_EQ(animator->length(), 0.3);
    EXPECT_FLOAT_EQ(board->scale().x, 0.8F);  // before anything is drawn
    // Eight frames are 0.267 s, just short of the 0.3 s of open; the ninth gets there and changes
    // the state.
    Frames(8);
    EXPECT_EQ(animator->state(), "open");
    Frame();
    EXPECT_EQ(animator->state(), "stay");
    // A state without a clip counts as being at its end.
    EXPECT_EQ(animator->normalizedTime(), 1);
    EXPECT_FLOAT_EQ(board->scale().x, 1);
    Frames(100);

    // SetTrigger also works on a bool, and a name that no parameter has, as in the next line, does
    // no harm.
    animator->SetTrigger("out");  // a bool
    animator->SetBool("nobody", true);
    // The first frame enters close and three more make 0.1 s, half of the clip: alpha is 0.5 and
    // the event has been told.
    Frames(4);
    EXPECT_EQ(animator->state(), "close");
    EXPECT_NEAR(board->GetComponent<Widget>()->alpha(), 0.5F, 1e-4);
    EXPECT_EQ(Heard(), Texts{"board SE_CLOSE"});
    // These bring the clip to 0.2 s, where the exit of close destroys the window and empties the
    // reference to it.
    Frames(3);
    EXPECT_FALSE(window);
}

TEST_F(AnimatorTest, ChangesStateOnceAStep) {
    const auto animator = Make(R"(
parameters: { trigger: [go], bool: [on], float: [level] }
on: { on and level >= 2: d }
states:
  a: { then: b, enter: Hear a }
  b: { then: c }
  c: { on: { go: b, not on: a }, then: d }
  d: { clip: { length: 1 }, on: { go: { to: a, at: 0.5 } } }
)");
    // Most states here have no length, so their `then` holds at once. Still, a frame may move on
    // by one state and no further.
    const auto next = [&] {
        Frame();
        return animator->state();
    };
    EXPECT_EQ(next(), "a");
    EXPECT_EQ(next(), "b");
    animator->SetTrigger("go");  // stays set until somebody uses it
    EXPECT_EQ(next(), "c");
    // In c, `go`, `not on` and `then` all hold. The first condition wins, and it uses the trigger
    // up, so the next visit to c goes to a.
    EXPECT_EQ(next(), "b");
    EXPECT_EQ(next(), "c");
    EXPECT_EQ(next(), "a");
    animator->SetBool("on", true);
    EXPECT_EQ(next(), "b");
    animator->SetFloat("level", 2);
    // The `on` outside the states applies in each of them and goes before b's own `then`. With
    // level still at 0, the step before did not take it.
    EXPECT_EQ(next(), "d");
    animator->SetBool("go", true);  // a trigger
    // `at: 0.5` holds the trigger back until half of the clip: 14 frames are 0.467 s, the 15th
    // makes 0.5.
    Frames(14);
    EXPECT_EQ(animator->state(), "d");
    EXPECT_EQ(next(), "a");
    EXPECT_EQ(animator->Number("go"), 0);
}

TEST_F(AnimatorTest, NoticesComeAtTheStep) {
    const auto animator = Make(R"(
clips:
  toss: { length: 0.1, events: { 0: Hear up, 0.1: [Landed, Hear down] } }
states:
  first: { clip: toss, exit: Hear gone, behaviours: [ Listener: { title: one } ] }
  round: { clip: toss, loop: true, behaviours: [ Listener: { title: two } ] }
)");
    // Nothing is told when the controller is set, so callbacks added now still hear of the first
    // state.
    animator->OnEnter("first").Add([] { heard.push_back("entered"); });
    animator->OnEnter("round").AddOnce([] { heard.push_back("round once"); });
    animator->OnEvent("Landed").Add([] { heard.push_back("landed"); });
    EXPECT_EQ(Heard(), Texts{});
    Frame();
    // The order within a step: behaviours of the state, then OnEnter, then events at time 0.
    EXPECT_EQ(Heard(), (Texts{"one enters first", "entered", "coin up"}));
    Frames(5);
    EXPECT_EQ(Heard(), (Texts{"landed", "coin down"}));
    // Without `loop` the time runs on past the end, but the events are not told again.
    EXPECT_NEAR(animator->normalizedTime(), 2, 1e-4);

    animator->Play("round", 0, 0.5);
    // The later Play replaces the earlier one, including its start at half. Both the leaving and
    // the entering are told at the next step, once.
    animator->Play("round");
    EXPECT_EQ(animator->state(), "round");
    EXPECT_EQ(animator->normalizedTime(), 0);
    Frame();
    EXPECT_EQ(Heard(), (Texts{"one leaves", "coin gone", "two enters round", "round once", "coin up"}));
    Frames(5);
    // Together with the frame before this is 0.2 s, two rounds of 0.1. Each end tells its events
    // and then those at the start of the next round.
    EXPECT_EQ(Heard(), (Texts{"landed", "coin down", "coin up", "landed", "coin down", "coin up"}));
    EXPECT_NEAR(animator->normalizedTime(), 2, 1e-4);
    Frame(10);  // a long frame tells each event once
    EXPECT_EQ(Heard(), (Texts{"landed", "coin down", "coin up"}));
    EXPECT_FALSE(animator->Play("nobody"));
}

// The change falls inside a frame, and the events at 0 and 0.01 lie closer together than one
// frame. Neither may be skipped, and their order has to stay.
TEST_F(AnimatorTest, TellsWhatHappensAtTheStartOfTheNextState) {
    Make(R"(
states:
  duck: { clip: { length: 0.05 }, then: open }
  open: { clip: { length: 1, events: { 0: Hear sparks, 0.01: Hear sound } } }
)");
    Frames(3);  // the last one reaches beyond both
    EXPECT_EQ(Heard(), (Texts{"coin sparks", "coin sound"}));
}

TEST_F(AnimatorTest, NoticesMayEndItsObjectOrPlayOn) {
    constexpr const char* TEXT = R"(
states:
  a: { enter: Hear a, then: b, exit: [Die, Hear still] }
  b: { enter: Hear b }
)";
    const auto dying = Make(TEXT);
    Frames(3);
    EXPECT_FALSE(dying);
    // The operations after Die still run, but b is not entered any more, so there is no "coin b".
    EXPECT_EQ(Heard(), (Texts{"coin a", "coin still"}));

    const auto restless = Make(
        "states:\n  a: { enter: Hear a }\n  b: { enter: Hear b, exit: Hear left }\n  c: { enter: Hear c }");
    // Play from within a notice waits for the next step; otherwise both states would be heard in
    // one frame.
    restless->OnEnter("a").Add([=] { restless->Play("b"); });
    restless->OnExit("b").Add([=] { restless->object().SetActive(false); });
    Frame();
    EXPECT_EQ(Heard(), Texts{"coin a"});
    Frame();
    EXPECT_EQ(Heard(), Texts{"coin b"});
    restless->Play("c");
    Frames(2);
    // The callback switches the object off between leaving b and entering c, so c is not heard.
    EXPECT_EQ(Heard(), Texts{"coin left"});
    restless->object().SetActive(true);
    Frame();
    // Switched on again, it begins at its first state and has forgotten the way to c.
    EXPECT_EQ(Heard(), Texts{"coin a"});
}

TEST_F(AnimatorTest, ClockDisablingAndSwitchingOff) {
    constexpr const char* TEXT = R"(
parameters: { bool: [on] }
states:
  in:   { clip: { length: 0.2, at: [[0, 0], [60, 0]] }, then: out }
  out:  { clip: { length: 0.2, at: [[60, 0], [0, 0]] }, speed: 0.5 }
)";
    const auto game = Make(TEXT);
    const auto real = Make(TEXT);
    const auto x = [](const Ref<Animator>& animator) { return std::lround(animator->object().position().x); };
    real->object().SetClock(SceneObject::ClockKind::Real);
    // Stops game time alone: after 0.1 s of 0.2 the animator on the real clock is halfway to 60,
    // the other has not moved.
    clock_.SetTimeScale(0);
    Frames(3);
    EXPECT_EQ(x(game), 0);
    EXPECT_EQ(x(real), 30);

    real->SetEnabled(false);
    Frames(3);
    real->object().SetPosition({7, 0, 0});
    real->SetEnabled(true);
    // Enabling alone writes nothing, so a position set meanwhile stays until the next step.
    EXPECT_EQ(x(real), 7);
    // Three frames finish `in`. The other six are 0.2 s of `out`, whose 0.2 s last 0.4 at half
    // speed, so x is on its way back at 30.
    Frames(9);
    EXPECT_EQ(real->state(), "out");
    EXPECT_EQ(x(real), 30);
    EXPECT_NEAR(real->length(), 0.4, 1e-9);

    // true has to come first: the round with false goes back to `in` and clears the parameters,
    // which leaves no place to keep.
    for (const bool keeps : {true, false}) {
        real->SetKeepsPlace(keeps);
        real->SetBool("on", true);
        real->object().SetActive(false);
        Frame();
        real->object().SetActive(true);
        EXPECT_EQ(real->state(), keeps ? "out" : "in");
        EXPECT_EQ(real->Number("on"), keeps);
        EXPECT_EQ(x(real), keeps ? 30 : 0);
    }
    real->object().SetActive(false);
    // Play on an inactive object is remembered and goes before the fresh start that
    // SetKeepsPlace(false) brings: half of `out` is 30.
    real->Play("out", 0, 0.5);
    real->object().SetActive(true);
    EXPECT_EQ(x(real), 30);
}

TEST_F(AnimatorTest, FlowsWaitForEventsAndEnds) {
    constexpr const char* TEXT = R"(
parameters: { trigger: [go] }
states:
  rest: { on: { go: toss } }
  toss: { clip: { length: 0.2, events: { 0.1: Landed } }, then: rest }
)";
    Texts got;
    // Coin and name are taken by value because the coroutine outlives the call. The captured
    // reference lives in the lambda itself, which therefore has to exist as long as any flow still
    // waits.
    const auto wait = [&got](Ref<Animator> coin, std::string what, bool event) -> Task<> {
        const bool came = event ? co_await coin->Event(what) : co_await coin->StateEnd(what);
        got.push_back(what + (came ? " came" : " never"));
    };
    const auto coin = Make(TEXT);
    wait(coin, "Landed", true);
    wait(coin, "toss", false);
    wait(coin, "rest", false);  // without length it is at its end at once
    Frames(3);
    EXPECT_EQ(std::exchange(got, {}), Texts{"rest came"});
    coin->SetTrigger("go");
    // Enough for the event at 0.1 s but not for the end at 0.2 s, so the second flow still waits.
    Frames(5);
    EXPECT_EQ(std::exchange(got, {}), Texts{"Landed came"});
    Frames(3);
    EXPECT_EQ(std::exchange(got, {}), Texts{"toss came"});

    // Switching the object off, and destroying it further down, ends a wait with false. Otherwise
    // the flow would hang forever.
    wait(coin, "toss", false);
    coin->object().SetActive(false);
    Frame();
    EXPECT_EQ(std::exchange(got, {}), Texts{"toss never"});
    coin->object().SetActive(true);
    wait(coin, "Landed", true);
    coin->object().Destroy();
    Frame();
    EXPECT_EQ(std::exchange(got, {}), Texts{"Landed never"});

    Write("Lost.yaml", "components: [Animator: { controller: Lost }]");  // a template is none
    const LogCatcher log;
    EXPECT_TRUE(templates_.Create("Lost.prefab"));
    // No clip has this event, so the wait gives up and writes to the log instead of staying open.
    wait(Make(TEXT), "Vanished", true);
    const auto lost = world_.Create("lost")->AddComponent<Animator>();
    lost->SetController("Nowhere");
    EXPECT_FALSE(lost->Play("open"));
    wait(lost, "open", false);
    Frame();
    EXPECT_EQ(got, (Texts{"Vanished never", "open never"}));
    // An animator from a template is reported with file and line; SetController called from code
    // has no such place to name.
    EXPECT_EQ(log.texts, (Texts{"Lost.yaml:1: TextError: there is no animator file Lost",
                                "the animator of coin will never come to Vanished",
                                "TextError: there is no animator file Nowhere",
                                "the animator of lost will never come to open"}));
}

TEST_F(AnimatorTest, CurvesSetFieldsAndNodes) {
    Write("Message/dance.yaml", R"(
states:
  only:
    clip:
      length: 1
      turn: [0, 360]
      nodes:
        left/hand:
          Steered.text: [one, two]
          Steered.count: [0, 10]
          Steered.size: { 0: 0, 0.5: 8, ease: EaseIn }
          Steered.tint: [000000, ffffff]
          Steered.on: { 0: false, 0.6: true }
          Steered.enabled: [true, false]
        left: { active: { 0: true, 0.8: false }, scale: [[1, 1], [3, 2]] }
)");
    Write("Message/Dancer.yaml", R"(
components: [Animator: { controller: dance, speed: 0.5 }]
children: [ { name: left, children: [ { name: hand, components: [Steered] } ] } ]
)");
    const auto dancer = templates_.Create("Message/Dancer.prefab");
    const auto left = dancer->FindPath("left");
    const auto steered = left->FindPath("hand")->GetComponent<Steered>();
    // 15 frames are 0.5 s, which at speed 0.5 is 0.25 of the clip: a quarter of the turn is 90
    // degrees and the scale goes from 1 to 1.5. EaseIn at half of its 0.5 s gives a quarter of 8.
    Frames(15);
    EXPECT_NEAR(dancer->rotation(), 90, 1e-3);
    EXPECT_NEAR(left->scale().x, 1.5F, 1e-4);
    EXPECT_EQ(steered->text, "one");
    EXPECT_EQ(steered->count, 3);  // 2.5, rounded
    EXPECT_NEAR(steered->size, 2, 1e-3);
    EXPECT_NEAR(steered->tint.g, 0.25F, 1e-4);
    steered->text = "mine";
    // The clip is now at 0.617, past the change of `on` at 0.6, while the text has its next change
    // at the end.
    Frames(22);
    EXPECT_EQ(steered->text, "mine");  // only changes of a curve are written
    EXPECT_TRUE(steered->on && steered->enabled());
    // At 0.817 `left` is switched off. The hand below it still gets its last values afterwards.
    Frames(12);
    EXPECT_FALSE(left->activeSelf());
    Frames(12);
    EXPECT_EQ(steered->text, "two");
    EXPECT_FALSE(steered->enabled());
}

TEST_F(AnimatorTest, EachCopyHasItsOwnBehaviours) {
    // Three listeners in all, two in a and one in b. The second one in a has no title.
    Write("Animator/Copied.yaml",
          "states: { a: { behaviours: [ Listener: { title: one }, Listener ], then: b }, b: { behaviours: "
          "[Listener] } }");
    Write("Copied.yaml", "components: [Animator: { controller: Copied }]");
    const auto source = templates_.Load("Copied.prefab");
    const auto first = world_.Copy(*source)->GetComponent<Animator>();
    Frames(3);
    // Copied while it runs and already in b. The copy starts again at a, and the behaviours it
    // finds are its own three, not six.
    const auto second = world_.Copy(first->object())->GetComponent<Animator>();
    EXPECT_EQ(second->state(), "a");
    EXPECT_EQ(second->Behaviours<Listener>().size(), 3U);
    EXPECT_EQ(second->object().GetComponents<Listener>().size(), 3U);
    EXPECT_EQ(second->Behaviour<Listener>()->title, "one");
    EXPECT_NE(second->Behaviour<Listener>(), first->Behaviour<Listener>());
}

TEST_F(AnimatorTest, WhoKnowsItsAnimatorIsFreedWithIt) {
    // Clears away what earlier tests left, so that the count compares this test alone.
    memory::Sweep(true);
    const auto before = memory::BuriedCount();
    for (int i = 0; i < 2; ++i) {
        const auto animator = Make("states: { a: { clip: { length: 1, Steered.size: [0, 1] } } }");
        const auto steered = animator->object().AddComponent<Steered>();
        // Makes a ring: the component refers to the animator, whose OnExit callback below holds
        // the component. Counting references alone would not free such a pair.
        steered->steering = animator;
        animator->SetKeepsPlace(true);
        animator->OnExit("a").Add([steered] { heard.push_back(steered->text); });
        Frames(2);
        EXPECT_GT(steered->size, 0);
        animator->object().Destroy();
    }
    // Destroy takes effect with the frame, so the sweep has to come after it.
    Frame();
    memory::Sweep(true);
    EXPECT_EQ(memory::BuriedCount(), before);
}

TEST_F(AnimatorTest, FaultsNameFileAndLine) {
    // Each row is a file with one fault and the message expected for it. What follows \n stands on
    // the second line, hence bad.yaml:2.
    const struct {
        const char* text;
        const char* fault;
    } rows[] = {
        {"parameters: { bool: [on] }", "bad.yaml:1: there are no states"},
        {"states:\n  a: { then: b }", "bad.yaml:2: no such state: b"},
        {"states:\n  a: { on: { go: end } }", "bad.yaml:2: no such parameter: go"},
        {"states:\n  a: { clip: b }", "bad.yaml:2: no such clip: b"},
        {"states:\n  a: { exit: Evaporate }", "bad.yaml:2: no such operation: Evaporate"},
        {"states:\n  a: { clip: { events: { 0: PlaySoond X } } }",
         "bad.yaml:2: no such operation: PlaySoond X"},
        {"states:\n  a: { clip: { events: { 1: Landed } } }", "bad.yaml:2: 1 lies outside the clip's length"},
        {"states:\n  a: { clip: { alpha: [0, 1] } }", "bad.yaml:2: the clip has no length"},
        {"states:\n  a: { clip: { length: 1, Steered.weight: 1 } }",
         "bad.yaml:2: Steered has no field weight"},
        {"states:\n  a: { behaviours: [Steered] }", "bad.yaml:2: no such behaviour: Steered"},
        {"states:\n  a: { behaviours: [Listener: { name: x }] }", "bad.yaml:2: Listener has no field name"},
        {"states: { a: }\nstart: a", "bad.yaml:2: no such part of an animator: start"},
    };
    for (const auto& row : rows) {
        // The same name is written again for each row, so Load has to read the file anew each
        // time.
        Write("bad.yaml", row.text);
        try {
            AnimatorFile::Load("bad", "beside.yaml");
            // Reached when Load does not throw, which would otherwise let the row pass unnoticed.
            ADD_FAILURE() << row.fault;
        } catch (const TextError& error) {
            EXPECT_EQ(error.what(), "TextError: " + std::string(row.fault));
        }
    }
}

// Somebody looks at it, and a picture is still being drawn until `end` has come.
class BusyDisplay : public Display {
public:
    class SlowPicture : public Picture {
    public:
        explicit SlowPicture(std::shared_future<void> end) : end_(std::move(end)) {}
        Rect bounds() const override { return {0, 0, 10, 10}; }
        Bitmap Draw(float scale) const override { return {10, 10}; }
        std::function<Bitmap()> DrawBehind(float scale) const override {
            // Copies the shared future and not `this`, so the job does not depend on the picture.
            // It blocks whoever runs it until `end` is set.
            return [end = end_] {
                end.wait();
                return Bitmap(10, 10);
            };
        }

    private:
        std::shared_future<void> end_;
    };

    // Asks for the picture anew in each frame, so the cache has a reason to draw it.
    void Show() {
        textures_.BeginFrame();
        textures_.Get(picture_);
    }

    Vec2 canvas() const override { return {MIN_WIDTH, HEIGHT}; }
    bool isWatched() const override { return true; }
    bool isFullScreen() const override { return false; }
    void SetFullScreen(bool isFull) override {}
    Renderer& renderer() override { return *renderer_; }
    TextureCache& textures() override { return textures_; }
    void StartTyping(const Rect& field) override {}
    void StopTyping() override {}

    // Has to stand before picture_, whose initialiser takes the future from it; in the same way
    // textures_ comes after the renderer it refers to.
    std::promise<void> end;

private:
    SlowPicture picture_{end.get_future().share()};
    std::unique_ptr<Renderer> renderer_ = Renderer::OffScreen({100, 100});
    TextureCache textures_{*renderer_, {}};
};

TEST_F(AnimatorTest, WhatComesWholeWaitsForItsPicturesButNotForLong) {
    for (const bool isSlow : {false, true}) {
        BusyDisplay display;
        const Screen screen(display);
        const auto window = Make("states: { open: { whole: true, clip: { length: 1 } } }");
        const auto other = Make("states: { open: { clip: { length: 1 } } }");
        const auto show = [&](int frames) {
            for (int i = 0; i < frames; ++i) {
                display.Show();
                Frame();
            }
        };
        show(4);
        // `whole` holds the first animator at 0 while the picture is missing; the other one shows
        // that time does pass.
        EXPECT_EQ(window->normalizedTime(), 0);
        EXPECT_GT(other->normalizedTime(), 0);
        // With the picture there, a single frame is enough to start. In the slow round it stays
        // missing, and the window has to start within ten more frames all the same.
        if (!isSlow) {
            display.end.set_value();
            while (!display.textures().isComplete()) display.Show();
        }
        show(isSlow ? 10 : 1);
        EXPECT_GT(window->normalizedTime(), 0);
        // Lets the job that waits in DrawBehind end before the display goes out of scope.
        if (isSlow) display.end.set_value();
    }
}

class AnimatorFiles : public TestWorld {
protected:
    Templates templates_{std::filesystem::path(SOURCE_ROOT "/assets")};
};

TEST_F(AnimatorFiles, HaveNoFaults) {
    // Goes through the folder, so a new animator file is tested without being listed here.
    for (const auto& file :
         std::filesystem::directory_iterator(templates_.root().folders.front() / "Animator")) {
        EXPECT_NO_THROW(AnimatorFile::Load(file.path().stem().string())) << file.path();
    }
}

TEST_F(AnimatorFiles, ButtonSpringsBackFromAShortTap) {
    const auto button = world_.Create("button");
    const auto animator = button->AddComponent<Animator>();
    animator->SetController("Button");
    Frame();
    // Both triggers are set before a step, as in a tap shorter than a frame. `release` has to wait
    // its turn, so that the button is pressed for a frame first.
    animator->SetTrigger("trigger");
    animator->SetTrigger("release");
    Frame();
    EXPECT_EQ(animator->state(), "pressed");
    Frame();
    EXPECT_EQ(animator->state(), "released");
    Frames(7);
    EXPECT_EQ(animator->state(), "rest");
    // The spring has to end exactly at the full size, or buttons would change a little with each
    // tap.
    EXPECT_EQ(button->scale(), Vec3(1));
}

}  // namespace
}  // namespace engine
