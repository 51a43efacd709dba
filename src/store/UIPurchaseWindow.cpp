/*
 * Runs one purchase from the tap to its outcome: it asks the server for a reference id, hands that
 * to the platform's store, and waits for the receipt to be verified. Each outcome reaches the
 * subclass through a virtual method. The overlay, the disabled notices and the subscriptions last
 * for the whole purchase, and EndPurchasingProcess takes them back, so each path has to arrive
 * there, also the one through PurchaseCompletedProcess.
 */
#include "store/UIPurchaseWindow.h"

#include "data/MsgManager.h"
#include "data/store/ShopDataManager.h"
#include "net/GameConnectionManager.h"
#include "store/GamePurchaseManager.h"
#include "store/ShopManager.h"
#include "store/UIVipRankUp.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

// ---- From the tap to the platform's store

// Events are matched by the reference id of this purchase: another one of the same product can be restored
// meanwhile. The subscriptions hold the window: what was paid counts also when it has closed by then.
void UIPurchaseWindow::MobilePurchasingProcessStart(const std::string& productID, bool checkPurchasable) {
    UIWaitForOrderWindow::CreateUI();
    NoticeGameManager::set_isEnabled(false);
    productID_ = productID;
    platformProductID_ = ShopDataManager::GetPlatformProductID(productID);
    // An empty id marks a purchase the server has not answered yet. The handlers below ignore
    // events until OnStarted fills it in.
    referenceID_.clear();
    checkPurchasable_ = checkPurchasable;

    const Ref<UIPurchaseWindow> self = this;
    // The subscriptions end before the subclass is told, so a later event does not report a second
    // outcome for the same purchase.
    const auto fail = [self] {
        self->CompositeDisposer.End();
        self->OnPurchaseFailed();
    };
    const auto isOwn = [self](const std::string& id) {
        return !self->referenceID_.empty() && id == self->referenceID_;
    };
    // This event is matched by the platform's product, not by the reference id; the id only has to
    // be there, which shows that this purchase has got as far as the store.
    StoreIapManager::OnPurchaseFailedAsObservable()
        .Subscribe([self, fail](const auto& event) {
            if (!self->referenceID_.empty() && event.productID == self->platformProductID_) fail();
        })
        .EndWith(CompositeDisposer);
    StoreIapManager::OnReceiptVerificationFailed()
        .Subscribe([isOwn, fail](const auto& event) {
            if (isOwn(event.referenceID)) fail();
        })
        .EndWith(CompositeDisposer);
    StoreIapManager::OnReceiptVerificationCompleted()
        .Subscribe([self, isOwn](const StoreIapManager::VerificationEvent& event) {
            if (!isOwn(event.referenceID)) return;
            self->CompositeDisposer.End();
            self->PurchaseCompletedProcess(event.response.result<PurchaseResult>());
        })
        .EndWith(CompositeDisposer);

    // Asked last, when the subscriptions already stand and the fields that OnStarted reads are
    // set.
    GamePurchaseManager::MobilePurchase(productID, checkPurchasable, {this, &UIPurchaseWindow::OnStarted});
}

// Takes the server's answer and either goes on to the store or ends the purchase. Once the server
// has accepted the start, the paths that do not reach the store call SetPurchaseComplete first.
void UIPurchaseWindow::OnStarted(GameResponseParam response) {
    if (response.isError()) {
        // With ENTRUST the server leaves the explanation to the window; other errors count as a
        // plain failure.
        const bool isToBeExplained = response.error().reaction() == GameErrorReactionCode::ID::ENTRUST;
        return isToBeExplained ? OnStartRefused() : OnPurchaseFailed();
    }
    const auto start = response.result<PurchaseStartResponse>();
    // The window may have closed while the server was answering. Then the purchase is ended
    // without calling the subclass's OnAlreadyPurchased.
    if (!alive() || (checkPurchasable_ && !start.isPurchasable())) {
        GamePurchaseManager::SetPurchaseComplete();
        return alive() ? OnAlreadyPurchased() : EndPurchasingProcess();
    }
    // An answer without content gives an empty id, which leads to the log below instead of the
    // store.
    const std::string id = start ? start.refID() : "";
    if (!id.empty() && !productID_.empty() && !platformProductID_.empty()) {
        // Set before the store is called, because its events are compared with this id.
        referenceID_ = id;
        return StoreIapManager::Purchase(platformProductID_, id);
    }
    // Reached when one of the three ids is empty. The log names all three, with "null" for an
    // empty one, to show which was missing.
    GamePurchaseManager::SetPurchaseComplete();
    const auto orNull = [](const std::string& text) { return text.empty() ? std::string("null") : text; };
    JsonConverter log;
    log.Add("EntityID: ", orNull(productID_));
    log.Add("PlatformProductID: ", orNull(platformProductID_));
    log.Add("RefID: ", orNull(id));
    GameConnectionManager::SendClientLog(ClientLogCode::ID::IAP_UNEXPECTED_ERROR, log);
    OnPurchaseFailed();
}

// ---- The end of a purchase

Task<void> UIPurchaseWindow::TellOfPurchase(const char* message, std::string amount, std::int64_t vipPoints,
                                            SE_TYPE seType, Callback<> onEnd) {
    // Only one message can be open, and that one may lie below this window, where nobody can close it.
    if (const auto last = BoardManager::GetMessageParam(UISimpleMessageWindow::WINDOW_NAME);
        last && last->obj) {
        const auto window = last->obj->GetComponent<UISimpleMessageWindow>();
        window->Close();
        // The new message opens only after the old one has gone.
        co_await window->WaitUntilClosed();
    }
    const std::string text = MsgManager::GetText(message, MsgType::ID::MSG_TYPE_SHOP);
    // The amount replaces the name in the text and the VIP points replace the number. Closing the
    // message leads to the VIP rank, and only after that does the purchase end and `onEnd` run, so
    // notices stay off until then.
    UISimpleMessageWindow::CreateUI(
        {.text = MsgManager::ReplaceNum(MsgManager::ReplaceName(text, amount), vipPoints),
         .onClose =
             [self = Ref(this), onEnd] {
                 UIVipRankUp::CreateUIIfNeeded([self, onEnd] {
                     self->EndPurchasingProcess();
                     onEnd();
                 });
             },
         .seType = seType});
}

void UIPurchaseWindow::EndPurchasingProcess() {
    NoticeGameManager::set_isEnabled(true);
    UIWaitForOrderWindow::CloseUI();
    CompositeDisposer.End();
}

// ---- Texts

std::string UIPurchaseWindow::PriceText(const ProductParamData& product) {
    return MsgManager::GetCurrencyUSD(product.priceUSD(), false);
}
std::string UIPurchaseWindow::BuyText(const ProductParamData& product) {
    return PriceText(product) + " " + MsgManager::GetText(StoreMessageID::StoreBuyButton);
}

}  // namespace Kd521
