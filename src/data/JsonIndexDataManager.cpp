/*
 * Loads the index of the bucket's files and answers which version of a path it lists. The load
 * repeats until it has a dictionary, with an error window between two rounds, so this manager
 * completes only with a usable index.
 */
#include "data/JsonIndexDataManager.h"

#include "net/GameResponseParam.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {

namespace {

// Without the index nothing can be loaded, so the player says when to try again.
Task<void> WaitForRetryAsync(Ref<JsonIndexDataManager> manager) {
    // Shared, because the window's callbacks and this coroutine both use the flag and either may
    // end first.
    const auto isPressed = std::make_shared<bool>(false);
    ServerErrorWindow::OpenErrorWindow(
        GameRequestCode::ID::GET_JSON_DATA, nullptr, [isPressed] { *isPressed = true; },
        [manager, isPressed] { return manager && !*isPressed; });
    co_await Until([isPressed] { return *isPressed; }).With(manager.get());
}

}  // namespace

JsonIndexParam JsonIndexDataManager::GetJsonIndexParamFromBucket(const std::string& name) {
    const JsonIndexParam listed =
        instance() ? instance()->serverIndexData_.Get(name) : JsonIndexParam(nullptr);
    // Turns the null record of an unlisted path into an empty one, which callers can test with
    // `isEmpty`.
    return listed ? listed : JsonIndexParam();
}

Task<void> JsonIndexDataManager::CreateAllDicAsync() {
    while (true) {
        const File index = co_await LoadFromBucketAsync("Json/jsonIndex/jsonIndex");
        if (index.json.kind() == JsonValue::Kind::Dictionary) {
            serverIndexData_ = JsonConverter::Of<LocalDataManager::JsonIndexes>(index.json);
            co_return;
        }
        co_await WaitForRetryAsync(this);
    }
}

}  // namespace Kd521
