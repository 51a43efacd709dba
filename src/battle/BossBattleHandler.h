// Holds the boss that the player fights on a battle machine, takes its hit points and spins away, and leads
// its panel through the battle. Which boss comes, and with what numbers, the server decides.
#pragma once

#include <optional>

#include "app/remote/LoadedAddressableAssetsReleaser.h"
#include "core/SceneObjectBase.h"
#include "data/battle/CurrentBossDataParam.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace engine {
class Atlas;
}

namespace Kd521 {

class PlayUpdateResponse;
class UISlotBoss;

class BossBattleHandler : public SceneObjectBase {
public:
    // The handler of the stage that was made last; none where no boss is fought.
    static const Ref<BossBattleHandler>& current() { return current_; }

    // --- the battle ---
    void Init(CurrentBossDataParam boss);  // the battle begins
    void OnEndBossBattle();
    bool IsInBossBattle() const { return bossParam_.has_value(); }
    const std::optional<CurrentBossDataParam>& bossParam() const { return bossParam_; }
    // The boss of the battle that ended last.
    const std::optional<CurrentBossDataParam>& lastBossParam() const { return lastBossParam_; }

    // --- the boss; without a battle it has nothing left, and nothing changes it ---
    const CurrentBossStatusResponseParam& currentData() const;  // none without a battle
    std::int64_t hp() const { return currentData() ? currentData().hp() : 0; }
    std::int64_t displayHP() const { return currentData() ? currentData().displayHP() : 0; }
    std::int32_t spinCount() const { return currentData() ? currentData().spinCount() : 0; }
    std::int32_t leftSpin() const { return currentData() ? currentData().spinLimit() - spinCount() : 0; }
    void DamageHP(std::int32_t damage);
    void DamageDisplayHP(std::int32_t attackSymbolCount);  // when the player sees the blow
    void DecLeftSpinCount();                               // a spin has begun
    void ForceEndBoss();                                   // the boss will run away

    // --- whether the battle is over; never without a battle ---
    bool IsBossDestroy() const { return IsInBossBattle() && hp() <= 0; }
    bool IsBossEscape() const { return IsInBossBattle() && leftSpin() < 1; }
    bool IsBattleEnd() const { return IsBossDestroy() || IsBossEscape(); }

    // --- what a play update says of the boss ---
    void SetCurrentBossHP(const PlayUpdateResponse& response);
    void SetCurrentBossHP(const CurrentBossStatusResponseParam& status);
    void SetCurrentBossSpinCount(const CurrentBossStatusResponseParam& status);

    // --- the boss's picture; a battle can do without one ---
    Task<void> LoadBossAtlasAsync(BossDataParam boss);
    bool IsLoadingBossAtlas() const { return isLoadingBossAtlas_; }
    bool IsLoadedBossAtlas() const { return static_cast<bool>(bossAtlas_); }
    const Ref<Atlas>& bossAtlas() const { return bossAtlas_; }

    // --- what the player sees; the battle ends with the last two ---
    void PlayDamageAnim(std::int32_t damage);
    void PlayBossDestroyAnim(const Callback<>& onRewardLastReach);
    void PlayBossEscapeAnim(const Callback<>& onEscapeAnim);

    // --- for developers ---
    void DebugSetHP(std::int64_t hp);
    void DebugAddSpinCount();  // one spin is left
    void DebugDamage();        // one hit point is left

protected:
    void OnCreate() override {
        loadedAssetsReleaser_ = LoadedAddressableAssetsReleaser(object());
        current_ = this;
    }
    void OnRemove() override {
        if (current_.wasSet() && current_.get() == this) current_ = nullptr;
    }

private:
    inline static Ref<BossBattleHandler> current_;

    // Whether the server speaks of this boss, and of spins that it has seen.
    bool IsSameBoss(const CurrentBossStatusResponseParam& status) const;

    std::optional<CurrentBossDataParam> bossParam_;
    std::optional<CurrentBossDataParam> lastBossParam_;
    Ref<Atlas> bossAtlas_;
    LoadedAddressableAssetsReleaser loadedAssetsReleaser_;
    bool isLoadingBossAtlas_ = false;
    std::int32_t atlasRequest_ = 0;  // number of the newest request: only its picture is kept
    Ref<UISlotBoss> ui_;

    TEMPLATE_FIELDS(BossBattleHandler, ui_)
};

}  // namespace Kd521
