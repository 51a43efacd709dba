/*
 * Keeps the bonus records by id and stamps each with the device's time when it is stored. The
 * remaining wait is the next bonus time minus the server's time, less what the device has measured
 * since: 60 seconds ahead and 20 passed leave 40. UpdateAll fetches the list and SetTimeBonusList
 * stores it.
 */
#include "data/reward/WorkTimeBonus.h"

#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

UserTimeBonusParam::UserTimeBonusParam(const std::string& id, std::int64_t nextBonusTime) {
    set_Id(id);
    set_NextBonusTime(nextBonusTime);
}

UserTimeBonusParam WorkTimeBonus::Get(const std::string& timeBonusID) {
    UserTimeBonusParam bonus = params_.try_emplace(timeBonusID, timeBonusID, 0).first->second;
    // When the device's clock was set back, the wait begins anew: otherwise it would last longer by as much.
    if (bonus.GetElapsed100NanoTicks() < 0) bonus.set_clientReferenceUtc100NanoTicks(TimeUtil::utcTicks());
    return bonus;
}

void WorkTimeBonus::Set(UserTimeBonusParam param, std::int64_t serverReferenceMiriTime) {
    if (!param) return;
    if (serverReferenceMiriTime != KEEP_SERVER_TIME)
        param.set_serverReferenceUtc100NanoTicks(TimeUtil::ToDateTime100Nano(serverReferenceMiriTime));
    // Stamped even when the server's time is kept, so the elapsed time starts from zero with each
    // Set.
    param.set_clientReferenceUtc100NanoTicks(TimeUtil::utcTicks());
    params_.insert_or_assign(param.Id(), param);
}

void WorkTimeBonus::SetTimeBonusList(const GetUserTimeBonusListResponse& answer) {
    if (!answer) return;
    // Cleared after the check, so an empty answer does not cost the records already held.
    Clear();
    for (const UserTimeBonusParam bonus : answer.paramList()) Set(bonus, answer.now());
}

void WorkTimeBonus::UpdateAll(Callback<> callback) {
    GameConnectionManager::GetUserTimeBonusList(
        [work = Ref(this), callback = std::move(callback)](const GameResponseParam& response) {
            work->SetTimeBonusList(response.result<GetUserTimeBonusListResponse>());
            callback();
        });
}

}  // namespace Kd521
