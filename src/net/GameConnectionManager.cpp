/*
 * Sends calls to the game server one after another. SendRequest puts a call into connectionQueue_
 * and moves it to currentConnection_ at once if that is free. The answer reaches ReceiveResponse,
 * which runs the caller's callback or passes a failure to HandleError. A completed call stays
 * current until the next FrameUpdate, where NextConnect brings up its successor; a failed one
 * stays until a resend succeeds or it is given up.
 */
#include "net/GameConnectionManager.h"

#include "net/AsyncNetworkManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"
#include "net/LogApiRequests.h"

namespace Kd521 {

using enum GameRequestCode::ID;

namespace {

// The answer is captured by value, because the overlay may close long after the response handler
// has returned.
RequestResultCallback AfterWaitForOrder(EventCallType::ID type, RequestResultCallback callback) {
    return [type, callback](GameResponseParam answer) {
        GameConnectionManager::CloseWaitForOrder([callback, answer] { callback(answer); }, type);
    };
}

}  // namespace

void GameConnectionManager::CloseWaitForOrder(Callback<> callback, EventCallType::ID type) {
    if (!gameHooks.isWaitForOrderOpen()) return callback();
    // Leaving the scene destroys the overlay before it has closed: whichever comes first calls back.
    const auto isTold = std::make_shared<bool>(false);
    // Both hooks get a copy of this function, so the flag is shared between the copies; the second
    // one to run finds it true and does nothing.
    const Callback<> tell = [isTold, callback] {
        if (!std::exchange(*isTold, true)) callback();
    };
    // With ON_DESTROY the closing itself is not reported, so the callback waits until the overlay
    // is gone.
    gameHooks.closeWaitForOrder(type == EventCallType::ID::ON_DESTROY ? Callback<>() : tell, tell);
}

// ---- Sending

void GameConnectionManager::SendRequest(GameRequestCode::ID code, JsonConverter param,
                                        FacebookInfoParam credentials, RequestResultCallback callback,
                                        Callback<> onError) {
    // A null parameter becomes an empty record, so that the steps below have one to work on.
    if (!param) param = JsonConverter();
    if (code == SEND_1000_ERROR_LOG && param.As<SendClientLogRequestParam>().title() == "SERVER_ERROR_1000") {
        // This report tells of a failure that holds up the line at this moment, so it must not wait in it.
        AsyncNetworkManager::SendRequestWithoutNotice(
            NewObject<ApiSendClientErrorRequest>(param.As<SendClientLogRequestParam>(), callback));
        return;
    }

    // From here on the manager must exist; the queries further down also answer without one.
    GameConnectionManager& manager = *instance();
    NetworkConnection::AddTransactionID(code, param);
    // Looks the manager up again when the answer arrives, since it may be gone by then.
    const auto receive = [](const Ref<GameConnectionBase>& call, const GameResponseParam& answer) {
        if (instance()) instance()->ReceiveResponse(call, answer);
    };
    manager.connectionQueue_.push_back(
        {NewObject<GameConnectionBase>(code, param, credentials, receive), callback, onError});
    // Also true while a completed call's callback is running: a request made there waits for the
    // next FrameUpdate.
    if (manager.currentConnection_.call) return;
    manager.currentConnection_ = std::move(manager.connectionQueue_.front());
    manager.connectionQueue_.pop_front();
    manager.currentConnection_.call->Send();
}

void GameConnectionManager::SendRequestWithWaitForOrder(GameRequestCode::ID code, JsonConverter param,
                                                        RequestResultCallback callback, Callback<> onError,
                                                        EventCallType::ID callType,
                                                        EventCallType::ID errorCallType) {
    // Opened before sending, so that the overlay is already there whenever the answer or the error
    // action asks to close it.
    gameHooks.openWaitForOrder();
    SendRequest(code, std::move(param), AfterWaitForOrder(callType, std::move(callback)),
                [errorCallType, onError] { CloseWaitForOrder(onError, errorCallType); });
}

void GameConnectionManager::SendRequestWithWaitForOrder(GameRequestCode::ID code,
                                                        FacebookInfoParam credentials,
                                                        RequestResultCallback callback, Callback<> onError,
                                                        EventCallType::ID callType,
                                                        EventCallType::ID errorCallType) {
    gameHooks.openWaitForOrder();
    SendRequest(code, std::move(credentials), AfterWaitForOrder(callType, std::move(callback)),
                [errorCallType, onError] { CloseWaitForOrder(onError, errorCallType); });
}

// ---- The line

void GameConnectionManager::FrameUpdate() {
    if (!step_.IsStep(GameConnectionStep::COMPLETE)) return;
    // Read before the entry is cleared, because NextConnect chooses the pause by the call that has
    // just finished.
    const GameRequestCode::ID previous = currentConnection_.call->requestCode();
    currentConnection_ = {};
    NextConnect(previous);
}

void GameConnectionManager::NextConnect(GameRequestCode::ID previous) {
    if (connectionQueue_.empty()) {
        step_.set_step(GameConnectionStep::IDLING);
        return;
    }
    // The next call becomes current before any pause. Requests made during the pause therefore
    // line up behind it instead of overtaking it.
    currentConnection_ = std::move(connectionQueue_.front());
    connectionQueue_.pop_front();
    // The pause depends on the call before, not on the next one: whatever follows a PLAY_UPDATE
    // waits 1.2 seconds, and a call after other requests goes out at once.
    if (previous == PLAY_UPDATE || previous == REGENERATE_SPIN_RESULTS) {
        step_.set_step(GameConnectionStep::NEXT_COONNECT_WAITING);
        StartRoutine(SendAfterPause());
    } else {
        SendCurrent();
    }
}

Routine GameConnectionManager::SendAfterPause() {
    co_await RealSeconds(WAIT_PLAY_UPDATE_TIME);
    SendCurrent();
}

void GameConnectionManager::SendCurrent() {
    step_.set_step(GameConnectionStep::CONNECTING);
    currentConnection_.call->Send();
}

void GameConnectionManager::ReceiveResponse(const Ref<GameConnectionBase>& call,
                                            const GameResponseParam& answer) {
    // Drops an answer to a call that no longer heads the line, for instance one that was under way
    // when OnFinalize cleared everything.
    if (currentConnection_.call != call) return;
    if (!answer || answer.isError()) {
        step_.set_step(GameConnectionStep::FAILED);
        HandleError(answer);
        return;
    }
    // Set before the callback, so that FrameUpdate moves the line on even if the callback throws.
    step_.set_step(GameConnectionStep::COMPLETE);
    // A copy, because the callback may itself call RemoveConnectionCallback, which overwrites the
    // entry that holds it.
    const RequestResultCallback callback = currentConnection_.callback;
    callback(answer);
}

void GameConnectionManager::OnFinalize() {
    connectionQueue_.clear();
    currentConnection_ = {};
}

bool GameConnectionManager::HasRequest(GameRequestCode::ID requestCode) {
    if (!instance()) return false;
    const auto isWanted = [&](const Entry& entry) {
        // currentConnection_ has no call while the line is empty, hence the check.
        return entry.call && entry.call->requestCode() == requestCode;
    };
    return isWanted(instance()->currentConnection_) ||
           std::ranges::any_of(instance()->connectionQueue_, isWanted);
}

// True as long as a call is current, which includes the pause before sending, a failure that holds
// up the line, and a completed call until the next frame.
bool GameConnectionManager::IsConnecting() {
    return instance() && instance()->currentConnection_.call;
}

bool GameConnectionManager::IsWaitingNextConnect() {
    return instance() && instance()->step_.IsStep(GameConnectionStep::NEXT_COONNECT_WAITING);
}

std::string GameConnectionManager::GetCurrentConnectionStr() {
    return IsConnecting() ? GameRequestCode::ID_TO_NAME(instance()->currentConnection_.call->requestCode())
                          : std::string();
}

void GameConnectionManager::RemoveConnectionCallback(const Ref<GameConnectionBase>& call) {
    if (!instance() || !call) return;
    const auto forget = [&](Entry& entry) {
        // Only the callbacks go. The call keeps its place, so it is still sent and the calls
        // behind it still wait for it.
        if (entry.call == call) entry = {call, {}, {}};
    };
    forget(instance()->currentConnection_);
    std::ranges::for_each(instance()->connectionQueue_, forget);
}

// The call itself ignores this unless it has failed, so pressing twice does not send it twice.
void GameConnectionManager::Retry() {
    if (IsConnecting()) instance()->currentConnection_.call->Retry();
}

}  // namespace Kd521
