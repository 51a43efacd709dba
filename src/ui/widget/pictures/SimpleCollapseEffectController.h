// Breaks a widget into pieces that fly apart from this object's place. On the widget's object stand
//
//     - UIWidgetGridTessellatorForSimpleCollapseEffect: { widget: ., divLevel: 12 }
//     - UIWidgetMaterialBridge: { widget: ., props: blast }
//
// and on "blast" this controller with its clock. Buttons and animators restart and pause it.
#pragma once

#include "engine/ui/Material.h"
#include "ui/widget/pictures/UIWidgetMaterialBridge.h"

namespace Kd521 {

// What the pieces do. The material gets each field under its name with an underscore and a capital in front:
// "_StartBlastRadius". Lengths are canvas units, angles degrees; of two values each piece draws one between
// them.
class SimpleCollapseParameters : public UIWidgetMaterialPropertyEditorBase {
public:
    static constexpr const char* SHADER = "SimpleCollapse";

    void OnRender(Material& material) override;

protected:
    float uiRootScale = 0.002083333F;  // units of the world in one unit of the canvas
    float elapsedTime = 0;             // seconds
    Vec4 diffuse{1};
    std::int32_t blendSrc = 5;   // source alpha, in codes of graphics processors
    std::int32_t blendDst = 10;  // one minus source alpha
    std::int32_t zTestMode = 0;  // no depth test
    bool zWrite = true;
    std::int32_t cullMode = 0;  // both sides are seen

    // The blast spreads from the middle. A piece that it reaches sets out after the delay.
    float startBlastRadius = 0;
    float blastExpandSpeed = 1;
    float maxBlastRadius = 100000;
    float particleMoveDelayMin = 0, particleMoveDelayMax = 0;
    float particleCollisionMarginMin = 0, particleCollisionMarginMax = 0;

    // A piece flies away from the middle, turned by the longitude; the latitude leads out of the picture.
    float particleSpeedMin = 1, particleSpeedMax = 1;
    float particleAccelMin = 0, particleAccelMax = 0;
    float blastExpandSpeedTransRatio = 0;
    float particleTransLatitudeMin = 0, particleTransLatitudeMax = 0;
    float particleTransLongitudeMin = 0, particleTransLongitudeMax = 0;
    float particleMaxTransLengthByBlast = 100000;
    bool deleteParticleOnOverMaxTransLengthByBlast = true;
    Vec4 particleGravityMin{0, 0, 0, 1}, particleGravityMax{0, 0, 0, 1};

    float particleRotateSpeedMin = 0, particleRotateSpeedMax = 0;
    float particleScaleSpeedMin = 0, particleScaleSpeedMax = 0;
    float particleAlphaDecSpeedMin = 0, particleAlphaDecSpeedMax = 0;
    Vec4 particleAddColor{0, 0, 0, 1};
    float particleAddColorRateIncSpeedMin = 0, particleAddColorRateIncSpeedMax = 0;
    Vec4 particleMulColor{1};

private:
    TEMPLATE_FIELDS(SimpleCollapseParameters, uiRootScale, elapsedTime, diffuse, blendSrc, blendDst,
                    zTestMode, zWrite, cullMode, startBlastRadius, blastExpandSpeed, maxBlastRadius,
                    particleMoveDelayMin, particleMoveDelayMax, particleSpeedMin, particleSpeedMax,
                    particleAccelMin, particleAccelMax, blastExpandSpeedTransRatio, particleTransLatitudeMin,
                    particleTransLatitudeMax, particleTransLongitudeMin, particleTransLongitudeMax,
                    particleRotateSpeedMin, particleRotateSpeedMax, particleScaleSpeedMin,
                    particleScaleSpeedMax, particleCollisionMarginMin, particleCollisionMarginMax,
                    particleMaxTransLengthByBlast, deleteParticleOnOverMaxTransLengthByBlast,
                    particleGravityMin, particleGravityMax, particleAlphaDecSpeedMin,
                    particleAlphaDecSpeedMax, particleAddColor, particleAddColorRateIncSpeedMin,
                    particleAddColorRateIncSpeedMax, particleMulColor)
};

class SimpleCollapseEffectController : public SimpleCollapseParameters {
public:
    void RestartAutoPlay();
    void PauseAutoPlay() { autoPlay = false; }
    void ResumeAutoPlay() { autoPlay = true; }

protected:
    void FrameUpdate() override { UpdateTime(); }

private:
    void UpdateTime();

    bool autoPlay = true;
    bool reversePlay = false;
    bool useDuration = false;  // the clock ends, or begins anew, after the duration
    float startTime = 0;
    float duration = 10;
    bool enableLoop = false;
    bool ignoreSceneTimeScale = true;
    float timeScale = 1;  // of the clock that does not follow game time

    TEMPLATE_FIELDS(SimpleCollapseEffectController, autoPlay, reversePlay, useDuration, startTime, duration,
                    enableLoop, ignoreSceneTimeScale, timeScale)
    TEMPLATE_OPERATIONS(SimpleCollapseEffectController, RestartAutoPlay, PauseAutoPlay, ResumeAutoPlay)
};

}  // namespace Kd521
