// Not used by the game so far. What scenes need for the device that they run on.
#pragma once

#include "app/link/ExternalLink.h"
#include "core/GameConfig.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIAppStoreButton : public UICommonButton {
protected:
    void OnClickButton() override { AppLink::OpenIOSAppStorePage(); }
};

// Shows one set of objects in a browser, another one on a phone.
class SceneObjectPlatformSwitcher : public SceneObjectBase {
public:
    static constexpr bool IsWebGL() { return GameConfig::PLATFORM == "WebGL"; }
    static constexpr bool IsMobile() {
        return GameConfig::PLATFORM == "Android" || GameConfig::PLATFORM == "iPhone";
    }

protected:
    void OnCreate() override;

private:
    RefList<SceneObject> WebGLSceneObjects;
    RefList<SceneObject> MobileSceneObjects;

    TEMPLATE_FIELDS(SceneObjectPlatformSwitcher, WebGLSceneObjects, MobileSceneObjects)
};

}  // namespace Kd521
