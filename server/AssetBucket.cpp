#include "server/AssetBucket.h"

#include <algorithm>
#include <set>

#include "core/JsonText.h"
#include "engine/Log.h"
#include "engine/TextTree.h"
#include "server/Record.h"

namespace server {
namespace {

std::string AddressOf(const std::string& path) {
    return std::filesystem::path(path).replace_extension().generic_string();
}

std::vector<JsonValue> LabelsOf(const std::string& path) {
    const auto theme = path.find('/');
    const auto group = theme == std::string::npos ? theme : path.find('/', theme + 1);
    if (group == std::string::npos) return {};
    const std::string name = path.substr(theme + 1, group - theme - 1);
    const bool is_year = std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; });
    if (name != "Common" && !is_year) return {};
    return {path.substr(0, theme) + name + "Assets"};
}

void CollectTexts(const engine::TextNode& node, std::set<std::string>& texts) {
    if (node.kind == engine::TextNode::Kind::Scalar) texts.insert(node.text);
    for (const auto& item : node.items) CollectTexts(item, texts);
    for (const auto& field : node.fields) CollectTexts(field.value, texts);
}

}  // namespace

std::optional<std::string> AssetBucket::Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    if (path == CATALOGUE) {
        folder_.Refresh();
        return Catalogue();
    }
    const auto* file = folder_.Find(path);
    return file ? std::optional(file->text) : std::nullopt;
}

std::string AssetBucket::Catalogue() const {
    std::vector<JsonValue> files;
    for (const auto& [path, file] : folder_.files()) {
        std::vector<JsonValue> needs;
        for (const std::string& address : NeedsOf(path, file.text)) needs.emplace_back(address);
        files.push_back(Record({
            {"file", path},
            {"address", AddressOf(path)},
            {"size", static_cast<std::int64_t>(file.text.size())},
            {"hash", file.hash},
            {"labels", List(LabelsOf(path))},
            {"needs", List(std::move(needs))},
        }));
    }
    return PjSystem::WriteJson(List(std::move(files)));
}

std::vector<std::string> AssetBucket::NeedsOf(const std::string& path, const std::string& text) const {
    std::set<std::string> texts;
    if (path.ends_with(".yaml")) {
        try {
            CollectTexts(engine::ParseTextTree(text, path), texts);
        } catch (const engine::Error&) {
            return {};  // the client that loads it says what is wrong
        }
    }
    const std::string address = AddressOf(path);
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    const auto names = [&texts](const std::string& name) {
        return texts.contains(name) || texts.contains(name + ".prefab");
    };
    std::vector<std::string> needs;
    for (const auto& [other, file] : folder_.files()) {
        const std::string name = AddressOf(other);
        const bool is_named = names(name) || (name.starts_with(folder) && names(name.substr(folder.size())));
        const bool is_picture_of_atlas = path.ends_with(".svg") && name.starts_with(address + "/");
        if (name != address && (is_named || is_picture_of_atlas)) needs.push_back(name);
    }
    return needs;
}

}  // namespace server
