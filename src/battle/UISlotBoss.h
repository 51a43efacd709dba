// The boss over the reels of a battle machine: its picture, name and hit points, the spins until it runs
// away, and what is seen of it when it is struck, falls or flees. BossBattleHandler tells it when.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/battle/CurrentBossDataParam.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/widget/motion/PjTweenShake.h"

namespace Kd521 {

class BattleRewardsCollectEffectGenerator;
class UIHPGauge;

class UISlotBoss : public SceneObjectBase {
public:
    static constexpr std::int32_t WARNING_NUM = 5;  // spins left from which on their number is red

    void Init(CurrentBossDataParam boss, const Ref<Atlas>& atlas);
    void PlayDamageAnim(std::int32_t damage);
    // The first callback ends the battle, behind the light; the second runs when the player has the rewards.
    void PlayDestroyAnim(const Callback<>& onEndWhiteOut, const Callback<>& onRewardLastReach);
    void PlayEscapeAnim(const Callback<>& callback);
    void OnEndBossBattle();

protected:
    void OnStart() override;
    void FrameUpdate() override { UpdateEscapeLabel(); }

private:
    void InitParticle();
    void InitBossSprite(const Ref<Atlas>& atlas);
    void InitHands(const Ref<Atlas>& atlas);
    void UpdateEscapeLabel();
    void SpawnDamageFlyText(std::int32_t damage);
    void OnEndWhiteOut(const Callback<>& onRewardLastReach);
    void OnDamageAnim();

    CurrentBossDataParam boss_;
    bool isInited_ = false;

    Ref<Sprite> sprite_;
    RefList<Sprite> hands_;       // that hold the reels
    Ref<Atlas> plainHands_;       // of bosses without hands of their own
    ObjectRef summon2xItemIcon_;  // for a boss that the player has called
    ObjectRef namePlate_;
    Ref<Label> nameLabel, levelLabel;
    ObjectRef pieceIcon, bronzePiece, silverPiece, goldPiece;
    Ref<UIHPGauge> gauge_;
    ObjectRef escapePlate_;
    Ref<MsgSetterForUILabel> escapeMsgSetter;
    Ref<Label> escapeLabel;
    Ref<Animator> animator_;
    Ref<PjTweenShake> damageShake_;
    Ref<ColorTween> tweenColor_;
    ObjectRef whiteOutLocator_;  // not below the panel, which is hidden meanwhile
    Ref<BattleRewardsCollectEffectGenerator> rewardsEffectGenerator_;
    ObjectRef damageFlyTextForm_;
    ObjectRef summonBossParticle_, normalBossParticle_;
    ObjectRef escapeObj;

    TEMPLATE_FIELDS(UISlotBoss, sprite_, hands_, summon2xItemIcon_, namePlate_, nameLabel, levelLabel,
                    pieceIcon, bronzePiece, silverPiece, goldPiece, gauge_, escapePlate_, escapeMsgSetter,
                    escapeLabel, animator_, damageShake_, tweenColor_, whiteOutLocator_,
                    rewardsEffectGenerator_, damageFlyTextForm_, summonBossParticle_, normalBossParticle_,
                    escapeObj)
};

// Shows its root while a boss that the player has called is on its way.
class UISummonBossSpinBoard : public SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    ObjectRef root_;

    TEMPLATE_FIELDS(UISummonBossSpinBoard, root_)
};

// The win animation of a symbol that brings a boss. It is marked when the player has called it.
class UISlotBossSymbolAnimation : public SceneObjectBase {
protected:
    void Reset() override;
    void OnCreate() override;

private:
    ObjectRef summon2xView_;

    TEMPLATE_FIELDS(UISlotBossSymbolAnimation, summon2xView_)
};

}  // namespace Kd521
