// Gifts that the lobby hands out by itself: of the game, of shared posts and of rankings. The server has
// credited them as soon as it tells of them; what they bring is held back until its window has shown it.
#pragma once

#include "core/WorkBase.h"
#include "data/gift/ReceivedGiftParam.h"
#include "engine/Callback.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

using ApiGetSpecialGiftRequest = ApiRequest<GameRequestCode::ID::GET_SPECIAL_GIFT, SpecialGifts>;

class WorkSpecialGift : public WorkBase {
public:
    // The names under which amounts are held back.
    static constexpr const char* CHIPS = "Comeback";
    static constexpr const char* GEMS = "ShareGemCollect";
    static constexpr const char* RANKING = "RankingResult";

    void Init() override { nextValidUpdate100NanoTicks_ = 0; }

    // The request for the gifts, which the caller sends; none while it is too early to ask.
    Ref<ApiRequestBase> CreateGetSpecialGiftApi(Callback<> callback);
    bool CanUpdateSpecialGift() const;
    // Adds gifts to those that still wait for their window: both requests can be under way at once.
    void SetUpdateSpecialGifts(const SpecialGifts& answer);
    // Asks for the gifts at once. The callback runs in any case.
    void ForceUpdateSpecialGifts(Callback<> callback);
    // Adds to the balances on the screen what is held back, when no window is about to do so.
    static void ReleaseHeld();

private:
    static void RegistGifts(const JsonList<ReceivedGiftParam>& gifts);

    std::int64_t nextValidUpdate100NanoTicks_ = 0;
};

}  // namespace Kd521
