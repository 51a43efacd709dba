// Not used by the game so far. Downloads that tell their outcome by streams: a value, or the exception.
#pragma once

#include <expected>

#include "app/remote/RemoteContent.h"
#include "engine/Reactive.h"

namespace Kestrune {

// A failure travels through Emit as an ordinary value. A default Outcome<void> means success,
// which is why a download has to set it only when it fails.
template <class T>
using Outcome = std::expected<T, std::exception_ptr>;

// The calls return nothing, and their outcomes come by the two streams. Subscribe before starting
// a request, so that an outcome which comes at once is not missed.
class IAddressableAssetManager {
public:
    virtual ~IAddressableAssetManager() = default;

    virtual void GetDownloadSize(std::vector<std::string> labels) = 0;
    virtual void StartDataDownloading(std::vector<std::string> labels) = 0;
    virtual float GetDownloadPercentComplete() = 0;  // from 0 to 1
    virtual void UpdateCatalog(const std::vector<std::string>& catalogs) = 0;
    // A reference to the subject itself, not a copy, so it must not be used after the manager is
    // gone.
    virtual Subject<Outcome<std::int64_t>>& OnGetDLSizeCompletedAsObservable() = 0;
    virtual Subject<Outcome<void>>& OnDataDownloadCompletedAsObservable() = 0;
};

// Starts a coroutine for a size or a download and does not wait for it. The coroutines emit
// through the manager's own subjects after their wait, so the manager has to be alive when a
// request ends.
class AddressableAssetManager : public Object, public IAddressableAssetManager {
public:
    void GetDownloadSize(std::vector<std::string> labels) override {
        GetDownloadSizeAsync(std::move(labels));
    }
    void StartDataDownloading(std::vector<std::string> labels) override { DownloadAsync(std::move(labels)); }
    // Gives 0 before the first download. The handle is kept after the end, so the last progress
    // can be read until the next start.
    float GetDownloadPercentComplete() override {
        return DownloadHandle ? DownloadHandle->PercentComplete() : 0;
    }
    void UpdateCatalog(const std::vector<std::string>& catalogs) override;  // of which there is only one
    Subject<Outcome<std::int64_t>>& OnGetDLSizeCompletedAsObservable() override {
        return GetDLSizeCompletedSubject;
    }
    Subject<Outcome<void>>& OnDataDownloadCompletedAsObservable() override {
        return DataDownloadCompletedSubject;
    }

private:
    Task<void> GetDownloadSizeAsync(std::vector<std::string> labels);
    Task<void> DownloadAsync(std::vector<std::string> labels);

    Subject<Outcome<std::int64_t>> GetDLSizeCompletedSubject;
    Subject<Outcome<void>> DataDownloadCompletedSubject;
    // Shared with the service during a download. A second start replaces it, and the percentage
    // then tells of the newer download.
    std::shared_ptr<Kd521::DownloadHandle> DownloadHandle;
};

// Scene objects and sounds have a stream each, because an outcome carries labels and does not say
// which kind was loaded.
class IAddressableAssetBundleLoader {
public:
    using Labels = std::vector<std::string>;
    virtual ~IAddressableAssetBundleLoader() = default;

    virtual void LoadSceneObjects(Labels labels) = 0;
    virtual void LoadSoundFiles(Labels labels) = 0;
    virtual Stream<Outcome<Labels>> OnLoadSceneObjectsAsObservable() = 0;
    virtual Stream<Outcome<Labels>> OnLoadSoundFilesAsObservable() = 0;
};

// Its streams tell the labels whose assets were loaded, not the assets.
class AddressableAssetBundleLoader : public Object, public IAddressableAssetBundleLoader {
public:
    void LoadSceneObjects(Labels labels) override {
        LoadAsync(std::move(labels), ResourceFileType::SCENEOBJECT, &LoadSceneObjectsCompletedSubject);
    }
    void LoadSoundFiles(Labels labels) override {
        LoadAsync(std::move(labels), ResourceFileType::AUDIO, &LoadSoundFilesCompletedSubject);
    }
    Stream<Outcome<Labels>> OnLoadSceneObjectsAsObservable() override {
        return LoadSceneObjectsCompletedSubject.stream();
    }
    Stream<Outcome<Labels>> OnLoadSoundFilesAsObservable() override {
        return LoadSoundFilesCompletedSubject.stream();
    }

private:
    // Both kinds of load come through here. The pointer is used after the wait, so the subject it
    // points to, a member of this loader, must live until then.
    Task<void> LoadAsync(Labels labels, ResourceFileType type, Subject<Outcome<Labels>>* told);

    Subject<Outcome<Labels>> LoadSceneObjectsCompletedSubject;
    Subject<Outcome<Labels>> LoadSoundFilesCompletedSubject;
};

}  // namespace Kestrune
