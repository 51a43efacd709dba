// Components that follow the player's setting for simple graphics.
#pragma once

#include <functional>
#include <optional>

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// Whether the setting is on; none while no player is known. The player's state gives the source at start-up.
std::optional<bool> IsGraphicLow();
void SetGraphicLowSource(std::function<std::optional<bool>()> source);

// Its object is shown only while the setting is off.
class InactiveIfLowGraphicSetting : public SceneObjectBase {
protected:
    void OnActivate() override;
};

// The listed objects are shown only while the setting is off.
class InactiveObjectsIfLowGraphicSetting : public SceneObjectBase {
protected:
    void OnActivate() override;

private:
    RefList<SceneObject> objects_;
    TEMPLATE_FIELDS(InactiveObjectsIfLowGraphicSetting, objects_)
};

// When the setting is on at the component's creation, the listed sprites are drawn without their effects.
class DefaultMaterialSetterForLowGraphic : public SceneObjectBase {
protected:
    void OnCreate() override;

private:
    RefList<Sprite> uiSpriteList;
    TEMPLATE_FIELDS(DefaultMaterialSetterForLowGraphic, uiSpriteList)
};

}  // namespace Kd521
