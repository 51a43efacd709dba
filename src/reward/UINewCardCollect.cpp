/*
 * Shows a won card in a window and plays sounds at set moments of its animation. CreateUI fills
 * the window and starts the sounds without waiting for them; CreateUIAsync builds on it for
 * callers who must wait until the player is done.
 */
#include "reward/UINewCardCollect.h"

#include "app/sound/SoundManager.h"
#include "core/MsgSetterForUILabel.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "reward/UICollectionCardImage.h"
#include "ui/widget/motion/AnimationEventHandler.h"

namespace Kd521 {

REGISTER_COMPONENT(UINewCardCollect)

Ref<UINewCardCollect> UINewCardCollect::CreateUI(const CardDataParam& card) {
    const auto window = UICommonWindow::CreateUI<UINewCardCollect>(WINDOW_NAME);
    if (!window) return nullptr;
    window->InitCollectedCard(card);
    window->PlaySoundEventAsync();
    return window;
}

Task<void> UINewCardCollect::CreateUIAsync(CardDataParam card) {
    const auto window = CreateUI(card);
    // Without a window there is nothing to wait for, and the task ends at once.
    if (window) co_await window->WaitUntilClosed();
}

void UINewCardCollect::InitCollectedCard(const CardDataParam& card) {
    collectionCard->SetCard(card);
    cardNameLabel->SetMessageToUILabel(card.cardName(), MsgType::ID::MSG_TYPE_CARD);
}

Task<void> UINewCardCollect::PlaySoundEventAsync() {
    const struct {
        const char* event;
        const char* sound;
    } moments[] = {
        {"NewCardThrowSoundEvent01", SEName::WindowOpen}, {"NewCardThrowSoundEvent02", SEName::WindowOpen},
        {"NewCardThrowSoundEvent03", SEName::WindowOpen}, {"NewCardStingSoundEvent", SEName::Vanish01},
        {"NewCardOpenSoundEvent", SEName::SmallAtari01},
    };
    // Each event is awaited before the next, so the table must follow the order of the animation.
    // An event that never comes holds back the sounds after it.
    for (const auto& moment : moments) {
        co_await FirstOf(animationEventHandler->AnimationEventCalledAsObservable(moment.event)).With(this);
        SoundManager::Play(moment.sound);
    }
}

}  // namespace Kd521
