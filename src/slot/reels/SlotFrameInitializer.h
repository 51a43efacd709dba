// Colours the frame around the reels by the element of the player's machine.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/slot/SlotMachineParam.h"
#include "engine/Fields.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class SlotFrameInitializer : public SceneObjectBase {
public:
    // An unknown element changes nothing.
    void InitCenterFrames(const SlotBasicParam& basic);

protected:
    void OnCreate() override;

private:
    RefList<Sprite> centerFrames_;

    TEMPLATE_FIELDS(SlotFrameInitializer, centerFrames_)
};

}  // namespace Kd521
