/*
 * Decides which announcements are due. ShouldBeDisplay sets a row's conditions against the
 * player's progress, the schedule, this visit to the lobby and what WorkLobbyInfoWindow remembers.
 * The list for the lobby is filtered by it, and the search by name uses it on request.
 */
#include "data/info/UpdateInfoDataManager.h"

#include "core/Collections.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"

namespace Kd521 {

// ---- Whether a row is due

bool UpdateInfoParam::ShouldBeDisplay() const {
    if (!enabled() || !Work::instance()) return false;
    if (oneShot() && Contains(Work::userInfo()->openedUpdateInfoIDs(), id())) return false;
    // Strictly beyond: a condition of 10 lets the row through from stage 11 on.
    if (Work::userInfo()->stage() <= stageCondition()) return false;
    if (!EventScheduleManager::IsValid(termID())) return false;
    const bool isFirstLobby = !Work::lobby()->isAlreadyIntoLobby();
    if (isFirstLobby && !canDisplayFirstLobby()) return false;
    // These rows need the first visit to the lobby and the first login of the day together. As the
    // line before drops rows without displayFirstLobby on that visit, they need that flag as well.
    if (IsForFirstLoginOfDay() && !(isFirstLobby && Work::system()->isDailyFirstLogin())) return false;
    // False for an id without an entry, so no row is due before WorkLobbyInfoWindow::InitByData
    // has made the entries.
    return Work::lobbyInfo()->IsValidOneTime(std::to_string(id())) && CanDisplay(condition());
}

bool UpdateInfoParam::CanDisplay(UpdateInfoCondType::ID cond) {
    using enum UpdateInfoCondType::ID;
    switch (cond) {
        case NULL_:
            return true;
        case FACEBOOK:
            return WhoPlays::IsFacebookAccountPlay();
        case ENABLE_DISPLAY_PRIVACY_POLICY:
            return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DISPLAY_PRIVACY_POLICY);
        case ENABLE_DISPLAY_TERMS_OF_SERVICE:
            return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DISPLAY_TERMS_OF_SERVICE);
        default:
            return false;  // WEBGL is for browsers, anything else for later versions
    }
}

std::vector<UpdateInfoParam> UpdateInfoDataManager::GetInfoListShouldBeDisplay() {
    auto rows = GetRows(&UpdateInfoDataManager::dic_, [](const auto& row) { return row.ShouldBeDisplay(); });
    // Descending in both parts: priority 5 with id 8 comes before priority 5 with id 3, and both
    // before priority 1.
    std::ranges::stable_sort(rows, std::greater(),
                             [](const auto& row) { return std::pair(row.priority(), row.id()); });
    return rows;
}

// ---- Single rows

UpdateInfoParam UpdateInfoDataManager::GetUpdateInfoParam(std::int32_t updateInfoID) {
    return GetRow(&UpdateInfoDataManager::dic_, updateInfoID).Copy<UpdateInfoParam>();
}

UpdateInfoParam UpdateInfoDataManager::GetUpdateInfoParam(std::string_view updateInfoName,
                                                          bool searchViewableOnly) {
    return FindRow(&UpdateInfoDataManager::dic_, [&](const auto& row) {
        return row.name() == updateInfoName && (!searchViewableOnly || row.ShouldBeDisplay());
    });
}

UpdateInfoParam UpdateInfoDataManager::GetInviteWindowParam() {
    // Recognised by its template alone, whether it is due or not.
    return FindRow(&UpdateInfoDataManager::dic_,
                   [](const auto& row) { return row.windowPrefab() == "FiveFriendsCampaignInfo"; });
}

}  // namespace Kd521
