#include "mission/UIMission.h"

#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMission)

void UIMission::OnStart() {
    const auto& stage = Work::slotStageInfo();
    if (!stage || !stage->isMissionPlayMode()) return object().SetActive(false);
    missionLabel_->SetText(stage->txtMission());
    limitLabel_->SetText(stage->GetLimitText());
    levelBar_->set_curMsnNum(stage->CurProgressPercent() / 100);  // where the player left it, full or not
}

void UIMission::UpdateProgress() {
    if (!object().active()) return;
    constexpr float SECONDS = 1;
    limitLabel_->SetText(Work::slotStageInfo()->GetLimitText());
    levelBar_->UpdateBar(true, SECONDS);
}

}  // namespace Kd521
