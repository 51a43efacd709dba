/*
 * Asks the service for sizes and downloads, and keeps standard exceptions from the caller. A size
 * is asked for once, while a download is repeated in a loop until it succeeds or its failure is
 * not worth another attempt, and the last failure is then reported.
 */
#include "app/remote/AddressableAssetsDownloader.h"

#include "app/remote/AddressableAssetsUtility.h"

namespace Kd521 {

Task<std::int64_t> AddressableAssetsDownloader::GetDownloadSizeAsync(std::string key, Cancellation token) {
    return GetDownloadSizeAsync(std::vector{std::move(key)}, std::move(token));
}

Task<std::int64_t> AddressableAssetsDownloader::GetDownloadSizeAsync(std::vector<std::string> key,
                                                                     Cancellation token) {
    try {
        co_return co_await RemoteContent::Service()->GetDownloadSizeAsync(key, token);
    } catch (const std::exception& exception) {
        AddressableAssetsUtility::OnAddressableException(exception, key.empty() ? "" : key.front());
    }
    // Reached after a reported failure, so 0 does not prove that the assets are there.
    co_return 0;
}

Task<void> AddressableAssetsDownloader::DownloadAssetsAsync(std::vector<std::string> key, std::string mainKey,
                                                            Cancellation token, std::int32_t connectCount) {
    while (true) {
        try {
            co_await RemoteContent::Service()->DownloadAsync(key, token);
            co_return;
        } catch (const std::exception& exception) {
            const std::string text = AddressableAssetsUtility::LogMessageOf(exception);
            // The count is tested before it rises: starting from 1, the first failure tests 1 and
            // the second tests 2. Both the count and the text must allow another attempt.
            if (!AddressableAssetsUtility::IsRetriableConnectCount(connectCount++) ||
                !AddressableAssetsUtility::IsRetriableLogMessage(text)) {
                AddressableAssetsUtility::OnAddressableException(exception, mainKey);
                co_return;
            }
        }
    }
}

}  // namespace Kd521
