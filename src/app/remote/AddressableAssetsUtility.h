// What features do with downloaded assets beyond loading them, and what becomes of failures.
#pragma once

#include "app/remote/RemoteContent.h"

namespace Kd521 {

class AddressableAssetsUtility {
public:
    static constexpr std::int32_t ConnectCountMax = 3;
    // Parts of the error texts after which another attempt is worth while.
    static constexpr std::string_view NoDataMessage = "Received no data in response";
    static constexpr std::string_view DependentFailedMessage = "dependent operation failed";
    static constexpr std::string_view DownloadFailedMessage = "Failed to receive data";

    // Asks the server for the catalogue. Unlike the functions below, this one throws when it fails.
    static Task<void> InitializeAsync(Cancellation token = {});

    // A copy of the template; null when the template cannot be loaded.
    static Task<ObjectRef> LoadAndInstantiateAsync(std::string address,
                                                   InstantiationParameters instantiationParameters,
                                                   Cancellation token = {});
    // A copy that was added as a child widget, and its template `source`, which the caller has to release.
    struct WidgetChild {
        ObjectRef instance;
        ObjectRef source;
    };
    static Task<WidgetChild> LoadAndAddWidgetChildAsync(std::string address, ObjectRef parentObject,
                                                        Cancellation token = {});

    // Fetches the files of the label that this device still lacks. An unknown label is ignored.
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
