/*
 * Keeps each entry in a file of its own behind a header that shows damage, or in a map for
 * MemoryStorage. Write syncs a fresh file and renames it over the old one, so that a crash leaves
 * one of the two texts whole; WriteQuickly gives this up for speed and relies on the header.
 * sound_ holds the files that Read or Write has found or left whole, and Write reads any other
 * first, so that a damaged entry is set aside and not lost.
 */
#include "engine/device/Storage.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <utility>

#include "engine/Log.h"
#include "engine/Random.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class File {
public:
    File(const fs::path& path, int flags) : handle_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~File() { Close(); }
    File(const File&) = delete;
    File& operator=(const File&) = delete;

    bool isOpen() const { return handle_ >= 0; }
    int handle() const { return handle_; }
    // The handle is given up before the call, so it is closed once even if that fails. Write needs
    // the result, since some file systems report a failed write only here.
    bool Close() { return handle_ < 0 || close(std::exchange(handle_, -1)) == 0; }

private:
    int handle_;
};

bool WriteAll(int file, std::string_view text) {
    while (!text.empty()) {
        const ssize_t written = write(file, text.data(), text.size());
        if (written < 0 && errno == EINTR) continue;
        // A write may take just a part, hence the loop; 0 counts as failure, or it might not end.
        if (written <= 0) return false;
        text.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

std::optional<std::string> ReadAll(int file) {
    struct stat status{};
    if (fstat(file, &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
    std::string text(static_cast<std::size_t>(status.st_size), '\0');
    std::size_t size = 0;
    while (size < text.size()) {
        const ssize_t got = read(file, text.data() + size, text.size() - size);
        if (got < 0 && errno == EINTR) continue;
        if (got <= 0) return std::nullopt;
        size += static_cast<std::size_t>(got);
    }
    return text;
}

// The first line of a file tells its text's length and checksum, so that damage is seen.
std::string HeaderOf(std::string_view text) {
    // The text "abc" gives "entry 3 352441c2".
    const auto checksum = crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size());
    return fmt::format("entry {} {:08x}\n", text.size(), checksum);
}

// Any name becomes the name of one file in the folder, and no two the same.
fs::path FileOf(const fs::path& folder, std::string_view name) {
    std::string file;
    for (const char c : name) {
        // "a/b" becomes "a%2Fb.entry". The percent sign is escaped too, which keeps names
        // distinct, and so is the dot, so ".." cannot lead out of the folder.
        const bool plain = std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-';
        file += plain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return folder / (file + ".entry");
}

bool Exists(const fs::path& path) {
    std::error_code error;
    return fs::exists(fs::symlink_status(path, error));
}

// Where the next text is written before it takes the place of the last one. The game may run twice, so each
// process has a file of its own.
std::string Suffix() {
    return fmt::format(".{}.new", getpid());
}

// Left behind by processes that ended while writing.
void RemoveLeftovers(const fs::path& folder) {
    std::error_code error;
    // Collected first, because removing files during the walk could disturb the iterator.
    std::vector<fs::path> leftovers;
    for (const auto& file : fs::directory_iterator(folder, error)) {
        if (file.path().extension() != ".new") continue;
        // The number of the process, as ".1234"; older games wrote none.
        const std::string writer = file.path().stem().extension().string();
        const pid_t process = writer.empty() ? 0 : std::atoi(writer.c_str() + 1);
        // Signal 0 only asks whether the process exists. Any error but ESRCH, such as a lack of
        // permission, leaves the file alone.
        if (process <= 0 || (kill(process, 0) != 0 && errno == ESRCH)) leftovers.push_back(file.path());
    }
    for (const fs::path& file : leftovers) unlink(file.c_str());
}

// Reads errno, so it has to run before any clean-up that could change it. Its false lets callers
// return it directly.
bool Fail(const fs::path& file, std::string_view what) {
    LogError(fmt::format("storage: cannot {} {}: {}", what, file.string(), std::strerror(errno)));
    return false;
}

}  // namespace

FileStorage::FileStorage(fs::path folder) : folder_(std::move(folder)) {
    std::error_code error;
    fs::create_directories(folder_, error);
    if (chmod(folder_.c_str(), 0700) != 0) Fail(folder_, "use the folder");
    RemoveLeftovers(folder_);
}

std::optional<std::string> FileStorage::Read(std::string_view name) {
    const fs::path path = FileOf(folder_, name);
    std::optional<std::string> text;
    {
        const File file(path, O_RDONLY);
        if (!file.isOpen()) {
            if (errno != ENOENT) Fail(path, "open");  // the entry may be whole, and stays where it is
            return std::nullopt;
        }
        text = ReadAll(file.handle());
    }
    if (!text) {
        KeepAside(path, "cannot be read");
        return std::nullopt;
    }
    // Without a line end, npos + 1 wraps to 0; the header is then empty, matches nothing, and the
    // entry counts as damaged.
    const std::size_t start = text->find('\n') + 1;
    if (std::string_view(*text).substr(0, start) != HeaderOf(std::string_view(*text).substr(start))) {
        KeepAside(path, "is damaged");
        return std::nullopt;
    }
    text->erase(0, start);
    sound_.insert(path);
    return text;
}

bool FileStorage::Write(std::string_view name, std::string_view text) {
    const fs::path path = FileOf(folder_, name);
    if (!sound_.contains(path)) {
        Read(name);  // sets a damaged entry aside
        // The entry could be neither read nor moved away. It may be whole, so it is not replaced.
        if (!sound_.contains(path) && Exists(path)) return false;
    }

    const fs::path fresh = fs::path(path).replace_extension(Suffix());
    unlink(fresh.c_str());  // of a process that had the same number
    File file(fresh, O_WRONLY | O_CREAT | O_EXCL);
    if (!file.isOpen()) return Fail(fresh, "create");
    // The text has to reach the disk before the rename, or the name could point to an incomplete
    // file after a crash.
    if (!WriteAll(file.handle(), HeaderOf(text)) || !WriteAll(file.handle(), text) ||
        fsync(file.handle()) != 0 || !file.Close()) {
        Fail(fresh, "write");
        unlink(fresh.c_str());
        return false;
    }
    if (rename(fresh.c_str(), path.c_str()) != 0) {
        Fail(path, "replace");
        unlink(fresh.c_str());
        return false;
    }
    sound_.insert(path);

    // Folders that are shared with another system often do not know fsync.
    const File folder(folder_, O_RDONLY | O_DIRECTORY);
    // Syncing the folder makes the rename itself last. If this fails the result is false, although
    // the new text is already in place.
    const bool isStored = folder.isOpen() && (fsync(folder.handle()) == 0 || errno == EINVAL);
    return isStored || Fail(folder_, "write");
}

// Over the last text: a new file can wait for a busy disk longer than a few frames.
void FileStorage::WriteQuickly(std::string_view name, std::string_view text) {
    const fs::path path = FileOf(folder_, name);
    const std::string entry = HeaderOf(text) + std::string(text);
    const auto size = static_cast<off_t>(entry.size());
    const File file(path, O_WRONLY | O_CREAT);
    // The file is not emptied on opening, so a longer old text leaves a tail, which is cut off
    // last. Stopped halfway, the entry fails its header check at the next Read.
    const bool isWritten = file.isOpen() && WriteAll(file.handle(), entry) &&
                           (lseek(file.handle(), 0, SEEK_END) == size || ftruncate(file.handle(), size) == 0);
    if (!isWritten) Fail(path, "write");
}

void FileStorage::Remove(std::string_view name) {
    const fs::path path = FileOf(folder_, name);
    if (unlink(path.c_str()) != 0 && errno != ENOENT) Fail(path, "remove");
}

void FileStorage::KeepAside(const fs::path& file, std::string_view why) {
    sound_.erase(file);
    fs::path aside;
    // Takes the first free number, so earlier damaged copies stay.
    for (int i = 1; aside.empty() || Exists(aside); ++i) {
        aside = fs::path(file).replace_extension(fmt::format(".damaged-{}", i));
    }
    if (rename(file.c_str(), aside.c_str()) != 0) {
        Fail(file, "set aside");
    } else {
        LogError(
            fmt::format("storage: {} {}, it is kept as {}", file.string(), why, aside.filename().string()));
    }
}

std::optional<std::string> MemoryStorage::Read(std::string_view name) {
    const auto entry = entries_.find(name);
    return entry == entries_.end() ? std::nullopt : std::optional(entry->second);
}

bool MemoryStorage::Write(std::string_view name, std::string_view text) {
    entries_.insert_or_assign(std::string(name), std::string(text));
    return true;
}

void MemoryStorage::Remove(std::string_view name) {
    if (const auto entry = entries_.find(name); entry != entries_.end()) entries_.erase(entry);
}

std::string KeptId(Storage& storage, std::string_view name) {
    std::string id = storage.Read(name).value_or("");
    // An empty entry counts as missing. If the write fails, the new id is still returned, but the
    // next call makes another.
    if (id.empty()) storage.Write(name, id = RandomId());
    return id;
}

}  // namespace engine
