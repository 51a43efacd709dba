/*
 * Turns folders of JSON rows and message files into named tables and serves them with an index of
 * their hashes. Asking for the index runs Refresh, which rebuilds tables_ through MakeTables when
 * a file has changed; other paths are looked up in what was built last. Message tables start with
 * a hash and no text, and MakeMessages fills in a language on demand. Find takes the mutex, and
 * the private methods that it calls expect it to be held.
 */
#include "server/Bucket.h"

#include "core/CipherManager.h"
#include "core/JsonText.h"
#include "engine/Log.h"
#include "server/Messages.h"
#include "server/Report.h"

namespace server {
namespace {

constexpr std::string_view ENDING = ".json";
constexpr std::string_view FOLDER_ENDING = ".rows";

// What stands between the brackets of a list.
std::string_view RowsOf(std::string_view text, const std::string& file) {
    constexpr std::string_view SPACE = " \t\r\n";
    const auto first = text.find_first_not_of(SPACE), last = text.find_last_not_of(SPACE);
    // A lone "[" is refused too: first and last are then the same character, which is not "]".
    if (first == text.npos || text[first] != '[' || text[last] != ']') {
        throw engine::ArgumentError("this part of a table is no list: " + file);
    }
    text = text.substr(first + 1, last - first - 1);
    // A list with nothing but blanks counts as empty, so that the caller sets no comma for it.
    return text.find_first_not_of(SPACE) == text.npos ? "" : text;
}

std::map<std::string, std::string> RowTables(const PublishedFolder::Files& files) {
    std::map<std::string, std::string> tables, joined;
    for (const auto& [path, file] : files) {
        if (!path.ends_with(ENDING)) continue;
        const std::filesystem::path folder = std::filesystem::path(path).parent_path();
        if (folder.extension() != FOLDER_ENDING) {
            tables.emplace(path.substr(0, path.size() - ENDING.size()), file.text);
            continue;
        }
        // "stage/stageData.rows/a.json" lies in "stage/stageData.rows", whose stem gives the table
        // "stage/stageData". With "[1]" in a.json and "[2]" in b.json the table becomes "[1,2]".
        std::string& rows = joined[(folder.parent_path() / folder.stem()).generic_string()];
        const std::string_view more = RowsOf(file.text, path);
        if (!rows.empty() && !more.empty()) rows += ',';
        rows += more;
    }
    for (const auto& [path, rows] : joined) {
        if (!tables.emplace(path, '[' + rows + ']').second) {
            throw engine::ArgumentError("this table is a file and a folder: " + path);
        }
    }
    return tables;
}

void CheckIsTable(const std::string& path, const std::string& text) {
    using Kind = PjSystem::JsonValue::Kind;
    const auto content = PjSystem::ReadJson(text);
    if (!content || (content->kind() != Kind::List && content->kind() != Kind::Dictionary))
        throw engine::ArgumentError("this master-data table is not JSON: " + path);
}

std::string LanguageOf(const std::string& path) {
    return path.substr(path.rfind('_') + 1);
}

}  // namespace

Bucket::Bucket(const std::filesystem::path& folder) : rows_(folder), messages_(folder / "../messages") {
    if (rows_.files().empty()) throw engine::ArgumentError("no master data in " + folder.string());
    Refresh();
}

void Bucket::Refresh() {
    // The flag outlives a failed attempt, so the next look tries again even if no file has changed
    // since.
    hasChanged_ |= rows_.Refresh();
    hasChanged_ |= messages_.Refresh();
    if (!hasChanged_) return;
    auto before = std::exchange(tables_, {});
    try {
        MakeTables(before);
    } catch (...) {
        // MakeTables fills tables_ step by step, so a failure can leave a half-made set, which is
        // dropped here.
        tables_ = std::move(before);
        throw;
    }
    hasChanged_ = false;
}

// At the start the rows are not checked and only the English messages are made: the rest would take most of
// the server's start.
void Bucket::MakeTables(const Tables& before) {
    for (auto& [path, text] : RowTables(rows_.files())) {
        std::string hash = PjSystem::CipherManager::GetHashStr(text);
        const auto known = before.find(path);
        // After the start, only new paths and those with another hash are parsed.
        const bool isEdited = !before.empty() && (known == before.end() || known->second->hash != hash);
        if (isEdited) CheckIsTable(path, text);
        tables_.emplace(path, std::make_shared<Table>(std::move(text), std::move(hash)));
    }
    if (!messages_.files().empty()) {
        std::string hashes;
        for (const auto& [path, file] : messages_.files()) hashes += file.hash;
        // One hash covers the message files together, so an edit to one language gives the tables
        // of the others a new hash as well.
        const std::string hash = PjSystem::CipherManager::GetHashStr(hashes);
        for (const std::string& path : MessagePaths())
            tables_.emplace(path, std::make_shared<Table>("", hash));
        MakeMessages("eng");  // a fault in these texts is told at the start
    }
    for (const auto& [path, table] : before) {  // languages that somebody has asked for are made anew
        const auto now = tables_.find(path);
        // Tables that already have their text again, such as the English ones, are passed over.
        if (now != tables_.end() && now->second->text.empty() && !table->text.empty())
            MakeMessages(LanguageOf(path));
    }
}

void Bucket::MakeMessages(std::string_view language) {
    for (auto& [path, text] : MessageTables(messages_.files(), language)) {
        auto& table = tables_.at(path);
        // The table is replaced, not changed, because a caller of Find may still hold the old one.
        // The hash stays, as the index lists it already.
        table = std::make_shared<Table>(std::move(text), table->hash);
    }
}

std::shared_ptr<const Bucket::Table> Bucket::Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    if (path == "jsonIndex/jsonIndex") {
        try {
            Refresh();
        } catch (const std::exception& error) {
            Report(fmt::format("the tables stay as they were: {}", error.what()));
        }
        // After a failed Refresh this is built from the old tables, so it still describes what
        // Find hands out.
        std::string index = Index();
        std::string hash = PjSystem::CipherManager::GetHashStr(index);
        return std::make_shared<Table>(std::move(index), std::move(hash));
    }
    const auto table = tables_.find(path);
    if (table == tables_.end()) return nullptr;
    // MakeMessages puts a new pointer into the same map entry, so the iterator stays valid and the
    // return below yields the filled table.
    if (table->second->text.empty() && path.starts_with("Message/")) MakeMessages(LanguageOf(path));
    return table->second;
}

std::string Bucket::Index() const {
    std::string index = "{";
    for (const auto& [path, table] : tables_) {
        // Size 1 is the opening brace alone, so the first entry gets no comma.
        if (index.size() > 1) index += ',';
        index += fmt::format("\n\"Json/{}\": {{\"hash\": \"{}\"}}", path, table->hash);
    }
    return index + "\n}\n";
}

}  // namespace server
