/*
 * Joins four tables into three dictionaries and answers from them which files a scene loads or
 * holds back. The tables are flat: a row with a name or key opens a group and the rows below it
 * belong to that group, so the order of the rows carries meaning. Atlas files are attached to sets
 * that must already be loaded, while manual entries name lists of paths that are looked up with
 * each question.
 */
#include "data/PreloadDataManager.h"

namespace Kd521 {

namespace {

// The list goes into the record before it gets the element. This relies on `list` and the record's
// field sharing one list, so that the element shows up in both.
template <class T>
void Append(JsonDictionary& record, const JsonKey& key, const T& element) {
    auto list = record.Get<JsonList<T>>(key);
    if (!list) record.Add(key, list = JsonList<T>());
    list.Add(element);
}

// A row with a key opens an entry; each row without one adds an element to the entry above it. Of two entries
// with one key the first stays, and the second is left out with its elements.
template <class Row>
void CreateGroups(Dictionary<std::string, Row>& groups, const JsonList<Row>& rows, const JsonKey& list,
                  const JsonKey& element) {
    groups.clear();
    // Null while no entry is open, so rows before the first key are dropped.
    Row open(nullptr);
    for (const Row row : rows) {
        // Take the keys "a", none, "b", none, "a", none. The first two elements go to "a" and "b";
        // the second "a" is not inserted, `open` becomes null, and the last element is dropped
        // instead of joining the first "a".
        if (!row.GetKey().empty())
            open = groups.try_emplace(row.GetKey(), row).second ? row : Row(nullptr);
        else if (open)
            Append(open, list, row.template Get<std::string>(element));
    }
}

}  // namespace

// The order is fixed: `CreateDic` chooses by position, and the atlas sets at 0 must be built
// before their files at 1.
std::vector<std::string> PreloadDataManager::GetURL() const {
    return {"Json/preload/preloadAtlasData", "Json/preload/preloadAtlasListData",
            "Json/preload/manualLoadParam", "Json/preload/manualLoadPathListParam"};
}

void PreloadDataManager::ClearAllDic() {
    dicAtlasParam_.clear();
    dicManualLoadParam_.clear();
    dicManualLoadListParam_.clear();
}

void PreloadDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    switch (idx) {
        case 0:
            return CreateParamData(dicAtlasParam_, json);
        case 1:
            return AddAtlasFiles(json);
        case 2:
            // The conversion is done before `CreateGroups` clears the dictionary, so an unsuitable
            // file throws while the old entries are still there.
            return CreateGroups(dicManualLoadParam_, CastJsonList<ManualLoadParam>(json), "pathListIDs",
                                "pathListID");
        default:
            return CreateGroups(dicManualLoadListParam_, CastJsonList<ManualLoadListParam>(json), "pathList",
                                "path");
    }
}

// Adds to the sets and clears nothing, so it expects sets that table 0 has just built.
void PreloadDataManager::AddAtlasFiles(const JsonValue& json) {
    std::string set;
    for (const PreloadListParamData row : CastJsonList<PreloadListParamData>(json)) {
        // A row without a name keeps the set of the last named one: after a row with `paramID`
        // "x", two nameless rows go to "x" too. Files of an unknown set are dropped.
        if (!row.id().empty()) set = row.paramID();
        const auto parent = dicAtlasParam_.find(set);
        if (parent != dicAtlasParam_.end()) Append(parent->second, "listParams", row);
    }
}

// ---- Look-ups

std::vector<std::string> PreloadDataManager::GetPreloadAtlas(Rododivi_Name_Type::ID sceneTypeID,
                                                             bool isUnload) {
    // The first set of that scene counts. Without one the row is empty, and so is the list of
    // files.
    const PreloadParamData set = FindRow(&PreloadDataManager::dicAtlasParam_,
                                         [&](const auto& one) { return one.sceneTypeID() == sceneTypeID; });
    std::vector<std::string> files;
    for (const PreloadListParamData file : set.listParams()) {
        if (!isUnload || !file.isNeverUnload()) files.push_back(file.fileName());
    }
    return files;
}

std::vector<std::string> PreloadDataManager::GetManualLoadPathList(const std::string& sceneName) {
    std::vector<std::string> paths;
    if (!instance()) return paths;
    for (const auto& [id, entry] : instance()->dicManualLoadParam_) {
        // An entry without a scene name holds for every scene.
        if (!entry.sceneName().empty() && entry.sceneName() != sceneName) continue;
        for (const std::string& listID : entry.pathListIDs()) instance()->AddPathsOf(listID, paths);
    }
    return paths;
}

std::vector<std::string> PreloadDataManager::GetManualLoadPathList(
    const std::string& sceneName, const std::vector<std::string>& pathListIDs) {
    std::vector<std::string> paths;
    if (!instance()) return paths;
    for (const auto& [id, entry] : instance()->dicManualLoadParam_) {
        // Stricter than the function above: the names must be equal, so entries for every scene do
        // not count for a named scene.
        if (entry.sceneName() != sceneName) continue;
        for (const std::string& listID : entry.pathListIDs()) {
            // Repeats are kept: if the caller gives "a", "a" and "b" and the entry names "a", `n`
            // starts at 2 and the paths of "a" are added twice, those of "b" not at all. Empty
            // names are skipped.
            for (auto n = std::ranges::count(pathListIDs, listID); n > 0 && !listID.empty(); --n) {
                instance()->AddPathsOf(listID, paths);
            }
        }
    }
    return paths;
}

void PreloadDataManager::AddPathsOf(const std::string& pathListID, std::vector<std::string>& paths) const {
    const auto list = dicManualLoadListParam_.find(pathListID);
    // An unknown list, or one whose condition does not hold now, adds nothing. The condition is
    // asked at each call, so results can differ over time.
    if (list == dicManualLoadListParam_.end() || !list->second.IsValid()) return;
    for (const std::string& path : list->second.pathList()) paths.push_back(path);
}

}  // namespace Kd521
