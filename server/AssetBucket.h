// The assets that clients download: every file below a folder, listed with its size and hash in one
// catalogue.
//
// A client asks for assets by address, the path without its ending, or by label. Labels come from the
// folders: "Halloween/Common/..." is labelled "HalloweenCommonAssets", and "Halloween/2026/..."
// "Halloween2026Assets".
#pragma once

#include <mutex>
#include <optional>
#include <set>
#include <string>

#include "server/PublishedFolder.h"

namespace server {

// Can be asked from any thread. Changed files count from the next look at the catalogue.
class AssetBucket {
public:
    static constexpr std::string_view CATALOGUE = "catalogue.json";

    explicit AssetBucket(std::filesystem::path folder) : folder_(std::move(folder)) {}

    // The content of a file, or the catalogue.
    std::optional<std::string> Find(const std::string& path);

private:
    using Addresses = std::set<std::string>;

    std::string Catalogue() const;
    // Addresses of other assets that this one shows or uses.
    static Addresses NeedsOf(const std::string& path, const std::string& text, const Addresses& addresses);

    std::mutex mutex_;
    PublishedFolder folder_;
};

}  // namespace server
