// The player's level in the header, and how far it is to the next one.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UIPlayerLevelGauge : public PjSystem::SceneObjectBase {
protected:
    void OnStart() override;

private:
    void Show();

    engine::Ref<engine::Sprite> curGaugeSprite;  // of the kind "Filled"
    engine::Ref<engine::Label> levelLabel;

    TEMPLATE_FIELDS(UIPlayerLevelGauge, curGaugeSprite, levelLabel)
};

}  // namespace Kd521
