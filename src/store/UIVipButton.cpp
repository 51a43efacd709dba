/*
 * Shows the emblem and name of the rank that belongs to the player's VIP points, and opens the
 * rank window on a click. FrameUpdate compares the points with curVipPoint_ in each frame, and
 * DrawEmblem runs again just when they differ.
 */
#include "store/UIVipButton.h"

#include "data/Work.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkVipPoint.h"
#include "engine/FieldReader.h"
#include "store/UIVipWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIVipButton)

void UIVipButton::Reset() {
    UICommonButton::Reset();
    emblemIcon_ = SafeGetComponent<Sprite>(object().FindBelow("s_vipIcon"));
}

void UIVipButton::OnStart() {
    UICommonButton::OnStart();
    if (Work::instance()) DrawEmblem();
}

void UIVipButton::FrameUpdate() {
    if (Work::instance() && Work::vipPoint()->TotalSubtractedBuffer() != curVipPoint_) DrawEmblem();
}

void UIVipButton::DrawEmblem() {
    // Remembered with the drawing; otherwise FrameUpdate would look up and set the sprite again in
    // each frame.
    curVipPoint_ = Work::vipPoint()->TotalSubtractedBuffer();
    const VIPRankParamData rank = VIPDataManager::GetRankParam(curVipPoint_);
    UISpriteUtil::ChangeSprite(emblemIcon_, rank.iconName(),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
    if (rankName_) rankName_->SetText(rank.name());
}

void UIVipButton::OnClickButton() {
    UIVipWindow::CreateUI();
}

}  // namespace Kd521
