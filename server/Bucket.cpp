#include "server/Bucket.h"

#include "core/CipherManager.h"
#include "engine/Log.h"

namespace server {
namespace {

constexpr std::string_view ENDING = ".json";

}  // namespace

Bucket::Bucket(std::filesystem::path folder) : folder_(folder) {
    if (folder_.files().empty()) throw engine::ArgumentError("no master data in " + folder.string());
}

std::optional<Bucket::Table> Bucket::Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    if (path == "jsonIndex/jsonIndex") {
        folder_.Refresh();
        std::string index = Index();
        std::string hash = PjSystem::CipherManager::GetHashStr(index);
        return Table{std::move(index), std::move(hash)};
    }
    const auto* file = folder_.Find(path + std::string(ENDING));
    return file ? std::optional(Table{file->text, file->hash}) : std::nullopt;
}

std::string Bucket::Index() const {
    std::string index = "{";
    for (const auto& [path, file] : folder_.files()) {
        if (!path.ends_with(ENDING)) continue;
        if (index.size() > 1) index += ',';
        const std::string table = path.substr(0, path.size() - ENDING.size());
        index += fmt::format("\n\"Json/{}\": {{\"hash\": \"{}\"}}", table, file.hash);
    }
    return index + "\n}\n";
}

}  // namespace server
