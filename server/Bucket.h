// The master-data bucket: every file below the data folder is a table, listed with its hash in one index.
#pragma once

#include <mutex>
#include <optional>
#include <string>

#include "server/PublishedFolder.h"

namespace server {

// Can be asked from any thread. Files that were changed, added or removed count from the next look at the
// index, so that a client finds the very tables whose hashes it was told.
class Bucket {
public:
    explicit Bucket(std::filesystem::path folder);

    struct Table {
        std::string text;
        std::string hash;
    };

    // The table of a path such as "game/gameParam", or the index as "jsonIndex/jsonIndex".
    std::optional<Table> Find(const std::string& path);

private:
    std::string Index() const;

    std::mutex mutex_;
    PublishedFolder folder_;
};

}  // namespace server
