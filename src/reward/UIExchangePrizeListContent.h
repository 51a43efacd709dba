// The row of a prize in a list: what it gives, and for how many of the event's items.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/reward/ExchangePrizeDataParam.h"
#include "engine/Fields.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Kd521 {

class UIExchangePrizeListContent : public SceneObjectBase {
public:
    void SetReward(const ExchangePrizeDataParam& prize);

    const Ref<Label>& rewardLabel() const { return rewardLabel_; }
    const Ref<Sprite>& cardSprite() const { return cardSprite_; }
    const Ref<Label>& itemLabel() const { return itemLabel_; }
    const Ref<SceneObject>& check() const { return check_; }  // shown for what has been reached

private:
    Ref<Label> rewardLabel_, itemLabel_;
    Ref<Sprite> cardSprite_;
    Ref<SceneObject> check_;

    TEMPLATE_FIELDS(UIExchangePrizeListContent, rewardLabel_, cardSprite_, itemLabel_, check_)
};

}  // namespace Kd521
