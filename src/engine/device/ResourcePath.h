// Resource names come from tables and from the network; this is the one way from a name to a file.
#pragma once

#include <filesystem>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// The file that a name means below the root. None when there is no such file, and for every name that is
// absolute, holds "..", or leads out of the root through a link.
std::optional<std::filesystem::path> FindResource(const std::filesystem::path& root, std::string_view name);

// Folders that are searched one after another as if they were one.
struct AssetRoots {
    AssetRoots(std::filesystem::path only) : folders{std::move(only)} {}
    AssetRoots(std::vector<std::filesystem::path> all) : folders(std::move(all)) {}

    std::vector<std::filesystem::path> folders;
};
std::optional<std::filesystem::path> FindResource(const AssetRoots& roots, std::string_view name);

}  // namespace engine
