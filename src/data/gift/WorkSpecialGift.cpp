#include "data/gift/WorkSpecialGift.h"

#include "data/GlobalValueManager.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

void WorkSpecialGift::ForceUpdateSpecialGifts(engine::Callback<> callback) {
    GameConnectionManager::GetSpecialGift([callback](GameResponseParam answer) {
        const JsonConverter gifts = answer && !answer.isError() ? answer.result() : JsonConverter(nullptr);
        if (gifts) GlobalValueManager::SetUserData(gifts.Get<UserDataParam>("user"));
        callback();
    });
}

}  // namespace Kd521
