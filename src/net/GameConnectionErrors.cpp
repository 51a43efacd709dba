// What becomes of a call that has failed.
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {
namespace {

// Does nothing without an error record, as when no answer came. A failed error report is not
// reported in turn, or each failure would breed another.
void ReportError(const GameConnectionBase& call, const ErrorParam& error) {
    using enum GameErrorCode::ID;
    if (!error || call.requestCode() == GameRequestCode::ID::SEND_1000_ERROR_LOG) return;
    // The count is 6 only when the answer came after all six automatic resends; such a call is not
    // reported.
    if (error.code() == ERROR_NULL && call.retryCount() <= GameConnectionBase::RETRY_COUNT_MAX) {
        ClientLogs::SendClientErrorLog(ClientLogCode::ID::SERVER_ERROR_1000, call);
    } else if (error.code() == GET_FACEBOOK_INFO_FAILD) {
        ClientLogs::SendClientErrorLog(ClientLogCode::ID::SERVER_ERROR_1015, call);
    }
}

}  // namespace

void GameConnectionManager::HandleError(const GameResponseParam& answer) {
    using enum GameErrorReactionCode::ID;
    const ErrorParam error = answer ? answer.error() : nullptr;
    // No readable answer counts as RETRY, so the call keeps its callbacks and its place.
    const GameErrorReactionCode::ID reaction = error ? error.reaction() : RETRY;
    // A copy, because RemoveConnectionCallback blanks the callbacks in currentConnection_ while
    // both are still needed below.
    const Entry failed = currentConnection_;
    const Ref<GameConnectionManager> self = this;

    if (reaction != RETRY) {
        RemoveConnectionCallback(failed.call);
        Guarded("the caller of a failed request", failed.onError);
    }
    if (reaction == ENTRUST) {
        ThroughError(answer, failed.callback);
        return;
    }

    ReportError(*failed.call, error);
    // Stays empty for RESTART and ERROR_NULL: the failed call then goes on holding up the line.
    Callback<> action;
    if (reaction == RETRY) action = [] { Retry(); };
    if (reaction == REMOVE) action = [self, answer, failed] { self->ThroughError(answer, failed.callback); };
    ServerErrorWindow::OpenErrorWindow(failed.call->requestCode(), error, std::move(action),
                                       [self, call = failed.call] { return self && self->IsHeldUpBy(call); });
}

bool GameConnectionManager::IsHeldUpBy(const Ref<GameConnectionBase>& call) const {
    return currentConnection_.call == call && call->isFailed();
}

void GameConnectionManager::RemoveError_() {
    // A call that has been resent or has completed meanwhile must not be dropped.
    if (currentConnection_.call && !currentConnection_.call->isFailed()) return;
    currentConnection_ = {};
    // REQUEST_NULL as predecessor means that the next call goes out without a pause.
    NextConnect(GameRequestCode::ID::REQUEST_NULL);
}

void GameConnectionManager::ThroughError(const GameResponseParam& answer,
                                         const RequestResultCallback& callback) {
    // The line moves on before the callback runs. The callback must not be a reference into
    // currentConnection_, which is cleared here.
    RemoveError_();
    Guarded("the caller of a failed request", [&] { callback(answer); });
}

}  // namespace Kd521
