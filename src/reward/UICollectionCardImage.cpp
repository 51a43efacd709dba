/*
 * Draws a card's face or back in its child sprites. SetCard stores the card, decides from its
 * picture whether there is a face, and then either starts loading the front or puts up the back at
 * once. Because a load can finish after another SetCard, the front path compares its own copy with
 * the current card before it touches the frame.
 */
#include "reward/UICollectionCardImage.h"

#include "core/SceneObjects.h"
#include "data/ResourcesAddress.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UICollectionCardImage)

void UICollectionCardImage::Reset() {
    for (const auto& [sprite, name] :
         {std::pair(&cardSpr_, "CardSprite"), {&cardFrame_, "Frame"}, {&specialIcon_, "c_special_icon"}}) {
        const auto child = object().FindBelow(name);
        *sprite = child ? child->GetComponent<Sprite>() : nullptr;
    }
}

void UICollectionCardImage::OnStart() {
    if (!Work::userInfo()) return;
    const std::string cardID = isUserFavoriteCard_ ? Work::userInfo()->favoriteCardID() : initCardID_;
    if (isUserFavoriteCard_ || !cardID.empty()) SetCard(CardDataManager::GetCard(cardID));
}

void UICollectionCardImage::SetCard(const CardDataParam& card) {
    card_ = card;
    // OnStart looks up this id, so a card set before then is set again there, unless the favourite
    // is wanted.
    if (card) initCardID_ = card.cardID();
    // UpdateCardSprite chooses the side by this flag, so it has to be assigned first.
    isValidCardData_ = card && !card.sprite().empty();
    UpdateCardSprite();
}

void UICollectionCardImage::UpdateCardSprite() {
    HasValidCardData() ? void(SetFrontImageAsync()) : SetBackImage();
}

Task<void> UICollectionCardImage::SetFrontImageAsync() {
    const CardDataParam card = card_;
    if (!card) co_return;
    co_await UISpriteUtil::ChangeCardImageAsync(cardSpr_, specialIcon_, card);
    if (!alive() || !cardFrame_ || !card.IsSame(card_)) co_return;  // another card was set meanwhile
    if (cardSpr_ && !cardSpr_->atlas()) co_return;  // the same was set again, and its picture is on the way
    UISpriteUtil::ChangeSprite(cardFrame_, FrameOf(card), UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
    // SetBackImage turns the frame off, so a picture that goes from back to front needs it turned
    // on again.
    cardFrame_->object().SetActive(true);
}

const char* UICollectionCardImage::FrameOf(const CardDataParam& card) {
    constexpr std::int32_t GOLD = 5, SILVER = 3;
    // A rarity of 5 or more is gold, 3 and 4 are silver, and anything lower is bronze.
    return card.rarity() >= GOLD ? "Frame_Gold" : card.rarity() >= SILVER ? "Frame_Silver" : "Frame_Bronze";
}

void UICollectionCardImage::SetBackImage() {
    UISpriteUtil::ForgetCardImage(cardSpr_);
    UISpriteUtil::ForgetCardImage(specialIcon_);
    UISpriteUtil::ChangeAtlas(cardSpr_, ResourcesAddress::CardBackAtlasAddress, false);
    if (cardSpr_) cardSpr_->SetSprite(ResourceSpriteName::CardBackSpriteName);
    for (const auto& sprite : {cardFrame_, specialIcon_}) SafeSetActive(sprite, false);
}

}  // namespace Kd521
