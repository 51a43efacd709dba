// Icons that follow the kind of a reward.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/store/ItemCategory.h"
#include "engine/Fields.h"

namespace Kd521 {

class UIRewardItemIcons : public SceneObjectBase {
public:
    // Chips, gems and cards have one; anything else leaves them as they are.
    void SetItemCategory(ItemCategory::ID category);

protected:
    void OnStart() override { SetItemCategory(category_); }

private:
    ItemCategory::ID category_ = ItemCategory::ID::NULL_;

    TEMPLATE_FIELDS(UIRewardItemIcons, category_)
};

}  // namespace Kd521
