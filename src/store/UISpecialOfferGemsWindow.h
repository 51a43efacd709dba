// Two bargains of gems, presented by a host. The clock runs down for a quarter of an hour; then they are
// still for sale.
#pragma once

#include "data/store/ShopType.h"
#include "store/InfoWindow_SpecialOffer.h"
#include "store/UIPurchaseWindow.h"

namespace Kd521 {

// One of the two bargains, as the window shows it.
struct SpecialOfferHalf {
    Ref<Button_2D> button;
    Ref<Label> price, beforeGem, afterGem, vip, bonusPercent;
    Ref<Sprite> strike;  // through the amount before
    TEMPLATE_FIELDS(SpecialOfferHalf, button, price, beforeGem, afterGem, vip, bonusPercent, strike)
};

class UISpecialOfferGemsWindow : public UIPurchaseWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemSpecialOffer";

    static void CreateUI(SpecialOfferType type);

    ShopType::ID ShopID() const;
    std::int64_t timeLeft() const;  // in ticks

protected:
    void UpdateStay() override;
    void SECall() override;
    void OnStartRefused() override;
    void OnPurchaseFailed() override { OnStartRefused(); }
    void PurchaseCompletedProcess(const PurchaseResult& result) override;

private:
    void Initialize(SpecialOfferType type);
    void ShowProduct(SpecialOfferHalf& half, const ProductParamData& product);
    void SetButtonColor();
    void EnableButtons(bool isEnabled);
    void OnClickBuyButton(const std::string& productID);
    void OnEnd();

    SpecialOfferType specialOfferType_ = SpecialOfferType::None;
    std::int64_t baseTime = 0;  // when it was opened
    ProductParamData bought_;

    RefList<SceneObject> DedicatedObjects;  // the host of each offer, with all that belongs to it
    SpecialOfferHalf up_, down_;
    RefList<Label> TimerDigitLabels;  // from the last digit to the first

    TEMPLATE_FIELDS(UISpecialOfferGemsWindow, DedicatedObjects, up_, down_, TimerDigitLabels)
};

}  // namespace Kd521
