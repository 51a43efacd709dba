// An offer of gems that is open to the player for a while.
#pragma once

#include "data/event/EventDataManager.h"
#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

// Players who have bought more before get the dearer offers.
ENUM(SpecialOfferType, None, GemSPO001, GemSPO002, GemSPO003, GemSPO004, GemSPO005, GemSPO006)

class InfoWindow_SpecialOffer : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

    static bool IsValid(const InfoParamData& row);
    // `luck`, which is 0 or 1, chooses between two neighbouring offers.
    static SpecialOfferType OfferFor(std::int64_t vipExp, std::int32_t luck);

protected:
    void UpdateInit() override;
    void UpdateRun() override;

private:
    EventParamSubType::ID openWindowType = EventParamSubType::ID::NULL_;
    SpecialOfferType spOfferType = SpecialOfferType::None;  // none for the offer that comes once
};

}  // namespace Kd521
