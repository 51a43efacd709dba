// The gifts that wait for the player, and those sent.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class ReceivedGifts : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

using ApiGetGiftRequest = ApiRequest<GameRequestCode::ID::GET_GIFT, ReceivedGifts>;

// There is no gift box yet.
class WorkGift : public PjSystem::WorkBase {
public:
    void SetReceivedGift(const ReceivedGifts& answer) {}
    void UpdateReceivedGift(const std::function<void()>& callback) { callback(); }
    // None while it is too early to ask for friends' chips. The caller sends it.
    engine::Ref<ApiRequestBase> CreateGetChipsFriendAPI(engine::Callback<> callback) { return nullptr; }
    void UpdateNextValid100NanoTics() {}  // when friends' chips are asked for again, once they can be
    void InitChangedCallback() {}         // forgets what screens wanted to hear of changes
};

}  // namespace Kd521
