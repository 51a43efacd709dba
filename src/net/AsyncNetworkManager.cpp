/*
 * Starts requests and lets coroutines wait until their statuses settle. SendRequestsAsync puts its
 * requests into the list of the one instance, which must exist by then. FrameUpdate empties that
 * list, while progress, cancelling and retrying work on copies of it. SendRequestWithoutNotice
 * keeps its request out of the list, so neither IsConnecting nor the progress shows it.
 */
#include "net/AsyncNetworkManager.h"

namespace Kd521 {

using enum ConnectionStatus;

namespace {

bool HasSucceeded(const Ref<ApiRequestBase>& api) {
    return api->GetConnectionStatus() == Succeeded;
}
bool IsRemoved(const Ref<ApiRequestBase>& api) {
    return api->GetConnectionStatus() == Removed;
}

}  // namespace

Task<bool> AsyncNetworkManager::SendRequestsAsync(ApiList requestList, Cancellation cts) {
    auto& running = instance()->ApiRequestList;
    running.insert(running.end(), requestList.begin(), requestList.end());
    for (const auto& api : requestList) api->Connect();
    // requestList belongs to this coroutine, so the wait and the result still see requests that
    // FrameUpdate has already taken off the shared list. An empty requestList ends the wait at
    // once and yields true.
    co_await Until([&] {
        return std::ranges::all_of(requestList, [](const auto& api) { return api->IsFinal(); });
    }).With(cts);
    co_return std::ranges::all_of(requestList, HasSucceeded);
}

Task<bool> AsyncNetworkManager::SendRequestWithoutNotice(Ref<ApiRequestBase> api, Cancellation cts) {
    constexpr int TRIES = 3;
    api->withoutNotice_ = true;
    // A request that has already succeeded is not sent; one that keeps failing is connected three
    // times, for i = 0, 1 and 2.
    for (int i = 0; i < TRIES && !HasSucceeded(api); ++i) {
        api->Connect();
        co_await Until([&] { return api->GetConnectionStatus() != Pending; }).With(cts);
    }
    if (!HasSucceeded(api)) {
        LogWarning(
            fmt::format("a {} request was dropped", GameRequestCode::ID_TO_NAME(api->GetRequestCode())));
    }
    co_return HasSucceeded(api);
}

// Requests that were given up leave the list at once, the others together when all are answered.
void AsyncNetworkManager::FrameUpdate() {
    // Removed requests must go first, because one of them would keep the test below false:
    // Succeeded and Removed becomes Succeeded alone, and then the list is cleared.
    std::erase_if(ApiRequestList, IsRemoved);
    if (std::ranges::all_of(ApiRequestList, HasSucceeded)) ApiRequestList.clear();
}

bool AsyncNetworkManager::IsConnecting() {
    return instance() && !instance()->ApiRequestList.empty();
}

std::pair<std::int32_t, std::int32_t> AsyncNetworkManager::GetConectionProgress() {
    const ApiList running = Running();
    return {static_cast<std::int32_t>(std::ranges::count_if(running, HasSucceeded)),
            static_cast<std::int32_t>(running.size())};
}

void AsyncNetworkManager::CancelConnection() {
    for (const auto& api : Running()) api->SetConnectionStatus(Canceled);
}

void AsyncNetworkManager::RetryConnection() {
    for (const auto& api : Running()) api->SetConnectionStatus(Retry);
}

bool AsyncNetworkManager::NeedsRetry() {
    return std::ranges::any_of(Running(),
                               [](const auto& api) { return api->GetConnectionStatus() == Canceled; });
}

Task<void> AsyncNetworkManager::WaitUntilConnectionCompleted() {
    // Also ends when there is no instance, since IsConnecting is false then.
    co_await Until([] { return !IsConnecting(); });
}

std::vector<GameRequestCode::ID> AsyncNetworkManager::GetCurrentRequestCodes() {
    std::vector<GameRequestCode::ID> codes;
    for (const auto& api : Running()) codes.push_back(api->GetRequestCode());
    return codes;
}

}  // namespace Kd521
