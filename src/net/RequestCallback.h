// What callers of the game server are called back with.
#pragma once

#include "core/JsonConverter.h"
#include "engine/Callback.h"

namespace Kd521 {

class GameResponseParam;

// Gets the answer, which can be an error, or none when there was no network to ask.
using RequestResultCallback = Callback<GameResponseParam>;

// The result of a call as whatever record the receiver takes it for:
//
//     CollectBonus([](BonusRouletteResponse result) { ... }, ...);
//     const GetJsonDataResponseParam data = co_await GetJsonDataAsync(path, true);
class ResultRecord {
public:
    ResultRecord() = default;
    explicit ResultRecord(JsonConverter record) : record_(std::move(record)) {}

    explicit operator bool() const { return static_cast<bool>(record_); }
    template <std::derived_from<JsonDictionary> T>
    operator T() const {
        return record_.As<T>();
    }

private:
    JsonConverter record_{nullptr};
};

}  // namespace Kd521
