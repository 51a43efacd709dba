// Fetches assets before they are needed. Nobody sees a failure but the reports.
#pragma once

#include "app/remote/RemoteContent.h"

namespace Kd521 {

class AddressableAssetsDownloader {
public:
    // Bytes that are still to come, 0 also when that cannot be told.
    static engine::Task<std::int64_t> GetDownloadSizeAsync(std::string key, engine::Cancellation token = {});
    static engine::Task<std::int64_t> GetDownloadSizeAsync(std::vector<std::string> key,
                                                           engine::Cancellation token = {});

    // `mainKey` is what a report names.
    static engine::Task<void> DownloadAssetsAsync(std::vector<std::string> key, std::string mainKey,
                                                  engine::Cancellation token = {}, std::int32_t connectCount = 1);
};

}  // namespace Kd521
