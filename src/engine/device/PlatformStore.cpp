/*
 * Sells products without money and remembers each purchase until it is confirmed. A purchase is
 * asked at the desk, written to the storage and only then reported, so that one interrupted before
 * Confirm is read back by the constructor and reported after the next Initialize. Listeners are
 * called from the desk's tasks, never inside Initialize or Purchase.
 */
#include "engine/device/PlatformStore.h"

#include <sstream>

#include <fmt/format.h>

#include "engine/Random.h"

namespace engine {
namespace {

constexpr std::string_view ENTRY = "store";  // in the storage: a line for each pending purchase

}  // namespace

LocalPlatformStore::LocalPlatformStore(ServiceDesk& desk, Storage& storage) : desk_(desk), storage_(storage) {
    desk_.Open("store", WordsOf<Failure>("Bought"));
    desk_.Open("storestart", WordsOf<InitializationFailure>("Ready"));
    std::istringstream lines(storage_.Read(ENTRY).value_or(""));
    // The transaction ends at the first space and the product takes the rest of the line, so a
    // product's id may hold spaces.
    for (std::string transaction, id; lines >> transaction && std::getline(lines >> std::ws, id);) {
        pending_.emplace(id, transaction);
    }
}

void LocalPlatformStore::Initialize(const std::vector<std::string>& ids, Listener listener) {
    listener_ = std::move(listener);
    products_ = {ids.begin(), ids.end()};
    // A line break in an id would split its line in the storage.
    std::erase_if(products_, [](const std::string& id) { return id.contains('\n'); });
    desk_.Later([this] {
        // With nothing to sell, no scripted answer is used up. "Ready" names no failure and so
        // means success.
        const auto failure = products_.empty()
                                 ? InitializationFailure::NoProductsAvailable
                                 : EnumFromName<InitializationFailure>(desk_.Next("storestart"));
        if (failure) return Tell(listener_.onInitializeFailed, *failure);
        isInitialized_ = true;
        // Restore only queues its reports, so onInitialized comes first and the purchases one Poll
        // later.
        Restore();
        Tell(listener_.onInitialized);
    });
}

void LocalPlatformStore::Purchase(const std::string& id) {
    if (!isInitialized_) return Fail(id, Failure::PurchasingUnavailable);
    if (!products_.contains(id)) return Fail(id, Failure::ProductUnavailable);
    if (pending_.contains(id)) return Fail(id, Failure::ExistingPurchasePending);
    desk_.Ask({"store", "", {"Bought", "UserCancelled", "PaymentDeclined"}},
              [this, id](const std::string& answer) { Finish(id, answer); });
}

void LocalPlatformStore::Finish(const std::string& id, const std::string& answer) {
    if (const auto failure = EnumFromName<Failure>(answer))
        return Tell(listener_.onPurchaseFailed, id, *failure);
    // Purchase has checked this already, but the same product may have been asked for twice before
    // the first answer came.
    if (pending_.contains(id)) return Tell(listener_.onPurchaseFailed, id, Failure::ExistingPurchasePending);
    pending_[id] = RandomId();
    if (SavePending()) return Report(id);
    // A purchase that could not be saved is taken back and reported as failed, since it would be
    // lost at the next start.
    pending_.erase(id);
    Tell(listener_.onPurchaseFailed, id, Failure::Unknown);
}

void LocalPlatformStore::Confirm(const std::string& id) {
    if (pending_.erase(id) > 0) SavePending();
}

void LocalPlatformStore::Restore() {
    for (const auto& [id, _] : pending_) desk_.Later([this, id] { Report(id); });
}

void LocalPlatformStore::Fail(const std::string& id, Failure failure) {
    desk_.Later([this, id, failure] { Tell(listener_.onPurchaseFailed, id, failure); });
}

void LocalPlatformStore::Report(const std::string& id) {
    const auto purchase = pending_.find(id);
    if (purchase == pending_.end()) return;  // confirmed meanwhile
    // JsonString brings its own quotes. The transaction comes from pending_, so a repeated report
    // carries the same receipt.
    const std::string receipt = fmt::format(R"({{"store":"local","product":{},"transaction":{}}})",
                                            JsonString(id), JsonString(purchase->second));
    Tell(listener_.onPurchased, Product{id, receipt});
}

bool LocalPlatformStore::SavePending() {
    std::string lines;
    for (const auto& [id, transaction] : pending_) lines += fmt::format("{} {}\n", transaction, id);
    return storage_.Write(ENTRY, lines);
}

}  // namespace engine
