/*
 * Shows the old and new level with a row of rewards, and lets go of what Work::PlayerLevel() has
 * held back meanwhile. A click on the close button and the five-second timer both end in
 * OnClickCustomCloseButton, which releases rewards and experience at once; CollectAsync then
 * releases the level just before the window closes. CreateUIAsync releases all three once more
 * after the close, or straight away when no window came up.
 */
#include "store/UIPlayerLevelUpWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPlayerLevelUpRewardItem)
REGISTER_COMPONENT(UIPlayerLevelUpWindow)

Task<void> UIPlayerLevelUpWindow::CreateUIAsync() {
    if (const auto window = CreateUI()) co_await window->WaitUntilClosed();
    const auto& level = Work::PlayerLevel();  // if nobody has collected
    level->ReleaseRewardBuffers();
    level->ReleaseExpActingBuffer();
    level->ReleaseLevelActingBuffer();
}

Ref<UIPlayerLevelUpWindow> UIPlayerLevelUpWindow::CreateUI() {
    const auto window =
        UICommonWindow::CreateUI<UIPlayerLevelUpWindow>(WINDOW_NAME, {.foregroundParticle = true});
    if (!window) return nullptr;
    const auto& level = Work::PlayerLevel();
    window->levelFromLavel->SetText(MsgManager::ToCommaSeparatedStr(level->LevelNum()));
    window->levelToLavel->SetText(MsgManager::ToCommaSeparatedStr(level->serverLevel()));
    window->CreateRewards();
    // Not awaited: the timer runs beside the open window, so CreateUI returns at once.
    window->AutoProceedAsync({});
    return window;
}

void UIPlayerLevelUpWindow::CreateRewards() {
    const auto rewards = Work::PlayerLevel()->GetRewardBuffers();
    // One reward takes the first list, two take the second, three or more the third. With none the
    // first list is picked too, but the loop below does not run.
    const auto& places = rewards.size() > 2   ? threeItemsLocatorList
                         : rewards.size() > 1 ? twoItemsLocatorList
                                              : oneItemLocatorList;
    // Rewards beyond the number of places are not shown: five rewards on three places leave two
    // out.
    for (std::size_t i = 0; i < std::min(rewards.size(), places.size()); ++i) {
        const ObjectRef copy = ShowCopy(*rewardItemForm, places[i]);
        createdItemList_.push_back(copy->GetComponent<UIRewardItem>());
        createdItemList_.back()->InitContent(rewards[i].first, rewards[i].second);
    }
}

void UIPlayerLevelUpWindow::SECall() {
    SoundManager::Play(SEName::PlayerLevelUp01);
}

// ---- Collecting

void UIPlayerLevelUpWindow::OnClickCustomCloseButton() {
    // The click and the timer can both arrive here. The first sets the flag that IsProceed()
    // reports, the second returns, so nothing is collected twice.
    if (std::exchange(isProceed_, true)) return;
    if (closeButton()) closeButton()->Disable(true);
    Work::PlayerLevel()->ReleaseRewardBuffers();
    Work::PlayerLevel()->ReleaseExpActingBuffer();
    CollectAsync();
}

Task<void> UIPlayerLevelUpWindow::CollectAsync() {
    constexpr float FLIGHT = 0.5F;
    constexpr double UNTIL_IT_CLOSES = 1;
    SoundManager::Play(SEName::Collect01);
    for (const auto& reward : createdItemList_) {
        reward->PlayCollectEffect(WINDOW_NAME, headerChipTransform, headerGemTransform, FLIGHT);
    }
    // The flight takes half of this second; the level is released and the window closed only after
    // it.
    co_await RealSeconds(UNTIL_IT_CLOSES).With(this);
    Work::PlayerLevel()->ReleaseLevelActingBuffer();
    Close();
}

Task<void> UIPlayerLevelUpWindow::AutoProceedAsync(Cancellation cancellation) {
    constexpr double UNTIL_IT_GOES_ON = 5;
    co_await RealSeconds(UNTIL_IT_GOES_ON).With(cancellation);
    // The player may have closed the window during the five seconds.
    if (alive()) OnClickCustomCloseButton();
}

}  // namespace Kd521
