// What flies, shakes and fades.
#include "engine/ui/Sprite.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/motion/PjTweenShake.h"
#include "ui/widget/motion/PjTweenSpecialFadeOut.h"
#include "ui/widget/motion/UICurveMoveEffect.h"

namespace Kd521 {
namespace {

class MotionTest : public WidgetTest {
protected:
    // Stops scaled time for all cases, so whatever moves here does so on unscaled time.
    MotionTest() { clock_.SetTimeScale(0); }
};

TEST_F(MotionTest, FliesAlongACurve) {
    const auto mover = MakeWith<CurveMover>(R"(
components: [ CurveMover: { duration: 1, startPos: [0, 0], controlPosObj: bend, endPos: [2, 0] } ]
children: [ { name: bend } ]
)");
    // With a control object the point is stored as that object's world position.
    mover->set_ControlPos({1, 2});
    EXPECT_EQ(Vec2(mover->object().FindBelow("bend")->worldPosition()), Vec2(1, 2));
    mover->set_ControlPos({5, 5});
    const auto free = MakeWith<CurveMover>(
        "components: [ CurveMover: { duration: 1, controlPos: [1, 2], endPos: [2, 0], useLocal: true } ]");
    Frame(0.25);
    // The first step is made in the call, with the frame's 0.25. On the quadratic curve from 0
    // over (1, 2) to (2, 0), x is 2 * 0.25 * 0.75 * 1 + 0.0625 * 2 = 0.5 and y is 2 * 0.25 * 0.75
    // * 2 = 0.75.
    free->StartMove(Hear("arrived "));
    // A start during a flight is ignored, and its callback is dropped.
    free->StartMove(Hear("never "));
    EXPECT_EQ(Vec2(free->object().position()), Vec2(0.5F, 0.75F));
    Frame(0.25);
    EXPECT_EQ(Vec2(free->object().position()), Vec2(1, 1));
    // The end point is reached one frame before the callback comes.
    Frames(2, 0.25);
    EXPECT_EQ(Vec2(free->object().position()), Vec2(2, 0));
    EXPECT_EQ(heard_, "");
    Frame(0.25);
    EXPECT_EQ(heard_, "arrived ");

    free->StartMove(Hear("never "));
    // Disabling ends the flight for good: its callback is dropped, not put off.
    free->SetEnabled(false);
    Frames(9, 0.25);
    EXPECT_EQ(heard_, "arrived ");
}

TEST_F(MotionTest, SpawnsUntilTimeOrNumberIsUp) {
    // Frames last 0.25. In the first row the duration runs from the start, delay included, and is
    // checked when a copy is due: none is made at 2.5, past 2.2, so the end is told then and not
    // at 2.25. An interval of 0 means one copy each frame. In the last row the spawner follows the
    // stopped clock, so it makes one copy and doesn't end.
    const struct {
        const char *fields, *copies;
    } rows[] = {
        {"delay: 1, interval: 0.5, duration: 2.2", "1 1.5 2 end 2.5"},
        {"interval: 0.25, doLoop: true, maxCount: 3", "0.25 0.5 0.75 end 0.75"},
        {"interval: 0, maxCount: 3", "0.25 0.5 0.75 end 0.75"},
        {"interval: 0.25, duration: 0.5, ignoreTimeScale: false", "0.25 "},
    };
    for (const auto& row : rows) {
        const auto spawner =
            MakeWith<UIObjectSpawner>(fmt::format("components: [ UIObjectSpawner: {{ original: form, {} }} "
                                                  "]\nchildren: [ {{ name: form, active: false }} ]",
                                                  row.fields));
        Frame(0.25);
        const double start = clock_.unscaledTime();
        std::string told;
        const auto now = [&] { return fmt::format("{}", clock_.unscaledTime() - start); };
        spawner->StartSpawn(
            [&](const ObjectRef& copy, std::int32_t index) {
                EXPECT_TRUE(copy->active());
                // Copies are added beside the original: the copy with index 0 makes two children.
                EXPECT_EQ(index + 2, copy->parent()->childCount());
                told += now() + " ";
            },
            [&] { told += "end " + now(); });
        spawner->StartSpawn({}, Hear("never"));
        Frames(12, 0.25);
        EXPECT_EQ(told, row.copies) << row.fields;
    }
    EXPECT_EQ(heard_, "");
}

TEST_F(MotionTest, AStoppedSpawnerDoesNotTellOfItsEnd) {
    const auto spawner = MakeWith<UIObjectSpawner>(
        "components: [ UIObjectSpawner: { original: form, maxCount: 1 } ]\nchildren: [ { name: form } ]");
    // The stop comes from within the callback of the only copy. Though the number is reached, no
    // end is told.
    spawner->StartSpawn([&](const ObjectRef&, std::int32_t) { spawner->StopSpawn(); }, Hear("never"));
    Frames(3);
    EXPECT_EQ(heard_, "");
}

TEST_F(MotionTest, ManyCopiesNeedNoMoreTimeThanFew) {
    const auto spawner = MakeWith<UIObjectSpawner>(
        "components: [ UIObjectSpawner: { original: form, duration: 1 } ]\nchildren: [ { name: form } ]");
    // The duration covers four frames, so 80 copies mean about 20 in each, while 2 leave some
    // frames empty. The tolerance is a quarter of the count; for 2 it is 0 in integers, so exactly
    // one must exist after half the time.
    for (const int count : {2, 80}) {
        int made = 0;
        spawner->SetCount(count);
        spawner->StartSpawn([&](const ObjectRef&, std::int32_t) { ++made; }, Hear("end "));
        Frames(2, 0.25);
        EXPECT_NEAR(made, count / 2, count / 4);
        Frames(3, 0.25);
        EXPECT_EQ(made, count);
    }
    EXPECT_EQ(heard_, "end end ");
}

TEST_F(MotionTest, TellsWhoArrives) {
    const auto effect = MakeWith<UICurveMoveEffect>(R"(
components:
  - UICurveMoveEffect: { moveObj: gem, spawner: ., destroyDelay: 0.5 }
  - UIObjectSpawner: { interval: 0, maxCount: 3 }
children: [ { name: gem, active: false, components: [ CurveMover: { duration: 0.5 } ] } ]
)");
    // Sent off before the effect itself has started.
    std::vector<ObjectRef> gems;
    // The text is captured by value because the parameter is gone when hear returns; the callback
    // runs frames later.
    const auto hear = [&](const char* text) { return [&, text](const ObjectRef&) { heard_ += text; }; };
    // The callbacks are, in order: each gem made, all made, first arrival, each arrival, last
    // arrival. The first gem sets off two of them, "first" before "one", and the last gem "one"
    // before "last".
    effect->StartEffect([&](const ObjectRef& gem) { gems.push_back(gem); }, Hear("spawned "), hear("first "),
                        hear("one "), hear("last "));
    Frames(6, 0.25);
    EXPECT_EQ(heard_, "spawned first one one one last ");
    ASSERT_EQ(gems.size(), 3);
    EXPECT_TRUE(gems[2]);
    // The destroy delay of 0.5 is two frames, so the last gem outlives its arrival by that long.
    Frames(2, 0.25);
    EXPECT_FALSE(gems[2]);
}

TEST_F(MotionTest, ShakesAroundItsPlace) {
    const auto shake = MakeWith<PjTweenShake>("at: [10, 20]\ncomponents: [ PjTweenShake: { magnitude: 8 } ]");
    // The larger offset of the two axes, since the magnitude limits each axis and not the
    // distance.
    const auto far = [&] {
        const Vec2 way = Vec2(shake->object().position()) - Vec2(10, 20);
        return std::max(std::abs(way.x), std::abs(way.y));
    };
    Frame(0.1);
    shake->StartShake(Hear("done "));
    float farthest = 0;
    for (int i = 0; i < 17; ++i) {
        Frame(0.1);
        farthest = std::max(farthest, far());
        // A fifth of the magnitude 8 at most: the shake swells instead of starting at full
        // strength.
        if (i == 0) EXPECT_LE(farthest, 1.6F);
    }
    EXPECT_GT(farthest, 4);
    EXPECT_LE(farthest, 8);
    EXPECT_EQ(heard_, "");
    // After 1.7 seconds the shake is still going; within two more frames it is over and the object
    // is exactly back in its place.
    Frames(2, 0.1);
    EXPECT_EQ(far(), 0);
    EXPECT_EQ(heard_, "done ");

    // At full strength from the first frame; these values stay.
    shake->StartShake(0, 0.2F, 0, 100, Hear("second "));
    EXPECT_GT(far(), 8);
    // The running shake goes on and this start is dropped, callback included.
    shake->StartShake(0, 0.2F, 0, 1, false, false, true, Hear("dropped "));
    Frames(3, 0.1);
    EXPECT_EQ(far(), 0);
    // With these flags the shake has no end: it still moves after 5 seconds.
    shake->StartShake(0, 0, 0, 1, true, true, true, Hear("never "));
    Frames(50, 0.1);
    EXPECT_GT(far(), 0);
    // This start does replace the endless shake. It ends within 0.3 seconds, where the first took
    // over 1.7, so it uses values given since then.
    shake->StartShake(Hear("third"));
    Frames(3, 0.1);
    EXPECT_EQ(heard_, "done second third");
}

TEST_F(MotionTest, FadesOutBehindASwellingCopy) {
    const auto sprite = MakeWith<Sprite>(
        "name: gem\nat: [30, 40]\ncomponents: [ Sprite: { atlas: Common, sprite: icon_gem, size: [50, 60], "
        "depth: 3 }, PjTweenSpecialFadeOut ]");
    Frame(0.1);
    // The copy lies in the same place one depth higher, which puts the fading original behind it.
    const ObjectRef copy = root_->FindBelow("gem(Clone)");
    ASSERT_TRUE(copy);
    const auto picture = copy->GetComponent<Sprite>();
    EXPECT_EQ(picture->sprite(), "icon_gem");
    EXPECT_EQ(picture->depth(), 4);
    EXPECT_EQ(Vec2(copy->position()), Vec2(30, 40));
    // One step of 0.1 takes a third off the original's alpha, so it is gone after 0.3; the copy
    // has destroyed itself by the end of the next three frames.
    Frame(0.1);
    EXPECT_NEAR(copy->scale().x, 1.5F, 1e-3);
    EXPECT_NEAR(picture->alpha(), 0.15F, 1e-3);
    EXPECT_NEAR(sprite->alpha(), 2 / 3.F, 1e-3);
    Frames(3, 0.1);
    EXPECT_EQ(sprite->alpha(), 0);
    EXPECT_FALSE(copy);
}

}  // namespace
}  // namespace Kd521
