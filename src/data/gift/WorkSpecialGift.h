// Gifts of the game itself, which the lobby announces. The player owns them as soon as they are known; their amounts are held
// back until the window that shows them lets them go.
#pragma once

#include "core/WorkBase.h"
#include "data/gift/ReceivedGiftParam.h"
#include "data/player/UserRecords.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class SpecialGifts : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gift)
    JSON_FIELD(UserDataParam, user)
};

using ApiGetSpecialGiftRequest = ApiRequest<GameRequestCode::ID::GET_SPECIAL_GIFT, SpecialGifts>;

class WorkSpecialGift : public PjSystem::WorkBase {
public:
    void Init() override { nextValidUpdate100NanoTicks_ = 0; }

    // The lobby asks once an hour. None while it is too early; the caller sends it.
    bool CanUpdateSpecialGift() const;
    engine::Ref<ApiRequestBase> CreateGetSpecialGiftApi(engine::Callback<> callback);
    void SetUpdateSpecialGifts(const SpecialGifts& answer);
    // Asks at once. The callback runs in any case.
    void ForceUpdateSpecialGifts(engine::Callback<> callback);

private:
    void RegistGifts(const SpecialGifts& answer);

    std::int64_t nextValidUpdate100NanoTicks_ = 0;
};

}  // namespace Kd521
