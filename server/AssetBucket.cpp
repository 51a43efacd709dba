/*
 * Answers requests for files below a folder and builds the JSON catalogue that describes them. A
 * request for the catalogue rereads the folder, then derives address, labels and needs from paths
 * and texts. Other requests get what the last reread left, so contents fit the latest catalogue.
 * Find holds the mutex throughout, and Catalogue relies on that.
 */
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

// Needs two slashes: "Halloween/2026/a.svg" gives the name "2026" and the label
// "Halloween2026Assets". A middle folder that is neither "Common" nor digits gives no label.
std::vector<JsonValue> LabelsOf(const std::string& path) {
    const auto theme = path.find('/');
    const auto group = theme == std::string::npos ? theme : path.find('/', theme + 1);
    if (group == std::string::npos) return {};
    const std::string name = path.substr(theme + 1, group - theme - 1);
    const bool isYear = std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; });
    if (name != "Common" && !isYear) return {};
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
    Addresses addresses;
    // Addresses are gathered first, since a file can need one that is listed after it.
    for (const auto& [path, file] : folder_.files()) addresses.insert(AddressOf(path));
    std::vector<JsonValue> files;
    for (const auto& [path, file] : folder_.files()) {
        std::vector<JsonValue> needs;
        for (const std::string& address : NeedsOf(path, file.text, addresses)) needs.emplace_back(address);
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

AssetBucket::Addresses AssetBucket::NeedsOf(const std::string& path, const std::string& text,
                                            const Addresses& addresses) {
    const std::string address = AddressOf(path);
    Addresses needs;
    if (path.ends_with(".svg")) {  // an atlas: pictures below its address replace its sprites
        const std::string pictures = address + "/";
        // The set is sorted, so addresses with one prefix lie side by side. For "ui/icons.svg" the
        // prefix is "ui/icons/", whose slash keeps "ui/icons2/a" out.
        for (auto it = addresses.lower_bound(pictures); it != addresses.end() && it->starts_with(pictures);
             ++it)
            needs.insert(*it);
    }
    if (!path.ends_with(".yaml")) return needs;

    std::set<std::string> texts;
    try {
        CollectTexts(engine::ParseTextTree(text, path), texts);
    } catch (const engine::Error&) {
        return {};  // the client that loads it says what is wrong
    }
    // Without a slash rfind gives npos, npos + 1 is 0, and the folder is empty.
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    for (std::string name : texts) {
        if (constexpr std::string_view PREFAB = ".prefab"; name.ends_with(PREFAB))
            name.resize(name.size() - PREFAB.size());
        // A text may be a full address or relative to the file's folder: in "ui/panel.yaml",
        // "star.prefab" is looked up as "star" and "ui/star". Texts that match no address drop
        // out.
        for (const std::string& other : {name, folder + name})
            if (other != address && addresses.contains(other)) needs.insert(other);
    }
    return needs;
}

}  // namespace server
