/*
 * Gives all sprites below this object the picture and scale of one reward kind. OnStart applies
 * the kind set in the template, and SetItemCategory can change it later.
 */
#include "store/UIRewardItemIcons.h"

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
        {ItemCategory::ID::CHIP, SPRITE_CHIP, SCALE_CHIP},
        {ItemCategory::ID::GEM, SPRITE_GEM, SCALE_GEM},
        {ItemCategory::ID::CARD, SPRITE_CARD, SCALE_CARD},
    };
    const auto look = std::ranges::find(looks, category, [](const auto& row) { return row.category; });
    // The kind has been stored by now, but the sprites keep their look.
    if (look == std::end(looks)) return;

    const auto icons = object().GetComponentsInChildren<Sprite>(true);
    // Cards take their picture from an atlas of their own, which has to be in place before the
    // sprite is chosen by name.
    if (category == ItemCategory::ID::CARD)
        UISpriteUtil::ChangeAtlases(icons, ResourcesAddress::CardBackAtlasAddress, false);
    for (const auto& icon : icons) {
        UISpriteUtil::ChangeSprite(icon, look->sprite,
                                   UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE_WITH_PADDING);
        icon->object().SetScale({look->scale, look->scale, look->scale});
    }
}

}  // namespace Kd521
