// Offers another spin of the bonus roulette for gems, and asks the server for it.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/reward/BonusRouletteDataManager.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIBonusRouletteRespinButton : public SceneObjectBase {
public:
    // The first runs when the player has agreed to pay; the second gets the answer.
    void Init(BonusRouletteRespinParam respinParam, Callback<> beforeRequest,
              Callback<BonusRouletteResponse> afterRequest);

private:
    void OnClick();
    void Request();
    void ReceiveAnswer(const GameResponseParam& answer);

    BonusRouletteRespinParam respinParam_{nullptr};
    Callback<> beforeRequest_;
    Callback<BonusRouletteResponse> afterRequest_;

    Ref<Button> button_;
    Ref<Label> requiredGemLabel_;
    Ref<MsgSetterForUILabel> descriptionLabel_;

    TEMPLATE_FIELDS(UIBonusRouletteRespinButton, button_, requiredGemLabel_, descriptionLabel_)
};

}  // namespace Kd521
