// One product in a store, as its row shows it.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/store/ItemRecords.h"
#include "data/store/ShopRecords.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/window/Button.h"

namespace Kd521 {

class ProductItemObject : public SceneObjectBase {
public:
    void SetPosition(float x, float y, float z) { object().SetPosition({x, y, z}); }
    void SetCurrencyIcon(const std::string& iconSpriteName);

    void Show(const ProductParamData& product, ShopPopType::ID popType, bool isShining);

    std::int32_t ItemIndex = 0;  // its place in the store, from 1
    std::string productID;       // none while the row is hidden
    ItemData itemData;

    Ref<Label> CalculatedPriceLabel, ObtainableVipPoint, ButtonLabel;
    Ref<Button> BuyButton;

private:
    void ShowBanner(ShopPopType::ID popType);
    void ShowBonus(std::int32_t percent);

    ObjectRef ValueMarkObject;
    Ref<Label> ValueLabel, BonusLabel, BaseCountLabel;
    Ref<Sprite> CurrencyIconSprite, StrikeThrough;
    RefList<SceneObject> bestValueObjects;  // only seen on the best offer
    RefList<SceneObject> popularObjects;
    RefList<SceneObject> piles;  // by place: the dearer, the larger
    ObjectRef amountObject;      // without a bonus it stands in the middle of the row
    float middle = 0;            // the middle of the row

    TEMPLATE_FIELDS(ProductItemObject, ValueMarkObject, ValueLabel, BonusLabel, BaseCountLabel,
                    CalculatedPriceLabel, CurrencyIconSprite, StrikeThrough, ObtainableVipPoint, BuyButton,
                    ButtonLabel, bestValueObjects, popularObjects, piles, amountObject, middle)
};

}  // namespace Kd521
