// The sales of these days, as the login brought them, and which of them the player has seen.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

// The term of a sale in UTC ticks, its last moment included.
struct InfoWindowScheduleManageTermParam {
    std::int64_t start100Nano;
    std::int64_t end100Nano;
    bool isViewd = false;

    bool Contains(std::int64_t now) const { return start100Nano <= now && now <= end100Nano; }
};

class InfoWindowScheduleManager {
public:
    using TermList = std::vector<InfoWindowScheduleManageTermParam>;

    static constexpr const char* Gem2xSaleTermID = "TERM_EVENT_2X_GEMS_SALE";
    static constexpr const char* Chip2xSaleTermID = "TERM_EVENT_2X_CHIPS_SALE";
    static constexpr const char* AnniversarySaleTermID = "TERM_SEASON_ANNIVERSARY_3RD";

    InfoWindowScheduleManager() = default;
    explicit InfoWindowScheduleManager(const JsonConverter& schedules);

    // Whether there is a sale now that the player has not seen, and the marks that it has been shown.
    bool IsValidGemSaleWindow(std::int64_t now) { return GetValidSchedule(now, gemSale) != nullptr; }
    bool IsValidChipSaleWindow(std::int64_t now) { return GetValidSchedule(now, chipSale) != nullptr; }
    void ViewdGemSaleWindow(std::int64_t now) { View(now, gemSale); }
    void ViewdChipSaleWindow(std::int64_t now) { View(now, chipSale); }

private:
    static void AddSaleList(const JsonConverter& schedules, const char* termID, TermList& list);
    static InfoWindowScheduleManageTermParam* GetValidSchedule(std::int64_t now, TermList& list);
    static void View(std::int64_t now, TermList& list);

    TermList gemSale;
    TermList chipSale;
};

}  // namespace Kd521
