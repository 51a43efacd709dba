// Files in the folder where the game keeps its own data. Names are relative to it and cannot leave it. A file
// is written beside its place and then moved there, so that it never holds half of its content; only
// AppendText writes in place.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "core/Base64.h"
#include "core/Errors.h"

namespace PjSystem {

struct FileError : Error {
    explicit FileError(const std::string& text) : Error("FileError", text) {}
};

class FileManager {
public:
    static constexpr std::string_view SAVE_DIRECTORY_NAME = "save";

    // Given at start-up. The password enciphers the binary files; it is drawn once for each device.
    struct Settings {
        std::filesystem::path persistent;
        std::filesystem::path data;
        std::string password;
    };
    static void Configure(Settings settings);

    static std::string GetPersistentDataPath();  // these three end in a slash
    static std::string GetSaveDataRootPath();
    static std::string GetDataPath();
    static void CreateDirectory(const std::filesystem::path& directory);

    // Enciphered files. What is read back ends in 1 to 16 zero bytes; none when there is no such file.
    static void OutputBinary(std::string_view file, const Bytes& bytes);
    static std::optional<Bytes> ReadBinary(std::string_view file);

    // Files of exactly these bytes.
    static void OutputBytes(std::string_view file, std::string_view bytes);
    static std::optional<std::string> ReadBytes(std::string_view file);

    // Text files that are not enciphered, with a line break behind each text that is written.
    static void OutputDataText(std::string_view file, std::string_view text);
    static void AppendText(std::string_view file, std::string_view text);
    static std::optional<std::string> ReadText(std::string_view file);
    static void DeleteFile(std::string_view file);

    // The same below the save folder.
    static void OutputSaveBinary(std::string_view file, const Bytes& bytes) {
        OutputBinary(Saved(file), bytes);
    }
    static std::optional<Bytes> ReadSaveBinary(std::string_view file) { return ReadBinary(Saved(file)); }
    static void OutputSaveDataText(std::string_view file, std::string_view text) {
        OutputDataText(Saved(file), text);
    }
    static std::optional<std::string> ReadSaveText(std::string_view file) { return ReadText(Saved(file)); }
    static void DeleteSaveFile(std::string_view file) { DeleteFile(Saved(file)); }

private:
    static std::string Saved(std::string_view file);
};

}  // namespace PjSystem
