// The picture of a card, face up once the player has something to see there.
//
//     card_->SetCard(CardDataManager::GetCard(cardID));
#pragma once

#include "core/SceneObjectBase.h"
#include "data/reward/CardDataParam.h"
#include "engine/Fields.h"
#include "engine/Reactive.h"
#include "engine/Task.h"

namespace engine {
class Sprite;
}

namespace Kd521 {

class UICollectionCardImage : public SceneObjectBase {
public:
    // No card, or a card without a picture, shows the back.
    void SetCard(const CardDataParam& card);
    const CardDataParam& card() const { return card_; }  // none before there is one

    void UpdateCardSprite();
    Task<void> SetFrontImageAsync();
    virtual void SetBackImage();

    // The sprite of its frame, by its rarity.
    static const char* FrameOf(const CardDataParam& card);

    bool HasValidCardData() const { return isValidCardData_.value(); }  // whether a face is shown
    Reactive<bool>& IsValidCardData() { return isValidCardData_; }

protected:
    void Reset() override;
    void OnStart() override;

private:
    Ref<Sprite> cardSpr_, cardFrame_, specialIcon_;
    std::string initCardID_;           // shown from the start
    bool isUserFavoriteCard_ = false;  // shows the player's favourite instead
    CardDataParam card_{nullptr};
    Reactive<bool> isValidCardData_{true};

    TEMPLATE_FIELDS(UICollectionCardImage, cardSpr_, cardFrame_, specialIcon_, initCardID_,
                    isUserFavoriteCard_)
};

}  // namespace Kd521
