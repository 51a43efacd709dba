// The screen of a lobby, with all parts that look after themselves: they begin together, and can be touched
// once what greets the player is over.
#pragma once

#include "ui/widget/lists/UIPartsBase.h"
#include "ui/window/UIBoardBase.h"

namespace Kd384 {

class UICasinoLobby_Top : public UIBoardBase {
public:
    bool isReady = false;  // the parts may begin
    bool isComplete() const override { return step_.IsStep(STEP::STAY); }

    const RefList<UIPartsBase>& uiParts();
    void SetActiveParts(bool isActive);

protected:
    void UpdateInit() override;
    void UpdateOpen() override;
    void SECall() override {}

private:
    void CreateDecoration();

    std::optional<RefList<UIPartsBase>> uiParts_;
};

}  // namespace Kd384
