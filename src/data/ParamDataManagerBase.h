// Master data: a manager for each table, created when the game starts and asked by everybody from then on.
//
//     // What each level of the player needs.
//     class RankDataManager : public ParamDataManagerBase<RankDataManager> {
//     public:
//         static RankParamData GetRankParam(int rank) { return GetRow(&RankDataManager::dic_, rank); }
//
//     private:
//         std::vector<std::string> GetURL() const override { return {"Json/player/rankTable"}; }
//         void ClearAllDic() override { dic_.clear(); }
//         void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }
//
//         Dictionary<std::int32_t, RankParamData> dic_;
//     };
//
// Each manager is named in the list in GameMainData.cpp.
//
// A file comes from the bucket when the index there has another version than this device, else from the
// device. When neither file can be used, an older copy on the device or the one that came with the game takes
// its place. A manager always completes, even with an empty table.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/SingletonSceneObject.h"
#include "engine/Task.h"

namespace Kd521 {

// A row of a table. Its class adds `GetKey()`, under which the table keeps it: the first row of a key counts.
class ParamDataBase : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    bool IsNull() const { return isEmpty(); }  // the table has no such key
};

// A file as the game server hands it out in place of the bucket.
class GetJsonDataResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(JsonValue, data)
    JSON_FIELD(std::string, text)  // the file as text, when the request asks for that
};

// What all managers do alike.
class ParamDataManager : public SceneObjectBase {
public:
    bool isComplete() const override { return isComplete_; }
    // Empties the tables and loads them again from the next frame on.
    void Reload() override;

protected:
    // Fills a table. Throws for an unsuitable file, which is neither used nor stored: an older copy is taken.
    using Builder = std::function<void(const JsonValue& json)>;

    virtual std::vector<std::string> GetURL() const { return {}; }  // the tables' paths
    virtual void ClearAllDic() {}
    // Fills the table whose path is at position `idx` of `GetURL`.
    virtual void CreateDic(std::int32_t idx, const JsonValue& json) {}
    // The same with what the game server has, for when the bucket has failed.
    Task<void> RecreateDicAsync(std::int32_t idx);
    virtual Task<void> CreateAllDicAsync();  // one file after another

    // Throws a cancellation when the manager has gone or loads anew.
    Task<void> LoadFileAsync(std::string path, Builder build);

    // Tells the log what is wrong with a table that cannot be used.
    static bool TryBuild(const Builder& build, const JsonValue& json, const std::string& source);

    struct File {
        std::string text;
        JsonValue json;  // none for what cannot be read
    };
    Task<File> LoadFromBucketAsync(std::string path);

    template <class T>
    static JsonList<T> CastJsonList(const JsonValue& json) {
        using Type = TypeExtension<JsonList<T>>;
        JsonValue list;
        if (const std::string failure = Type::Convert(json, list); !failure.empty()) ThrowFailure(failure);
        return Type::Read(list);
    }
    template <class Key, class Row>
    static void CreateParamData(Dictionary<Key, Row>& dicParam, const JsonValue& json) {
        const auto rows = CastJsonList<Row>(json);  // throws before anything is lost
        dicParam.clear();
        for (const Row row : rows) dicParam.try_emplace(row.GetKey(), row);
    }

    void Load_();
    void FrameUpdate() override;

private:
    static bool CanLoadJsonFromBucket(const std::string& path);
    static void UpdateJsonCache(const std::string& key, const std::string& json);
    Task<std::string> GetBucketJsonDataAsync(std::string url);
    Task<std::string> GetBucketJsonDataWithAPIAsync(std::string path);
    Task<void> LoadAsync();

    Cancellation load_;  // of the load that is running
    bool isComplete_ = false;
};

template <class T>
class ParamDataManagerBase : public SingletonSceneObject<T, ParamDataManager> {
public:
    static bool IsComplete() { return T::instance() && T::instance()->isComplete(); }
    static void ReloadDic() {
        if (T::instance()) T::instance()->Reload();
    }

protected:
    void OnInitialize() override { this->Load_(); }

    // The row of that key, an empty one when there is none.
    template <class Key, class Row>
    static Row GetRow(Dictionary<Key, Row> T::* table, const std::type_identity_t<Key>& key) {
        if (!T::instance()) return Row();
        const auto& rows = T::instance().get()->*table;
        const auto found = rows.find(key);
        return found == rows.end() ? Row() : found->second;
    }
    // The rows for which `holds`, in the order of the table.
    template <class Key, class Row>
    static std::vector<Row> GetRows(Dictionary<Key, Row> T::* table, const auto& holds) {
        std::vector<Row> rows;
        if (!T::instance()) return rows;
        for (const auto& [key, row] : T::instance().get()->*table) {
            if (holds(row)) rows.push_back(row);
        }
        return rows;
    }
    template <class Key, class Row>
    static std::vector<Row> GetRows(Dictionary<Key, Row> T::* table) {
        return GetRows(table, [](const Row&) { return true; });
    }
    // The first of them, an empty row when there is none.
    template <class Key, class Row>
    static Row FindRow(Dictionary<Key, Row> T::* table, const auto& holds) {
        if (!T::instance()) return Row();
        const auto& rows = T::instance().get()->*table;
        const auto found = std::ranges::find_if(rows, [&](const auto& entry) { return holds(entry.second); });
        return found == rows.end() ? Row() : found->second;
    }
};

}  // namespace Kd521
