/*
 * Turns the callbacks of the platform's store into events and remembers, for each product, whether
 * this run asked for it and under which reference id. All of it lives in one shared State. Use
 * comes first, then InitializeStoreIap, then Purchase; a delivery passes through ProcessPurchase
 * and stays open until ConfirmPendingPurchase. Without a store, calls that need one do nothing or
 * answer false.
 */
#include "store/StoreIapManager.h"

#include <map>

#include "data/store/ShopDataManager.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

REGISTER_COMPONENT(StoreIapInitializer)

struct StoreIapManager::State {
    // Not owned: the store must live until Forget or the next Use.
    PlatformStore* store = nullptr;
    bool isInitializing = false;
    std::map<std::string, Entry> entries;  // by product

    Subject<PurchaseEvent> processed;
    Subject<FailureEvent> failed;
    Subject<PurchaseEvent> confirmed;
    Subject<VerificationEvent> verified;
    Subject<VerificationEvent> refused;
};

StoreIapManager::State& StoreIapManager::state() {
    static std::unique_ptr<State> state = std::make_unique<State>();
    return *state;
}

void StoreIapManager::Forget() {
    // Replaces everything at once, the subjects along with the entries and the store, so
    // subscribing belongs after Use.
    state() = {};
}
void StoreIapManager::Use(PlatformStore& store) {
    Forget();
    state().store = &store;
}

// ---- The start

void StoreIapManager::InitializeStoreIap(const std::vector<std::string>& productIds) {
    // The exchange stands last so that the flag goes up only when a start really follows. Were it
    // first, a call without a store would leave it set and block later ones. A second call during
    // the start is dropped.
    if (!state().store || IsInitialized() || std::exchange(state().isInitializing, true)) return;
    state().store->Initialize(productIds, {.onInitialized = [] { state().isInitializing = false; },
                                           .onInitializeFailed = &StoreIapManager::OnInitializeFailed,
                                           .onPurchased = &StoreIapManager::ProcessPurchase,
                                           .onPurchaseFailed =
                                               [](const std::string& productID, FailureReason reason) {
                                                   // A delivery that comes after this counts as restored.
                                                   state().entries[productID].isPurchase = false;
                                                   // The entry keeps its reference id, which
                                                   // MobilePurchaseManager::PurchaseFailed looks up to
                                                   // cancel the purchase with the server.
                                                   state().failed.Emit({productID, reason});
                                               }});
}

void StoreIapManager::OnInitializeFailed(PlatformStore::InitializationFailure reason) {
    // Lets a later visit to the lobby try again.
    state().isInitializing = false;
    JsonConverter log;
    log.Add("Initialization FailureReason", std::string(EnumName(reason)));
    // The count tells two cases apart: 0 means that the game had no ids to offer, a higher number
    // that the store accepted none of them.
    if (reason == PlatformStore::InitializationFailure::NoProductsAvailable) {
        log.Add("Loaded Product Count",
                static_cast<std::int32_t>(ShopDataManager::GetAllProductIds().size()));
    }
    GameConnectionManager::SendClientLog(ClientLogCode::ID::IAP_INITIALIZE_FAILED, log);
}

bool StoreIapManager::IsInitialized() {
    return state().store && state().store->isInitialized();
}
bool StoreIapManager::ContainsProductID(const std::string& productID) {
    // The store is asked about a product only once it is initialized.
    return IsInitialized() && state().store->HasProduct(productID);
}
void StoreIapManager::RestorePendingPurchases() {
    if (IsInitialized()) state().store->Restore();
}

Task<void> StoreIapInitializer::InitializeAsync() {
    if (StoreIapManager::IsInitialized()) {
        StoreIapManager::RestorePendingPurchases();
        co_return;
    }
    // The ids are read just once, in the call below, so the table has to be complete by then.
    if (ShopDataManager::IsMissingLoadProductJson()) co_await ShopDataManager::RecreateDicWithAPIAsync();
    StoreIapManager::InitializeStoreIap(ShopDataManager::GetAllProductIds());
}

// ---- Purchases

void StoreIapManager::Purchase(const std::string& productID, const std::string& referenceID) {
    if (!state().store) return;
    // Written before the store is called, since its answer may come within that call and would
    // otherwise count as restored. A new purchase of the same product replaces the older reference
    // id.
    state().entries[productID] = {referenceID, true};
    state().store->Purchase(productID);
}

// The entry's flag is used up by the first delivery. After Purchase with the id "r7" the first
// event carries "r7" and isPurchase true; if the store reports the product again, the id is
// cleared and the event says false. A product never asked for gets a new, empty entry and is
// treated like the second case.
void StoreIapManager::ProcessPurchase(const Product& product) {
    Entry& entry = state().entries[product.id];
    if (!entry.isPurchase) entry.referenceID.clear();
    // The flag is lowered before the event goes out, so a report that arrives while subscribers
    // are at work already counts as restored.
    const PurchaseEvent event{product, entry.referenceID, std::exchange(entry.isPurchase, false)};
    state().processed.Emit(event);
}

void StoreIapManager::ConfirmPendingPurchase(const std::string& productID, bool isPurchase) {
    if (!state().store) return;
    state().store->Confirm(productID);
    Entry& entry = state().entries[productID];
    entry.isPurchase = false;
    // The event has no receipt, only the product's id. The reference id comes from the entry and
    // is empty for a restored purchase, as ProcessPurchase has cleared it.
    state().confirmed.Emit({{productID, ""}, entry.referenceID, isPurchase});
}

std::string StoreIapManager::GetReferenceIdByProductId(const std::string& productID) {
    // Uses find, because the index operator would add an entry for each unknown product. The id
    // outlasts the confirmation, until a new purchase or a restored delivery changes it.
    const auto entry = state().entries.find(productID);
    return entry == state().entries.end() ? "" : entry->second.referenceID;
}

// Only passes the server's answer on. Entries and store stay as they are, so the caller still has
// to confirm the purchase.
void StoreIapManager::ReceiptVerificationComplete(const VerificationEvent& event) {
    state().verified.Emit(event);
}
void StoreIapManager::ReceiptVerificationFailed(const VerificationEvent& event) {
    state().refused.Emit(event);
}

// ---- Events

Stream<StoreIapManager::PurchaseEvent> StoreIapManager::OnProcessPurchaseAsObservable() {
    return state().processed.stream();
}
Stream<StoreIapManager::FailureEvent> StoreIapManager::OnPurchaseFailedAsObservable() {
    return state().failed.stream();
}
Stream<StoreIapManager::PurchaseEvent> StoreIapManager::OnConfirmPendingPurchaseAsObservable() {
    return state().confirmed.stream();
}
Stream<StoreIapManager::VerificationEvent> StoreIapManager::OnReceiptVerificationCompleted() {
    return state().verified.stream();
}
Stream<StoreIapManager::VerificationEvent> StoreIapManager::OnReceiptVerificationFailed() {
    return state().refused.stream();
}

}  // namespace Kd521
