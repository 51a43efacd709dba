/*
 * Offers the invite window to players who have invited nobody yet and have logged in often enough.
 */
#include "social/InfoWindow_InviteWindow.h"

#include "core/Numbers.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

bool InfoWindow_InviteWindow::IsValid(const InfoParamData& row) {
    std::int64_t logins = 0;
    // Parsed first; text that is no number rules the window out.
    return ParseInteger(row.paramList()[0], logins) == Parsed::Ok &&
           !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_INVITED_FRIEND) &&
           Work::userInfo()->loginCount() >= logins;
}

}  // namespace Kd521
