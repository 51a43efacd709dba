/*
 * Runs the life of a master-data table and finds a usable file for it. `Load_` drops the old
 * state, `FrameUpdate` starts one load, and `CreateAllDicAsync` takes the files in turn through
 * `LoadFileAsync`, which chooses between device, bucket and shipped copy. Every candidate goes
 * through `TryBuild`, whose result decides whether the next source is tried. `load_` ties the
 * steps together: a reload cancels it, and the older load then stops without marking the manager
 * complete.
 */
#include "data/ParamDataManagerBase.h"

#include <fstream>

#include "core/FileManager.h"
#include "core/JsonText.h"
#include "core/MsgText.h"
#include "data/JsonIndexDataManager.h"
#include "data/player/LocalDataManager.h"
#include "data/social/FacebookGameManager.h"
#include "engine/device/ResourcePath.h"
#include "net/GameConnectionManager.h"
#include "net/LaunchLogs.h"
#include "net/WebRequest.h"

namespace Kd521 {

namespace {

constexpr int MOST_ATTEMPTS = 4;
constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";

// Marks are removed from both ends, since a JSON text must not begin or end with one for the
// parser.
std::string WithoutByteOrderMarks(std::string_view text) {
    while (text.starts_with(BYTE_ORDER_MARK)) text.remove_prefix(BYTE_ORDER_MARK.size());
    while (text.ends_with(BYTE_ORDER_MARK)) text.remove_suffix(BYTE_ORDER_MARK.size());
    return std::string(text);
}

// "Json/game/gameParam" is "game/gameParam" for the servers.
std::string ServerPath(const std::string& path) {
    return MsgText::Replace(path, "Json/", "");
}

std::string GetBucketJsonURL(const std::string& path) {
    return fmt::format("{}json/{}{}.json", FacebookGameManager::domainRoot(),
                       GameConnectionManager::GetJsonBasePath(), ServerPath(path));
}

// "Json/game/gameParam" is "gameparam" in the launch log.
std::string TimingKey(const std::string& path) {
    const std::string file = ServerPath(path);
    // Cuts off the first folder with its slash: "Json/jsonIndex/jsonIndex" becomes
    // "jsonIndex/jsonIndex", then "jsonIndex", and in lower case "jsonindex".
    std::string key = MsgText::Replace(file, file.substr(0, file.find('/') + 1), "");
    std::ranges::transform(key, key.begin(), [](unsigned char c) { return std::tolower(c); });
    return key;
}

// None for an unreadable text.
JsonValue Parse(const std::string& text) {
    return ReadJson(text).value_or(nullptr);
}

std::string ReadShippedCopy(const std::string& path) {
    const auto file = FindResource(FileManager::GetDataPath(), path + ".json");
    if (!file) return {};
    std::ifstream stream(*file, std::ios::binary);
    return WithoutByteOrderMarks(std::string(std::istreambuf_iterator(stream), {}));
}

}  // namespace

// ---- Life

void ParamDataManager::Load_() {
    // The running load holds a copy of this handle, so it must be cancelled before the handle is
    // replaced. In the other order the old load would go on and fill the tables that are cleared
    // here.
    load_.Cancel();
    load_ = {};
    ClearAllDic();
    isComplete_ = false;
}

void ParamDataManager::Reload() {
    Load_();
    // Only switches the frame update on again; the load itself starts there.
    SetEnabled(true);
}

void ParamDataManager::FrameUpdate() {
    // Switched off first, so that one load starts and not another in each frame.
    SetEnabled(false);
    LoadAsync();
}

Task<void> ParamDataManager::LoadAsync() {
    // `load_` may belong to a newer load by the time this one ends, so the copy tells whether this
    // one was cancelled.
    const Cancellation load = load_;
    try {
        co_await CreateAllDicAsync();
    } catch (const Cancelled&) {
        throw;
    } catch (...) {
        // A failed table is logged and still counts as complete below, so that whoever waits for
        // all managers does not wait forever.
        LogException(std::current_exception(), "the load of a table");
    }
    if (!load.cancelled()) isComplete_ = true;
}

Task<void> ParamDataManager::CreateAllDicAsync() {
    const auto paths = GetURL();
    // The position in `GetURL` is what tells `CreateDic` which table to fill, so both must keep
    // the same order.
    for (std::size_t i = 0; i < paths.size(); ++i) {
        co_await LoadFileAsync(
            paths[i], [this, i](const JsonValue& json) { CreateDic(static_cast<std::int32_t>(i), json); });
    }
}

// ---- One file

Task<void> ParamDataManager::LoadFileAsync(std::string path, Builder build) {
    std::string cached = LocalDataManager::GetJsonTextParam(path).text();
    // False covers two cases: the device already has the listed version, or the index does not
    // list the file. In the second case a cached copy is still used.
    if (!CanLoadJsonFromBucket(path)) {
        if (cached.empty()) {
            LogWarning(fmt::format("master data: the bucket has no {}, the table stays empty", path));
            co_return;
        }
        if (TryBuild(build, Parse(cached), path + " on this device")) co_return;
        // Removing the broken copy changes the answer of the next check. If both sides have the
        // same hash, the first check says no; with the text gone the second says yes, and the file
        // is fetched anew. An unlisted file still gets a no and goes on to the shipped copy.
        LocalDataManager::RemoveJsonText(path);
        cached.clear();
    }
    if (CanLoadJsonFromBucket(path)) {
        const File file = co_await LoadFromBucketAsync(path);
        if (TryBuild(build, file.json, path + " of the bucket")) {
            // Stored only after the build has accepted it, so a file that cannot be used does not
            // replace a working copy on the device.
            UpdateJsonCache(path, file.text);
            co_return;
        }
    }
    // Reached with a text only when the bucket's version differs but could not be used. A broken
    // copy was emptied above and is not tried twice.
    if (!cached.empty() && TryBuild(build, Parse(cached), "the older " + path)) co_return;
    if (const std::string shipped = ReadShippedCopy(path); !shipped.empty()) {
        TryBuild(build, Parse(shipped), "the game's own " + path);
    }
}

// Turns a failed build into false, so that the caller can go on to its next source. A builder
// should convert the whole file before it touches the table, as `CreateParamData` does, or a
// failure leaves it half filled.
bool ParamDataManager::TryBuild(const Builder& build, const JsonValue& json, const std::string& source) {
    try {
        if (json.IsNone()) throw FormatError("there is no JSON");
        build(json);
        return true;
    } catch (const std::exception& error) {
        LogError(fmt::format("master data: {}: {}", source, error.what()));
        return false;
    }
}

// Whether the bucket has another version than the device. A file missing in its index cannot be loaded.
bool ParamDataManager::CanLoadJsonFromBucket(const std::string& path) {
    const JsonIndexParam listed = JsonIndexDataManager::GetJsonIndexParamFromBucket(path);
    if (listed.isEmpty()) return false;
    // Any difference in the hash counts, not only a newer version, so a bucket that goes back to
    // an older file is followed too.
    return LocalDataManager::GetJsonTextParam(path).isEmpty() ||
           LocalDataManager::GetJsonIndexParam(path).hash() != listed.hash();
}

void ParamDataManager::UpdateJsonCache(const std::string& key, const std::string& json) {
    JsonTextParam text;
    text.set_text(json);
    // Hash and text belong together: with a new text under the old hash, the next check would
    // fetch the same file again.
    LocalDataManager::SetJsonIndexParam(key, JsonIndexDataManager::GetJsonIndexParamFromBucket(key));
    LocalDataManager::SetJsonTextParam(key, text);
}

// ---- From the servers

Task<void> ParamDataManager::RecreateDicAsync(std::int32_t idx) {
    // `at` throws for a position that `GetURL` does not have.
    const std::string path = ServerPath(GetURL().at(static_cast<std::size_t>(idx)));
    const GetJsonDataResponseParam answer = co_await GameConnectionManager::GetJsonDataAsync(path, false);
    // The manager may have gone during the request, so this is tested before `CreateDic` is called
    // on it.
    if (!alive() || !answer) co_return;
    TryBuild([&](const JsonValue& json) { CreateDic(idx, json); }, answer.data(),
             path + " of the game server");
}

// Whatever is no JSON counts as a failure: networks with a log-in page answer every address with that page.
Task<ParamDataManager::File> ParamDataManager::LoadFromBucketAsync(std::string path) {
    NanoTermLogParam timing;
    timing.set_start(TimeUtil::utcTicks());
    LaunchLogs::loginLogParam().loadJson().SafeAdd(TimingKey(path), timing);

    File file;
    // Ends with the first readable answer, after four attempts, or as soon as the domain counts as
    // silent. In the last two cases the game server is asked below.
    for (int attempt = 1; attempt <= MOST_ATTEMPTS && file.json.IsNone(); ++attempt) {
        if (FacebookGameManager::isDomainSilent()) break;
        file.text = co_await GetBucketJsonDataAsync(GetBucketJsonURL(path));
        file.json = Parse(file.text);
    }
    if (file.json.IsNone()) {
        file.text = co_await GetBucketJsonDataWithAPIAsync(ServerPath(path));
        file.json = Parse(file.text);
    }
    timing.set_end(TimeUtil::utcTicks());
    // The JSON may still be none here; callers have to test it or leave that to `TryBuild`.
    co_return file;
}

Task<std::string> ParamDataManager::GetBucketJsonDataAsync(std::string url) {
    const HttpRequest request{.url = std::move(url),
                              .headers = {{"Content-Type", "application/json;charset=UTF-8"}},
                              .timeLimit = NetworkConnection::TimeOutSeconds};
    // Bound to the manager and to the load, so the wait ends when either does.
    const HttpAnswer answer = co_await WebRequest(request).With(this).With(load_);
    FacebookGameManager::OnDomainAnswer(answer);
    // A failed request gives an empty text, which parses to none and so leads to the next attempt.
    co_return WebRequestExtension::IsSucceedRequest(answer) ? WithoutByteOrderMarks(answer.body) : "";
}

Task<std::string> ParamDataManager::GetBucketJsonDataWithAPIAsync(std::string path) {
    // Copied before the wait, because afterwards `load_` may belong to another load or the manager
    // may be gone. This request is not bound to them, so both are tested by hand.
    const Cancellation load = load_;
    const GetJsonDataResponseParam data = co_await GameConnectionManager::GetJsonDataAsync(path, true);
    if (!alive() || load.cancelled()) throw Cancelled();
    co_return data ? WithoutByteOrderMarks(data.text()) : "";
}

}  // namespace Kd521
