// Celebrates a card that the player has just won.
#pragma once

#include "data/reward/CardDataParam.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class AnimationEventHandler;
class MsgSetterForUILabel;
class UICollectionCardImage;

class UINewCardCollect : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "NewCardCollect";

    static Ref<UINewCardCollect> CreateUI(const CardDataParam& card);  // none if the window cannot open
    static Task<void> CreateUIAsync(CardDataParam card);               // ends when the window has closed

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void InitCollectedCard(const CardDataParam& card);
    Task<void> PlaySoundEventAsync();  // as the card flies in and turns

    Ref<UICollectionCardImage> collectionCard;
    Ref<MsgSetterForUILabel> cardNameLabel;
    Ref<AnimationEventHandler> animationEventHandler;

    TEMPLATE_FIELDS(UINewCardCollect, collectionCard, cardNameLabel, animationEventHandler)
};

}  // namespace Kd521
