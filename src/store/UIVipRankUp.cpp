#include "store/UIVipRankUp.h"

#include "data/Work.h"
#include "data/store/WorkExpVip.h"

namespace Kd521 {

void UIVipRankUp::CreateUIIfNeeded(const engine::Callback<>& onClose) {
    const auto& vip = Work::expVip();
    if (!vip->isLevelUp()) return onClose();
    vip->set_isLevelUp(false);
    CreateUI(vip->level(), vip->prevlevel(), onClose);
}

engine::Task<void> UIVipRankUp::CreateUIIfNeededAsync() {
    CreateUIIfNeeded();
    return {};
}

}  // namespace Kd521
