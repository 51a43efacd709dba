/*
 * Reads the game's tables as parsed JSON on top of the texts that the bucket holds. Table() keeps
 * each parsed table beside the hash of its text; Rows() goes through Table(), Find() through
 * Rows(), and Parameter() through Find(), so a changed text reaches all of them at their next
 * call.
 */
#include "server/MasterData.h"

#include "core/JsonText.h"
#include "engine/Log.h"

namespace server {

std::optional<std::string> MasterData::Text(const std::string& path) const {
    const auto table = bucket_.Find(path);
    return table ? std::optional(table->text) : std::nullopt;
}

const JsonValue& MasterData::Table(const std::string& path) {
    const auto table = bucket_.Find(path);
    if (!table) throw engine::ArgumentError("no such master-data table: " + path);
    Parsed& parsed = parsed_[path];
    // The new content takes the place of the old in the same map entry: pointers into the former
    // rows must not be kept across a call.
    if (parsed.hash != table->hash) {
        auto content = PjSystem::ReadJson(table->text);
        if (!content) throw engine::ArgumentError("this master-data table is not JSON: " + path);
        parsed = {table->hash, std::move(*content)};
    }
    return parsed.table;
}

std::vector<Fields> MasterData::Rows(const std::string& path) {
    std::vector<Fields> rows;
    const JsonValue& table = Table(path);
    if (table.kind() != JsonValue::Kind::List)
        throw engine::ArgumentError("this master-data table is no list: " + path);
    for (const JsonValue& row : table.items()->values) rows.emplace_back(row);
    return rows;
}

Fields MasterData::Find(const std::string& path, const JsonKey& key, std::string_view text) {
    for (const Fields& row : Rows(path)) {
        // A row without the key counts as having an empty text, so a search for an empty text
        // finds it.
        const JsonValue* const value = row ? row.record().entries()->Find(key) : nullptr;
        if ((value ? value->text() : std::string_view()) == text) return row;
    }
    return {};
}

std::int64_t MasterData::Parameter(std::string_view name) {
    const Fields row = Find("game/gameParam", "type", name);
    if (!row) throw engine::ArgumentError("no such game parameter: " + std::string(name));
    return row.Int("value");
}

}  // namespace server
