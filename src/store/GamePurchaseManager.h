// Purchases in the stores of the game, one at a time:
//
//     GamePurchaseManager::MobilePurchase(productID, false, {this, &Store::OnStarted});  // asks the server
//     StoreIapManager::Purchase(platformProductID, start.refID());                       // the player pays
//
// The rest goes by itself, see MobilePurchaseManager. Whoever has started a purchase and does not go on to
// the platform's store calls SetPurchaseComplete; whoever was refused leaves the one that is running alone.
#pragma once

#include "core/Step.h"
#include "engine/Enum.h"
#include "net/RequestCallback.h"

namespace Kd521 {

// Payments by way of the social network, which only the game in a browser knows. There is no service for them
// here.
class SystemPurchaseManager {
public:
    static void Create() {}
    static const char* GetCurrency() { return "USD"; }
    static void PurcahseRescue() {}  // finishes what was interrupted
};

class GamePurchaseExecutor : public Object {
public:
    MEMBER_ENUM(State, PURCHASING, COMPLETED, MobilePurchasing)

    void MobilePurchaseStart(const std::string& productID, bool checkPurchasable,
                             RequestResultCallback callback);
    void SetComplete() { step_.set_step(State::COMPLETED); }
    State state() const { return step_.step(); }
    const std::string& referenceID() const { return referenceID_; }

private:
    void OnStarted(GameResponseParam response);

    Step<State> step_{State::PURCHASING};
    std::string referenceID_;
    RequestResultCallback callback_;
};

// Made anew with each login.
class GamePurchaseManager {
public:
    static void Create();
    static void Destroy();

    static bool isStandby();  // no purchase is under way
    static bool IsPurchasablePlatform() { return isStandby(); }
    static bool isDisabled();  // the game has ended all sales
    static const char* GetCurrency() { return SystemPurchaseManager::GetCurrency(); }

    // Products go by the ids of the game. The callback always runs once, with an error when nothing was
    // started.
    static void MobilePurchase(const std::string& productID, bool checkPurchasable,
                               RequestResultCallback callback);
    static void SetPurchaseComplete();

private:
    static void DisplayPurchaseErrorWindow(const RequestResultCallback& callback);

    inline static bool exists_ = false;
    inline static Ref<GamePurchaseExecutor> purchase_;
};

}  // namespace Kd521
