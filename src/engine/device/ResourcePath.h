// Resource names come from tables and from the network; this is the one way from a name to a file.
#pragma once

#include <concepts>
#include <filesystem>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// One folder, or several that are searched one after another as if they were one.
struct AssetRoots {
    AssetRoots(const std::convertible_to<std::filesystem::path> auto& only) : folders{only} {}
    AssetRoots(std::vector<std::filesystem::path> all) : folders(std::move(all)) {}

    std::vector<std::filesystem::path> folders;
};

// The file that a name means below a root. None when there is no such file, and for every name that is
// absolute, holds "..", or leads out of the root through a link.
std::optional<std::filesystem::path> FindResource(const AssetRoots& roots, std::string_view name);

}  // namespace engine
