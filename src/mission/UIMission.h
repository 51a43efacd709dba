// The running mission above the reels: what it asks for, how far it is, and what limits it.
#pragma once

#include "engine/ui/Label.h"
#include "ui/widget/LevelBar.h"
#include "ui/window/UISlotButtonBase.h"

namespace Kd521 {

class UIMission : public UISlotButtonBase {
public:
    void UpdateProgress();
    bool IsEndProgress() const { return !object().active() || levelBar_->IsEndPerformance(); }

protected:
    void OnStart() override;

private:
    Ref<Label> missionLabel_;
    Ref<Label> limitLabel_;
    Ref<LevelBar> levelBar_;

    TEMPLATE_FIELDS(UIMission, missionLabel_, limitLabel_, levelBar_)
};

}  // namespace Kd521
