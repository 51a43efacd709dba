#include "data/player/WorkSystem.h"

#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkFlag.h"

namespace Kd521 {

// The server turns the user's flag off every day; the client learns it from the next user record.
bool WorkSystem::CheckFirstLogin() {
    const auto& flag = Work::flag();
    isDailyFirstLogin_ = !flag->GetFlag(UserFlagID::ID::USER_FLAG_CYCLE_CHANGE_IN_DATE);
    if (isDailyFirstLogin_) {
        flag->SetFlag(UserFlagID::ID::USER_FLAG_CYCLE_CHANGE_IN_DATE, true);
        flag->SetFlag(LocalFlagID::ID::CHANGED_DATE, true);
    } else {
        Work::account()->UpdateNextValid100NanoTics();
        Work::gift()->UpdateNextValid100NanoTics();
    }
    return flag->GetFlag(LocalFlagID::ID::CHANGED_DATE);
}

}  // namespace Kd521
