#include "engine/TextTree.h"

#include <fstream>
#include <iterator>

#include <yaml-cpp/yaml.h>

namespace engine {
namespace {

TextNode Convert(const YAML::Node& source, const std::string& file) {
    TextNode node;
    node.line = source.Mark().line + 1;
    switch (source.Type()) {
        case YAML::NodeType::Scalar:
            node.kind = TextNode::Kind::Scalar;
            node.text = source.Scalar();
            break;
        case YAML::NodeType::Sequence:
            node.kind = TextNode::Kind::List;
            node.items.reserve(source.size());
            for (const auto& item : source) node.items.push_back(Convert(item, file));
            break;
        case YAML::NodeType::Map:
            node.kind = TextNode::Kind::Map;
            node.fields.reserve(source.size());
            for (const auto& field : source) {
                const std::string key = field.first.Scalar();
                if (node.Find(key)) {
                    throw TextError(fmt::format("{}:{}: \"{}\" is given twice", file, field.first.Mark().line + 1, key));
                }
                node.fields.push_back({key, Convert(field.second, file)});
            }
            break;
        default: break;
    }
    return node;
}

}  // namespace

const TextNode* TextNode::Find(std::string_view key) const {
    const auto field = std::ranges::find(fields, key, &TextField::name);
    return field == fields.end() ? nullptr : &field->value;
}

TextNode ParseTextTree(std::string_view text, const std::string& file) {
    try {
        return Convert(YAML::Load(std::string(text)), file);
    } catch (const YAML::Exception& error) {
        throw TextError(fmt::format("{}:{}: {}", file, error.mark.line + 1, error.msg));
    }
}

TextNode ReadTextTree(const std::filesystem::path& file, const std::string& name) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw TextError(name + ": cannot be read");
    return ParseTextTree(std::string(std::istreambuf_iterator<char>(stream), {}), name);
}

}  // namespace engine
