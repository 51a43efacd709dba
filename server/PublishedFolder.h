// A folder whose files are handed out over HTTP, with their hashes.
#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace server {

class PublishedFolder {
public:
    struct File {
        std::string text;
        std::string hash;  // SHA-256
        std::filesystem::file_time_type changed;
    };
    using Files = std::map<std::string, File, std::less<>>;  // by their paths below the folder

    explicit PublishedFolder(std::filesystem::path folder) : folder_(std::move(folder)) { Refresh(); }

    // Files that were changed, added or removed count from here on. Gives whether there were any.
    bool Refresh();

    const Files& files() const { return files_; }
    // Null when there is none.
    const File* Find(std::string_view path) const {
        const auto found = files_.find(path);
        return found == files_.end() ? nullptr : &found->second;
    }

private:
    std::filesystem::path folder_;
    Files files_;
};

}  // namespace server
