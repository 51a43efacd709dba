// Purchases in the stores of the game, one at a time.
#pragma once

#include "net/RequestCallback.h"

namespace Kd521 {

// The platform's side, one for the whole run. There is no store yet.
class SystemPurchaseManager {
public:
    static void Create() {}
};

// The game's side, made anew with each login. Purchases that an earlier run has left unfinished are finished
// first. Not open yet: it is never on standby, so that nothing can be bought.
class GamePurchaseManager {
public:
    static void Create() {}

    static bool isStandby() { return false; }  // no purchase is under way
    static bool IsPurchasablePlatform() { return isStandby(); }
    static bool isDisabled();  // the game has ended all sales
    static const char* GetCurrency() { return "USD"; }

    // Without a callback unless it is on standby. Products go by the ids of the game.
    static void MobilePurchase(const std::string& productID, bool checkPurchasable, RequestResultCallback callback) {}
    static void SetPurchaseComplete() {}
};

}  // namespace Kd521
