#include "reward/UICollectionCardImage.h"

#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UICollectionCardImage)

void UICollectionCardImage::Reset() {
    for (const auto& [sprite, name] :
         {std::pair(&cardSpr_, "CardSprite"), {&cardFrame_, "Frame"}, {&specialIcon_, "c_special_icon"}}) {
        const auto child = object().FindBelow(name);
        *sprite = child ? child->GetComponent<engine::Sprite>() : nullptr;
    }
}

void UICollectionCardImage::OnStart() {
    if (!Work::userInfo()) return;
    const std::string cardID = isUserFavoriteCard_ ? Work::userInfo()->favoriteCardID() : initCardID_;
    if (isUserFavoriteCard_ || !cardID.empty()) SetCard(CardDataManager::GetCard(cardID));
}

void UICollectionCardImage::SetCard(const CardDataParam& card) {
    card_ = card;
    if (card) initCardID_ = card.cardID();
    isValidCardData_ = card && !card.sprite().empty();
    UpdateCardSprite();
}

void UICollectionCardImage::UpdateCardSprite() {
    HasValidCardData() ? void(SetFrontImageAsync()) : SetBackImage();
}

engine::Task<void> UICollectionCardImage::SetFrontImageAsync() {
    if (!card_) co_return;
    co_await UISpriteUtil::ChangeCardImageAsync(cardSpr_, specialIcon_, card_);
    if (alive() && cardFrame_ && HasValidCardData()) cardFrame_->object().SetActive(true);
}

void UICollectionCardImage::SetBackImage() {
    UISpriteUtil::ChangeAtlas(cardSpr_, ResourcesAddress::CardBackAtlasAddress, false);
    if (cardSpr_) cardSpr_->SetSprite(ResourceSpriteName::CardBackSpriteName);
    for (const auto& sprite : {cardFrame_, specialIcon_}) {
        if (sprite) sprite->object().SetActive(false);
    }
}

}  // namespace Kd521
