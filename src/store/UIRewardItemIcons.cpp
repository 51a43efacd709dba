#include "store/UIRewardItemIcons.h"

#include "data/ResourcesAddress.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRewardItemIcons)

void UIRewardItemIcons::SetItemCategory(ItemCategory::ID category) {
    category_ = category;
    const struct {
        ItemCategory::ID category;
        const char* sprite;
        float scale;
    } looks[] = {
        {ItemCategory::ID::CHIP, ResourceSpriteName::CoinIconSpriteName, 0.55F},
        {ItemCategory::ID::GEM, ResourceSpriteName::GemIconSpriteName, 1},
        {ItemCategory::ID::CARD, "card_backAtlas", 0.28F},
    };
    const auto look = std::ranges::find(looks, category, [](const auto& row) { return row.category; });
    if (look == std::end(looks)) return;

    const auto icons = object().GetComponentsInChildren<Sprite>(true);
    if (category == ItemCategory::ID::CARD)
        UISpriteUtil::ChangeAtlases(icons, ResourcesAddress::CardBackAtlasAddress, false);
    for (const auto& icon : icons) {
        UISpriteUtil::ChangeSprite(icon, look->sprite,
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING);
        icon->object().SetScale({look->scale, look->scale, look->scale});
    }
}

}  // namespace Kd521
