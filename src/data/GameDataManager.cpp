/*
 * Loads the game parameters in two steps: the base class builds the table first, and then the
 * server's settings may replace it.
 */
#include "data/GameDataManager.h"

#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

Task<void> GameDataManager::CreateAllDicAsync() {
    co_await ParamDataManagerBase::CreateAllDicAsync();
    // The switch is itself a parameter of the table, so it can only be read after the load above.
    if (IsEnableGameFlag(GameParamType::ID::ENABLE_GET_GAME_SETTING)) co_await LoadFromServerAsync();
}

// The server's table replaces the whole file: parameters that it lacks are gone.
Task<void> GameDataManager::LoadFromServerAsync() {
    const GameResponseParam answer = co_await GameConnectionManager::GetGameSettingAsync();
    const auto setting = answer.result<GetGameSettingResponseParam>();
    // The manager may have ended during the wait. An answer without "data" leaves the loaded table
    // in place.
    if (!alive() || !setting || !setting.ContainsKey("data")) co_return;
    TryBuild([this](const JsonValue& json) { CreateDic(0, json); }, setting.data(),
             "the game parameters of the server");
}

}  // namespace Kd521
