// Stands where a map ends and another area begins. There is none to go to yet: a tap only takes it away.
#pragma once

#include "lobby/UILobbyMapButtonBase.h"

namespace Kd521 {

class UIMoveAreaButton : public UILobbyMapButtonBase {
public:
    void Setting(const ObjectRef& stage, std::int32_t area);

protected:
    void OnStart() override;

private:
    void OnClick();

    std::int32_t goToArea_ = 0;
    bool isPushedMoveButton_ = false;
};

}  // namespace Kd521
