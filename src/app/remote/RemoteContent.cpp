/*
 * Brings files from the server to this device and hands out the assets in them. A load opens the
 * catalogue, resolves its keys to files and to the files those use, fetches the ones whose stored
 * bytes do not match their hash, then reads the asset and counts its holder. The catalogue must be
 * open before keys are resolved, since the lookups dereference it unchecked. Failures travel as
 * exceptions whose text may carry a prefix that makes another attempt worth while.
 */
#include "app/remote/RemoteContent.h"

#include "app/remote/AddressableAssetsUtility.h"
#include "app/resource/ResourcePath.h"
#include "core/CipherManager.h"
#include "core/FileManager.h"
#include "core/JsonText.h"
#include "data/social/FacebookGameManager.h"
#include "engine/Templates.h"
#include "net/NetworkConnection.h"
#include "net/WebRequest.h"

namespace Kd521 {
namespace {

std::string PlaceOf(const std::string& file) {
    return fmt::format("{}/{}", RemoteContent::FOLDER, file);
}

}  // namespace

Ref<RemoteContent> RemoteContent::Service() {
    if (!instance()) {
        const auto object = World::current().Create("RemoteContent");
        object->KeepAcrossScenes();
        object->AddComponent<RemoteContent>();
    }
    return instance();
}

// ---- The catalogue

// Fetches the catalogue at the first use, and again when it lacks a key or a file differed from it: the
// server may have published a new one.
Task<void> RemoteContent::OpenAsync(std::vector<std::string> keys, Cancellation token) {
    constexpr double PAUSE = 60;  // in seconds between two requests: some keys are never found
    const double now = World::current().clock().unscaledTime();
    if (catalogue_) {
        const bool isKnown =
            std::ranges::none_of(keys, [this](const auto& key) { return Named(key).empty(); });
        // Asked at 100 s, a call at 130 s with an unknown key returns with the old catalogue, and
        // the lookup that follows throws; from 160 s on the server is asked again. Without a
        // catalogue there is no such pause.
        if ((isKnown && !isOutdated_) || now < askedAt_ + PAUSE) co_return;
    }
    // Both are set before the wait: calls that come meanwhile see the new time and keep the old
    // catalogue, and a mismatch found meanwhile sets the flag again without being wiped.
    askedAt_ = now;
    isOutdated_ = false;
    try {
        co_await UpdateCatalogueAsync(token);
    } catch (const RemoteContentError&) {
        if (!catalogue_) throw;  // else the old one is better than none
    }
}

Task<void> RemoteContent::UpdateCatalogueAsync(Cancellation token) {
    std::string text;
    try {
        text = co_await GetAsync("catalogue.json", token);
        // Networks with a log-in page answer every address with that page.
        if (!ReadJson(text)) throw RemoteContentError("this is no catalogue");
    } catch (const RemoteContentError& error) {
        // Every RemoteContentError on the way to the catalogue gets this prefix, whatever its
        // cause, so all of them read as worth another attempt.
        throw RemoteContentError(
            fmt::format("{}: {}", AddressableAssetsUtility::DependentFailedMessage, error.what()));
    }
    Files files;
    for (const RemoteFileParam file : JsonList<RemoteFileParam>(text)) files.push_back(file);
    // Replaced only when the whole list has been read, so a failure above keeps the old catalogue.
    catalogue_ = std::move(files);
}

RemoteContent::Files RemoteContent::Named(const std::string& key) const {
    Files files;
    for (const RemoteFileParam& file : *catalogue_) {
        const auto labels = file.labels();
        if (file.address() == key || std::ranges::find(labels, key) != labels.end()) files.push_back(file);
    }
    return files;
}

// One unknown key fails the whole lookup. A file that two keys name is in the result twice.
RemoteContent::Files RemoteContent::Find(const std::vector<std::string>& keys) const {
    Files files;
    for (const std::string& key : keys) {
        const Files named = Named(key);
        if (named.empty()) throw InvalidAssetKeyError(key);
        files.insert(files.end(), named.begin(), named.end());
    }
    return files;
}

RemoteContent::Files RemoteContent::WithNeeds(Files files) const {
    std::set<std::string> known;
    for (const RemoteFileParam& file : files) known.insert(file.address());
    // The list grows while it is walked, hence the index. If A needs B, and B needs A and C, then
    // {A} becomes {A, B} and then {A, B, C}; `known` keeps A from being added again, so circles
    // end.
    for (std::size_t i = 0; i < files.size(); ++i) {
        for (const std::string& address : files[i].needs()) {
            if (known.insert(address).second) std::ranges::copy(Find({address}), std::back_inserter(files));
        }
    }
    return files;
}

// ---- Files

RemoteContent::Files RemoteContent::Missing(const Files& files) {
    Files missing;
    for (const RemoteFileParam& file : files) {
        // A good file is hashed once per run. One that is absent, cut short or of other content
        // fails the comparison below and is fetched.
        if (checked_.contains(file.file())) continue;
        const auto content = FileManager::ReadBytes(PlaceOf(file.file()));
        if (content && CipherManager::GetHashStr(*content) == file.hash())
            checked_.insert(file.file());
        else
            missing.push_back(file);
    }
    return missing;
}

Task<std::string> RemoteContent::GetAsync(std::string name, Cancellation token) {
    constexpr const char* SILENCE = ": the server keeps silent";
    if (FacebookGameManager::isDomainSilent()) throw RemoteContentError(name + SILENCE);
    const std::string url =
        fmt::format("{}assets/{}{}{}", FacebookGameManager::domainRoot(),
                    ResourcePath::GetPlatformJsonFolder(), ResourcePath::GetNameSpace(), name);
    HttpAnswer answer =
        co_await WebRequest({.url = url, .timeLimit = NetworkConnection::TimeOutSeconds}).With(token);
    // Reported before the checks below, which throw. The silence is then asked for anew, since
    // this very answer may have brought it about.
    FacebookGameManager::OnDomainAnswer(answer);
    if (answer.isTimeUp && FacebookGameManager::isDomainSilent()) throw RemoteContentError(name + SILENCE);
    constexpr std::int32_t SERVER_ERROR = 500;  // and above: the server may recover
    // Has to come before the general error check, which gives no prefix: a status such as 503 is
    // worth another attempt.
    if (WebRequestExtension::IsNetworkError(answer) || answer.status >= SERVER_ERROR) {
        throw RemoteContentError(
            fmt::format("{}: {}: {}", AddressableAssetsUtility::DownloadFailedMessage, name, answer.error));
    }
    if (WebRequestExtension::IsErrorRequest(answer)) throw RemoteContentError(name + ": " + answer.error);
    if (answer.body.empty()) {
        throw RemoteContentError(fmt::format("{}: {}", AddressableAssetsUtility::NoDataMessage, name));
    }
    co_return std::move(answer.body);
}

// A file is kept only if its hash is the one in the catalogue.
Task<void> RemoteContent::DownloadFileAsync(RemoteFileParam file, Cancellation token) {
    const std::string content = co_await GetAsync(file.file(), token);
    if (CipherManager::GetHashStr(content) != file.hash()) {
        // Makes a later OpenAsync ask for a new catalogue once its pause is over, even if all keys
        // are known. The bytes are dropped unsaved.
        isOutdated_ = true;
        throw RemoteContentError(fmt::format("{}: {} is not what the catalogue says",
                                             AddressableAssetsUtility::DownloadFailedMessage, file.file()));
    }
    FileManager::OutputBytes(PlaceOf(file.file()), content);
    checked_.insert(file.file());
    Templates::current().Forget(file.address());
}

Task<std::int64_t> RemoteContent::GetDownloadSizeAsync(std::vector<std::string> keys, Cancellation token) {
    co_await OpenAsync(keys, token);
    std::int64_t size = 0;
    try {
        // An unknown address among the needs gives 0 just like an unknown key; other failures go
        // to the caller.
        for (const RemoteFileParam& file : Missing(WithNeeds(Find(keys)))) size += file.size();
    } catch (const InvalidAssetKeyError&) {
        co_return 0;
    }
    co_return size;
}

Task<void> RemoteContent::DownloadAsync(std::vector<std::string> keys, Cancellation token,
                                        std::shared_ptr<DownloadHandle> handle) {
    co_await OpenAsync(keys, token);
    const Files files = Missing(WithNeeds(Find(keys)));
    std::vector<Task<void>> downloads;
    for (const RemoteFileParam& file : files) {
        // All sizes are added before the first wait, so progress has its full total: with files of
        // 300 and 100 bytes, the first one done gives 300 / 400 = 0.75.
        if (handle) handle->wanted += file.size();
        downloads.push_back(DownloadFileAsync(file, token));
    }
    // The first failure in list order is thrown at the end. Files that did arrive are stored, so
    // another attempt fetches just the rest.
    std::exception_ptr failure;
    for (std::size_t i = 0; i < files.size(); ++i) {
        try {
            co_await downloads[i];
            if (handle) handle->loaded += files[i].size();
        } catch (...) {
            // The other downloads are awaited all the same.
            if (!failure) failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
}

// ---- Assets

Task<Asset> RemoteContent::LoadAsync(std::string address, ResourceFileType type, Cancellation token) {
    co_await DownloadAsync({address}, token);
    Asset asset;
    // An asset that has a holder is not read again. Another load may finish during this wait; Hold
    // then keeps that one and drops ours, so all holders share one object.
    if (!Find(address, type)) asset = co_await Asset::LoadAsync(address, type);
    co_return Hold(address, type, asset);
}

Task<std::vector<Asset>> RemoteContent::LoadAllAsync(std::vector<std::string> keys, ResourceFileType type,
                                                     Cancellation token) {
    co_await DownloadAsync(keys, token);
    std::vector<Asset> assets;
    std::set<std::string> addresses;
    for (const RemoteFileParam& file : Find(keys)) {
        // One load, and so one count to release, per address, even if several keys name it. Files
        // that are only needed by others are downloaded but not returned.
        if (addresses.insert(file.address()).second) assets.push_back(Load(file.address(), type));
    }
    co_return assets;
}

// The pointer holds until `loaded_` grows or shrinks, so it must not be kept across a co_await.
RemoteContent::Loaded* RemoteContent::Find(const std::string& address, ResourceFileType type) {
    const auto found = std::ranges::find_if(
        loaded_, [&](const Loaded& loaded) { return loaded.address == address && loaded.type == type; });
    return found == loaded_.end() ? nullptr : &*found;
}

Asset RemoteContent::Load(const std::string& address, ResourceFileType type) {
    return Hold(address, type, Find(address, type) ? Asset() : Asset::Load(address, type));
}

Asset RemoteContent::Hold(const std::string& address, ResourceFileType type, const Asset& asset) {
    Loaded* known = Find(address, type);
    if (!known) {
        // Thrown before an entry exists, so a failed load leaves nothing to release.
        if (!asset) throw RemoteContentError("cannot be read: " + address);
        known = &loaded_.emplace_back(address, type, asset);
    }
    ++known->count;
    return known->asset;
}

// With two holders the first call takes the count from 2 to 1 and returns; the second reaches 0
// and removes the entry. An asset that is not in the list is ignored.
void RemoteContent::Release(const Asset& asset) {
    const auto known = std::ranges::find(loaded_, asset, &Loaded::asset);
    if (known == loaded_.end() || --known->count > 0) return;
    const std::string address = known->address;
    loaded_.erase(known);
    if (asset.As<SceneObject>()) Templates::current().Forget(address);
}

Task<ObjectRef> RemoteContent::InstantiateAsync(std::string address, InstantiationParameters parameters,
                                                Cancellation token) {
    const Asset asset = co_await LoadAsync(address, ResourceFileType::SCENEOBJECT, token);
    const auto source = asset.As<SceneObject>();
    if (!source) {
        // LoadAsync has counted a holder already, so an atlas found under this address has to be
        // given back before the throw.
        Release(asset);
        throw RemoteContentError("no template: " + address);
    }
    const ObjectRef copy = World::current().Copy(*source, parameters.parent.get());
    // From here the copy owns the count. The lambda holds the service and the asset until then.
    copy->WhenDestroyed([service = Ref(this), asset] { service->Release(asset); });
    if (parameters.isInWorldSpace) {
        if (parameters.position) copy->SetWorldPosition(*parameters.position);
        if (parameters.angles) copy->SetWorldAngles(*parameters.angles);
    } else {
        if (parameters.position) copy->SetPosition(*parameters.position);
        if (parameters.angles) copy->SetAngles(*parameters.angles);
    }
    co_return copy;
}

}  // namespace Kd521
