/*
 * Helpers around the service: preparing the catalogue, making copies of downloaded objects, and
 * judging failures. The loader and the downloader bring their exceptions here, first as text to
 * decide on another attempt, then to OnAddressableException when they give up.
 */
#include "app/remote/AddressableAssetsUtility.h"

#include "app/remote/AddressableAssetsDownloader.h"
#include "app/remote/AddressableAssetsLoader.h"
#include "net/ExceptionLog.h"

namespace Kd521 {

// Catches nothing, unlike LoadAndInstantiateAsync, so an exception of the task reaches whoever
// awaits it.
Task<void> AddressableAssetsUtility::InitializeAsync(Cancellation token) {
    return RemoteContent::Service()->UpdateCatalogueAsync(token);
}

Task<ObjectRef> AddressableAssetsUtility::LoadAndInstantiateAsync(
    std::string address, InstantiationParameters instantiationParameters, Cancellation token) {
    try {
        co_return co_await RemoteContent::Service()->InstantiateAsync(address, instantiationParameters,
                                                                      token);
    } catch (const std::exception& exception) {
        OnAddressableException(exception, address);
    }
    co_return nullptr;
}

Task<AddressableAssetsUtility::WidgetChild> AddressableAssetsUtility::LoadAndAddWidgetChildAsync(
    std::string address, ObjectRef parentObject, Cancellation token) {
    const ObjectRef source = co_await AddressableAssetsLoader::LoadAssetAsync<SceneObject>(address, token);
    if (!source) co_return WidgetChild();
    // The source goes back together with the copy, because the caller has to release it. An empty
    // WidgetChild means that the load has failed.
    co_return WidgetChild{AddCopy(*source, parentObject), source};
}

Task<void> AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync(std::string label) {
    // A size of 0 ends it here: everything is already loaded, or the size could not be told, which
    // has then been reported.
    if (co_await AddressableAssetsDownloader::GetDownloadSizeAsync(label) == 0) co_return;
    co_await AddressableAssetsDownloader::DownloadAssetsAsync({label}, label);
}

void AddressableAssetsUtility::OnAddressableException(const std::exception& exception,
                                                      const std::string& key) {
    // Nobody else would tell whoever has forgotten the file.
    if (IsInvalidKeyLogMessage(exception.what())) LogWarning(exception.what());
    // Runs for an invalid key as well, after the warning above.
    ExceptionLogSender::SendAddressableExceptionLogIfNeeded(exception, key);
}

// The trace is added for the game's own errors, so the searches below also find a message that
// stands there and not in what().
std::string AddressableAssetsUtility::LogMessageOf(const std::exception& exception) {
    const auto* error = dynamic_cast<const Error*>(&exception);
    return error ? fmt::format("{}\n{}", error->what(), error->trace()) : exception.what();
}

bool AddressableAssetsUtility::IsRetriable(std::string_view logMessage, std::int32_t connectCount) {
    // An invalid key is refused first, even if the text also holds a message that would allow
    // another attempt: asking again would not make the key exist.
    return !IsInvalidKeyLogMessage(logMessage) && IsRetriableConnectCount(connectCount) &&
           IsRetriableLogMessage(logMessage);
}

bool AddressableAssetsUtility::IsRetriableLogMessage(std::string_view logMessage) {
    // One of the three messages anywhere in the text is enough. A failure with none of them is
    // taken as final.
    return logMessage.contains(NoDataMessage) || logMessage.contains(DependentFailedMessage) ||
           logMessage.contains(DownloadFailedMessage);
}

bool AddressableAssetsUtility::IsInvalidKeyLogMessage(std::string_view logMessage) {
    return logMessage.contains("InvalidAssetKeyError");
}

}  // namespace Kd521
