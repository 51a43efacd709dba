// The master-data bucket: tables of rows and texts, listed with their hashes in one index.
//
// "game/gameParam" is the file game/gameParam.json. A table to which several features add is a folder, whose
// files are joined in order of their names: stage/stageData.rows/*.json. The tables of messages are made from
// the texts in the folder "messages" beside the data folder, see Messages.h.
#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "server/PublishedFolder.h"

namespace server {

// Can be asked from any thread. Files that were changed, added or removed count from the next look at the
// index, so that a client finds the very tables whose hashes it was told. As long as there is a fault in what
// was changed, everybody goes on with the tables of before, and each look puts a line into the log.
class Bucket {
public:
    // Throws an Error that names the file from which no table can be made.
    explicit Bucket(const std::filesystem::path& folder);

    struct Table {
        std::string text;
        std::string hash;  // another one when the text has changed
    };

    // The table of a path such as "game/gameParam", or the index as "jsonIndex/jsonIndex".
    // Null when there is none.
    std::shared_ptr<const Table> Find(const std::string& path);

private:
    using Tables = std::map<std::string, std::shared_ptr<const Table>>;

    void Refresh();
    void MakeTables(const Tables& before);
    void MakeMessages(std::string_view language);
    std::string Index() const;

    std::mutex mutex_;
    PublishedFolder rows_;
    PublishedFolder messages_;
    bool hasChanged_ = true;
    // Tables of messages are without a text until someone asks for it, but for the English ones.
    Tables tables_;
};

}  // namespace server
