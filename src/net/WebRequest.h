// Exchanges with web servers as something to wait for, and what became of them:
//
//     const HttpAnswer answer = co_await WebRequest({.url = address}).With(cancellation);
//     if (WebRequestExtension::IsErrorRequest(answer)) ...
#pragma once

#include "core/Names.h"
#include "engine/Wait.h"
#include "engine/device/Http.h"

namespace Kd521 {

// The network of the running game, or the one that `gameHooks.http` puts in its place.
Http& CurrentHttp();

// Starts when it is awaited. A cancelled wait ends the exchange.
class WebRequest : public WaitBase<WebRequest> {
public:
    explicit WebRequest(HttpRequest request) : request_(std::move(request)) {}
    ~WebRequest() override;

    void Begin();
    bool Holds() const { return answer_->has_value(); }
    HttpAnswer await_resume() const;

private:
    HttpRequest request_;
    Http* http_ = nullptr;  // once it has started
    std::int64_t exchange_ = 0;
    std::shared_ptr<std::optional<HttpAnswer>> answer_ = std::make_shared<std::optional<HttpAnswer>>();
};

class WebRequestExtension {
public:
    static bool IsErrorRequest(const HttpAnswer& answer) {
        return !answer.error.empty() || answer.result != HttpResult::Success;
    }
    static bool IsSucceedRequest(const HttpAnswer& answer) { return !IsErrorRequest(answer); }
    static bool IsNetworkError(const HttpAnswer& answer) {
        return answer.result == HttpResult::ConnectionError;
    }
    static bool IsHttpError(const HttpAnswer& answer) { return answer.result == HttpResult::ProtocolError; }
};

}  // namespace Kd521
