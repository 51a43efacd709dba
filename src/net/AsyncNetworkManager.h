// Runs the requests that can be awaited. They are on their way side by side. When one fails the others are
// stopped, and the player can send all of them again.
#pragma once

#include "core/SingletonSceneObject.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class AsyncNetworkManager : public SingletonSceneObject<AsyncNetworkManager> {
public:
    using ApiList = std::vector<Ref<ApiRequestBase>>;

    // Ends when each of these requests has been answered, after its completion action, or has been given up.
    // True when all have been answered; which ones were not, their status tells. Cancelling ends the wait,
    // not the requests.
    static Task<bool> SendRequestsAsync(ApiList requestList, Cancellation cts = {});
    static Task<bool> SendRequestAsync(Ref<ApiRequestBase> api, Cancellation cts = {}) {
        return SendRequestsAsync({std::move(api)}, std::move(cts));
    }
    // For reports: nobody is told of a failure, and after a few tries the request is dropped.
    static Task<bool> SendRequestWithoutNotice(Ref<ApiRequestBase> api, Cancellation cts = {});

    static bool IsConnecting();
    // The number of answered requests, and that of all that are running.
    static std::pair<std::int32_t, std::int32_t> GetConectionProgress();
    static void CancelConnection();
    static void RetryConnection();
    static Task<void> WaitUntilConnectionCompleted();
    static std::vector<GameRequestCode::ID> GetCurrentRequestCodes();

    // Whether requests stand still until they are sent again.
    static bool NeedsRetry();

protected:
    void OnFinalize() override { ApiRequestList.clear(); }
    void FrameUpdate() override;

private:
    static ApiList Running() { return instance() ? instance()->ApiRequestList : ApiList(); }

    ApiList ApiRequestList;
};

}  // namespace Kd521
