// Events with a name, values and one callback.
#include "WidgetTest.h"
#include "core/EventBase.h"

namespace Kd521 {
namespace {

class Event : public WidgetTest {};

TEST_F(Event, TellsItsTargetOnlyWhileItRuns) {
    const ObjectRef target = world_.Create("target");
    ObjectRef told;
    // Takes the target from the event that is passed in. After Exec the event has let go of it, so
    // a callback that needs the target later must keep it itself.
    EventBase event("LOADED", [&](const EventBase& heard) { told = Cast<SceneObject>(heard.target); });
    event.Exec(target);
    EXPECT_EQ(told, target);
    EXPECT_FALSE(event.target);
}

TEST_F(Event, KeepsValuesOfItsOwn) {
    EventBase::Param given{{"count", 5}};
    EventBase event("event");
    // The values are copied: changing `given` afterwards leaves the event's count at 5.
    event.Set({}, given);
    given.at("count") = 6;
    event.SetParam("name", std::string("Ada"));
    event.SetParam("name", std::string("Eve"));
    EXPECT_EQ(event.GetParam<std::int32_t>("count"), 5);
    EXPECT_EQ(event.GetParam<std::string>("name"), "Eve");
    // A value of another type, like a missing one, gives the empty value of the type asked for
    // instead of throwing.
    EXPECT_EQ(event.GetParam<std::string>("count"), "");
    EXPECT_EQ(event.GetParam<std::int32_t>("nothing"), 0);
    // Setting the event without values clears the old ones.
    event.Set({});
    EXPECT_TRUE(event.param.empty());
}

TEST_F(Event, AListHearsWhatIsAddedMeanwhile) {
    EventManager::List events;
    std::string heard;
    const auto add = [&](const std::string& name, std::function<void()> also = {}) {
        // Name and action are captured by value because the event runs after add has returned;
        // `heard` is shared by all of them.
        EventManager::Add(events, std::make_shared<EventBase>(name, [&heard, name, also](const EventBase&) {
                              heard += name;
                              if (also) also();
                          }));
    };
    add("a", [&] {
        // Adds enough events during Exec to make a growing list move its elements, so Exec must
        // not hold on to places in it. The 99 without a name are silent and the last one writes
        // "z", in the same run.
        for (int i = 0; i < 100; ++i) add(i < 99 ? "" : "z");
    });
    add("b");
    add("b");
    // Takes away one event of that name, not both: one "b" is still heard.
    EventManager::Remove(events, "b");
    EventManager::Exec(events);
    EXPECT_EQ(heard, "abz");
}

}  // namespace
}  // namespace Kd521
