/*
 * Checks the life of scene objects and their components: when hooks run, what a destroyed object
 * still answers, how a copy rewires its references, and when circles of dead objects are freed.
 * Most tests hang a Probe on an object, let it write its hooks into one static list and compare
 * that list after a step. Some hooks run inside the call and others wait for Frame(), so the order
 * of change, Frame() and Heard() is part of what is expected.
 */
#include "TestWorld.h"

namespace engine {
namespace {

// Writes down its hooks.
class Probe : public Component {
public:
    // Shared by the probes of all objects, so the order between objects can be compared. A static
    // outlives a test's world, which is why SetUp empties it.
    static inline std::vector<std::string> heard;

    std::string text_;
    Ref<Probe> other_;
    Ref<SceneObject> node_;
    RefList<Probe> friends_;
    std::function<void(Probe&)> inCreate_;
    // Counted apart from heard, or each frame would add entries to the list that the tests
    // compare.
    int updates = 0;

protected:
    void OnCreate() override {
        heard.push_back("create " + object().name());
        if (object().name() == "suicide") object().DestroyNow();
    }
    void OnActivate() override { heard.push_back("activate " + object().name()); }
    void OnStart() override { heard.push_back("start " + object().name() + text_); }
    void FrameUpdate() override { ++updates; }
    void OnDeactivate() override { heard.push_back("deactivate " + object().name()); }
    void OnRemove() override {
        heard.push_back("remove " + object().name());
        // A lone probe can only find itself here, so the extra entry shows that an object being
        // removed still reaches its own components.
        if (auto below = object().GetComponentInChildren<Probe>(true); below.wasSet())
            heard.push_back("still reaches");
    }

    TEMPLATE_FIELDS(Probe, text_, other_, node_, friends_)
};
REGISTER_COMPONENT(Probe)

class ObjectTest : public TestWorld {
protected:
    void SetUp() override { Probe::heard.clear(); }
    // Leaves an empty list behind, so a comparison sees only what happened since the last call.
    static std::vector<std::string> Heard() { return std::exchange(Probe::heard, {}); }
};

using Texts = std::vector<std::string>;

TEST_F(ObjectTest, StartReadsFieldsSetAfterCreation) {
    const auto object = world_.Create("a");
    const auto probe = object->AddComponent<Probe>();
    EXPECT_EQ(Heard(), (Texts{"create a", "activate a"}));
    // Create and activate have already run inside AddComponent, but start waits for the frame, so
    // OnStart still reads text set here.
    probe->text_ = " ready";
    Frame();
    EXPECT_EQ(Heard(), Texts{"start a ready"});
    EXPECT_EQ(probe->updates, 1);

    // Switching off and on repeats only the activation pair. Start stays a single event, while
    // updates go on from 1 to 2 in the next frame.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(Heard(), (Texts{"deactivate a", "activate a"}));
    Frame();
    EXPECT_EQ(Heard(), Texts{});
    EXPECT_EQ(probe->updates, 2);
}

TEST_F(ObjectTest, InactiveObjectIsCreatedAtFirstActivation) {
    const auto parent = world_.Create("parent");
    parent->SetActive(false);
    // Below an inactive parent even OnCreate is held back, so nothing it sets up may be relied on
    // before the parent is switched on.
    world_.Create("child", parent.get())->AddComponent<Probe>();
    EXPECT_EQ(Heard(), Texts{});
    parent->SetActive(true);
    EXPECT_EQ(Heard(), (Texts{"create child", "activate child"}));
}

TEST_F(ObjectTest, DestroyedObjectLeavesAtOnceAndStaysReadable) {
    const auto parent = world_.Create("parent");
    const auto object = world_.Create("a", parent.get());
    const auto probe = object->AddComponent<Probe>();
    probe->text_ = "kept";
    // The set must find the probe again after its death, so the order of references may not depend
    // on whether their target is alive.
    const std::set<Ref<Probe>> set{probe};
    bool told = false;
    object->WhenDestroyed([&] { told = true; });
    Heard();

    // Destroy works in two steps: references turn false and the parent loses its child at once,
    // while the hooks and WhenDestroyed wait for the frame.
    object->Destroy();
    EXPECT_FALSE(object);
    EXPECT_EQ(probe, nullptr);
    EXPECT_EQ(parent->childCount(), 0U);
    EXPECT_FALSE(parent->FindBelow("a"));
    EXPECT_FALSE(parent->GetComponentInChildren<Probe>());
    EXPECT_EQ(Heard(), Texts{});
    EXPECT_FALSE(told);

    Frame();
    EXPECT_EQ(Heard(), (Texts{"deactivate a", "remove a", "still reaches"}));
    EXPECT_TRUE(told);
    // A dead component can still be read through a reference that tests false. Only a reference
    // that never had a target throws, as the last line shows.
    EXPECT_EQ(probe->text_, "kept");
    EXPECT_TRUE(set.contains(probe));
    object->SetActive(false);
    object->SetPosition({1, 0, 0});
    EXPECT_FALSE(object->AddComponent<Probe>());
    EXPECT_THROW(std::ignore = Ref<Probe>()->text_.size(), NoReferenceError);
}

TEST_F(ObjectTest, CanDestroyItselfInsideItsOwnCreationHook) {
    // The object dies inside AddComponent, so the reference comes back false. It was never
    // activated and hence hears no deactivate, and the frame has nothing left to remove.
    const auto probe = world_.Create("suicide")->AddComponent<Probe>();
    EXPECT_FALSE(probe);
    EXPECT_EQ(Heard(), (Texts{"create suicide", "remove suicide", "still reaches"}));
    Frame();
    EXPECT_EQ(Heard(), Texts{});
}

TEST_F(ObjectTest, WhatIsAddedToTheDeadGoesWithThem) {
    class Mourner : public Component {
    public:
        Ref<Probe> made;
        void OnRemove() override { made = World::current().Create("c", &object())->AddComponent<Probe>(); }
    };
    const auto dying = world_.Create("dying"), dead = world_.Create("dead"),
               mourning = world_.Create("grave");
    const auto mourner = mourning->AddComponent<Mourner>();
    // Three stages of death: dead is already removed, dying waits for the frame, and mourning gets
    // a new child during its own removal.
    dead->DestroyNow();
    dying->Destroy();
    mourning->DestroyNow();
    const auto a = world_.Create("a", dying.get())->AddComponent<Probe>();
    const auto b = world_.Create("b", dead.get());
    EXPECT_TRUE(a && b && mourner->made);  // whoever has made them can still set them up
    Frame();
    EXPECT_FALSE(a || b || mourner->made);
    // Read through the dead reference: a second frame must not raise the count, or components of
    // the dead would still be driven.
    const int updates = mourner->made->updates;
    Frame();
    EXPECT_EQ(mourner->made->updates, updates);
}

TEST_F(ObjectTest, GetsAComponentUnlessItHasOne) {
    const auto object = world_.Create("a");
    const auto probe = object->GetOrAddComponent<Probe>();
    EXPECT_EQ(object->GetOrAddComponent<Probe>(), probe);
    // A component marked for destruction no longer counts as present, so a new one is made. A
    // destroyed object gets none at all.
    probe->Destroy();
    EXPECT_TRUE(object->GetOrAddComponent<Probe>());
    object->Destroy();
    EXPECT_FALSE(object->GetOrAddComponent<Probe>());
}

TEST_F(ObjectTest, CopyPointsIntoItself) {
    const auto root = world_.Create("root");
    const auto a = world_.Create("a", root.get());
    const auto b = world_.Create("b", root.get());
    const auto outside = world_.Create("outside");
    a->SetActive(false);
    const auto probe = a->AddComponent<Probe>();
    const auto other = b->AddComponent<Probe>();
    // other_ and friends_ point into the tree that is copied, node_ points out of it. In the copy
    // the inner ones must lead to the copied probes, including the probe's reference to itself,
    // while node_ keeps its target.
    probe->other_ = other;
    probe->node_ = outside;
    probe->friends_ = {other, probe};
    b->SetPosition({3, 4, 0});

    const auto copy = world_.Copy(*root);
    const auto copied = copy->FindPath("a")->GetComponent<Probe>();
    const auto copiedOther = copy->FindPath("b")->GetComponent<Probe>();
    EXPECT_FALSE(copied->object().activeSelf());
    EXPECT_EQ(copied->other_, copiedOther);
    EXPECT_EQ(copied->node_, outside);
    EXPECT_EQ(copied->friends_[0], copiedOther);
    EXPECT_EQ(copied->friends_[1], copied);
    EXPECT_EQ(copiedOther->object().position(), Vec3(3, 4, 0));
}

TEST_F(ObjectTest, DeadCirclesAreFreed) {
    memory::Sweep(true);
    const auto before = memory::BuriedCount();
    for (int i = 0; i < 3; ++i) {
        const auto object = world_.Create("window");
        const auto a = object->AddComponent<Probe>();
        const auto b = world_.Create("row", object.get())->AddComponent<Probe>();
        // The two probes hold each other, and the locals end with each round, so only the circle
        // keeps itself. The sweep must find that out for the count to return to before.
        a->friends_ = {b};
        b->other_ = a;
        object->Destroy();
    }
    Frame();
    memory::Sweep(true);
    EXPECT_EQ(memory::BuriedCount(), before);
}

TEST_F(ObjectTest, ObjectsOfAClassHoldOthersInTheSamePlaces) {
    struct Fickle : Object {
        // Whether the optional holds a reference depends on the argument, so two objects of this
        // class would differ in where their references lie. The first one made sets the pattern,
        // and NewObject refuses the second.
        explicit Fickle(bool holds) {
            if (holds) other.emplace();
        }
        std::optional<Ref<Fickle>> other;
    };
    const Ref first(NewObject<Fickle>(true));
    EXPECT_THROW(NewObject<Fickle>(false), StateError);
}

TEST_F(ObjectTest, FailureInsideAConstructorHidesNoCircle) {
    struct Faulty : Object {
        Faulty() { throw StateError("never made"); }
    };
    struct Maker : Object {
        Maker() { EXPECT_THROW(NewObject<Faulty>(), StateError); }
    };
    // own is constructed after Maker has caught a failed NewObject. It must still be noticed as a
    // reference of Circle, or the buried object would never be freed.
    struct Circle : Maker {
        Ref<Circle> own{this};
    };
    memory::Sweep(true);
    const auto before = memory::BuriedCount();
    memory::Bury(*NewObject<Circle>());
    memory::Sweep(true);
    EXPECT_EQ(memory::BuriedCount(), before);
}

TEST_F(ObjectTest, WorldPlaceSurvivesReparenting) {
    const auto a = world_.Create("a");
    const auto b = world_.Create("b");
    a->SetPosition({10, 0, 0});
    a->SetRotation(90);
    a->SetScale({2, 2, 2});
    b->SetPosition({10, 4, 0});
    b->SetRotation(-30);
    EXPECT_FLOAT_EQ(b->rotation(), 330);
    // From a, b lies 4 up in the world. Turned back by 90 degrees that is 4 along x, and halved by
    // the scale it is 2. The rotation becomes 330 - 90 = 240 and the scale 1 / 2 = 0.5.
    b->SetParent(a.get());
    EXPECT_NEAR(b->position().x, 2, 1e-4);
    EXPECT_NEAR(b->position().y, 0, 1e-4);
    EXPECT_NEAR(b->rotation(), 240, 1e-3);
    EXPECT_NEAR(b->scale().x, 0.5, 1e-4);
    a->SetPosition({0, 0, 0});
    EXPECT_NEAR(b->worldPosition().y, 4, 1e-4);
    EXPECT_NEAR(b->worldPosition().x, 0, 1e-4);
    a->SetParent(b.get());  // would be a circle
    EXPECT_EQ(a->parent(), nullptr);
}

TEST_F(ObjectTest, SceneOfTheCreatorGetsNewRoots) {
    class Maker : public Component {
    public:
        Ref<SceneObject> made;
        void OnStart() override { made = World::current().Create("made"); }
    };
    Scene& side = world_.AddScene("side");
    const auto home = world_.Create("home");
    // home was made before side became active. What its component creates in a hook goes to home's
    // scene, not to the active one.
    Scene& main = world_.activeScene();
    world_.SetActiveScene(side);
    const auto maker = home->AddComponent<Maker>();
    Frame();
    EXPECT_EQ(maker->made->scene(), &main);
    // home leaves main before the scene is removed; made stays in it and dies with it.
    home->KeepAcrossScenes();
    world_.RemoveScene(main);
    Frame();
    EXPECT_TRUE(home);
    EXPECT_FALSE(maker->made);
}

TEST_F(ObjectTest, FaultyHookGoesToTheLogAndTheFrameGoesOn) {
    class Faulty : public Component {
        void FrameUpdate() override { throw ArgumentError("no such reel"); }
    };
    const LogCatcher log;
    world_.Create("a")->AddComponent<Faulty>();
    const auto probe = world_.Create("b")->AddComponent<Probe>();
    // The exception must stay inside the one hook: it becomes a line of type and message, and the
    // probe on the other object still gets its update.
    Frame();
    EXPECT_EQ(log.texts, Texts{"ArgumentError: no such reel"});
    EXPECT_EQ(probe->updates, 1);
}

}  // namespace
}  // namespace engine
