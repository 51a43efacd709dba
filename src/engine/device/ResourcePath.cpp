/*
 * Turns a resource name into a file below one of the asset folders. FindResource refuses unfit
 * names by their text alone, then tries the folders in order, and the first that has the file
 * wins.
 */
#include "engine/device/ResourcePath.h"

#include <algorithm>
#include <system_error>

namespace engine {

namespace fs = std::filesystem;

namespace {

std::optional<fs::path> FindBelow(const fs::path& root, const fs::path& relative) {
    std::error_code error;
    if (!fs::is_regular_file(root / relative, error)) return std::nullopt;  // most questions end here
    const fs::path inside = fs::canonical(root, error);
    if (error) return std::nullopt;
    const fs::path file = fs::canonical(inside / relative, error);
    if (error) return std::nullopt;

    // With links resolved on both sides, the paths are compared part by part: "/a/bc/x" is not
    // inside "/a/b", though its text begins the same.
    const auto [rootEnd, _] = std::ranges::mismatch(inside, file);
    return rootEnd == inside.end() ? std::optional(file) : std::nullopt;
}

}  // namespace

std::optional<fs::path> FindResource(const AssetRoots& roots, std::string_view name) {
    if (name.empty() || name.contains('\0')) return std::nullopt;
    const fs::path relative(name);
    // Only a whole part counts, so "a..b" is allowed.
    if (relative.is_absolute() || std::ranges::find(relative, "..") != relative.end()) return std::nullopt;
    for (const fs::path& root : roots.folders) {
        if (auto file = FindBelow(root, relative)) return file;
    }
    return std::nullopt;
}

}  // namespace engine
