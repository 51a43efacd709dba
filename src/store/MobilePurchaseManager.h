// Has the server credit what the platform's store has sold, and then lets the store forget it. A purchase
// without a clean answer stays with the store, which reports it again.
#pragma once

#include "core/SingletonSceneObject.h"
#include "store/StoreIapManager.h"

namespace Kd521 {

class MobilePurchaseManager : public SingletonSceneObject<MobilePurchaseManager> {
public:
    static std::string ErrorText(const std::string& code);  // what the player reads of a failed purchase

protected:
    void OnInitialize() override;

private:
    static void PurchaseSucceeded(const StoreIapManager::PurchaseEvent& event);
    static void PurchaseFailed(const StoreIapManager::FailureEvent& event);
    static void RestorePurchase(const StoreIapManager::PurchaseEvent& event);  // of an earlier run
    static bool IsCancelled(const StoreIapManager::FailureEvent& event) {
        return event.reason == StoreIapManager::FailureReason::UserCancelled;
    }
};

}  // namespace Kd521
