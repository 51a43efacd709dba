/*
 * Lets one load at a time through to the service, using a flag on the service that all callers
 * share. Each attempt waits for the flag, sets it, and clears it on success and on failure.
 */
#include "app/remote/AddressableAssetsLoader.h"

#include "app/remote/AddressableAssetsUtility.h"

namespace Kd521 {

Task<std::vector<Asset>> AddressableAssetsLoader::LoadAsync(std::vector<std::string> keys,
                                                            ResourceFileType type, bool isEverything,
                                                            Cancellation token, std::int32_t connectCount) {
    const auto service = RemoteContent::Service();
    while (true) {
        co_await Until([service] { return !service->isLoading; });
        // No co_await may come between the wait and this line, or another load could slip in.
        service->isLoading = true;
        try {
            std::vector<Asset> assets;
            if (isEverything)
                assets = co_await service->LoadAllAsync(keys, type, token);
            else
                assets.push_back(co_await service->LoadAsync(keys.front(), type, token));
            service->isLoading = false;
            co_return assets;
        } catch (const std::exception& failure) {
            // Cleared before the next attempt, which would otherwise wait for its own flag without
            // end.
            service->isLoading = false;
            const std::string text = AddressableAssetsUtility::LogMessageOf(failure);
            if (!AddressableAssetsUtility::IsRetriable(text, connectCount++)) {
                AddressableAssetsUtility::OnAddressableException(failure, keys.empty() ? "" : keys.front());
                co_return std::vector<Asset>();
            }
        }
    }
}

}  // namespace Kd521
