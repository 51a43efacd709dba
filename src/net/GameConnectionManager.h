// Every feature's way to the game server: one call at a time, the others wait in line.
//
//     GameConnectionManager::SlotStart(slotID, [](GameResponseParam response) {
//         if (response.isError()) return;                       // the player has been told already
//         Apply(response.result<SlotStartResponseParam>());
//     });
//
// A call that fails holds up the line until the server's reaction or the player decides about it. A caller
// whose call is given up hears of it twice: by its error action, and by its callback with the error answer.
#pragma once

#include <deque>

#include "core/SingletonSceneObject.h"
#include "net/ClientLogs.h"
#include "net/EventCallType.h"
#include "net/GameConnectionBase.h"
#include "net/RequestOperations.h"

namespace Kd521 {

class GameConnectionManager : public SingletonSceneObject<GameConnectionManager>,
                              public RequestOperations,
                              public ClientLogs {
public:
    // --- sending; parameters and credentials can be left out ---
    static void SendRequest(GameRequestCode::ID code, RequestResultCallback callback,
                            Callback<> onError = {}) {
        SendRequest(code, JsonConverter(), nullptr, std::move(callback), std::move(onError));
    }
    static void SendRequest(GameRequestCode::ID code, JsonConverter param, RequestResultCallback callback,
                            Callback<> onError = {}) {
        SendRequest(code, std::move(param), nullptr, std::move(callback), std::move(onError));
    }
    static void SendRequest(GameRequestCode::ID code, FacebookInfoParam credentials,
                            RequestResultCallback callback, Callback<> onError = {}) {
        SendRequest(code, JsonConverter(), std::move(credentials), std::move(callback), std::move(onError));
    }
    static void SendRequest(GameRequestCode::ID code, JsonConverter param, FacebookInfoParam credentials,
                            RequestResultCallback callback, Callback<> onError = {});

    // The same behind the waiting overlay. Callback and error action run once it has closed, or has gone.
    static void SendRequestWithWaitForOrder(GameRequestCode::ID code, JsonConverter param,
                                            RequestResultCallback callback, Callback<> onError,
                                            EventCallType::ID callType = EventCallType::ID::ON_CLOSE,
                                            EventCallType::ID errorCallType = EventCallType::ID::ON_CLOSE);
    static void SendRequestWithWaitForOrder(GameRequestCode::ID code, FacebookInfoParam credentials,
                                            RequestResultCallback callback, Callback<> onError,
                                            EventCallType::ID callType = EventCallType::ID::ON_CLOSE,
                                            EventCallType::ID errorCallType = EventCallType::ID::ON_CLOSE);
    // Closes the overlay and goes on once it has closed, or has gone; at once when somebody else has closed
    // it before.
    static void CloseWaitForOrder(Callback<> callback, EventCallType::ID type = EventCallType::ID::ON_CLOSE);

    // --- the state of the line ---
    static bool HasRequest(GameRequestCode::ID requestCode);  // on its way or waiting
    static bool IsConnecting();
    static bool IsWaitingNextConnect();            // in the pause after a play update or new spins
    static std::string GetCurrentConnectionStr();  // "PLAY_UPDATE"; empty when there is none

    // Sends the call again that has failed, as the error window's button does.
    static void Retry();

    // The caller hears nothing more of this call, neither of its answer nor of a failure.
    static void RemoveConnectionCallback(const Ref<GameConnectionBase>& call);

protected:
    void OnFinalize() override;
    void FrameUpdate() override;

private:
    enum class GameConnectionStep { NOP, IDLING, CONNECTING, COMPLETE, FAILED, NEXT_COONNECT_WAITING };
    static constexpr double WAIT_PLAY_UPDATE_TIME = 1.2;  // seconds

    struct Entry {
        Ref<GameConnectionBase> call;
        RequestResultCallback callback;
        Callback<> onError;
    };

    void ReceiveResponse(const Ref<GameConnectionBase>& call, const GameResponseParam& answer);
    void NextConnect(GameRequestCode::ID previous);
    void SendCurrent();
    Routine SendAfterPause();

    // --- failures, in GameConnectionErrors.cpp ---
    void HandleError(const GameResponseParam& answer);
    bool IsHeldUpBy(const Ref<GameConnectionBase>& call) const;
    void RemoveError_();  // gives the failed call up and sends the next one
    void ThroughError(const GameResponseParam& answer, const RequestResultCallback& callback);

    std::deque<Entry> connectionQueue_;
    Entry currentConnection_;
    Step<GameConnectionStep> step_;
};

}  // namespace Kd521
