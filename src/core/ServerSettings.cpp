/*
 * Loads the keys and server addresses from a JSON file and creates whatever is missing. Load locks
 * the folder, reads the stored entries, adds new ones for absent names and writes the file only if
 * something was added. The lock is held until Load returns, so a second process starting meanwhile
 * reads the finished file.
 */
#include "core/ServerSettings.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>

#include "core/CipherManager.h"
#include "core/Errors.h"
#include "core/JsonDictionary.h"
#include "core/JsonText.h"

namespace PjSystem {
namespace {

// One entry for each place in ServerSettings::servers, so that the defaults pass the size check in
// Load.
JsonValue LocalServers() {
    auto* const servers = new JsonItems;
    servers->values.assign(std::tuple_size_v<decltype(ServerSettings::servers)>, "http://127.0.0.1:8888");
    return JsonValue(servers);
}

// Client and server may start for the first time together; the later one must find the keys of the first.
class FolderLock {
public:
    // Waits until another holder lets go. The folder is locked and not the file, because Write
    // replaces the file and a lock on the old one would not cover the new one.
    explicit FolderLock(const std::filesystem::path& folder)
        : folder_(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) {
        if (folder_ < 0 || flock(folder_, LOCK_EX) != 0) throw FormatError("cannot lock " + folder.string());
    }
    // A copy would close the same descriptor, and with it end the lock, too early.
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock() { close(folder_); }

private:
    int folder_;
};

JsonDictionary Read(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    // Only a file that does not exist counts as a first start; one that exists but cannot be
    // opened throws.
    if (!std::filesystem::exists(file)) return {};
    // New keys would lock up what is stored under the old ones.
    if (!stream) throw FormatError("cannot read " + file.string());
    std::ostringstream text;
    text << stream.rdbuf();
    const auto settings = ReadJson(text.str());
    if (!settings || settings->kind() != JsonValue::Kind::Dictionary) {
        throw FormatError("the settings are no JSON object: " + file.string());
    }
    return JsonDictionary(text.str());
}

// Whenever the program is killed, there is either the whole old file or the whole new one.
void Write(const std::filesystem::path& file, const JsonDictionary& settings) {
    const std::filesystem::path fresh = file.string() + ".new";
    // A file left by an interrupted run would make O_EXCL fail. Creating it anew also makes the
    // mode 0600 apply, which open ignores for existing files.
    std::filesystem::remove(fresh);
    const int handle = open(fresh.c_str(), O_CREAT | O_EXCL | O_WRONLY | O_CLOEXEC, 0600);
    const std::string text = settings.ToJSON() + "\n";
    // The data must be on the disk before the rename below; a short write counts as a failure and
    // leaves the old file in place.
    const bool written = handle >= 0 &&
                         write(handle, text.data(), text.size()) == static_cast<ssize_t>(text.size()) &&
                         fsync(handle) == 0;
    if (handle >= 0) close(handle);
    if (!written) throw FormatError("cannot write " + fresh.string());
    std::filesystem::rename(fresh, file);
}

}  // namespace

ServerSettings ServerSettings::Load(const std::filesystem::path& file) {
    // Made absolute first, because a bare file name has an empty parent path.
    const std::filesystem::path folder = std::filesystem::absolute(file).parent_path();
    std::filesystem::create_directories(folder);
    const FolderLock lock(folder);

    JsonDictionary stored = Read(file);
    const std::size_t known = stored.size();
    // A stored key wins whatever its length; `length` matters only for a new one.
    const auto key = [&](const char* name, std::int32_t length) {
        if (!stored.ContainsKey(name)) stored.Add(name, CipherManager::GetRandomString(length));
        return stored.Get<std::string>(name);
    };
    if (!stored.ContainsKey("servers")) stored.Add("servers", LocalServers());

    ServerSettings settings;
    settings.commonKey = key("commonKey", 100);
    settings.hashKey1 = key("hashKey1", 20);
    settings.hashKey2 = key("hashKey2", 20);
    settings.localDataKey = key("localDataKey", 20);
    settings.savePassword = key("savePassword", 50);
    const JsonValue servers = stored.Get<JsonValue>("servers");
    // The sizes must agree before the transform, which writes into a fixed array without checking
    // its end.
    if (servers.kind() != JsonValue::Kind::List ||
        servers.items()->values.size() != settings.servers.size()) {
        throw FormatError("\"servers\" must list four addresses: " + file.string());
    }
    std::ranges::transform(servers.items()->values, settings.servers.begin(), &JsonValue::ToText);
    // Entries are only added above, so an equal size means that nothing changed. New keys are on
    // disk before the caller gets them.
    if (stored.size() != known) Write(file, stored);
    return settings;
}

}  // namespace PjSystem
