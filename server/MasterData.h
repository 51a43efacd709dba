// What the server's own rules read from the master data.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "server/Bucket.h"
#include "server/Record.h"

namespace server {

class MasterData {
public:
    explicit MasterData(Bucket& bucket) : bucket_(bucket) {}

    // The text of a table as the bucket has it, the index included.
    std::optional<std::string> Text(const std::string& path) const;
    // The parsed table of a path such as "game/gameParam"; read again when its file has changed.
    const JsonValue& Table(const std::string& path);
    std::vector<Fields> Rows(const std::string& path);
    // The first row with that text under the key; an empty record without one.
    Fields Find(const std::string& path, const JsonKey& key, std::string_view text);

    // The value of a row of game/gameParam.
    std::int64_t Parameter(std::string_view name);

private:
    struct Parsed {
        std::string hash;
        JsonValue table;
    };

    Bucket& bucket_;
    std::map<std::string, Parsed> parsed_;
};

}  // namespace server
