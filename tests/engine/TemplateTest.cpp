/*
 * Tests how Templates builds scene objects from YAML files. Small components declare which fields
 * and operations a template may name, and each test writes its files to a temporary root and asks
 * for a name ending in .prefab, which is looked up as .yaml. The results are read from the
 * objects, from the log for faulty files, and from a shared text for the order of hooks and tasks.
 * TestWorld supplies the world and its frames.
 */
#include <fstream>

#include "TemporaryFolder.h"
#include "TestWorld.h"
#include "engine/Templates.h"

namespace engine {
namespace {

// The macro makes the members known by name, so a template can write TAILS as a list entry or as a
// key of a map.
ENUM(Side, HEADS, TAILS)

struct Price {
    std::string name;
    std::int64_t amount = 0;
    TEMPLATE_FIELDS(Price, name, amount)
};

class Base : public Component {
public:
    std::string title_ = "none";
    CallbackList<> onClick_;
    // Not among the template fields; Hear alone fills it. Texts are joined without a gap, so a
    // call too many would show.
    std::string heard;

    void Hear(std::string text) { heard += text; }
    void Click() { onClick_.Run(); }

protected:
    // Runs before the fields of the template are filled in. Otherwise the object's name would
    // replace a title given there.
    void Reset() override { title_ = object().name(); }
    TEMPLATE_FIELDS(Base, title_, onClick_)
    TEMPLATE_OPERATIONS(Base, Hear, Click)
};
REGISTER_COMPONENT(Base)

class Toss : public Base {
public:
    std::vector<Side> sides_;
    std::map<Side, Price> prices_;
    Ref<Base> close_;
    Ref<SceneObject> board_;
    Ref<SceneObject> form_;
    Vec3 place_{0};
    Color color_;
    float speed_ = 0;
    bool on_ = false;

private:
    // Lists just the fields added here. The operations come from Base, which is why a template can
    // call Toss.Hear.
    TEMPLATE_FIELDS(Toss, sides_, prices_, close_, board_, form_, place_, color_, speed_, on_)
};
REGISTER_COMPONENT(Toss)

// Writes down when its hooks run.
class Order : public Component {
public:
    // Static, so it can be read without holding a component. It outlives a test and has to be
    // cleared before use.
    static inline std::string heard;

protected:
    // Tells whether the sibling exists yet, that is, whether the whole tree was built before the
    // first OnCreate.
    void OnCreate() override { heard += World::current().Find("second") ? "create " : "alone "; }
    void OnStart() override { heard += "start "; }
};
REGISTER_COMPONENT(Order)

class TemplateTest : public TestWorld {
protected:
    void Write(const std::string& name, const std::string& text) { std::ofstream(root_ / name) << text; }

    // Must stand before templates_, which is built with its path.
    TemporaryFolder root_;
    Templates templates_{root_.path()};
};

TEST_F(TemplateTest, FillsFieldsAndReferences) {
    Write("close.yaml", R"(
components:
  - Base: { title_: cross, onClick_: Hear x }
children:
  - name: icon
)");
    // Uses close.prefab in two ways: form_ refers to the template itself, while the child
    // CloseButton is built from it and then changed by the parts written here.
    Write("Toss.yaml", R"(
clock: real
components:
  - Toss:
      sides_: [TAILS, HEADS]
      prices_: { TAILS: { name: two, amount: 9000000000 } }
      close_: CloseButton
      board_: board/result
      form_: close.prefab
      place_: [1, 2]
      color_: ff8000
      speed_: 1.5
      on_: true
children:
  - name: board
    at: [0, 40]
    children: [ { name: result, active: false } ]
  - name: CloseButton
    use: close.prefab
    turn: 90
    components:
      - Base: { onClick_: [Toss.Hear closed, Hear y] }
    children:
      - name: icon
        scale: 2
)");
    const auto object = templates_.Create("Toss.prefab");
    ASSERT_TRUE(object);
    const auto toss = object->GetComponent<Toss>();
    EXPECT_EQ(toss->title_, "Toss");  // filled by the component itself
    EXPECT_EQ(toss->sides_, (std::vector{Side::TAILS, Side::HEADS}));
    // Nine billion does not fit into 32 bits, so the amount must be read as a 64-bit number.
    EXPECT_EQ(toss->prices_.at(Side::TAILS).amount, 9'000'000'000);
    EXPECT_EQ(toss->board_, object->FindPath("board/result"));
    EXPECT_FALSE(toss->board_->active());
    // An object without a name of its own is called after its file.
    EXPECT_EQ(toss->form_->name(), "close");
    // Two numbers are enough for a place; the third stays 0.
    EXPECT_EQ(toss->place_, Vec3(1, 2, 0));
    EXPECT_TRUE(toss->on_ && toss->speed_ == 1.5F && toss->color_.r == 1);
    // The clock is set on the root alone, and its children follow it.
    EXPECT_TRUE(toss->close_->object().usesRealTime());

    const auto close = object->FindPath("CloseButton");
    EXPECT_EQ(toss->close_, close->GetComponent<Base>());
    // Base and icon appear both in close.yaml and in the use of it. They are merged into one each,
    // not added a second time.
    EXPECT_EQ(close->components().size(), 1U);
    EXPECT_EQ(close->childCount(), 1U);
    EXPECT_EQ(close->FindPath("icon")->scale(), Vec3(2));
    // The title comes from close.yaml, as the outer Base sets just onClick_.
    EXPECT_EQ(toss->close_->title_, "cross");
    // Runs the outer list of two: one call goes to Toss, the other, without a target, to the
    // button's own component. The inner "Hear x" has been replaced, so no x is heard.
    toss->close_->Click();
    EXPECT_EQ(toss->heard, "closed");
    EXPECT_EQ(toss->close_->heard, "y");  // what is given outside wins
}

TEST_F(TemplateTest, UsesWhatStandsBesideItFirst) {
    // The folder must be there first, since an ofstream does not create one.
    std::filesystem::create_directories(root_ / "Board");
    // Each file carries its own name as its tag, so the tag of a child tells which file was taken.
    for (const std::string name : {"near", "far", "Board/near"}) Write(name + ".yaml", "tag: " + name);
    Write("Board.yaml", "tag: below the root");
    Write("Board/Board.yaml",
          "children: [ { use: near.prefab }, { use: far.prefab }, { use: Board.prefab } ]");
    const auto object = templates_.Create("Board/Board.prefab");
    ASSERT_TRUE(object);
    EXPECT_EQ(object->child(0)->tag(), "Board/near");
    EXPECT_EQ(object->child(1)->tag(), "far");
    EXPECT_EQ(object->child(2)->tag(), "below the root");  // a template does not stand beside itself
}

TEST_F(TemplateTest, FaultsNameFileAndLine) {
    const struct {
        const char* text;
        const char* fault;
    } rows[] = {
        {"components:\n  - Base: { titel_: x }", "bad.yaml:2: Base has no field titel_"},
        {"components:\n  - Sprit", "bad.yaml:2: no such component: Sprit"},
        {"components:\n  - Toss:\n      close_: nobody", "bad.yaml:3: no such object: nobody"},
        {"components:\n  - Toss:\n      sides_: [EDGE]", "bad.yaml:3: no such member: EDGE"},
        {"components:\n  - Base: { onClick_: Jump }", "bad.yaml:2: no such operation: Jump"},
        {"at: [1]", "bad.yaml:1: a list of 2 to 3 numbers is needed here"},
        {"name: x\ncolour: red", "bad.yaml:2: no such part of an object: colour"},
        {"children:\n  - use: bad.prefab", "bad.yaml: the template uses itself"},
        {"children:\n  - use: ../secret.prefab", "../secret.yaml: there is no such file"},
        {"a: [1", "bad.yaml:1: "},
    };
    for (const auto& row : rows) {
        // Made anew for each row, so a message from an earlier row cannot satisfy this one.
        const LogCatcher log;
        // A new instance has nothing left over from the bad.yaml of the row before.
        Templates templates(root_.path());
        Write("bad.yaml", row.text);
        EXPECT_FALSE(templates.Create("bad.prefab"));
        EXPECT_NE(fmt::format("{}", fmt::join(log.texts, "\n")).find(row.fault), std::string::npos)
            << row.fault;
    }
}

TEST_F(TemplateTest, SceneLoadGoesOnBetweenCreationAndStart) {
    Write("Lobby.yaml", "children:\n  - components: [Order]\n  - name: second\n");
    // Takes the templates as a parameter and captures nothing, so the coroutine does not depend on
    // the lambda object after it is suspended.
    const auto wait = [](Templates& templates) -> Task<> {
        const Scene* scene = co_await templates.LoadScene("Lobby.prefab");
        Order::heard += "loaded " + scene->name() + " ";
    };
    Order::heard.clear();
    // The returned task is dropped, yet the coroutine goes on in later frames.
    wait(templates_);
    EXPECT_EQ(Order::heard, "");
    Frame();
    // RunStarts comes first in a frame, so an object created later in one frame is started in the
    // next.
    Frame();
    EXPECT_EQ(Order::heard, "create loaded Lobby start ");
}

}  // namespace
}  // namespace engine
