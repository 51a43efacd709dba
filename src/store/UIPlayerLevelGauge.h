// The player's level in the header, and how far it is to the next one. It moves with every spin, and sparkles
// when it is full before the new level has been presented.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UIPlayerLevelGauge : public SceneObjectBase {
public:
    // Goes to that share, or shows it at once. With the experience that is shown already nothing happens.
    void SetRatio(float nextRatio, std::int64_t nextExp, bool playAnim);
    void SetGauge(float preRatio, float nextRatio, std::int64_t preExp, std::int64_t nextExp, bool playAnim);
    void PlayGaugeMoveEffect(float preRatio, float nextRatio);
    void SetGaugeParamNoEffect(std::int64_t exp, float ratio, float fillAmount);

protected:
    void OnStart() override;

private:
    float GetNextFillRatio(std::int64_t exp) const;
    void OnLocalExp(std::int64_t exp);
    void OnLocalLevel(std::int64_t level);
    void ShowMaxLevel();
    void OnMoved();
    Task<void> PlayGaugeMaxEffect();

    Ref<Sprite> curGaugeSprite;  // of the kind "Filled"
    Ref<Label> levelLabel;
    ObjectRef caption_;
    Ref<Label> lastLevelLabel_;  // in place of both at the highest level
    ObjectRef effectLocator;
    ObjectRef gaugeMaxEffectForm;
    float effectDuration = 0.5F;  // seconds
    float minFill = 0;            // where a level begins
    float maxFill = 1;            // and ends
    float currentRatio_ = 0;
    std::int64_t currentExp_ = 0;
    std::int64_t currentLevel_ = 0;
    bool isMoving_ = false;

    TEMPLATE_FIELDS(UIPlayerLevelGauge, curGaugeSprite, levelLabel, caption_, lastLevelLabel_, effectLocator,
                    gaugeMaxEffectForm, effectDuration, minFill, maxFill)
};

// The place around the gauge, which is grey in a game without levels.
class UIHeaderPlayerLevel : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    ObjectRef disableMask;
    ObjectRef boostInfo;  // never shown; a template can do without

    TEMPLATE_FIELDS(UIHeaderPlayerLevel, disableMask, boostInfo)
};

}  // namespace Kd521
