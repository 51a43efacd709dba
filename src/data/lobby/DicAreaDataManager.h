// The maps by their ids: "NORMAL", the challenge map, and those of events, which come when the player goes
// there.
//
// The normal map is as long as the game parameter NORMAL_LOBBY_STAGE_COUNT says: behind the stages of its own
// the template "ADDITIONAL" is repeated.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/lobby/DicAreaDataParam.h"

namespace Kd521 {

class DicAreaDataManager : public ParamDataManagerBase<DicAreaDataManager> {
public:
    static constexpr std::int32_t BaseStageCount = 260;
    static constexpr std::int32_t AdditionalStageCount = 300;

    static DicAreaDataParam GetAreaData(const std::string& lobbyMapID);  // none for an unknown one
    // `stageNum` is counted from 0.
    static std::string GetAreaStageID(const std::string& lobbyMapID, std::int32_t stageNum);

    // The whole normal map. It is made once, and from then on the record "NORMAL" is as long.
    static DicAreaDataParam CreateNormalAreaData();
    static bool IsMissingLoadNormalAreaJson();
    // Loads the maps from the game server, when the bucket has failed.
    static Task<void> RecreateDicWithAPIAsync();

    // Fetches the map of an event when there is a newer one, and deletes the stored maps of older events.
    static Task<void> LoadEventAreaDataFromServerAsync(std::string lobbyMapID);

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/lobbyMap/normal/normalAreaData", "Json/lobbyMap/normal/additionalLobbyMap",
                "Json/lobby/map/normal/challengeMissionAreaData01"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;
    Task<void> LoadEventAreaAsync(std::string lobbyMapID);
    static void RemoveOlderEvents(const std::string& lobbyMapID);

    static std::int64_t GetNormalStageCount();  // stages to clear; the map has one more
    void ComposeNormalArea(const DicAreaDataParam& normal);

    Dictionary<std::string, DicAreaDataParam> dic_;
    bool isNormalAreaComposed_ = false;
};

}  // namespace Kd521
