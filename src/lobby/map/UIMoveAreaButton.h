// Stands where a map ends and another area begins.
#pragma once

#include "lobby/UILobbyMapButtonBase.h"

namespace Kd521 {

class UIMoveAreaButton : public UILobbyMapButtonBase {
public:
    void Setting(const ObjectRef& stage, std::int32_t area);

    TEMPLATE_FIELDS(UIMoveAreaButton)
};

}  // namespace Kd521
