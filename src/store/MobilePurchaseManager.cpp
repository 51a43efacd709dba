/*
 * Stands between the platform's store and the game's server. Events from StoreIapManager come in
 * here, receipts go to the server, and its answer decides whether the purchase is confirmed to the
 * store. A purchase this run asked for also ends the one running in GamePurchaseManager; a
 * restored one does not.
 */
#include "store/MobilePurchaseManager.h"

#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/PurchaseRecords.h"
#include "data/store/WorkExpVip.h"
#include "net/GameConnectionManager.h"
#include "store/GamePurchaseManager.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

// Has to run before the store is initialized: a purchase reported earlier would find no handler
// here and wait for the next report.
void MobilePurchaseManager::OnInitialize() {
    StoreIapManager::OnProcessPurchaseAsObservable()
        .Subscribe(
            [](const auto& event) { event.isPurchase ? PurchaseSucceeded(event) : RestorePurchase(event); })
        .EndWith(*this);
    StoreIapManager::OnPurchaseFailedAsObservable()
        .Subscribe(&MobilePurchaseManager::PurchaseFailed)
        .EndWith(*this);
}

void MobilePurchaseManager::PurchaseSucceeded(const StoreIapManager::PurchaseEvent& event) {
    PurchaseParam param;
    param.set_referenceID(event.referenceID);
    param.set_receipt(event.product.receipt);
    GameConnectionManager::Purchase(param, [event](GameResponseParam response) {
        // Comes before the result is looked at, so that a refused receipt ends the running
        // purchase too.
        GamePurchaseManager::SetPurchaseComplete();
        if (!response.result()) {
            return StoreIapManager::ReceiptVerificationFailed(
                {event.product.id, event.referenceID, response});
        }
        StoreIapManager::ReceiptVerificationComplete({event.product.id, event.referenceID, response});
        // Stands last because it makes the store let go of the purchase; the refusal above returns
        // before it.
        StoreIapManager::ConfirmPendingPurchase(event.product.id, true);
    });
}

std::string MobilePurchaseManager::ErrorText(const std::string& code) {
    const auto text = [](const char* id) { return MsgManager::GetText(id, MsgType::ID::MSG_TYPE_SHOP); };
    return MsgManager::ReplaceName(text("MSG_ID_SHOP_ERROR_CODE"), code) + "\n\n" +
           text("MSG_ID_SHOP_PURCHASE_FAILED");
}

void MobilePurchaseManager::PurchaseFailed(const StoreIapManager::FailureEvent& event) {
    // Without a reference id there is nothing the server could cancel, so only the local steps
    // below are taken.
    if (const std::string id = StoreIapManager::GetReferenceIdByProductId(event.productID); !id.empty()) {
        PurchaseCancelParam param;
        param.set_refID(id);
        GameConnectionManager::PurchaseCancel(param, {});
    }
    GamePurchaseManager::SetPurchaseComplete();
    // A player who cancelled needs no message, but the server and GamePurchaseManager have been
    // told by now.
    if (IsCancelled(event)) return;
    // The code shown is ten times the number of the reason: a reason with the value 3 reads 30.
    UISimpleMessageWindow::CreateUI(
        {.text = ErrorText(std::to_string(10 * static_cast<std::int32_t>(event.reason)))});
}

// The server credits the purchase, unless it has done so before. The gems come with the player's record.
void MobilePurchaseManager::RestorePurchase(const StoreIapManager::PurchaseEvent& event) {
    RestorePurchaseParam param;
    param.set_receipt(event.product.receipt);
    GameConnectionManager::RestorePurchase(param, [id = event.product.id](GameResponseParam response) {
        // An error ends here without an event, while a missing or empty result is announced as
        // refused. Neither gets as far as the confirmation, so the purchase stays with the store.
        if (response && response.isError()) return;
        const auto result = response.result<RestorePurchaseResult>();
        if (!result || result.isEmpty()) return StoreIapManager::ReceiptVerificationFailed({id, "", nullptr});
        GlobalValueManager::SetUserData(result.user(), false);
        // A restored purchase can arrive when there is no Work, and then the experience is left
        // alone. Otherwise it becomes the sum of both parts: 200 and 50 give 250.
        if (const auto core = result.currentCore(); core && Work::instance())
            Work::expVip()->SetExp(core.vip() + core.freeVip());
        StoreIapManager::ReceiptVerificationComplete({id, "", response});
        StoreIapManager::ConfirmPendingPurchase(id, false);
    });
}

}  // namespace Kd521
