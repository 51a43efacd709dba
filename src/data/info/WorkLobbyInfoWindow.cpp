/*
 * Remembers for each window whether it has been seen and when it may return. InitByData makes an
 * entry for the rows of both tables, SetViewd stamps it, and IsAfterInterval and IsValidOneTime
 * read it. Without an entry a stamp does nothing and both answers are false.
 */
#include "data/info/WorkLobbyInfoWindow.h"

#include "core/TimeUtil.h"
#include "data/info/InfoDataManager.h"

namespace Kd521 {

using Entry = LobbyInfoWindowManageParam;

constexpr std::int64_t NEVER = std::numeric_limits<std::int64_t>::max();

bool WorkLobbyInfoWindow::InitByData() {
    if (!UpdateInfoDataManager::IsComplete() || !InfoDataManager::IsComplete()) return false;
    for (const auto& row : UpdateInfoDataManager::GetAllUpdateInfoParams()) {
        // An entry that exists already is kept, with its mark and its time.
        manageDic_.try_emplace(std::to_string(row.id()), Entry{row.intervalType(), row.oneTimeInLaunch()});
    }
    for (const auto& row : InfoDataManager::GetAllInfoParamData()) {
        if (!row.IsNull()) manageDic_.try_emplace(row.id(), Entry{row.intervalType(), row.oneTimeInLaunch()});
    }
    return true;
}

void WorkLobbyInfoWindow::SetViewd(const std::string& id) {
    // View rather than SetViewd for the partner below, as the two ids would otherwise call each
    // other without end.
    View(id);
    if (id == SP_OFFER) View(SP_OFFER_ONCE);
    if (id == SP_OFFER_ONCE) View(SP_OFFER);
}

void WorkLobbyInfoWindow::View(const std::string& id) {
    const auto entry = manageDic_.find(id);
    if (entry == manageDic_.end()) return;
    entry->second.isViewed = true;
    entry->second.nextCheck100Nano = GetNextCheck100Nano(entry->second.intervalType);
}

bool WorkLobbyInfoWindow::IsAfterInterval(const std::string& id) const {
    const auto entry = manageDic_.find(id);
    return entry != manageDic_.end() && IsTimeFor(entry->second.nextCheck100Nano);
}

bool WorkLobbyInfoWindow::IsValidOneTime(const std::string& id) const {
    const auto entry = manageDic_.find(id);
    return entry != manageDic_.end() && !(entry->second.oneTime && entry->second.isViewed);
}

std::int64_t WorkLobbyInfoWindow::GetNextCheck100Nano(lobbyInfoWindowIntervalType::ID intervalType) {
    using enum lobbyInfoWindowIntervalType::ID;
    const std::int64_t now = TimeUtil::utcTicks();
    switch (intervalType) {
        case NEXT_HOUR:
            return now + TimeUtil::NSEC_HOUR;
        case NEXT_DAY:
            return TimeUtil::GetJustNextDay100NanoTics(now);
        case INFINITE:
            return NEVER;
        default:
            // NULL_ and NEXT_TERM set no wait: such a window may return at once, unless oneTime
            // holds it back.
            return now;
    }
}

// A next check lies at most a day ahead, unless the device's clock has been set back since.
bool WorkLobbyInfoWindow::IsTimeFor(std::int64_t nextCheck) {
    // With a check due in an hour and the clock then set back three days, 73 hours are left. That
    // is more than a day, so the time counts as come. NEVER is exempt, and the initial 0 lies in
    // the past, so an unseen window passes.
    const std::int64_t left = nextCheck - TimeUtil::utcTicks();
    return left <= 0 || (left > TimeUtil::NSEC_DAY && nextCheck != NEVER);
}

}  // namespace Kd521
