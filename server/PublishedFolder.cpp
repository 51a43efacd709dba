#include "server/PublishedFolder.h"

#include <fstream>
#include <iterator>

#include "core/CipherManager.h"

namespace server {

void PublishedFolder::Refresh() {
    Files files;
    if (!std::filesystem::exists(folder_)) return files_.clear();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_)) {
        if (!entry.is_regular_file()) continue;
        const std::string path = entry.path().lexically_relative(folder_).generic_string();
        File file{{}, {}, entry.last_write_time()};
        const auto known = files_.find(path);
        if (known != files_.end() && known->second.changed == file.changed &&
            known->second.text.size() == entry.file_size()) {
            file = std::move(known->second);
        } else {
            std::ifstream stream(entry.path(), std::ios::binary);
            file.text.assign(std::istreambuf_iterator(stream), {});
            file.hash = PjSystem::CipherManager::GetHashStr(file.text);
        }
        files.emplace(path, std::move(file));
    }
    files_ = std::move(files);
}

}  // namespace server
