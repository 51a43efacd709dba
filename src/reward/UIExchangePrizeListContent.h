// The row of a prize in a list: what it gives, and for how many of the event's items.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/reward/ExchangePrizeDataParam.h"
#include "engine/Fields.h"

namespace engine {
class Label;
class Sprite;
}

namespace Kd521 {

class UIExchangePrizeListContent : public PjSystem::SceneObjectBase {
public:
    void SetReward(const ExchangePrizeDataParam& prize);

    const engine::Ref<engine::Label>& rewardLabel() const { return rewardLabel_; }
    const engine::Ref<engine::Sprite>& cardSprite() const { return cardSprite_; }
    const engine::Ref<engine::Label>& itemLabel() const { return itemLabel_; }
    const engine::Ref<engine::SceneObject>& check() const { return check_; }  // shown for what has been reached

private:
    engine::Ref<engine::Label> rewardLabel_, itemLabel_;
    engine::Ref<engine::Sprite> cardSprite_;
    engine::Ref<engine::SceneObject> check_;

    TEMPLATE_FIELDS(UIExchangePrizeListContent, rewardLabel_, cardSprite_, itemLabel_, check_)
};

}  // namespace Kd521
