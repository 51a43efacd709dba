// An icon and an amount: what a window gives. The amount stands in a label of its own, or below each icon. It
// flies to the header when it is collected:
//
//     item->InitContent(ItemCategory::ID::CHIP, 5000, "+");
//     item->PlayCollectEffect(WINDOW_NAME, headerChipIcon_, headerGemIcon_, 0.5F);
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/store/ItemCategory.h"
#include "engine/Fields.h"

namespace engine {
class Drawable;
class Label;
}  // namespace engine

namespace Kd521 {

class UICurveMoveEffect;

class UIRewardItem : public SceneObjectBase {
public:
    ItemCategory::ID itemType() const { return itemType_; }

    // Chips, gems and VIP points have an icon. A short message says 12K for 12,345.
    void InitContent(ItemCategory::ID type, std::int64_t amount, const std::string& prefix);
    virtual void InitContent(ItemCategory::ID type, std::int64_t amount, const std::string& prefix,
                             bool isShortMessage);
    virtual void InitContent(ItemCategory::ID type, std::int64_t amount);

    // Chips release what is held back under `bufferName` as they arrive; with gems the caller does it.
    void PlayCollectEffect(const std::string& bufferName, const ObjectRef& headerChipIcon,
                           const ObjectRef& headerGemIcon, float effectDuration);

    static std::string GetAmountMessage(std::int64_t amount, const std::string& prefix, bool isShortMessage);

protected:
    void Reset() override;

private:
    void SetAmount(const std::string& text);
    void PlayGemEffect(const ObjectRef& headerGemIcon);
    void ForceSetupParticleSortingOrder();

    ItemCategory::ID itemType_ = ItemCategory::ID::NULL_;
    ObjectRef chipObject, gemObject, vipObject;
    Ref<Label> amountLabel;
    RefList<Drawable> particles;
    Ref<UICurveMoveEffect> gemMoveEffect;

    TEMPLATE_FIELDS(UIRewardItem, chipObject, gemObject, vipObject, amountLabel, particles, gemMoveEffect)
};

}  // namespace Kd521
