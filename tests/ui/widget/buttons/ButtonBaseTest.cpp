/*
 * Checks how buttons call back: ButtonSprite on press and on release, UICommonButton through its
 * OnClickButton override, and ButtonUtil's ready-made ones through the functions handed to them.
 * The buttons are worked directly by OnPress, Release or Trigger instead of touches, and the order
 * and number of calls is read from a string or a counter. It also looks at which buttons the
 * ControlManager knows.
 */
#include "engine/ui/Label.h"
#include "tests/ui/window/WindowWorld.h"
#include "ui/widget/buttons/ButtonBase.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {
namespace {

class SimpleButtons : public WindowWorld {};

TEST_F(SimpleButtons, ActWhenPressedAndWhenLetGo) {
    const ObjectRef object = Game::current().templates().Create("Windows/SimpleButton", root_.get());
    const auto button = object->GetComponent<ButtonSprite>();
    std::string heard;
    button->AddTriggerEvent([&] { heard += "press "; });
    // Runs at the first press alone and ahead of the ordinary trigger event, although it was added
    // later.
    button->AddTriggerOnceEvent([&] { heard += "once "; });
    button->SetReleaseEvent([&] { heard += "release "; });
    for (int i = 0; i < 2; ++i) {
        button->OnPress(true);
        EXPECT_EQ(button->uiSprite()->sprite(), "button_redPress");
        button->OnPress(false);
        EXPECT_EQ(button->uiSprite()->sprite(), "button_red");
    }
    EXPECT_EQ(heard, "once press release press release ");
    button->CanNotUse(true);
    EXPECT_TRUE(button->isCanNotUse());
    EXPECT_EQ(button->uiSprite()->sprite(), "button_red");  // it has no sprite for that
    button->CanUse();
    EXPECT_FALSE(button->isCanNotUse());
}

class Counting : public UICommonButton {
public:
    int clicks = 0;
    // Has to be called before the first frame, as below, so that the button is not registered when
    // the component starts.
    void Free() { registerToControlManager_ = false; }

protected:
    void OnClickButton() override { ++clicks; }
};

TEST_F(SimpleButtons, CanBeCommonOnes) {
    const auto button = AddSceneButton("play");
    const auto common = button->object().AddComponent<Counting>();
    Frame();
    button->Release();
    EXPECT_EQ(common->clicks, 1);

    const auto free = root_->AddComponent<Button>();
    // Shares its object with a plain Button and answers to it, although the ControlManager does
    // not know that button.
    const auto other = root_->AddComponent<Counting>();
    other->Free();
    Frame();
    free->Button::Trigger();
    EXPECT_EQ(other->clicks, 1);
    EXPECT_FALSE(ControlManager::instance()->Contains(free));
}

TEST_F(SimpleButtons, AreMadeForTheScene) {
    // Without a parent no button is made, and the caller gets an empty reference.
    EXPECT_FALSE(ButtonUtil::CreateShareButton(nullptr, true, "Share", {}));
    int clicks = 0;
    const auto button =
        ButtonUtil::CreateButtonGreen250x75(root_, "Go", [&] { clicks += 1; }, [&] { clicks += 10; });
    ASSERT_TRUE(button);
    EXPECT_EQ(button->GetComponentInChildren<Label>()->text(), "Go");
    EXPECT_TRUE(ControlManager::instance()->Contains(button));
    for (int i = 0; i < 2; ++i) button->Release();
    // The first function ran once and the second at each release: 1 + 10 + 10.
    EXPECT_EQ(clicks, 21);
}

}  // namespace
}  // namespace Kd521
