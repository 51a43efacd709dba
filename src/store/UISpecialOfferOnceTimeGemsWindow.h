// Gems for next to nothing, once, for players who have never bought anything.
#pragma once

#include "store/UIPurchaseWindow.h"

namespace Kd521 {

class MsgSetterForUILabel;

class UISpecialOfferOnceTimeGemsWindow : public UIPurchaseWindow {
public:
    static constexpr const char* WINDOW_NAME = "SpecialOfferOnceTimeGem";

    static void CreateUI(const Callback<>& onClose);

protected:
    void SECall() override;
    void OnStartRefused() override;
    void OnAlreadyPurchased() override;
    // A failure ends the process and frees the button just as a refused start does, so the player
    // can try again.
    void OnPurchaseFailed() override { OnStartRefused(); }
    void PurchaseCompletedProcess(const PurchaseResult& result) override;

private:
    void Initialize();
    void OnClickBuyButton();
    void OnEnd();

    // Set in Initialize and read again at the click and after the purchase, so all three steps
    // speak of the same product.
    ProductParamData product_;
    Ref<Label> GemCountLabel, VipLabel;
    Ref<Button> BuyButton;
    Ref<MsgSetterForUILabel> ButtonPriceMsgSetter, AfterPriceMsgSetter;

    TEMPLATE_FIELDS(UISpecialOfferOnceTimeGemsWindow, GemCountLabel, VipLabel, BuyButton,
                    ButtonPriceMsgSetter, AfterPriceMsgSetter)
};

}  // namespace Kd521
