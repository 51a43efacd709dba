// A special card that is the prize for an event's items.
#pragma once

#include "data/reward/ExchangePrizeDataParam.h"
#include "reward/UISpecialCardBase.h"

namespace Kd521 {

class UIItemGauge;

class UIExchangePrizeCardView : public UISpecialCardBase {
public:
    using UISpecialCardBase::Init;
    void Init(const ExchangePrizeDataParam& prize);

    const std::string& prizeID() const { return prizeID_; }

protected:
    void PartsUpdate() override { UpdateLockView(); }  // the colours stay
    bool CanUpdate() const override { return static_cast<bool>(cardParam()); }
    bool CanDisplayLockView() const override { return !cardParam() || !cardParam().IsOwned(); }

private:
    std::string prizeID_;
    Ref<UIItemGauge> itemGauge_;
    Ref<Label> requireNumLabel_;

    TEMPLATE_FIELDS(UIExchangePrizeCardView, itemGauge_, requireNumLabel_)
};

}  // namespace Kd521
