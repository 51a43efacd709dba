/*
 * Fills one row of a store from a product. Show takes the product's data, keeps its id and item
 * for later use, and has ShowBanner and ShowBonus switch the optional parts on or off. ItemIndex
 * must be set before Show, since it selects the picture of the pile.
 */
#include "store/ProductItemObject.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "store/ShopManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(ProductItemObject)

void ProductItemObject::SetCurrencyIcon(const std::string& iconSpriteName) {
    UISpriteUtil::ChangeSprite(CurrencyIconSprite, iconSpriteName,
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING);
}

void ProductItemObject::Show(const ProductParamData& product, ShopPopType::ID popType, bool isShining) {
    const ProductEntityParamData entity = product.entityData();
    productID = product.id();
    itemData = entity.GetProductItem();
    ShowBanner(popType);
    // An animator whose object also carries a Button is not touched.
    if (const auto animator = GetAnimator(&object()); animator && !animator->GetComponent<Button>())
        EnableWithSetBool(animator, "shine", isShining);
    // Places count from 1 and the list from 0: ItemIndex 3 shows only piles[2]. An index of 0 or
    // past the end shows none.
    for (std::size_t i = 0; i < piles.size(); ++i)
        piles[i]->SetActive(static_cast<std::int32_t>(i) + 1 == ItemIndex);

    // Must be set before ShowBonus, which measures the printed text.
    BaseCountLabel->SetText(MsgManager::ToCommaSeparatedStr(entity.num()));
    // The ratio includes the base amount, so only what exceeds BASE_RATIO is the bonus: 25 above
    // it shows 25, and a ratio equal to it hides the bonus.
    ShowBonus(entity.CalcBonusRatio(0) - ProductEntityParamData::BASE_RATIO);
    CalculatedPriceLabel->SetText(MsgManager::ToCommaSeparatedStr(itemData.num()));
    ObtainableVipPoint->SetText(std::to_string(product.vipExp()));
}

void ProductItemObject::ShowBanner(ShopPopType::ID popType) {
    const bool isBest = popType == ShopPopType::ID::BEST_VALUE,
               isPopular = popType == ShopPopType::ID::POPULAR;
    ValueMarkObject->SetActive(isBest || isPopular);
    ValueLabel->object().SetActive(isBest || isPopular);
    // Without a banner this sets the popular text, which is not seen because the label was
    // switched off above.
    ValueLabel->SetText(MsgManager::GetText(isBest ? StoreMessageID::StoreBannerBestValue
                                                   : StoreMessageID::StoreBannerPopular));
    for (const auto& part : bestValueObjects) part->SetActive(isBest);
    for (const auto& part : popularObjects) part->SetActive(isPopular);
}

void ProductItemObject::ShowBonus(std::int32_t percent) {
    const bool hasBonus = percent > 0;
    BonusLabel->object().SetActive(hasBonus);
    BaseCountLabel->object().SetActive(hasBonus);
    StrikeThrough->object().SetActive(hasBonus);
    if (!hasBonus) {
        // Only the height changes and x is kept; rows without an amountObject skip this.
        if (amountObject) amountObject->SetPosition({amountObject->position().x, middle, 0});
        return;
    }
    const std::string text = MsgManager::GetText(StoreMessageID::StoreBonusPercent);
    BonusLabel->SetText(MsgManager::ReplaceNum(text, percent));
    // The line is made as wide as the number it crosses out, so it fits short and long amounts
    // alike.
    StrikeThrough->SetWidth(BaseCountLabel->printedSize().x);
}

}  // namespace Kd521
