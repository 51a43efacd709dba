/*
 * Checks how values, events, dictionaries and callback lists tell their listeners, especially when
 * a listener changes the source while being told. The tests collect what each listener hears and
 * compare it with its order or count. Values speak up at subscription, so the expected lists often
 * begin with the value held at that time.
 */
#include "TestWorld.h"

namespace engine {
namespace {

class ReactiveTest : public TestWorld {};

TEST_F(ReactiveTest, ValueSetAgainInsideItsOwnNotification) {
    Reactive<int> value(1);
    std::vector<int> first, second;
    value.Subscribe([&](int now) {
        first.push_back(now);
        // Sets 3 while 2 is still being told. The second subscriber hasn't heard 2 yet and must
        // get 3 alone.
        if (now == 2) value.Set(3);
    });
    value.Subscribe([&](int now) { second.push_back(now); });
    value = 2;
    EXPECT_EQ(value.value(), 3);
    EXPECT_EQ(first, (std::vector{1, 2, 3}));
    EXPECT_EQ(second, (std::vector{1, 3}));  // never an old value after a newer one
    // Setting an equal value tells nobody.
    value = 3;
    EXPECT_EQ(second.size(), 2U);
}

TEST_F(ReactiveTest, SubscribersComeAndGoWhileBeingTold) {
    Subject<int> events;
    int ended = 0, late = 0, faulty = 0;
    // Declared ahead of its value, because the callback ends its own subscription through it.
    Subscription subscription;
    subscription = events.Subscribe([&](int) {
        ++ended;
        subscription.End();
        // Added while event 1 is being told, this listener hears only event 2. Dropping the
        // returned Subscription doesn't end it.
        events.Subscribe([&](int) { ++late; });
    });
    const LogCatcher log;
    events.Subscribe([&](int) {
        ++faulty;
        // The exception is logged once per event; the listener stays subscribed, and Emit goes on.
        throw StateError("x");
    });
    events.Emit(1);
    events.Emit(2);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(late, 1);
    EXPECT_EQ(faulty, 2);
    EXPECT_EQ(log.texts.size(), 2U);
}

TEST_F(ReactiveTest, SubscriptionsEndWithTheirObjectOrSet) {
    Reactive<int> value;
    int object = 0, set = 0;
    const auto node = world_.Create("a");
    value.Subscribe([&](int) { ++object; }).EndWith(*node);
    {
        Subscriptions all;
        value.Subscribe([&](int) { ++set; }).EndWith(all);
        node->SetActive(false);
        value = 1;  // goes on while the object is switched off
    }
    node->Destroy();
    // Set before the frame that removes the object, yet no longer heard: Destroy ends the
    // subscription at once. Both counts are 2, for the initial 0 and the 1.
    value = 2;
    Frame();
    value = 3;
    EXPECT_EQ(object, 2);
    EXPECT_EQ(set, 2);
}

TEST_F(ReactiveTest, StreamsAndWatch) {
    Reactive<int> value(1);
    std::vector<int> odd, watched, changes;
    int first = 0;
    value.stream()
        .Where([](int v) { return v % 2 == 1; })
        .Select([](int v) { return v * 10; })
        .Subscribe([&](int v) { odd.push_back(v); });
    value.stream().First().Subscribe([&](int) { ++first; });
    int expression = 5;
    const auto owner = world_.Create("a");
    Watch(*owner, [&] { return expression; }).Subscribe([&](int v) { watched.push_back(v); });
    // With true, the value found at first, 5, isn't told. The second frame after each change adds
    // nothing in either case.
    Watch(*owner, [&] { return expression; }, true).Subscribe([&](int v) { changes.push_back(v); });
    Frame();
    for (int v : {2, 3}) {
        value = v;
        expression = v;
        Frame();
        Frame();
    }
    EXPECT_EQ(odd, (std::vector{10, 30}));
    EXPECT_EQ(first, 1);
    EXPECT_EQ(watched, (std::vector{5, 2, 3}));
    EXPECT_EQ(changes, (std::vector{2, 3}));
}

TEST_F(ReactiveTest, DictionaryTellsWhatHappened) {
    ReactiveDictionary<std::string, int> all;
    std::string heard;
    all.added().Subscribe([&](const auto& entry) { heard += "+" + entry.first; });
    all.removed().Subscribe([&](const auto& entry) { heard += "-" + entry.first; });
    all.replaced().Subscribe([&](const auto& entry) { heard += "=" + entry.key; });
    all.Set("b", 1);
    all.Set("a", 2);
    // The same value again still counts as replaced, and b keeps its place in front: the order is
    // that of insertion, not of the keys. Clear removes in that order.
    all.Set("b", 1);
    EXPECT_EQ(all.begin()->first, "b");
    all.Clear();
    EXPECT_EQ(heard, "+b+a=b-b-a");
}

TEST_F(ReactiveTest, CallbacksHaveAnIdentity) {
    class Listener : public Component {
    public:
        int clicks = 0;
        void OnClick() { ++clicks; }
    };
    const auto node = world_.Create("a");
    const auto listener = node->AddComponent<Listener>();
    CallbackList<> list;
    list.Add({listener, &Listener::OnClick});
    list.AddOnce({listener, &Listener::OnClick});
    list.Add(Callback<>(listener, &Listener::OnClick).BoundTo(*node));
    // The inner callback is added during a run and waits for the next one, so the first run gives
    // 3 clicks and the second adds only 2.
    list.AddOnce([&] { list.AddOnce([&] { ++listener->clicks; }); });
    list.Run();
    EXPECT_EQ(listener->clicks, 3);
    node->DestroyNow();
    list.Run();  // runs after the object's death, unless bound to its life
    EXPECT_EQ(listener->clicks, 5);
    // A callback made anew equals the stored ones with the same object and method. Each Remove
    // takes one: the plain one and the one bound to the dead node are left.
    EXPECT_TRUE(list.Remove({listener, &Listener::OnClick}));
    EXPECT_TRUE(list.Remove({listener, &Listener::OnClick}));
    EXPECT_FALSE(list.Contains({listener, &Listener::OnClick}));
}

}  // namespace
}  // namespace engine
