// The base of windows that sell something for money. While a purchase runs, the waiting overlay covers the window and
// notices wait.
//
//     void UICoinShop::OnClickBuyButton() { MobilePurchasingProcessStart("COINS"); }
//
// It ends in one of three ways, each an operation of the subclass: the server has refused it, the player has not paid or
// the receipt was not taken, or everything went well. Then the counter shows the old sum until the player has read what was
// bought and sees it fly there; it is let go however the window ends.
#pragma once

#include "data/store/ActingBuffers.h"
#include "data/store/PurchaseRecords.h"
#include "data/store/ShopRecords.h"
#include "engine/ui/Label.h"
#include "store/StoreIapManager.h"
#include "ui/widget/motion/UICurveMoveEffect.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIPurchaseWindow : public UICommonWindow {
protected:
    // By the id of the game.
    void MobilePurchasingProcessStart(const std::string& productID, bool checkPurchasable = false);
    void EndPurchasingProcess();

    virtual void OnStartRefused() { EndPurchasingProcess(); }
    virtual void OnAlreadyPurchased() { OnStartRefused(); }  // when the server was asked for it
    virtual void OnPurchaseFailed() { EndPurchasingProcess(); }
    virtual void PurchaseCompletedProcess(const PurchaseResult& result) {}  // ends the purchase itself

    // Takes over the wallets, and holds back what was bought. Gems that were spent at a machine, of which the server has
    // not heard yet, stay spent.
    void ApplyUser(const PurchaseResult& result);
    // Says what was bought, lets it fly from the label of its amount to the counter, shows a new VIP rank, and goes on.
    void TellOfPurchase(const char* message, const Ref<Label>& amount, std::int64_t vipPoints, SE_TYPE seType,
                        Callback<> onEnd);
    bool isBringing() const { return isBringing_; }

    // The wallet that is filled: gems, unless a store says otherwise.
    virtual std::int64_t Shown() const;
    virtual IBufferable& Held() const;
    virtual void Fly(const ObjectRef& from, const ObjectRef& to, float seconds);

    void OnRemove() override;

    static std::string PriceText(const ProductParamData& product);  // $4.99
    static std::string BuyText(const ProductParamData& product);    // $4.99 Buy

private:
    void OnStarted(GameResponseParam response);
    Task<void> BringAsync(ObjectRef from, Callback<> goOn);

    std::string productID_;
    std::string platformProductID_;
    std::string referenceID_;  // once the server has answered
    bool checkPurchasable_ = false;
    Subscriptions CompositeDisposer;
    bool isBringing_ = false;
    ObjectRef headerIcon;  // beside the counter
    Ref<UICurveMoveEffect> gemFlight;

    TEMPLATE_FIELDS(UIPurchaseWindow, headerIcon, gemFlight)
};

}  // namespace Kd521
