// Not used by the game so far. Shows one of the game's parameters, as it was when the label appeared.
#pragma once

#include "data/GameParamType.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UIGameParamDataLabel : public Component {
protected:
    void OnStart() override;

private:
    Ref<Label> label;
    GameParamType::ID param{};

    TEMPLATE_FIELDS(UIGameParamDataLabel, label, param)
};

}  // namespace Kd521
