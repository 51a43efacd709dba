// Holds the boss that the player fights on a battle machine. So far nobody opens a battle.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/battle/BossDataParam.h"
#include "data/battle/CurrentBossStatusParam.h"

namespace Kd521 {

class PlayUpdateResponse;

class BossBattleHandler : public PjSystem::SceneObjectBase {
public:
    void Init(CurrentBossStatusResponseParam boss) { currentData_ = std::move(boss); }

    bool IsInBossBattle() const { return static_cast<bool>(currentData_); }
    bool IsLoadingBossAtlas() const { return false; }
    void LoadBossAtlasAsync(const BossDataParam& boss) {}
    const CurrentBossStatusResponseParam& currentData() const {
        return currentData_;
    }  // none without a battle
    std::int64_t hp() const { return currentData_ ? currentData_.hp() : 0; }
    std::int32_t leftSpin() const { return currentData_.spinLimit() - currentData_.spinCount(); }

    // What a play update says of the boss.
    void SetCurrentBossHP(const PlayUpdateResponse& response);
    void SetCurrentBossSpinCount(const CurrentBossStatusResponseParam& status) {
        currentData_.set_spinCount(status.spinCount());
    }

private:
    CurrentBossStatusResponseParam currentData_{nullptr};
};

}  // namespace Kd521
