/*
 * Lets one purchase run at a time and answers each refusal like an error of the server.
 * MobilePurchase checks that the manager is free and that the store knows the product, then makes
 * an executor, which asks the server for a reference id and moves to MobilePurchasing or
 * COMPLETED. Create has to come first, since isStandby is false without it.
 */
#include "store/GamePurchaseManager.h"

#include "core/CommonMessageID.h"
#include "data/MsgManager.h"
#include "data/store/PurchaseRecords.h"
#include "data/store/ShopDataManager.h"
#include "net/GameConnectionManager.h"
#include "net/ServerErrorWindow.h"
#include "store/ShopManager.h"
#include "store/StoreIapManager.h"

namespace Kd521 {

namespace {

// Builds the answer for a purchase that never got a proper one, so callers can treat it like any
// other failed response.
GameResponseParam UnsolvedPurchase() {
    ErrorParam error;
    error.set_code(GameErrorCode::ID::UNSOLVED_PURCHASE);
    error.set_reaction(GameErrorReactionCode::ID::REMOVE);
    GameResponseParam response;
    response.set_error(error);
    return response;
}

}  // namespace

// ---- One purchase

void GamePurchaseExecutor::MobilePurchaseStart(const std::string& productID, bool checkPurchasable,
                                               RequestResultCallback callback) {
    // Stored before the request is sent, because OnStarted takes it from here.
    callback_ = std::move(callback);
    GameConnectionManager::PurchaseStart(productID, checkPurchasable,
                                         {this, &GamePurchaseExecutor::OnStarted});
}

void GamePurchaseExecutor::OnStarted(GameResponseParam response) {
    const bool isStarted = response && !response.isError();
    if (isStarted) referenceID_ = response.result<PurchaseStartResponse>().refID();
    // A failed start goes straight to COMPLETED, which makes the manager free again. The step is
    // set before the callback runs, so a callback that asks isStandby sees the new state.
    step_.set_step(isStarted ? State::MobilePurchasing : State::COMPLETED);
    // The callback is taken out of the field before it runs, so it cannot be called twice. A
    // missing answer is replaced, while an error from the server is passed on as it is.
    std::exchange(callback_, {})(response ? response : UnsolvedPurchase());
}

// ---- All purchases

void GamePurchaseManager::Create() {
    exists_ = true;
    purchase_ = nullptr;
    // Comes last, when the manager already counts as free.
    SystemPurchaseManager::PurcahseRescue();
}

void GamePurchaseManager::Destroy() {
    exists_ = false;
    purchase_ = nullptr;
}

bool GamePurchaseManager::isStandby() {
    return exists_ && (!purchase_ || purchase_->state() == GamePurchaseExecutor::State::COMPLETED);
}
bool GamePurchaseManager::isDisabled() {
    return ShopManager::IsTerminationOfSale();
}

void GamePurchaseManager::MobilePurchase(const std::string& productID, bool checkPurchasable,
                                         RequestResultCallback callback) {
    // While another purchase is under way the caller is refused at once, without a window.
    if (!isStandby()) return callback(UnsolvedPurchase());
    if (!StoreIapManager::ContainsProductID(ShopDataManager::GetPlatformProductID(productID))) {
        return DisplayPurchaseErrorWindow(callback);
    }
    // Takes the place of the executor that has completed; the check above makes sure that none is
    // still running.
    purchase_ = NewObject<GamePurchaseExecutor>();
    purchase_->MobilePurchaseStart(productID, checkPurchasable, std::move(callback));
}

void GamePurchaseManager::SetPurchaseComplete() {
    if (purchase_) purchase_->SetComplete();
}

void GamePurchaseManager::DisplayPurchaseErrorWindow(const RequestResultCallback& callback) {
    const GameResponseParam response = UnsolvedPurchase();
    const std::string number = std::to_string(static_cast<std::int32_t>(response.error().code()));
    // Runs when the player presses the button, so the caller hears of the error only after the
    // window was answered.
    const auto answer = [callback, response] { callback(response); };
    const auto window = UIErrorWindow::CreateUIOneButton(
        true, ServerErrorWindow::ErrorTitle(), ServerErrorWindow::ErrorText(number),
        MsgManager::GetText(CommonMessageID::ButtonOK), answer);
    if (!window) answer();  // another window is open
}

}  // namespace Kd521
