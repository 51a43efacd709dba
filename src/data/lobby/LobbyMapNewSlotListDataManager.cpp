#include "data/lobby/LobbyMapNewSlotListDataManager.h"

#include "net/GameConnectionManager.h"

namespace Kd521 {

// Of two marks for one stage the later one counts.
void LobbyMapNewSlotListDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    for (const LobbyMapNewSlotSpriteDataParam mark : CastJsonList<LobbyMapNewSlotSpriteDataParam>(json)) {
        dic_.insert_or_assign(KeyOf(mark.name(), mark.stage()), mark);
    }
}

Task<void> LobbyMapNewSlotListDataManager::RecreateDicWithAPIAsync() {
    const auto manager = instance();
    if (!manager) co_return;
    const std::string path = "lobbyMap/normal/normalAreaNewSlotListData";
    const GetJsonDataResponseParam answer = co_await GameConnectionManager::GetJsonDataAsync(path, false);
    if (answer) TryBuild([&](const JsonValue& json) { manager->CreateDic(0, json); }, answer.data(), path);
}

}  // namespace Kd521
