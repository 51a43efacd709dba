// Products for real money, sold by the platform's store.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/Enum.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/Storage.h"

namespace engine {

// A product can be bought again and again. What was bought stays pending until it is confirmed, and is
// reported once more at every start of the store until then.
class PlatformStore {
public:
    MEMBER_ENUM(Failure, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
                UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)
    MEMBER_ENUM(InitializationFailure, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

    struct Product {
        std::string id;
        std::string receipt;
    };

    struct Listener {
        std::function<void()> onInitialized = {};
        std::function<void(InitializationFailure)> onInitializeFailed = {};
        std::function<void(const Product&)> onPurchased = {};
        std::function<void(const std::string& id, Failure)> onPurchaseFailed = {};
    };

    virtual ~PlatformStore() = default;

    // Offers these products, and reports what is still pending.
    virtual void Initialize(const std::vector<std::string>& ids, Listener listener) = 0;
    virtual bool isInitialized() const = 0;
    virtual bool HasProduct(const std::string& id) const = 0;

    virtual void Purchase(const std::string& id) = 0;
    virtual void Confirm(const std::string& id) = 0;
    // Reports once more what is still pending.
    virtual void Restore() = 0;
};

// Takes no money. Its receipts are {"store":"local","product":"...","transaction":"..."}, where no
// transaction comes twice. A script answers "store" with Bought or a Failure, and "storestart" with Ready or
// an InitializationFailure.
class LocalPlatformStore : public PlatformStore {
public:
    LocalPlatformStore(ServiceDesk& desk, Storage& storage);

    void Initialize(const std::vector<std::string>& ids, Listener listener) override;
    bool isInitialized() const override { return isInitialized_; }
    bool HasProduct(const std::string& id) const override { return isInitialized_ && products_.contains(id); }
    void Purchase(const std::string& id) override;
    void Confirm(const std::string& id) override;
    void Restore() override;

private:
    void Finish(const std::string& id, const std::string& answer);
    void Fail(const std::string& id, Failure failure);
    void Report(const std::string& id);
    bool SavePending();

    ServiceDesk& desk_;
    Storage& storage_;
    Listener listener_;
    std::set<std::string> products_;
    std::map<std::string, std::string> pending_;  // transactions by product
    bool isInitialized_ = false;
};

}  // namespace engine
