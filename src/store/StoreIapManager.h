// The platform's store as the game meets it: what it sells, what this run has asked it for, and what becomes
// of that.
//
// What is bought stays with the store until it is confirmed, which is done when the server has credited it.
// Until then the store reports it anew at every start: whatever happens in between, it is neither lost nor
// counted twice.
#pragma once

#include <memory>

#include "engine/Component.h"
#include "engine/Fields.h"
#include "engine/Reactive.h"
#include "engine/Task.h"
#include "engine/device/PlatformStore.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

// Products go by the ids of the platform. Events reach only those who have subscribed by then.
class StoreIapManager {
public:
    using Product = PlatformStore::Product;
    using FailureReason = PlatformStore::Failure;

    // Something was bought. Without `isPurchase` this run has not asked for it, and there is no reference id.
    struct PurchaseEvent {
        Product product;
        std::string referenceID;
        bool isPurchase = false;
    };
    struct FailureEvent {
        std::string productID;
        FailureReason reason;
    };
    // What the server has said of a receipt.
    struct VerificationEvent {
        std::string productID;
        std::string referenceID;
        GameResponseParam response{nullptr};
    };

    // To be called at start-up. What was known before is forgotten.
    static void Use(PlatformStore& store);
    // To be called when the device behind the store goes.
    static void Forget();

    static void InitializeStoreIap(const std::vector<std::string>& productIds);  // once
    static bool IsInitialized();
    static bool ContainsProductID(const std::string& productID);
    static void RestorePendingPurchases();  // reports them once more

    static void Purchase(const std::string& productID, const std::string& referenceID);
    static void ConfirmPendingPurchase(const std::string& productID, bool isPurchase);
    // The reference id of the last purchase of that product; empty without one.
    static std::string GetReferenceIdByProductId(const std::string& productID);

    static void ReceiptVerificationComplete(const VerificationEvent& event);
    static void ReceiptVerificationFailed(const VerificationEvent& event);

    static Stream<PurchaseEvent> OnProcessPurchaseAsObservable();
    static Stream<FailureEvent> OnPurchaseFailedAsObservable();
    static Stream<PurchaseEvent> OnConfirmPendingPurchaseAsObservable();
    static Stream<VerificationEvent> OnReceiptVerificationCompleted();
    static Stream<VerificationEvent> OnReceiptVerificationFailed();

private:
    struct Entry {
        std::string referenceID;
        bool isPurchase = false;  // this run waits for it
    };
    struct State;
    static State& state();

    static void OnInitializeFailed(PlatformStore::InitializationFailure reason);
    static void ProcessPurchase(const Product& product);
};

// Opens the store as soon as there is a lobby, where the player and all tables are known. Each further visit
// asks for what is still unconfirmed.
class StoreIapInitializer : public Component {
protected:
    void OnStart() override { InitializeAsync(); }

private:
    static Task<void> InitializeAsync();
};

}  // namespace Kd521
