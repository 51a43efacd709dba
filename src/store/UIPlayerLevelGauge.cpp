#include "store/UIPlayerLevelGauge.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/PlayerLevelDataManager.h"
#include "data/store/WorkPlayerLevel.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPlayerLevelGauge)

namespace {

float FillRatio(WorkPlayerLevel& level) {
    if (level.IsMaxLevel()) return 1;
    const std::int64_t from = PlayerLevelDataManager::GetPlayerLevelDataParam(level.LevelNum()).exp();
    const std::int64_t to = PlayerLevelDataManager::GetPlayerLevelDataParam(level.LevelNum() + 1).exp();
    if (to <= from) return 0;
    const auto share = static_cast<double>(level.localExp() - from) / static_cast<double>(to - from);
    return static_cast<float>(std::clamp(share, 0.0, 1.0));
}

}  // namespace

void UIPlayerLevelGauge::OnStart() {
    const auto& level = Work::PlayerLevel();
    if (!level) return;
    for (auto* const value : {&level->localExp(), &level->localLevel()})
        value->Subscribe([this](std::int64_t) { Show(); }).EndWith(object());
}

void UIPlayerLevelGauge::Show() {
    const auto& level = Work::PlayerLevel();
    levelLabel->SetText(MsgManager::ToCommaSeparatedStr(level->localLevel()));
    curGaugeSprite->SetFill(FillRatio(*level));
}

}  // namespace Kd521
