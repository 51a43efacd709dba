// Icons that follow the kind of a reward.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/ResourcesAddress.h"
#include "data/store/ItemCategory.h"
#include "engine/Fields.h"

namespace Kd521 {

class UIRewardItemIcons : public SceneObjectBase {
public:
    static constexpr const char* SPRITE_CHIP = ResourceSpriteName::CoinIconSpriteName;
    static constexpr const char* SPRITE_GEM = ResourceSpriteName::GemIconSpriteName;
    static constexpr const char* SPRITE_CARD = "card_backAtlas";
    static constexpr float SCALE_CHIP = 0.55F, SCALE_GEM = 1, SCALE_CARD = 0.28F;

    // Chips, gems and cards have one; anything else leaves them as they are.
    void SetItemCategory(ItemCategory::ID category);

protected:
    void OnStart() override { SetItemCategory(category_); }

private:
    ItemCategory::ID category_ = ItemCategory::ID::NULL_;

    TEMPLATE_FIELDS(UIRewardItemIcons, category_)
};

}  // namespace Kd521
