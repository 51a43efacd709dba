// Fetches assets before they are needed. A failure is reported to the server, not to the caller.
#pragma once

#include "app/remote/RemoteContent.h"

namespace Kd521 {

class AddressableAssetsDownloader {
public:
    // Bytes that are still to come, 0 also when that cannot be told.
    static Task<std::int64_t> GetDownloadSizeAsync(std::string key, Cancellation token = {});
    static Task<std::int64_t> GetDownloadSizeAsync(std::vector<std::string> key, Cancellation token = {});

    // `mainKey` is what a report names.
    static Task<void> DownloadAssetsAsync(std::vector<std::string> key, std::string mainKey,
                                          Cancellation token = {}, std::int32_t connectCount = 1);
};

}  // namespace Kd521
