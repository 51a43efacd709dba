/*
 * Stores and loads files below the configured persistent folder. A name first passes through
 * Place, which turns it into a path or throws; then Write, Read or an append handles the bytes.
 * The binary pair adds CipherManager between the caller and these helpers, with the password from
 * the settings, so Configure has to run before it. A missing file is reported as an empty
 * optional, while failed reading or writing throws FileError.
 */
#include "core/FileManager.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "core/CipherManager.h"

namespace PjSystem {
namespace {

namespace fs = std::filesystem;

// OutputDataText puts these three bytes in front and ReadText takes them off, so callers do not
// meet them. AppendText adds none, and ReadText accepts a file without them.
constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";

// A static inside the function exists from its first use, whatever the order in which other
// statics are initialised.
FileManager::Settings& CurrentSettings() {
    static FileManager::Settings settings;
    return settings;
}

std::string WithSlash(const fs::path& folder) {
    return folder.string() + "/";
}

fs::path Place(std::string_view file) {
    const fs::path name(file);
    // The comparison is by path component: "a/../b" is refused although it would end inside the
    // folder, while "a..b" is an ordinary name.
    if (name.empty() || name.is_absolute() || std::ranges::find(name, "..") != name.end()) {
        throw ArgumentError("a file outside the game's folder: " + std::string(file));
    }
    return CurrentSettings().persistent / name;
}

const std::string& Password() {
    if (CurrentSettings().password.empty()) throw StateError("files cannot be enciphered before start-up");
    return CurrentSettings().password;
}

void Write(std::string_view file, Content content) {
    const fs::path place = Place(file);
    FileManager::CreateDirectory(place.parent_path());
    // "save/a.bin" is first written as "save/a.bin.new". Both lie in the same folder, so the
    // rename replaces the old file without copying content.
    fs::path fresh = place;
    fresh += ".new";
    std::ofstream out(fresh, std::ios::binary);
    out.write(reinterpret_cast<const char*>(content.data), static_cast<std::streamsize>(content.size));
    // Closing flushes what is still buffered, so a full disk shows in the stream's state before
    // the rename is tried.
    out.close();
    std::error_code error;
    if (out) fs::rename(fresh, place, error);
    if (out && !error) return;
    fs::remove(fresh, error);  // half a file would take the room that others need
    throw FileError("cannot be written: " + place.string());
}

std::optional<std::string> Read(std::string_view file) {
    const fs::path place = Place(file);
    if (!fs::exists(place)) return std::nullopt;
    std::ifstream in(place, std::ios::binary);
    std::string content{std::istreambuf_iterator<char>(in), {}};
    // Reading through buffer iterators does not mark the stream at the end of the file. An empty
    // file therefore gives an empty string, and a file that did not open still ends here.
    if (!in) throw FileError("cannot be read: " + place.string());
    return content;
}

}  // namespace

void FileManager::Configure(Settings settings) {
    CurrentSettings() = std::move(settings);
}

std::string FileManager::GetPersistentDataPath() {
    return WithSlash(CurrentSettings().persistent);
}
std::string FileManager::GetSaveDataRootPath() {
    return WithSlash(CurrentSettings().persistent / SAVE_DIRECTORY_NAME);
}
std::string FileManager::GetDataPath() {
    return WithSlash(CurrentSettings().data);
}
std::string FileManager::Saved(std::string_view file) {
    return fmt::format("{}/{}", SAVE_DIRECTORY_NAME, file);
}

void FileManager::CreateDirectory(const fs::path& directory) {
    std::error_code error;
    // A folder that already exists is no error, so this can be called before each write.
    fs::create_directories(directory, error);
    if (error) throw FileError("cannot be created: " + directory.string());
}

void FileManager::OutputBinary(std::string_view file, const Bytes& bytes) {
    Write(file, CipherManager::EncryptBinary(bytes, Password(), 0));
}

std::optional<Bytes> FileManager::ReadBinary(std::string_view file) {
    const auto content = Read(file);
    if (!content) return std::nullopt;
    return CipherManager::DecryptBinary(Bytes(content->begin(), content->end()), Password(), 0);
}

void FileManager::OutputBytes(std::string_view file, std::string_view bytes) {
    Write(file, bytes);
}
std::optional<std::string> FileManager::ReadBytes(std::string_view file) {
    return Read(file);
}

void FileManager::OutputDataText(std::string_view file, std::string_view text) {
    Write(file, fmt::format("{}{}\n", BYTE_ORDER_MARK, text));
}

void FileManager::AppendText(std::string_view file, std::string_view text) {
    const fs::path place = Place(file);
    CreateDirectory(place.parent_path());
    // Append mode creates a missing file but not its folder, hence the call above.
    std::ofstream out(place, std::ios::binary | std::ios::app);
    out << text << '\n';
    out.close();
    if (!out) throw FileError("cannot be written: " + place.string());
}

std::optional<std::string> FileManager::ReadText(std::string_view file) {
    auto text = Read(file);
    if (text && text->starts_with(BYTE_ORDER_MARK)) text->erase(0, BYTE_ORDER_MARK.size());
    return text;
}

void FileManager::DeleteFile(std::string_view file) {
    const fs::path place = Place(file);
    std::error_code error;
    fs::remove(place, error);
    // Removing a file that is not there sets no error, so deleting twice is fine; a missing folder
    // does throw.
    if (error || !fs::exists(place.parent_path())) throw FileError("cannot be deleted: " + place.string());
}

}  // namespace PjSystem
