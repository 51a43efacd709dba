// The flights of what was collected: each object that a generator makes sends some small pictures along
// curves to where they count.
#pragma once

#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "ui/widget/motion/UICurveMoveEffect.h"

namespace Kd521 {

class UITotalItem;

// For how many items, or hit points, the object stands.
class ItemSymbolCollectEffectBasicParam : public SceneObjectBase {
public:
    std::int64_t itemSymbolCount = 0;

    TEMPLATE_FIELDS(ItemSymbolCollectEffectBasicParam, itemSymbolCount)
};

// Items that fly to the counter, which has them all with the first one.
class CurveMoveItemSymbolCollectEffect : public SceneObjectBase {
public:
    void SetTotalItem(const Ref<UITotalItem>& counter) { totalItemSymbol_ = counter; }

protected:
    void OnStart() override;
    virtual void OnSpawnItem(ObjectRef item);
    virtual void OnFirstReachItem(ObjectRef item);
    virtual void OnReachItem(ObjectRef item);
    virtual void OnLastReach(ObjectRef item) { isLastReach_ = true; }

    // Prepares the effect on the same object, for as many pictures as there are things to collect, but not
    // too many.
    bool Prepare(std::int64_t count, std::int32_t most);
    std::int64_t itemSymbolCount() const;

    std::int32_t spawnMaxCount_ = 10;
    Ref<UICurveMoveEffect> curveMoveEffect_;
    Ref<UITotalItem> totalItemSymbol_;
    bool isLastReach_ = false;

private:
    float angleZ_ = 0;  // in degrees; it turns on from one picture to the next
    float minAngleZ_ = 0, maxAngleZ_ = 180;
    float minStartScale_ = 1, maxStartScale_ = 1;
    float minDistToControlPos_ = 1, maxDistToControlPos_ = 2;  // in units of the world
    Ref<ItemSymbolCollectEffectBasicParam> effectParam_;

    TEMPLATE_FIELDS(CurveMoveItemSymbolCollectEffect, minAngleZ_, maxAngleZ_, minStartScale_, maxStartScale_,
                    minDistToControlPos_, maxDistToControlPos_, totalItemSymbol_, spawnMaxCount_,
                    curveMoveEffect_, effectParam_)
};

// Weapons that fly at the boss. Each blow breaks something loose.
class CurveMoveAttackSymbolCollectEffect : public CurveMoveItemSymbolCollectEffect {
public:
    static constexpr const char* HitParticlePath =
        "Scene/Casino000/Prefab/Slot/BossBattle/hitparticle.prefab";

    bool canPlayEffect = false;  // shows how the weapon strikes

protected:
    void OnStart() override;
    void OnSpawnItem(ObjectRef item) override;
    void OnReachItem(ObjectRef item) override;
    void OnLastReach(ObjectRef item) override;

private:
    ObjectRef endPosTransform_;  // where the weapon strikes
    ObjectRef itemForm_;

    TEMPLATE_FIELDS(CurveMoveAttackSymbolCollectEffect, endPosTransform_, itemForm_)
};

// Items that a blow has broken loose.
class CurveMoveAttackRewardCollectEffect : public CurveMoveItemSymbolCollectEffect {
protected:
    void OnStart() override;
};

// Items that a fallen boss leaves.
class CurveMoveBossRewardsCollectEffect : public CurveMoveItemSymbolCollectEffect {
protected:
    void OnStart() override;
};

}  // namespace Kd521
