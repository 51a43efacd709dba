// Tells the player of a higher VIP rank.
#pragma once

#include "ui/dialog/info/NoticeGameManager.h"

namespace Kd521 {

class VipRankUpNoticeParam : public NoticeGameParam {
public:
    static Ref<VipRankUpNoticeParam> Create() { return NewObject<VipRankUpNoticeParam>(); }

    void CreateNoticeWindow() override;
};

}  // namespace Kd521
