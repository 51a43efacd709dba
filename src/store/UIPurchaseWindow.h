// The base of windows that sell something for money. While a purchase runs, the waiting overlay covers the
// window and notices wait.
//
//     void UICoinShop::OnClickBuyButton() { MobilePurchasingProcessStart("COINS"); }
//
// A purchase ends in one of three ways, each an operation of the subclass: the server has refused it and
// leaves it to the window to say why, it has failed otherwise, or everything went well.
#pragma once

#include "data/store/PurchaseRecords.h"
#include "data/store/ShopRecords.h"
#include "engine/ui/Label.h"
#include "store/StoreIapManager.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIPurchaseWindow : public UICommonWindow {
protected:
    // `productID` is the game's own.
    void MobilePurchasingProcessStart(const std::string& productID, bool checkPurchasable = false);
    void EndPurchasingProcess();

    virtual void OnStartRefused() { EndPurchasingProcess(); }
    virtual void OnAlreadyPurchased() { OnStartRefused(); }  // only with `checkPurchasable`
    virtual void OnPurchaseFailed() { EndPurchasingProcess(); }
    virtual void PurchaseCompletedProcess(const PurchaseResult& result) {}  // ends the purchase itself

    // Says what was bought, shows a new VIP rank, and goes on.
    Task<void> TellOfPurchase(const char* message, std::string amount, std::int64_t vipPoints, SE_TYPE seType,
                              Callback<> onEnd);

    static std::string PriceText(const ProductParamData& product);  // $4.99
    static std::string BuyText(const ProductParamData& product);    // $4.99 Buy

private:
    void OnStarted(GameResponseParam response);

    std::string productID_;
    std::string platformProductID_;
    std::string referenceID_;  // once the server has answered
    bool checkPurchasable_ = false;
    Subscriptions CompositeDisposer;
};

}  // namespace Kd521
