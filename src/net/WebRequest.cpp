#include "net/WebRequest.h"

#include "engine/Game.h"

namespace Kd521 {

void WebRequest::Begin() {
    http_ = engine::Game::current().devices().http.get();
    exchange_ = http_->Send(std::move(request_),
                            [answer = answer_](engine::HttpAnswer arrived) { *answer = std::move(arrived); });
}

WebRequest::~WebRequest() {
    if (http_ && !Holds()) http_->Abort(exchange_);
}

engine::HttpAnswer WebRequest::await_resume() const {
    WaitBase::await_resume();
    return std::move(**answer_);
}

}  // namespace Kd521
