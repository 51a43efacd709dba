#include "server/Bucket.h"

#include <fstream>
#include <iterator>

#include "core/CipherManager.h"
#include "engine/Log.h"

namespace server {

Bucket::Bucket(std::filesystem::path folder) : folder_(std::move(folder)) {
    Refresh();
    if (files_.empty()) throw engine::ArgumentError("no master data in " + folder_.string());
}

std::optional<Bucket::Table> Bucket::Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    if (path == "jsonIndex/jsonIndex") {
        Refresh();
        std::string index = Index();
        std::string hash = PjSystem::CipherManager::GetHashStr(index);
        return Table{std::move(index), std::move(hash)};
    }
    const auto found = files_.find(path);
    if (found == files_.end()) return std::nullopt;
    return found->second.table;
}

void Bucket::Refresh() {
    std::map<std::string, File> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_)) {
        if (!entry.is_regular_file() || entry.path().extension() != ".json") continue;
        const std::string path =
            entry.path().lexically_relative(folder_).replace_extension().generic_string();
        File file{entry.last_write_time(), entry.file_size(), {}};
        const auto known = files_.find(path);
        if (known != files_.end() && known->second.changed == file.changed &&
            known->second.size == file.size) {
            file.table = std::move(known->second.table);
        } else {
            std::ifstream stream(entry.path(), std::ios::binary);
            file.table.text.assign(std::istreambuf_iterator(stream), {});
            file.table.hash = PjSystem::CipherManager::GetHashStr(file.table.text);
        }
        files.emplace(path, std::move(file));
    }
    files_ = std::move(files);
}

std::string Bucket::Index() const {
    std::string index = "{";
    for (const auto& [path, file] : files_) {
        if (index.size() > 1) index += ',';
        index += "\n\"Json/" + path + "\": {\"hash\": \"" + file.table.hash + "\"}";
    }
    return index + "\n}\n";
}

}  // namespace server
