// What is downloaded rather than built in. The server lists all of it in a catalogue; each file comes to this
// device when it is first needed and stays there. Only the classes of this folder use it: to everybody else a
// failure is no asset and a report, see AddressableAssetsLoader.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "app/resource/Asset.h"
#include "core/JsonConverter.h"
#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"

namespace Kd521 {

// The key is no address and no label of the catalogue.
struct InvalidAssetKeyError : Error {
    explicit InvalidAssetKeyError(const std::string& key)
        : Error("InvalidAssetKeyError", "no such asset: " + key) {}
};
struct RemoteContentError : Error {
    explicit RemoteContentError(const std::string& text) : Error("RemoteContentError", text) {}
};

// One file of the catalogue.
class RemoteFileParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, file)     // below the folder of all downloads
    JSON_FIELD(std::string, address)  // the same without its ending
    JSON_FIELD(std::int64_t, size)
    JSON_FIELD(std::string, hash)  // SHA-256
    JSON_LIST(std::string, labels)
    JSON_LIST(std::string, needs)  // addresses of other files that it uses
};

// How far a download is.
struct DownloadHandle {
    std::int64_t wanted = 0;  // bytes
    std::int64_t loaded = 0;
    float PercentComplete() const {
        return wanted == 0 ? 0 : static_cast<float>(loaded) / static_cast<float>(wanted);
    }
};

// Where a copy is placed; what is not given stays as in the template.
struct InstantiationParameters {
    ObjectRef parent = {};
    std::optional<Vec3> position = {};
    std::optional<Vec3> angles = {};
    bool isInWorldSpace = false;  // position and angles
};

// Keys are addresses and labels. What fails throws.
class RemoteContent : public SingletonSceneObject<RemoteContent> {
public:
    static constexpr std::string_view FOLDER = "RemoteAssets";  // below that of the game's own data

    // Made when it is first asked for.
    static Ref<RemoteContent> Service();

    // Each load is to be released once.
    Task<Asset> LoadAsync(std::string address, ResourceFileType type, Cancellation token);
    // Everything that the keys name and that is of this type.
    Task<std::vector<Asset>> LoadAllAsync(std::vector<std::string> keys, ResourceFileType type,
                                          Cancellation token);
    void Release(const Asset& asset);
    std::size_t loadedCount() const { return loaded_.size(); }  // assets that are not released yet
    // A copy of a template, which is released when the copy is destroyed.
    Task<ObjectRef> InstantiateAsync(std::string address, InstantiationParameters parameters,
                                     Cancellation token);

    // Bytes that are still to come for the keys; 0 when one of the keys is unknown.
    Task<std::int64_t> GetDownloadSizeAsync(std::vector<std::string> keys, Cancellation token);
    Task<void> DownloadAsync(std::vector<std::string> keys, Cancellation token,
                             std::shared_ptr<DownloadHandle> handle = {});

    // Asks the server for its catalogue. That happens by itself before the first use, and again when a key is
    // unknown or a file differs from the catalogue. Files that this run has used are not fetched again.
    Task<void> UpdateCatalogueAsync(Cancellation token);

    bool isLoading = false;  // AddressableAssetsLoader has a load under way

private:
    using Files = std::vector<RemoteFileParam>;
    struct Loaded {
        std::string address;
        ResourceFileType type;
        Asset asset;
        std::int32_t count = 0;
    };

    Task<void> OpenAsync(std::vector<std::string> keys, Cancellation token);
    Task<std::string> GetAsync(std::string name, Cancellation token);
    Task<void> DownloadFileAsync(RemoteFileParam file, Cancellation token);

    // The files of one key; of all the keys; the files and all that they use; those that this device lacks.
    Files Named(const std::string& key) const;
    Files Find(const std::vector<std::string>& keys) const;
    Files WithNeeds(Files files) const;
    Files Missing(const Files& files);

    Asset Load(const std::string& address, ResourceFileType type);
    // Counts one more holder of the asset. `asset` is the one just read, when there was no holder yet.
    Asset Hold(const std::string& address, ResourceFileType type, const Asset& asset);
    Loaded* Find(const std::string& address, ResourceFileType type);

    std::optional<Files> catalogue_;
    double askedAt_ = 0;             // for the catalogue, in seconds of real time
    bool isOutdated_ = false;        // a file was not as the catalogue says
    std::set<std::string> checked_;  // files whose hash this run has seen to be right
    std::vector<Loaded> loaded_;
};

}  // namespace Kd521
