// Coins that fly to the chip counter, which gets the chips when they land.
#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "core/GlobalTimer.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "tests/ui/widget/WidgetTest.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/numbers/Number.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {
namespace {

class CoinTest : public WidgetTest {
protected:
    // The managers and the Board object must be there before the effect's window can be loaded,
    // and loading takes several frames. Time is stopped only at the end, so the effects have to
    // run on unscaled time.
    CoinTest() {
        Add<GlobalTimer>();
        Add<FileListManager>();
        Add<ResourceManager>();
        Add<BoardManager>();
        SafeAddChild(root_, world_.Create("Board"));
        const std::string path = BoardManager::GetLoadPath(UICoinFactoryEffect::WINDOW_NAME, true);
        Frame();
        ResourceManager::Load(path);
        FramesUntil([&] { return ResourceManager::IsExist(path); });

        Work::Create();
        Work::chip()->SetChip(1500, 0);
        // Chips held back for an effect: the total is 1500, but the player sees 1000 until they
        // are released.
        Work::chip()->RegistActingBuffer("Bonus", 500);
        header_ = world_.Create("header");
        SafeAddChild(root_, header_);
        header_->AddComponent<Panel>();
        counter_ = SafeCreateSceneObjectAndAddComponent<Label>(header_, "counter");
        number_ = counter_->object().AddComponent<Kd384varn::Number>();
        // A second child after the counter, so that it matters whether the counter returns to
        // index 0 or to the end.
        SafeCreateSceneObjectAndAddComponent<Sprite>(header_, "other");
        icon_ = world_.Create("icon");
        SafeAddChild(&counter_->object(), icon_);
        icon_->SetPosition({200, 400, 0});
        start_ = world_.Create("start");
        SafeAddChild(root_, start_);
        start_->SetPosition({-240, 0, 0});
        clock_.SetTimeScale(0);
    }
    // Work is reached through static calls and isn't part of the world, so it has to be cleared
    // for the next case.
    ~CoinTest() override { Work::Destroy(); }

    template <class T>
    static void Add() {
        SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
    }
    void Fly(float seconds) {
        UICoinFactoryEffect::CreateUIWorldPos("Bonus", seconds, start_, icon_, [&] { heard_ += "done "; });
    }
    static bool IsOpen() { return BoardManager::IsOpen(UICoinFactoryEffect::WINDOW_NAME); }
    static ObjectRef Board() { return BoardManager::GetMessageParam(UICoinFactoryEffect::WINDOW_NAME)->obj; }
    // Counts only direct children of the effect's board, by the name the coins carry.
    static std::size_t Coins() {
        std::size_t count = 0;
        Board()->EachChild([&](const SceneObject& child) { count += child.name() == "CoinEff" ? 1 : 0; });
        return count;
    }
    static std::int64_t Shown() { return Work::chip()->TotalSubtractedBuffer(); }
    // Frames until it holds.
    std::int32_t FramesUntil(const std::function<bool()>& holds) {
        // Gives up after 300 frames, so a condition that isn't met fails an expectation instead of
        // hanging the run.
        std::int32_t frames = 0;
        for (; !holds() && frames < 300; ++frames) Frame();
        return frames;
    }

    ObjectRef header_, icon_, start_;
    Ref<Label> counter_;
    Ref<Kd384varn::Number> number_;
};

TEST_F(CoinTest, LandOnTheCounterWhileTheGameIsHeld) {
    Fly(1);
    Frame();
    // During the effect the counter is moved out of the header into a panel of its own, on the
    // board's sorting layer and one depth below it. It stands out from the rest of the screen
    // while the coins still pass over it.
    const ObjectRef lifted = counter_->object().parent();
    EXPECT_NE(lifted, header_);
    EXPECT_EQ(lifted->siblingIndex(), 0);
    EXPECT_EQ(lifted->GetComponent<Panel>()->sortingLayer(), Board()->GetComponent<Panel>()->sortingLayer());
    EXPECT_EQ(lifted->GetComponent<Panel>()->depth(), Board()->GetComponent<Panel>()->depth() - 1);

    EXPECT_NEAR(FramesUntil([&] { return Coins() == 1; }), 3, 1);
    const ObjectRef coin = Board()->FindBelow("CoinEff");
    EXPECT_EQ(Shown(), 1000);
    // The first coin alone is enough to release the whole 500, about 13 frames after it appeared.
    EXPECT_NEAR(FramesUntil([] { return Shown() == 1500; }), 13, 2);
    Frames(4);
    EXPECT_NEAR(glm::distance(coin->worldPosition(), icon_->worldPosition()), 0, 1e-4);

    // It stays open while the counter counts.
    number_->SetChips(1500, 2);
    Frames(55);
    EXPECT_TRUE(IsOpen());
    // By the time the callback is heard, the window is closed, the counter is back in front of its
    // sibling and the borrowed panel is gone.
    EXPECT_LE(FramesUntil([&] { return heard_ == "done "; }), 20);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(counter_->object().parent(), header_.get());
    EXPECT_EQ(counter_->object().siblingIndex(), 0);
    EXPECT_FALSE(lifted);
}

// Whatever happens to the effect, the player sees the chips.
TEST_F(CoinTest, TheChipsAreShownInAnyCase) {
    Fly(0.3F);  // over before the first coin has landed
    FramesUntil([&] { return heard_ == "done "; });
    EXPECT_EQ(Shown(), 1500);

    Work::chip()->RegistActingBuffer("Bonus", 200);
    // The delay keeps the coins away for now: five frames pass without one, and the 200 stay held
    // back, 1500 - 200 = 1300.
    UICoinFactoryEffect::CreateUI({.bufferName = "Bonus", .deley = 1, .createInterval = 0},
                                  [&] { heard_ += "none "; });
    Frames(5);
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Shown(), 1300);
    // Holding back another 100 would show 1200. The refused effect releases its own buffer and
    // calls back at once, so 1300 remain, and the running effect keeps its 200.
    Work::chip()->RegistActingBuffer("Other", 100);
    // There can be only one.
    UICoinFactoryEffect::CreateUI({.bufferName = "Other"}, [&] { heard_ += "refused "; });
    EXPECT_EQ(heard_, "done refused ");
    EXPECT_EQ(Shown(), 1300);
    // Destroying the board from outside releases what the effect still held.
    Board()->Destroy();
    Frame();
    EXPECT_EQ(Shown(), 1500);
}

}  // namespace
}  // namespace Kd521
