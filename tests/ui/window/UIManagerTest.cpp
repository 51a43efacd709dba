/*
 * Checks the older window manager, which works through a list of requests in order. A request
 * whose resources are not there holds up those behind it. Windows that ask for a curtain share
 * one, and it stays until the last of them has gone.
 */
#include "tests/ui/window/WindowWorld.h"
#include "ui/window/UIEventInvalidObj.h"
#include "ui/window/UIWindowBase.h"

namespace Kd384 {
namespace {

// Derives from the manager to reach its list and put requests in directly.
class Manager : public UIManager {
public:
    Ref<UIParam> Open(UIName::ID id, std::vector<std::string> urls = {}) {
        const Ref<UIParam> param = NewObject<UIParam>();
        // The id is the place in the list, here 0, 1 and 2. It is unique as long as nothing has
        // been removed before the next Open().
        param->innerID_ = static_cast<std::int32_t>(listUI_.size());
        param->id_ = id;
        param->listURL_ = std::move(urls);
        param->uiType_ = "UIWindowBase";
        param->panelName_ = "UI Root";
        param->isUseFade_ = true;
        param->state_ = UIParam::STATE::LOAD;
        listUI_.push_back(param);
        return param;
    }
};

class OldWindows : public WindowWorld {};

TEST_F(OldWindows, OpenInOrderAndShareACurtain) {
    // Asked before a manager exists, which must count as closed.
    EXPECT_TRUE(UIWindowBase::IsClosed());
    const auto manager = Add<Manager>();
    const auto first = manager->Open(UIName::ID::INFO_WINDOW);
    const auto second = manager->Open(UIName::ID::ERROR_WINDOW, {"Scene/Missing.prefab"});
    const auto third = manager->Open(UIName::ID::RANK_UP_WINDOW);
    Frames(5);
    EXPECT_TRUE(UIManager::GetUI(UIName::ID::INFO_WINDOW));
    EXPECT_FALSE(UIManager::GetUI(UIName::ID::RANK_UP_WINDOW));  // it waits for the second one
    // With nothing left to load, the second window opens and lets the third one follow.
    second->listURL_.clear();
    Frames(2);
    EXPECT_TRUE(UIManager::GetUI(UIName::ID::RANK_UP_WINDOW));

    int touched = 0;
    // The comparison adds 1 for the expected event name and 0 for another.
    first->onClickFadeCB_ = [&](const EventBase& event) { touched += event.name == "BTN_UI_FADE"; };
    manager->CreateUIFade(first);
    manager->CreateUIFade(second);
    const auto curtain = root_->GetComponentInChildren<UIEventInvalidObj>();
    Frames(12);
    EXPECT_FLOAT_EQ(curtain->GetComponent<TextureWidget>()->alpha(), 0.8F);
    UIWindowBase::Close(UIName::ID::ERROR_WINDOW);
    Frames(3);
    EXPECT_FALSE(UIManager::IsExist(UIName::ID::ERROR_WINDOW));
    // The second window is closed, so the click on the shared curtain has to reach the first.
    curtain->OnClick();
    EXPECT_EQ(touched, 1);
    UIManager::DestroyUI(first->innerID_);
    Frames(12);
    EXPECT_FALSE(curtain);
    EXPECT_TRUE(UIManager::IsExist(UIName::ID::RANK_UP_WINDOW));
}

}  // namespace
}  // namespace Kd384
