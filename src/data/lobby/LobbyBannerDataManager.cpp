/*
 * Fills three tables of banners from JSON and tells of an event's banner whether its event runs or
 * is shown as ended. CreateDic picks the table by the index of the file, and AddBanners puts the
 * rows in under their bannerID. The checks on events go past the tables and ask Work on each call,
 * so their answer can change without a reload. Rows of the older kind are turned into the newer
 * one by a constructor, whose mark makes the template depend on the id.
 */
#include "data/lobby/LobbyBannerDataManager.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"

namespace Kd521 {

// ---- Rows

LobbyBannerBaseDataParam::LobbyBannerBaseDataParam(const LobbyBannerParamData& older)
    : isOldFloatingBanner(true) {
    set_bannerID(older.id());
    set_priority(older.prority());
    set_actType(older.actType());
    set_actParam(older.actParam());
    set_eventID("");
    set_displayTime(older.displayTime());
    set_bannerPrefabName(older.BannerPrefabName());
    set_updateInfoID(older.UpdateInfoID());
}

std::string LobbyBannerBaseDataParam::GetBannerPrefabName() const {
    if (isOldFloatingBanner) return GetBannerPrefabNameForOldFloatingBanner();
    return bannerPrefabName().empty() ? prefabNameBackwardCompatible() : bannerPrefabName();
}

std::string LobbyBannerBaseDataParam::GetBannerPrefabNameForOldFloatingBanner() const {
    if (bannerID() == "BANNER_FANPAGE") return "LikeFanPageBanner";
    if (bannerID() == "BANNER_INVITE") return "InviteBanner";
    if (bannerID() == "BANNER_SYNCHRONIZE") return "SynchronizeBanner";
    return {};
}

// ---- Tables

namespace {

template <class Row>
void AddBanners(Dictionary<std::string, Row>& table, const JsonList<Row>& rows) {
    for (const Row row : rows) {
        // Rows without an id are dropped, and of two rows with the same id the earlier one stays.
        // A changed row therefore counts only after ClearAllDic has emptied the table.
        if (!row.GetKey().empty()) table.try_emplace(row.GetKey(), row);
    }
}

}  // namespace

void LobbyBannerDataManager::ClearAllDic() {
    events_.clear();
    campaigns_.clear();
    stores_.clear();
}

void LobbyBannerDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    if (idx == EVENT_BANNER_PARAM) AddBanners(events_, CastJsonList<StageEventBannerDataParam>(json));
    if (idx == CAMPAIGN_BANNER_PARAM) AddBanners(campaigns_, CastJsonList<CampaignBannerDataParam>(json));
    if (idx == STORE_BANNER_PARAM) AddBanners(stores_, CastJsonList<StoreBannerDataParam>(json));
}

StageEventBannerDataParam LobbyBannerDataManager::GetStageEventBannerParamFromEventID(
    const std::string& eventID) {
    return FindRow(&LobbyBannerDataManager::events_,
                   [&](const auto& banner) { return banner.eventID() == eventID; });
}

// ---- Banners of events

namespace {

StageEventParam EventElsewhere(const StageEventBannerDataParam& banner) {
    // Only a banner that opens a map can count as being here; one with another action is looked up
    // even on its event's map.
    const bool isHere = banner.actType() == BannerActType::ID::OPEN_EVENT_MAP && Work::lobby() &&
                        Work::lobby()->lobbyMapID() == banner.eventID();
    // The empty event stands both for a banner that leads to the current map and for missing event
    // data, so IsValid and IsInCloseTerm need just the one test for isEmpty.
    return isHere || !Work::stageEvent() ? StageEventParam()
                                         : Work::stageEvent()->GetStageEventParam(banner.eventID());
}

}  // namespace

bool StageEventBannerDataParam::IsValid() const {
    const StageEventParam event = EventElsewhere(*this);
    return !event.isEmpty() && event.IsInValidTerm();
}
bool StageEventBannerDataParam::IsInCloseTerm() const {
    const StageEventParam event = EventElsewhere(*this);
    return !event.isEmpty() && event.IsInCloseTerm();
}

}  // namespace Kd521
