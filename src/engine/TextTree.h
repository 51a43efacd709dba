// YAML text as a tree that remembers its lines, for every file of the game's own data.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Log.h"

namespace engine {

// A fault in a data file; the text names file and line.
struct TextError : Error {
    explicit TextError(const std::string& text) : Error("TextError", text) {}
};

struct TextField;

struct TextNode {
    enum class Kind { None, Scalar, List, Map };

    Kind kind = Kind::None;
    std::int32_t line = 0;
    std::string text;               // of a scalar
    std::vector<TextNode> items;    // of a list
    std::vector<TextField> fields;  // of a map, in the order of the file

    const TextNode* Find(std::string_view key) const;
    explicit operator bool() const { return kind != Kind::None; }
};

struct TextField {
    std::string name;
    TextNode value;
};

// `file` is only named in errors. Throws a TextError for text that is no YAML, has a key twice, or is larger
// than any file of the game.
TextNode ParseTextTree(std::string_view text, const std::string& file);
TextNode ReadTextTree(const std::filesystem::path& file, const std::string& name);

// Parses all YAML files below a folder ahead, for this process and those that are forked from it. For
// programs that start the game again and again: a third of each start is parsing.
void ParseAhead(const std::filesystem::path& folder);

}  // namespace engine
