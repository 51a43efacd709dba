/*
 * Turns the message files of a language into JSON tables, one for each subject. ReadLanguage()
 * gathers the texts of a folder by table and name, MessageTables() checks them against the English
 * names, and Table() writes a row for each of those names. MessagePaths() lists the paths without
 * reading texts; it shares PathOf() with MessageTables(), so that both spell them alike.
 */
#include "server/Messages.h"

#include "core/JsonText.h"
#include "core/LangType.h"
#include "engine/TextTree.h"
#include "server/Record.h"

namespace server {
namespace {

constexpr std::string_view TABLES[] = {"game", "feed", "item", "shop", "tutorial", "mission", "card"};
constexpr std::string_view ENGLISH_FOLDER = "eng";

// Names and texts stand here as JSON has them, in quotes.
struct Message {
    std::string file;
    std::string text;
};
using Messages = std::map<std::string, Message>;              // by name
using Tables = std::map<std::string, Messages, std::less<>>;  // by the names in TABLES

// Every name in TABLES gets an entry, even if no file fills it: MessageTables() relies on this
// when it looks up the English table with at().
Tables ReadLanguage(const PublishedFolder::Files& files, std::string_view language) {
    Tables tables;
    for (const std::string_view name : TABLES) tables.emplace(name, Messages());
    // The files of a folder follow each other in the sorted paths, so the loop ends at the first
    // foreign one. The slash keeps "eng/" from taking in a folder such as "english/".
    const std::string folder = fmt::format("{}/", language);
    for (auto file = files.lower_bound(folder); file != files.end() && file->first.starts_with(folder);
         ++file) {
        if (!file->first.ends_with(".yaml")) continue;
        for (const auto& [table, texts] : engine::ParseTextTree(file->second.text, file->first).fields) {
            const auto messages = tables.find(table);
            if (messages == tables.end()) {
                throw engine::ArgumentError(fmt::format("{}: there is no table {}", file->first, table));
            }
            for (const auto& [name, text] : texts.fields) {
                if (text.kind != engine::TextNode::Kind::Scalar) continue;  // still to be translated
                // Both strings are quoted and escaped here, so Table() can paste them into its
                // rows as they are. The first message stays in place, which lets the error name
                // both files.
                const auto [known, isNew] = messages->second.try_emplace(
                    PjSystem::WriteJson(name), file->first, PjSystem::WriteJson(text.text));
                if (!isNew) {
                    throw engine::ArgumentError(
                        fmt::format("{} is written in {} and in {}", name, known->second.file, file->first));
                }
            }
        }
    }
    return tables;
}

// Tables of these languages hold no texts: the client adds the English ones by itself.
bool HasNamesOnly(std::string_view language) {
    return language == "jpn" || language == "ara";
}

std::string Table(std::string_view language, const Messages& english, const Messages& translated) {
    std::string rows;
    std::int32_t number = 0;
    // Numbers follow the sorted English names, so a name has the same id in every language, and a
    // new name shifts the ids after it. If English has A "Yes" and B "No", and "deu" has only B
    // "Nein", the rows are {"id":1,"name":"A","deu":"Yes"} and {"id":2,"name":"B","deu":"Nein"}.
    for (const auto& [name, message] : english) {
        rows += fmt::format(R"({}{{"id":{},"name":{})", rows.empty() ? "" : ",\n", ++number, name);
        if (!HasNamesOnly(language)) {
            const auto translation = translated.find(name);
            const Message& shown = translation == translated.end() ? message : translation->second;
            rows += fmt::format(R"(,"{}":{})", language, shown.text);
        }
        rows += '}';
    }
    return '[' + rows + ']';
}

std::string PathOf(std::string_view table, std::string_view language) {
    return fmt::format("Message/MessageData_{}_{}", table, language);
}

}  // namespace

std::vector<std::string> MessagePaths() {
    std::vector<std::string> paths;
    for (const std::string_view language : Kd521::LangType::IDX_TO_EXT_TBL) {
        if (language.empty()) continue;
        for (const std::string_view table : TABLES) paths.push_back(PathOf(table, language));
    }
    return paths;
}

std::map<std::string, std::string> MessageTables(const PublishedFolder::Files& texts,
                                                 std::string_view language) {
    std::map<std::string, std::string> tables;
    const Tables english = ReadLanguage(texts, ENGLISH_FOLDER);
    for (const auto& [table, translated] :
         language == ENGLISH_FOLDER ? english : ReadLanguage(texts, language)) {
        const Messages& originals = english.at(table);
        for (const auto& [name, message] : translated) {
            // Table() asks only for English names, so without this check a misspelt name would
            // vanish unnoticed.
            if (originals.contains(name)) continue;
            throw engine::ArgumentError(fmt::format("{}: English has no {}", message.file, name));
        }
        tables.emplace(PathOf(table, language), Table(language, originals, translated));
    }
    return tables;
}

}  // namespace server
