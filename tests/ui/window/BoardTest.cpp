#include "core/KeyInput.h"
#include "engine/motion/ParticleSystem.h"
#include "tests/data/slot/SlotTest.h"
#include "tests/ui/window/WindowWorld.h"
#include "ui/window/UICommonWindow.h"

namespace Kd384varn {
namespace {

class Boards : public WindowWorld {};

TEST_F(Boards, StandInFrontOfEachOtherWithTheMaskBehindTheFirst) {
    ASSERT_TRUE(BoardManager::CreateBoard("Plain", {.nestingPanelNo = 5}));
    const ObjectRef plain = Board("Plain");
    EXPECT_EQ(PanelOf(plain).sortingOrder(), 3);
    EXPECT_EQ(PanelOf(plain).depth(), 10003);
    EXPECT_EQ(PanelOf(plain).sortingLayer(), "window");
    EXPECT_EQ(mask().sortingOrder(), 1);
    EXPECT_EQ(mask().depth(), 10001);
    EXPECT_EQ(BoardManager::GetMessageParam("Plain")->depth, 8);
    // Panels within keep their order, and particles stay below the next board.
    EXPECT_EQ(PanelOf(plain->FindPath("back")).sortingOrder(), 4);
    EXPECT_EQ(PanelOf(plain->FindPath("front")).sortingOrder(), 5);
    EXPECT_EQ(plain->GetComponentInChildren<ParticleSystem>()->sortingOrder(), 4);
    EXPECT_EQ(plain->GetComponent<Sprite>()->depth(), 1101);

    ASSERT_TRUE(BoardManager::CreateBoard("Daily", {.foregroundParticle = true}));
    EXPECT_EQ(PanelOf(Board("Daily")).sortingOrder(), 11);
    EXPECT_EQ(mask().sortingOrder(), 9);
    EXPECT_FALSE(BoardManager::CreateBoard("Daily"));  // there is one

    BoardManager::CloseBoard("Daily");
    WindowMaskManager::RemoveMask();  // by somebody else meanwhile
    EXPECT_EQ(timeScale(), 0);
    Frames(2);
    EXPECT_TRUE(WindowMaskManager::IsActive());
    EXPECT_EQ(mask().sortingOrder(), 1);
    BoardManager::CloseBoard("Plain");
    EXPECT_EQ(timeScale(), 1);
    EXPECT_FALSE(WindowMaskManager::IsActive());
}

// Closed from the back, from the front, and the last one: one mask, always under the front-most window.
TEST_F(Boards, GiveTheGameBackWithTheLastOfThree) {
    const auto button = AddSceneButton("play");
    std::vector<Ref<UICommonWindow>> windows;
    for (const char* const name : {"Daily", "Weekly", "Monthly"}) {
        Load(name);
        windows.push_back(UICommonWindow::CreateUI(name));
        Frames(3);
        EXPECT_EQ(mask().sortingOrder(), PanelOf(Board(name)).sortingOrder() - 2);
    }
    const auto isHeld = [&] {
        return timeScale() == 0 && button->IsProhibited() && WindowMaskManager::IsActive();
    };
    EXPECT_TRUE(isHeld());

    windows[0]->Close();
    Frames(20);
    EXPECT_EQ(mask().sortingOrder(), PanelOf(Board("Monthly")).sortingOrder() - 2);
    EXPECT_TRUE(isHeld());

    windows[2]->Close();
    Frames(20);
    EXPECT_EQ(mask().sortingOrder(), PanelOf(Board("Weekly")).sortingOrder() - 2);
    EXPECT_TRUE(isHeld());

    Tap("CloseButton");
    Frames(20);
    EXPECT_EQ(timeScale(), 1);
    EXPECT_EQ(button->state(), Button::BUTTON_STATE::NORMAL);
    EXPECT_FALSE(WindowMaskManager::IsActive());
    EXPECT_EQ(BoardManager::GetOpeningWindowCount(), 0);
    Tap("play");
}

// A window that is covered for a moment, as while an answer is awaited, does not blink. A new one is bright
// at once, and the scene stays as dark as it was.
TEST_F(Boards, DarkenWhatTheyCoverSoftly) {
    const auto lightOn = [&](std::int32_t order) {
        float light = 1;
        for (const char* const name : {"mask", "last"}) {
            const ObjectRef shade = world().Find("WindowMask")->FindBelow(name);
            if (shade->GetComponentInParent<Panel>()->sortingOrder() > order)
                light *= 1 - 0.75F * shade->GetComponent<Widget>()->alpha();
        }
        return light;
    };
    const auto watch = [&](int frames, std::int32_t order, float least) {
        for (int i = 0; i < frames; ++i, Frame()) {
            EXPECT_GE(lightOn(order), least) << i;
            EXPECT_NEAR(lightOn(0), 0.25F, 0.001F) << i;
        }
    };
    for (const char* const name : {"Weekly", "Monthly"}) Load(name);
    BoardManager::CreateBoard("Plain");
    const std::int32_t plain = PanelOf(Board("Plain")).sortingOrder();
    watch(5, plain, 1);
    BoardManager::CreateBoard("Daily");
    watch(2, plain, 0.9F);
    Frame(0.3);  // one that comes late makes no difference
    BoardManager::CloseBoard("Daily");
    watch(20, plain, 0.8F);

    BoardManager::CreateBoard("Daily");
    watch(20, PanelOf(Board("Daily")).sortingOrder(), 1);
    EXPECT_EQ(lightOn(plain), 0.25F);
    BoardManager::CreateBoard("Weekly");
    watch(20, PanelOf(Board("Weekly")).sortingOrder(), 1);
    BoardManager::CloseBoard("Weekly");
    BoardManager::CloseBoard("Daily");
    Frames(2);
    BoardManager::CreateBoard("Monthly");
    watch(20, PanelOf(Board("Monthly")).sortingOrder(), 1);

    // The next one may stand further back than the last one did.
    BoardManager::CloseBoard("Plain");
    Frames(20);
    BoardManager::CloseBoard("Monthly");
    BoardManager::CreateBoard("Weekly");
    watch(20, PanelOf(Board("Weekly")).sortingOrder(), 1);

    // One that closes for the next one leaves brightly.
    BoardManager::CloseBoard("Weekly");
    Frames(20);
    const auto leaving = UICommonWindow::CreateUI("Daily");
    const std::int32_t order = PanelOf(Board("Daily")).sortingOrder();
    Frames(20);
    leaving->Close();
    while (WindowMaskManager::IsActive()) Frame();
    BoardManager::CreateBoard("Weekly");
    watch(4, order, 0.7F);
}

// A mask that had to go before it was all there has left nothing behind that the next one could show.
TEST_F(Boards, LeaveTheSceneBrightWhenTheyAreGoneAtOnce) {
    const auto darkness = [&] {
        const ObjectRef shade = world().Find("WindowMask")->FindBelow("shade");
        return shade->GetComponentInParent<Panel>()->alpha() * shade->GetComponent<Widget>()->alpha();
    };
    for (const int frames : {4, 0}) {
        BoardManager::CreateBoard("Plain");
        Frames(frames);
        const float before = darkness();
        BoardManager::CloseBoard("Plain");
        for (int i = 0; i < 20; ++i, Frame()) EXPECT_LE(darkness(), before) << i;
    }
}

// Destroyed by whomever, without having closed.
TEST_F(Boards, GiveBackWhatTheyHeldWhenTheyAreDestroyed) {
    const auto button = AddSceneButton("play");
    UICommonWindow::CreateUI("Plain");
    UICommonWindow::CreateUI("Daily");
    Frames(3);
    Board("Daily")->Destroy();
    Frames(3);
    EXPECT_EQ(mask().sortingOrder(), PanelOf(Board("Plain")).sortingOrder() - 2);
    EXPECT_EQ(timeScale(), 0);
    EXPECT_TRUE(button->IsProhibited());
    Board("Plain")->Destroy();
    Frames(3);
    EXPECT_FALSE(WindowMaskManager::IsActive());
    EXPECT_EQ(timeScale(), 1);
    EXPECT_FALSE(button->IsProhibited());
}

// The mask that is on its way to the next window must not come back when that one closes too.
TEST_F(Boards, LeaveNoMaskWhenTwoCloseAtOnce) {
    const auto first = UICommonWindow::CreateUI("Plain"), last = UICommonWindow::CreateUI("Daily");
    Frames(5);
    first->Close();
    last->Close();
    Frames(20);
    EXPECT_FALSE(WindowMaskManager::IsActive());
    EXPECT_FALSE(BoardManager::ExistOpeningWindow());
    EXPECT_EQ(timeScale(), 1);
}

TEST_F(Boards, AreLoadedBeforeTheyOpen) {
    std::string heard;
    const auto hear = [&](bool isLoaded) { heard += isLoaded ? "yes " : "no "; };
    EXPECT_FALSE(BoardManager::CreateBoard("Weekly"));
    EXPECT_TRUE(BoardManager::LoadStart("Weekly", true, hear));
    EXPECT_FALSE(BoardManager::LoadStart("Weekly", true, hear));  // it is on its way
    EXPECT_EQ(heard, "no ");
    EXPECT_FALSE(BoardManager::IsOpen("Weekly"));
    EXPECT_FALSE(BoardManager::IsClose("Weekly"));
    EXPECT_EQ(BoardManager::GetOpeningWindowCount(), 1);
    Frames(5);
    EXPECT_EQ(heard, "no yes ");
    EXPECT_TRUE(BoardManager::CreateBoard("Weekly"));

    // A template that cannot be loaded does not keep its name for ever.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(BoardManager::LoadStart("../Secret", true, hear));
        Frames(5);
        EXPECT_TRUE(BoardManager::IsClose("../Secret"));
    }
    EXPECT_EQ(heard, "no yes no no ");
}

TEST_F(Boards, CanBeSeveralOfOneName) {
    const BoardOptions options{.maskName = "", .isUnique = false, .layer = WIDGETLAYER::UI};
    for (const char* const name : {"Plain", "Plain_1", "Plain_2"}) {
        EXPECT_EQ(BoardManager::CreateBoard_("Plain", options), name);
    }
    EXPECT_FALSE(BoardManager::ExistOpeningWindow());  // nothing that covers the screen
    EXPECT_EQ(timeScale(), 1);
    for (const char* const name : {"Plain", "Plain_1", "Plain_2"}) BoardManager::CloseBoard(name);
    EXPECT_EQ(BoardManager::CreateBoard_("Plain", options), "Plain_3");

    // Another scene takes them along; its windows open below its own root.
    root_->Destroy();
    EXPECT_TRUE(BoardManager::IsClose("Plain_3"));
    EXPECT_FALSE(BoardManager::CreateBoard("Daily"));
    AddRoot();
    EXPECT_TRUE(BoardManager::CreateBoard("Daily"));
}

TEST_F(Boards, ReactOnlyInFront) {
    ASSERT_TRUE(BoardManager::CreateBoard("Daily", {.maskName = ""}));
    const auto child = Board("Daily")->GetComponent<BoardChild>();
    EXPECT_TRUE(child->ActiveCheck());
    const auto button = Board("Daily")->GetComponentInChildren<Button>(true);
    button->AddToControlList();  // a layer that is disabled by the next window would lock it
    EXPECT_FALSE(ControlManager::instance()->Contains(button));
    ASSERT_TRUE(BoardManager::CreateBoard("Plain", {.maskName = ""}));
    EXPECT_FALSE(child->ActiveCheck());
    BoardManager::CloseBoard("Plain");
    EXPECT_TRUE(child->ActiveCheck());

    BoardManager::AllBoardToDisable();
    BoardManager::AllBoardToDisable();
    EXPECT_FALSE(child->ActiveCheck());
    BoardManager::AllBoardToEnable();
    EXPECT_TRUE(child->ActiveCheck());
}

// At a machine the buttons come back when time runs again, also when something else has taken the mask away.
TEST_F(Boards, GiveTheMachineItsButtonsBack) {
    Work::Create();
    const auto machine = Add<TestSlotHandler>();
    Work::slot()->set_slotHandler(machine);
    Add<KeyInput>();
    const auto spin = AddSceneButton("spin");

    for (const bool isMaskGone : {false, true}) {
        ASSERT_TRUE(BoardManager::CreateBoard("Plain"));
        EXPECT_TRUE(spin->IsProhibited());
        EXPECT_FALSE(BoardManager::IsButtonValid());
        if (isMaskGone) WindowMaskManager::ForceRemove();
        BoardManager::CloseBoard("Plain");
        EXPECT_FALSE(spin->IsProhibited()) << isMaskGone;
        Frame();
    }
}

}  // namespace
}  // namespace Kd384varn
