/*
 * When created, takes the basic data of the current machine and puts the sprite of its element on
 * the listed frames. Without Work or basic data they stay as they are.
 */
#include "slot/reels/SlotFrameInitializer.h"

#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "slot/reels/ElementType.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotFrameInitializer)

void SlotFrameInitializer::OnCreate() {
    if (!Work::instance()) return;
    if (const SlotBasicParam basic = Work::slotStageInfo()->machine().basic()) InitCenterFrames(basic);
}

void SlotFrameInitializer::InitCenterFrames(const SlotBasicParam& basic) {
    // The table follows the order of the element IDs, so FIRE gives "s_SlotCenter_Red".
    const std::string sprite(ElementType::NAME_TO_CENTERFRAMESPRITE(basic.element()));
    UISpriteUtil::ChangeSprites(centerFrames_, sprite, UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
}

}  // namespace Kd521
