// Beside the reels of an event: how far the collected items have come to the next prize, and what that is.
#pragma once

#include <optional>

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/reward/ExchangePrizeOrderedCompleteQuest.h"
#include "engine/Fields.h"
#include "engine/Routine.h"

namespace engine {
class Label;
class ParticleSystem;
class Widget;
}  // namespace engine

namespace Kd521 {

class UIAffixNumber;
class UIRewardObtainNotificate;
class UITotalItem;

// Leads from prize to prize as the item counter rises.
class ExchangePrizeOrderdCompleteQuestHandler : public SceneObjectBase {
public:
    ExchangePrizeOrderedCompleteQuest& quest() const;  // of the map that is shown when it is first asked for
    bool isComplete() const override { return quest().IsCompleted(); }

protected:
    void FrameUpdate() override;

private:
    Ref<UITotalItem> totalItem_;
    mutable std::optional<ExchangePrizeOrderedCompleteQuest> quest_;

    TEMPLATE_FIELDS(ExchangePrizeOrderdCompleteQuestHandler, totalItem_)
};

// The step from one prize to the next.
class ItemCollectGauge : public SceneObjectBase {
public:
    std::int64_t BeginItemCount = 0;
    std::int64_t CurItemCount = 0;
    std::int64_t EndItemCount = 0;

    float CollectRatio() const {
        return GetMomentRatio(static_cast<float>(CurItemCount), BeginItemCount, EndItemCount);
    }
    float CollectPercent() const { return CollectRatio() * 100; }
    // Between 0 and 1; 1 for a step without length.
    static float GetMomentRatio(float itemCount, std::int64_t beginItemCount, std::int64_t endItemCount);
};

// What the next prize is.
class UIItemCollectReward : public SceneObjectBase {
public:
    void SetNextReward();
    void PlayRewardObtainEffect();

protected:
    void OnStart() override;

private:
    void UpdateReward();
    void SetRewardCount(const ObjectRef& reward) const;
    void SetCardImage(const std::string& cardID) const;

    Ref<ExchangePrizeOrderdCompleteQuestHandler> questHandler_;
    ObjectRef chipIcon_, gemIcon_, cardIcon_, effectForm_;
    ExchangePrizeDataParam curPrize_;

    TEMPLATE_FIELDS(UIItemCollectReward, questHandler_, chipIcon_, gemIcon_, cardIcon_, effectForm_)
};

class UIItemCollectGauge1 : public SceneObjectBase {
public:
    std::int64_t CurItemCount() const;  // that the player holds of the event's item
    float CurGaugeRatio() const;

protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    void InitGauge();
    void InitPercentLabel();
    void UpdateBar();
    void ShowBar(float ratio);
    void SetPercentLabel(float ratio);
    void SetBarParticle(float ratio);
    Routine GaugeProgressCoroutine(std::int64_t corStartItemCount, std::int64_t corEndItemCount,
                                   float smoothTime, RoutineHandle before);
    void StartAchieve();
    void EndAchieve();

    float beginBarLength_ = 0;
    float endBarLength_ = 0;
    float beginParticleEmissionRate_ = 0;
    float endParticleEmissionRate_ = 0;
    Vec3 beginParticleEmissionRange_{0, 0, 0}, endParticleEmissionRange_{0, 0, 0};
    Vec3 beginParticleLocalPos_{0, 0, 0}, endParticleLocalPos_{0, 0, 0};
    Ref<UIAffixNumber> percentNumber_;
    Ref<Label> percentLabel_;
    Ref<UITotalItem> totalItemSrc_;
    Ref<Widget> barWidget_;
    Ref<ParticleSystem> barParticle_;
    Ref<ItemCollectGauge> gauge_;
    Ref<ExchangePrizeOrderdCompleteQuestHandler> questHandler_;
    Ref<UIRewardObtainNotificate> obtainNotificator_;
    Ref<UIItemCollectReward> reward_;
    ObjectRef tab_;  // holds the whole gauge: gone on machines without items
    float smoothTime_ = 1;
    std::int64_t curGaugeItemCount_ = 0;
    RoutineHandle gaugeProgressCoroutine_;

    TEMPLATE_FIELDS(UIItemCollectGauge1, beginBarLength_, endBarLength_, beginParticleEmissionRate_,
                    endParticleEmissionRate_, beginParticleEmissionRange_, endParticleEmissionRange_,
                    beginParticleLocalPos_, endParticleLocalPos_, percentNumber_, percentLabel_,
                    totalItemSrc_, barWidget_, barParticle_, gauge_, questHandler_, obtainNotificator_,
                    reward_, tab_, smoothTime_)
};

// Marks the object that shows how near the next prize is.
class UIPrizeCompleteProgress : public SceneObjectBase {};

}  // namespace Kd521
