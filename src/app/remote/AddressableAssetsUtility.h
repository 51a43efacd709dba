// What features do with downloaded assets beyond loading them, and what becomes of failures.
#pragma once

#include "app/remote/RemoteContent.h"

namespace Kd521 {

class AddressableAssetsUtility {
public:
    static constexpr std::int32_t ConnectCountMax = 3;
    // In the texts of failures after which another attempt is worth while.
    static constexpr std::string_view NoDataMessage = "Received no data in response";
    static constexpr std::string_view DependentFailedMessage = "dependent operation failed";
    static constexpr std::string_view DownloadFailedMessage = "Failed to receive data";

    // Asks for the catalogue. Other than everything below it throws when that fails.
    static Task<void> InitializeAsync(Cancellation token = {});

    // A copy of a template, none when it cannot be had.
    static Task<ObjectRef> LoadAndInstantiateAsync(std::string address,
                                                   InstantiationParameters instantiationParameters,
                                                   Cancellation token = {});
    // The same as a child among widgets, with the template, which the caller is to release.
    struct WidgetChild {
        ObjectRef instance;
        ObjectRef source;
    };
    static Task<WidgetChild> LoadAndAddWidgetChildAsync(std::string address, ObjectRef parentObject,
                                                        Cancellation token = {});

    // Fetches what is still missing of a label. Nothing happens for one that nobody knows.
    static Task<void> DownloadAssetsWhenLabelExistsAsync(std::string label);

    static void OnAddressableException(const std::exception& exception, const std::string& key);

    // The kind of a failure, its text, and where it arose.
    static std::string LogMessageOf(const std::exception& exception);
    static bool IsRetriable(std::string_view logMessage, std::int32_t connectCount);
    static bool IsRetriableLogMessage(std::string_view logMessage);
    static bool IsRetriableConnectCount(std::int32_t connectCount) { return connectCount <= ConnectCountMax; }
    static bool IsInvalidKeyLogMessage(std::string_view logMessage);
};

}  // namespace Kd521
