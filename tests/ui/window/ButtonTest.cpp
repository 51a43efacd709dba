/*
 * Drives one button of the scene through the states of a click and checks its sprite, scale, lock
 * and callbacks. A test goes one of two ways: faked touches take the path of a real finger and
 * need frames to arrive, while Release() clicks at once without a pointer. The fixture counts the
 * clicks of its button in clicks_; the tests with other buttons or with recorded text keep their
 * own counters. After the button come the input layers that lock whatever lies beneath them, and
 * last the animator notices, which run in a bare world of their own.
 */
#include "engine/ui/Label.h"
#include "tests/ui/window/WindowWorld.h"
#include "ui/window/ButtonCreator.h"
#include "ui/window/DeleNotify.h"

namespace Kd384varn {
namespace {

using State = Button::BUTTON_STATE;

class Buttons : public WindowWorld {
protected:
    // AddSceneButton puts the button at position zero unless told otherwise, and a touch here
    // meets it. A test that moves the button cannot go on using this point.
    static constexpr Vec2 CENTER{640, 480};  // where the button is

    // How many clicks so many taps give.
    int ClicksOf(int taps) {
        // The difference is taken, so clicks made earlier in the same test do not count.
        const int before = clicks_;
        for (int i = 0; i < taps; ++i) {
            Tap("button");
            Frame();
        }
        return clicks_ - before;
    }
    const std::string& sprite() { return button_->uiSprite()->sprite(); }

    // Both members are set up after the base constructor, which AddSceneButton relies on: it needs
    // root_ and the loaded button template. The constructor body then finds button_ ready.
    int clicks_ = 0;
    Ref<Button_Box> button_ = AddSceneButton("button");

    Buttons() {
        button_->AddDeleTriggerEvent([this] { ++clicks_; });
    }
};

TEST_F(Buttons, GiveWayUnderTheFinger) {
    Touch(true, CENTER);
    Frames(3);
    // Pressing alone changes state and sprite; the click waits for the finger to lift.
    EXPECT_EQ(button_->state(), State::TIRGGER);
    EXPECT_EQ(sprite(), "button_greenPress");
    EXPECT_EQ(clicks_, 0);
    Touch(false, CENTER);
    Frame();
    EXPECT_EQ(clicks_, 1);
    EXPECT_EQ(button_->state(), State::TIRGGER);  // until it has sprung back
    Frames(3);
    // The first release is still being animated here. Its end must not put the plain green sprite
    // back under the second press, hence the long hold of 20 frames before the check.
    Touch(true, CENTER);  // again, while it still springs back
    Frames(20);
    EXPECT_EQ(sprite(), "button_greenPress");
    Touch(false, CENTER);
    Frames(20);
    EXPECT_EQ(button_->state(), State::RELEASE);
    EXPECT_EQ(sprite(), "button_green");
    EXPECT_EQ(button_->object().scale().x, 1);
}

// What locks or covers a button can come while a finger holds it.
TEST_F(Buttons, SpringBackAlsoWhenTheyCannotBeClickedAnyMore) {
    Touch(true, CENTER);
    Frames(5);
    EXPECT_LT(button_->object().scale().x, 1);
    // The release now reaches a locked button. It gives no click, but the scale has to return to 1
    // all the same, or the button would stay small after Enable().
    button_->Disable(true);
    Touch(false, CENTER);
    Frames(10);
    button_->Enable();
    EXPECT_EQ(button_->object().scale().x, 1);

    ASSERT_TRUE(BoardManager::CreateBoard("Daily"));
    Frames(10);
    const auto collect = Board("Daily")->FindBelow("collect")->GetComponent<Button_Box>();
    // Yields a point where a touch really meets the button, or else names what is in the way,
    // which the assertion prints.
    const auto reach = Game::current().screen().input().FindReach(collect->object());
    ASSERT_TRUE(reach.point) << reach.obstacle;
    Touch(true, *reach.point);
    Frames(5);
    // The second window opens between press and release, so the finger lifts over a button that is
    // covered by then.
    ASSERT_TRUE(BoardManager::CreateBoard("Plain"));
    Touch(false, *reach.point);
    Frames(10);
    EXPECT_EQ(collect->state(), State::RELEASE);
    EXPECT_EQ(collect->object().scale().x, 1);
    // clicks_ belongs to the scene button, so this line speaks for the release after
    // Disable(true), not for the button in the window.
    EXPECT_EQ(clicks_, 0);
}

TEST_F(Buttons, CallPermanentCallbacksBeforeThoseForOneClick) {
    std::string heard;
    button_->SetDeleTriggerEvent([&] { heard += "always "; });
    button_->AddDeleTemproaryTriggerEvent([&] {
        heard += "once ";
        // Added while the callbacks for this click are running. It must run neither in this round
        // nor with the next click: the first tap gives "always once ", the second just "always ".
        button_->AddDeleTemproaryTriggerEvent([&] { heard += "never "; });
    });
    ClicksOf(2);
    EXPECT_EQ(heard, "always once always ");
}

TEST_F(Buttons, CanBeLocked) {
    std::string heard;
    // Called for each tap on the locked button, so two taps give two entries and no click.
    button_->AddDeleProhibitEvent([&] { heard += "locked "; });
    button_->SetStateToProhibit(true, ButtonProhibitSource::ID::TUTORIAL);
    EXPECT_EQ(sprite(), "button_grey");
    EXPECT_EQ(ClicksOf(2), 0);
    EXPECT_EQ(heard, "locked locked ");
    button_->Enable();
    EXPECT_EQ(sprite(), "button_green");
    EXPECT_EQ(button_->prohibitSource(), ButtonProhibitSource::ID::NULL_);
    EXPECT_EQ(ClicksOf(1), 1);

    // The names are copied, changed and set again as a whole; changing the copy alone has no
    // effect on the button.
    Button_2D::TextureName names = button_->textureName();
    names.spc = "button_red";
    button_->set_textureName(names);
    button_->UseSpcTexture(true);
    // Unlocking has to bring back the sprite chosen by UseSpcTexture, not the plain green one.
    button_->Disable(true);
    button_->Enable();
    EXPECT_EQ(sprite(), "button_red");
}

TEST_F(Buttons, CanHaveAnEnd) {
    button_->set_clickTimes(2);
    EXPECT_EQ(ClicksOf(2), 2);
    // Both permitted clicks are used up, so even a direct Release() leaves the count at 2.
    button_->Release();
    EXPECT_EQ(clicks_, 2);
    Frames(10);
    EXPECT_EQ(button_->object().scale().x, 0);  // it has vanished
}

// A button that is hidden while a click has locked it is free when it is shown again.
TEST_F(Buttons, AreFreeAgainAfterTheirPause) {
    button_->set_clickInv(0.5F);
    // With game time stopped, the pause between clicks must still run out, so it cannot depend on
    // scaled time.
    world().clock().SetTimeScale(0);
    // The first tap counts and starts the pause of half a second; the other two fall into it.
    EXPECT_EQ(ClicksOf(3), 1);
    EXPECT_TRUE(button_->IsProhibited());
    // The lock of the pause does not show, unlike the grey of a button that was disabled.
    EXPECT_NE(sprite(), "button_grey");
    // 16 frames outlast the half second. The click after them starts a new pause, which hiding and
    // showing the button then ends early.
    Frames(16);
    EXPECT_EQ(ClicksOf(1), 1);
    button_->object().SetActive(false);
    button_->object().SetActive(true);
    EXPECT_FALSE(button_->IsProhibited());
}

TEST_F(Buttons, InWindowsReactOnlyInFront) {
    ASSERT_TRUE(BoardManager::CreateBoard("Daily", {.maskName = ""}));
    const ObjectRef collect = Board("Daily")->FindBelow("collect");
    const auto inWindow = collect->GetComponent<Button>();
    int heard = 0;
    inWindow->SetDeleTriggerEvent([&] { ++heard; });
    inWindow->Release();
    BoardManager::AllBoardToDisable();
    inWindow->Release();
    EXPECT_EQ(heard, 1);
    // With this tag the button goes by the input layers and no longer by its window, so it reacts
    // although the windows are still disabled.
    collect->SetTag(ControlManager::BUTTON_TAG);
    inWindow->Release();
    EXPECT_EQ(heard, 2);
}

TEST_F(Buttons, ComeFromTheCommonTemplates) {
    int heard = 0;
    // Without a shape there is no template to build from, and the result is empty.
    EXPECT_FALSE(ButtonCreator::CreateButton(root_, "Go", {}, ButtonShapeType::ID::NULL_));
    const ObjectRef go =
        ButtonCreator::CreateButton(root_, "Go", [&] { ++heard; }, ButtonShapeType::ID::GREEN);
    EXPECT_EQ(go->GetComponentInChildren<Label>()->text(), "Go");
    go->GetComponent<Button>()->Release();
    EXPECT_EQ(heard, 1);
}

// ---- Layers

TEST_F(Buttons, GoByTheTopmostLayer) {
    ControlManager& layers = *ControlManager::instance();
    EXPECT_TRUE(layers.Contains(button_));  // it has added itself
    button_->SetStateToProhibit(false, ButtonProhibitSource::ID::COMPONENT);
    layers.PushLayer();
    const auto above = AddSceneButton("above");
    // The new layer locks what was registered before it, while a button added afterwards belongs
    // to the top and stays free.
    EXPECT_TRUE(layers.IsDisabled(button_));
    EXPECT_FALSE(layers.IsDisabled(above));
    layers.AddButton("button", root_->AddComponent<Button>());
    EXPECT_FALSE(layers.Contains(root_->GetComponent<Button>()));  // without the tag

    layers.PopLayer();
    EXPECT_FALSE(layers.Contains(above));
    EXPECT_FALSE(layers.IsDisabled(above));
    // The lock was set with the source COMPONENT before the layer came, yet uncovering the button
    // clears it too.
    EXPECT_EQ(button_->state(), State::NORMAL);  // whoever had locked it

    // The layer may still list the destroyed button, and the next two calls have to cope with
    // that. Emptying the layer also lifts the disabling done just before.
    button_->object().Destroy();
    layers.DisableTopLayer();
    layers.RemoveAllUIInTopLayer();
    EXPECT_FALSE(layers.topLayer()->disabled());
    // There was one PushLayer but this is the second PopLayer; adding a button must work even
    // then.
    layers.PopLayer();
    layers.AddButton(above);
    EXPECT_FALSE(layers.IsDisabled(above));
}

// ---- Notices of their animators

TEST(DeleNotify, RunsTemporaryCallbacksOnce) {
    ManualClock clock{0};
    World world(clock);
    const ObjectRef object = world.Create("x");
    const auto animator = object->AddComponent<Animator>();
    const auto notify = object->AddComponent<DeleNotify2>();
    std::string heard;
    notify->SetEnterAlwaysNotify([&] { heard += "always "; });
    notify->SetEnterTemporaryNotify([&] {
        heard += "one ";
        notify->SetEnterTemporaryNotify([&] { heard += "never "; });
    });
    // Joins the callback set before instead of replacing it, despite the name. Temporary ones run
    // first here, before the permanent one, which is the reverse of the order in buttons.
    notify->SetEnterTemporaryNotify([&] { heard += "two "; });
    notify->SetExitTemporaryNotify([&] { heard += "out "; });
    // Called by hand in place of a running animator. The first enter gives "one two always ", the
    // first exit "out ", the second enter "always " and the second exit nothing.
    notify->OnStateEnter(*animator);
    notify->OnStateExit(*animator);
    notify->OnStateEnter(*animator);
    notify->OnStateExit(*animator);
    EXPECT_EQ(heard, "one two always out always ");
}

}  // namespace
}  // namespace Kd384varn
