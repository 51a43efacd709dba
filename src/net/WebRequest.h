// Exchanges with web servers as something to wait for, and what became of them:
//
//     const HttpAnswer answer = co_await WebRequest({.url = address}).With(cancellation);
//     if (WebRequestExtension::IsErrorRequest(answer)) ...
#pragma once

#include "engine/Wait.h"
#include "engine/device/Http.h"

namespace Kd521 {

// The way to the network.
engine::Http& CurrentHttp();

// Starts when it is awaited. A cancelled wait ends the exchange.
class WebRequest : public engine::WaitBase<WebRequest> {
public:
    explicit WebRequest(engine::HttpRequest request) : request_(std::move(request)) {}
    ~WebRequest() override;

    void Begin();
    bool Holds() const { return answer_->has_value(); }
    engine::HttpAnswer await_resume() const;

private:
    engine::HttpRequest request_;
    engine::Http* http_ = nullptr;  // once it has started
    std::int64_t exchange_ = 0;
    std::shared_ptr<std::optional<engine::HttpAnswer>> answer_ =
        std::make_shared<std::optional<engine::HttpAnswer>>();
};

class WebRequestExtension {
public:
    static bool IsErrorRequest(const engine::HttpAnswer& answer) {
        return !answer.error.empty() || answer.result != engine::HttpResult::Success;
    }
    static bool IsSucceedRequest(const engine::HttpAnswer& answer) { return !IsErrorRequest(answer); }
    static bool IsNetworkError(const engine::HttpAnswer& answer) {
        return answer.result == engine::HttpResult::ConnectionError;
    }
    static bool IsHttpError(const engine::HttpAnswer& answer) {
        return answer.result == engine::HttpResult::ProtocolError;
    }
};

}  // namespace Kd521
