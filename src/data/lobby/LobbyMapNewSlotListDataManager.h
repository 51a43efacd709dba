// Which of the stages that the normal map repeats from its template bring a new machine.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class LobbyMapNewSlotSpriteDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)    // of the list to which it belongs
    JSON_FIELD(std::int32_t, stage)  // counted from 0
    JSON_FIELD(std::string, sprite)
};

class LobbyMapNewSlotListDataManager : public ParamDataManagerBase<LobbyMapNewSlotListDataManager> {
public:
    static constexpr const char* NORMAL_LOBBY_KEY = "NORMAL_AREA_NEW_SLOT_LIST";

    static LobbyMapNewSlotSpriteDataParam GetNewSlotSpriteParam(const std::string& name, std::int32_t stage) {
        return GetRow(&LobbyMapNewSlotListDataManager::dic_, KeyOf(name, stage));
    }
    static Task<void> RecreateDicWithAPIAsync() {
        if (instance()) co_await instance()->RecreateDicAsync(0);
    }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/lobbyMap/normal/normalAreaNewSlotListData"};
    }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    static std::string KeyOf(const std::string& name, std::int32_t stage) {
        return fmt::format("{}/{}", name, stage);
    }

    Dictionary<std::string, LobbyMapNewSlotSpriteDataParam> dic_;
};

}  // namespace Kd521
