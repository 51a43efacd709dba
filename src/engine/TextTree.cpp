/*
 * Turns YAML text into plain trees of TextNode that keep the line of each node. ParseTextTree is
 * where the paths meet: it looks for the same text among the trees that ParseAhead has stored, and
 * otherwise has yaml-cpp parse it and Converter copy the result. Faults that the parser or the
 * converter finds leave as a TextError with file and line.
 */
#include "engine/TextTree.h"

#include <fstream>
#include <iterator>
#include <map>

#include <yaml-cpp/yaml.h>

namespace engine {
namespace {

// Aliases are written out, so a short text can ask for a tree without end. The game's own files have at most
// about two thousand nodes, twenty deep.
constexpr std::int32_t MOST_NODES = 50'000, DEEPEST = 100;
constexpr std::size_t TEXT_OF_A_NODE = 100;  // a longer text counts as several nodes

class Converter {
public:
    explicit Converter(const std::string& file) : file_(file) {}

    TextNode Convert(const YAML::Node& source, std::int32_t depth = 0) {
        TextNode node;
        node.line = source.Mark().line + 1;
        // Counted before going deeper, so the limit holds while the tree grows: a text of 250
        // bytes costs 1 + 250 / 100 = 3 nodes. An alias to a node around it would recurse forever
        // without these limits.
        nodesLeft_ -= 1 + static_cast<std::int64_t>(source.Scalar().size() / TEXT_OF_A_NODE);
        if (nodesLeft_ < 0 || depth > DEEPEST)
            Fail(source, "larger or deeper than any file that the game reads");
        switch (source.Type()) {
            case YAML::NodeType::Scalar:
                node.kind = TextNode::Kind::Scalar;
                node.text = source.Scalar();
                break;
            case YAML::NodeType::Sequence:
                node.kind = TextNode::Kind::List;
                node.items.reserve(source.size());
                for (const auto& item : source) node.items.push_back(Convert(item, depth + 1));
                break;
            case YAML::NodeType::Map:
                node.kind = TextNode::Kind::Map;
                node.fields.reserve(source.size());
                for (const auto& field : source) {
                    const std::string key = field.first.Scalar();
                    // Find returns the first match, so a second field of the same name could never
                    // be read.
                    if (node.Find(key)) Fail(field.first, fmt::format("\"{}\" is given twice", key));
                    node.fields.push_back({key, Convert(field.second, depth + 1)});
                }
                break;
            // An empty value stays Kind::None: for "key:" Find gives a node, but that node tests
            // as false.
            default:
                break;
        }
        return node;
    }

private:
    [[noreturn]] void Fail(const YAML::Node& where, const std::string& what) const {
        throw TextError(fmt::format("{}:{}: {}", file_, where.Mark().line + 1, what));
    }

    const std::string& file_;
    std::int64_t nodesLeft_ = MOST_NODES;
};

// The key is the whole text and not the path, so a file that has changed since simply misses.
std::map<std::string, TextNode, std::less<>>& ParsedAhead() {
    static auto* trees = new std::map<std::string, TextNode, std::less<>>;  // by their texts
    return *trees;
}

}  // namespace

const TextNode* TextNode::Find(std::string_view key) const {
    const auto field = std::ranges::find(fields, key, &TextField::name);
    return field == fields.end() ? nullptr : &field->value;
}

TextNode ParseTextTree(std::string_view text, const std::string& file) {
    // The caller gets a copy. Trees hold no file name, so files with equal text can share one.
    if (const auto known = ParsedAhead().find(text); known != ParsedAhead().end()) return known->second;
    // The parser takes all lines behind a quote that is never closed for its text, unless a mark of the end
    // is among them.
    const std::string marked = fmt::format("{}{}...\n", text, text.ends_with('\n') ? "" : "\n");
    try {
        return Converter(file).Convert(YAML::Load(marked));
    } catch (const YAML::Exception& error) {
        const auto lines = static_cast<int>(std::ranges::count(marked, '\n')) - 1;
        const bool isOpen = error.msg == YAML::ErrorMsg::DOC_IN_SCALAR;
        throw TextError(fmt::format("{}:{}: {}", file, std::min(error.mark.line + 1, lines),
                                    isOpen ? "a quote is not closed up to here" : error.msg));
    }
}

TextNode ReadTextTree(const std::filesystem::path& file, const std::string& name) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw TextError(name + ": cannot be read");
    return ParseTextTree(std::string(std::istreambuf_iterator<char>(stream), {}), name);
}

void ParseAhead(const std::filesystem::path& folder) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".yaml") continue;
        std::ifstream stream(entry.path(), std::ios::binary);
        std::string text(std::istreambuf_iterator<char>(stream), {});
        TextNode tree = ParseTextTree(text, entry.path().string());
        // Only text that parsed gets here, since a fault throws out of the whole walk.
        ParsedAhead().emplace(std::move(text), std::move(tree));
    }
}

}  // namespace engine
