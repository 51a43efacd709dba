/*
 * Asks the server for the atlas table and builds the manager's rows from the answer.
 */
#include "data/AtlasTypeDataManager.h"

#include "net/GameConnectionManager.h"

namespace Kd521 {

Task<void> AtlasTypeDataManager::RecreateDicWithAPIAsync() {
    if (!instance()) co_return;
    const GetJsonDataResponseParam answer =
        co_await GameConnectionManager::GetJsonDataAsync("atlas/atlasType", false);
    // The manager can be gone once the wait is over, so it is looked up again before use.
    if (!answer || !instance()) co_return;
    TryBuild([](const JsonValue& json) { instance()->CreateDic(0, json); }, answer.data(),
             "the atlas types of the server");
}

}  // namespace Kd521
