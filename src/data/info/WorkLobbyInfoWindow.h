// Which windows the player has seen in the lobby since the login, and when each may come again.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/info/InfoWindowScheduleManager.h"
#include "data/info/UpdateInfoDataManager.h"

namespace Kd521 {

class InfoWindowManager;

struct LobbyInfoWindowManageParam {
    lobbyInfoWindowIntervalType::ID intervalType;
    bool oneTime;  // not again before the next login
    bool isViewed = false;
    std::int64_t nextCheck100Nano = 0;  // from when on it may come again, in UTC ticks
};

class WorkLobbyInfoWindow : public WorkBase {
public:
    // --- by the ids of the information table, and those of the update table as texts ---
    void SetViewd(const std::string& id);
    bool IsAfterInterval(const std::string& id) const;  // false for an unknown one
    bool IsValidOneTime(const std::string& id) const;   // the same

    // From when on a window that is shown now may come again, in UTC ticks.
    static std::int64_t GetNextCheck100Nano(lobbyInfoWindowIntervalType::ID intervalType);
    static bool IsTimeFor(std::int64_t nextCheck);  // whether that time has come

    // --- sales ---
    void CreateSaleInfoWindowManager(const JsonConverter& schedules) {
        saleManager_ = InfoWindowScheduleManager(schedules);
    }
    InfoWindowScheduleManager& saleManager() { return saleManager_; }

    // The queue of windows that greet the player on this visit to the lobby. It is complete when all have
    // been shown; none before the first visit.
    const Ref<InfoWindowManager>& infoWindowManager() const { return infoWindowManager_; }
    void set_infoWindowManager(Ref<InfoWindowManager> queue) { infoWindowManager_ = std::move(queue); }

    bool InitByData() override;

private:
    // A window that was seen under one of these ids counts as seen under both.
    static constexpr const char* SP_OFFER = "INFO_ID_SPECIAL_OFFER";
    static constexpr const char* SP_OFFER_ONCE = "INFO_ID_SP_OFFER_ONCE_TIME";

    void View(const std::string& id);

    Dictionary<std::string, LobbyInfoWindowManageParam> manageDic_;
    InfoWindowScheduleManager saleManager_;
    Ref<InfoWindowManager> infoWindowManager_;
};

}  // namespace Kd521
