// Texts that outlive the run: settings, caches, what a service must remember.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace engine {

class Storage {
public:
    virtual ~Storage() = default;

    // None when there is no such entry, or a damaged one.
    virtual std::optional<std::string> Read(std::string_view name) = 0;
    // False when the text is not safely stored. An entry never holds half a text.
    virtual bool Write(std::string_view name, std::string_view text) = 0;
    // For a short text that changes in the middle of the game. It outlives the program, but maybe not a power
    // failure.
    virtual void WriteQuickly(std::string_view name, std::string_view text) { Write(name, text); }
    virtual void Remove(std::string_view name) = 0;
};

// One file for each entry, in a folder that belongs to the storage alone and that only the user can read.
// A damaged entry is logged and kept under another name, so that nothing writes over it.
class FileStorage : public Storage {
public:
    explicit FileStorage(std::filesystem::path folder);

    std::optional<std::string> Read(std::string_view name) override;
    bool Write(std::string_view name, std::string_view text) override;
    void WriteQuickly(std::string_view name, std::string_view text) override;
    void Remove(std::string_view name) override;

private:
    void KeepAside(const std::filesystem::path& file, std::string_view why);

    std::filesystem::path folder_;
    std::set<std::filesystem::path> sound_;  // files that this run has written, or read without a fault
};

// Forgets everything with the run.
class MemoryStorage : public Storage {
public:
    std::optional<std::string> Read(std::string_view name) override;
    bool Write(std::string_view name, std::string_view text) override;
    void Remove(std::string_view name) override;

private:
    std::map<std::string, std::string, std::less<>> entries_;
};

// The id that this entry holds; a new one, which nobody else has, when it is first asked for.
std::string KeptId(Storage& storage, std::string_view name);

}  // namespace engine
