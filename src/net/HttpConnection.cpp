/*
 * Runs an exchange as a routine on the owner: SendRequest starts it, and Exchange sends the form,
 * then looks each frame for an answer, a time-out or a Dispose. Dispose calls no handler itself;
 * the routine does so when it next sees the flag.
 */
#include "net/HttpConnection.h"

#include "engine/World.h"
#include "net/WebRequest.h"

namespace Kd521 {

HttpConnection::HttpConnection(Ref<Component> owner, std::string url, Fields data)
    : owner_(std::move(owner)), url_(std::move(url)), data_(std::move(data)), http_(CurrentHttp()) {}

HttpConnection::~HttpConnection() {
    Dispose();
}

void HttpConnection::SendRequest() {
    if (isStarted_ || isDisposed_) return;
    isStarted_ = true;
    owner_->StartRoutine(Exchange());
}

void HttpConnection::Retry() {
    if (!isError()) return;
    Dispose();
    // Dispose leaves the flag set, and the new Exchange would then leave its loop at once and
    // fail.
    isDisposed_ = false;
    isStarted_ = true;
    ++retryCount_;
    owner_->StartRoutine(Exchange());
}

void HttpConnection::Dispose() {
    if (isDisposed_) return;
    isDisposed_ = true;
    answer_.reset();
    if (exchange_ != 0) http_.Abort(std::exchange(exchange_, 0));
}

void HttpConnection::Destroy() {
    // The handlers go first, as the waiting routine still reaches OnErrorFunc after Dispose and
    // would call onFail_.
    onSuccess_ = nullptr;
    onFail_ = nullptr;
    Dispose();
}

void HttpConnection::InitForm() {
    form_ = {};
    for (const auto& [name, value] : data_) AddData(name, value);
}

Routine HttpConnection::Exchange() {
    InitForm();
    HttpRequest request{.url = url_, .headers = headers_, .timeLimit = LONGEST_WAIT};
    if (!form_.empty()) {
        request.headers.emplace_back("Content-Type", form_.contentType());
        request.body = form_.body();
    }
    exchange_ = http_.Send(std::move(request), [self = Ref(this)](HttpAnswer answer) {
        self->exchange_ = 0;
        self->answer_ = std::move(answer);
    });
    state_ = ConnectionState::STATE_ON_CONNECTION;

    const Clock& clock = World::current().clock();
    const double start = clock.time();
    while (!answer_ && !isDisposed_) {
        // With a time-out of 5, the first look 5 or more seconds of game time after the start ends
        // the loop.
        if (timeout_ > 0 && clock.time() - start >= timeout_)
            Dispose();
        else
            co_await NextFrame();
    }
    if (answer_ && answer_->error.empty())
        OnSuccessFunc();
    else
        OnErrorFunc();
}

void HttpConnection::OnSuccessFunc() {
    state_ = ConnectionState::STATE_COMPLETE;
    if (onSuccess_) onSuccess_(&*answer_);
}

void HttpConnection::OnErrorFunc() {
    state_ = ConnectionState::STATE_ERROR;
    // An answer with an error text is handed on; after a time-out or Dispose there is none.
    if (onFail_) onFail_(answer_ ? &*answer_ : nullptr);
}

}  // namespace Kd521
