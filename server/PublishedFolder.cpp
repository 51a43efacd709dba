/*
 * Keeps the files of a folder in memory with their hashes, taking over unchanged entries at each
 * refresh so that only new or changed files are read and hashed again.
 */
#include "server/PublishedFolder.h"

#include <fstream>
#include <iterator>

#include "core/CipherManager.h"

namespace server {

bool PublishedFolder::Refresh() {
    Files files;
    bool hasChanged = false;
    std::error_code isMissing;
    // A folder that cannot be opened gives no entries here instead of an exception, and the list
    // becomes empty.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_, isMissing)) {
        if (!entry.is_regular_file()) continue;
        const std::string path = entry.path().lexically_relative(folder_).generic_string();
        File file{{}, {}, entry.last_write_time()};
        const auto known = files_.find(path);
        if (known != files_.end() && known->second.changed == file.changed &&
            known->second.text.size() == entry.file_size()) {
            file = known->second;  // a copy: if reading fails at a later file, the old list is whole
        } else {
            hasChanged = true;
            std::ifstream stream(entry.path(), std::ios::binary);
            file.text.resize(entry.file_size());
            stream.read(file.text.data(), std::ssize(file.text));
            file.text.resize(static_cast<std::size_t>(stream.gcount()));
            file.hash = PjSystem::CipherManager::GetHashStr(file.text);
        }
        files.emplace(path, std::move(file));
    }
    // Changed and added files have set the flag above; a file that was only removed shows in the
    // count alone.
    hasChanged |= files.size() != files_.size();
    files_ = std::move(files);
    return hasChanged;
}

}  // namespace server
