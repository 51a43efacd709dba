// Operations of the game server as objects that can be awaited. Each has an exchange of its own:
//
//     // Fetches the gifts that wait for the player.
//     class ApiGetGiftRequest : public ApiRequest<GameRequestCode::ID::GET_GIFT, ReceivedGifts> {
//     public:
//         using ApiRequest::ApiRequest;               // the constructor takes the completion action
//     };
//
//     const auto show = [](ReceivedGifts gifts) { ... };
//     co_await AsyncNetworkManager::SendRequestAsync(NewObject<ApiGetGiftRequest>(show));
//
// What the operation needs to know is put into `RequestParam` by the constructor.
#pragma once

#include "engine/Reactive.h"
#include "engine/Task.h"
#include "net/NetworkConnection.h"
#include "net/RequestCallback.h"

namespace Kd521 {

class ErrorParam;

enum class ConnectionStatus { Inactive, Pending, Succeeded, Faulted, Canceled, Retry, Removed };

class ApiRequestBase : public Object {
public:
    // Succeeded and Removed are final. Canceled ends the exchange, Retry starts it again.
    ConnectionStatus GetConnectionStatus() const { return ApiRequestStatus.value(); }
    void SetConnectionStatus(ConnectionStatus status);
    bool IsFinal() const;

    void Connect();

    // The result of the answer under its own class; none before there is one.
    template <class T = JsonConverter>
    T GetResponseParam() const {
        return AnswerResult().As<T>();
    }

    virtual GameRequestCode::ID GetRequestCode() const = 0;
    std::pair<GameRequestCode::ID, JsonConverter> GetRequestParameter() const {
        return {GetRequestCode(), RequestParam};
    }

    Reactive<ConnectionStatus> ApiRequestStatus{ConnectionStatus::Inactive};

protected:
    friend class ApiCombinedRequest;
    friend class AsyncNetworkManager;

    virtual void OnSucceeded() {}
    virtual void OnError() {}

    // One attempt: what is sent, and what is done with the body of the answer.
    virtual HttpRequest CreateWebRequest();
    virtual void ReceiveAnswer(const std::string& body);

    void Succeed();
    void Fail(const ErrorParam& error);  // none for an answer that cannot be read

    JsonConverter RequestParam;
    FacebookInfoParam Credentials{nullptr};
    JsonConverter Response{nullptr};  // the whole answer, a GameResponseParam

    // Both stay the same for all attempts. The server gives a repeated call its first answer, which only this
    // key opens.
    const std::string transactionID_;
    const std::string responseKey_;

    ApiRequestBase();

private:
    JsonConverter AnswerResult() const;
    Task<void> SendRequestAsync(Cancellation cancellation);
    void Cancel();
    void FailTransport(const HttpAnswer& answer);

    Cancellation sendRequestCancelToken_;
    bool withoutNotice_ = false;  // of a failure the player hears nothing
};

// An operation whose completion action gets a `Result`, or nothing when that is void.
template <GameRequestCode::ID CODE, class Result = void>
class ApiRequest : public ApiRequestBase {
public:
    using Completion = std::conditional_t<std::is_void_v<Result>, std::type_identity<Callback<>>,
                                          std::type_identity<Callback<Result>>>::type;

    explicit ApiRequest(Completion onComplete = {}) : OnCompleteAction(std::move(onComplete)) {}

    GameRequestCode::ID GetRequestCode() const override { return CODE; }

protected:
    void OnSucceeded() override {
        if constexpr (std::is_void_v<Result>)
            OnCompleteAction();
        else
            OnCompleteAction(GetResponseParam<Result>());
    }

    Completion OnCompleteAction;
};

}  // namespace Kd521
