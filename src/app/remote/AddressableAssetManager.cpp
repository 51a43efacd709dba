/*
 * Runs the requests of the manager and the loader as coroutines and turns their ends into stream
 * values. Each request emits one outcome, after the service has finished or thrown, so listeners
 * hear of failures in the same way as of results.
 */
#include "app/remote/AddressableAssetManager.h"

namespace Kestrune {
namespace {

// To be called inside a catch block, as std::current_exception is null elsewhere.
std::unexpected<std::exception_ptr> Failure() {
    return std::unexpected(std::current_exception());
}

}  // namespace

Task<void> AddressableAssetManager::GetDownloadSizeAsync(std::vector<std::string> labels) {
    Outcome<std::int64_t> size;
    try {
        size = co_await RemoteContent::Service()->GetDownloadSizeAsync(labels, {});
    } catch (...) {
        size = Failure();
    }
    GetDLSizeCompletedSubject.Emit(size);
}

Task<void> AddressableAssetManager::DownloadAsync(std::vector<std::string> labels) {
    // Made before the wait, so that GetDownloadPercentComplete can read the progress while the
    // download runs.
    DownloadHandle = std::make_shared<Kd521::DownloadHandle>();
    Outcome<void> done;
    try {
        co_await RemoteContent::Service()->DownloadAsync(labels, {}, DownloadHandle);
    } catch (...) {
        done = Failure();
    }
    DataDownloadCompletedSubject.Emit(done);
}

void AddressableAssetManager::UpdateCatalog(const std::vector<std::string>&) {
    RemoteContent::Service()->UpdateCatalogueAsync({});
}

Task<void> AddressableAssetBundleLoader::LoadAsync(Labels labels, ResourceFileType type,
                                                   Subject<Outcome<Labels>>* told) {
    Outcome<Labels> loaded = labels;
    try {
        co_await RemoteContent::Service()->LoadAllAsync(labels, type, {});
    } catch (...) {
        loaded = Failure();
    }
    told->Emit(loaded);
}

}  // namespace Kestrune
