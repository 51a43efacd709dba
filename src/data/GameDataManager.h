// The game's numbers and switches:
//
//     GameDataManager::GetParam(GameParamType::ID::PUT_TRAP_GEMS, 30)
//     GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DAILY_MISSION)
//
// The second argument is the value when the table lacks the parameter. Its type decides how that is read.
#pragma once

#include "data/GameParamType.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class GameParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "type")
    JSON_FIELD(std::string, type, "valueType")  // INT, FLOAT, LONG or STRING
    ImpOperator value() const { return Get("value"); }

    const std::string& GetKey() const { return id(); }
};

class GetGameSettingResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(JsonValue, data)  // rows as in the table
};

class GameDataManager : public ParamDataManagerBase<GameDataManager> {
public:
    // An id or a name: some names are put together by the code that reads the parameter.
    class Key {
    public:
        Key(GameParamType::ID id) : name_(GameParamType::ID_TO_NAME(id)) {}
        Key(std::string name) : name_(std::move(name)) {}
        Key(const char* name) : name_(name) {}
        operator const std::string&() const { return name_; }

    private:
        std::string name_;
    };

    template <class T>
    static T GetParam(const Key& key, T otherwise) {
        GetValueOrDefault(key, otherwise);
        return otherwise;
    }
    static std::int32_t GetParam(const Key& key) { return GetParam(key, 0); }

    // Returns false and leaves `target` as it was when there is no such parameter.
    template <class T>
    static bool GetValueOrDefault(const Key& key, T& target) {
        const GameParamData row = GetGameParamData(key);
        if (row.IsNull()) return false;
        const T value = row.value();
        target = value;
        return true;
    }
    static bool IsEnableGameFlag(GameParamType::ID id) { return GetParam(id) != 0; }
    static GameParamData GetGameParamData(const Key& key) { return GetRow(&GameDataManager::dic_, key); }

private:
    std::vector<std::string> GetURL() const override { return {"Json/game/gameParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }
    Task<void> CreateAllDicAsync() override;
    Task<void> LoadFromServerAsync();

    Dictionary<std::string, GameParamData> dic_;
};

}  // namespace Kd521
