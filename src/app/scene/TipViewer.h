// Shows tips on the fade screen, one every ten seconds: a picture with a line of text.
#pragma once

#include <vector>

#include "core/EnumUtil.h"
#include "core/SingletonSceneObject.h"
#include "core/Step.h"
#include "engine/ui/Canvas.h"

namespace PjSystem {
class TransitionFade;
}

namespace Kd384 {

class TipViewer : public SingletonSceneObject<TipViewer> {
public:
    static constexpr float INTERVAL = 10;  // seconds for each

    MEMBER_ENUM(STATE, WAIT, OPEN, UPDATE, CLOSE)
    MEMBER_ENUM(SUB_STATE, FADE_IN, UPDATE, FADE_OUT)

    void Begin();
    void End();
    static bool isRun() { return instance() && instance()->viewerState_.IsStep(STATE::UPDATE); }

    // Gives a tip another picture, and shows it at once. Nothing happens when there is no such tip.
    void SetTipTexture(std::int32_t index, const std::shared_ptr<const Bitmap>& texture);
    void DisabledLoadingIcon();

protected:
    void FrameUpdate() override;

private:
    struct TipData {
        Ref<Atlas> atlas;  // without one the picture is black
        std::string sprite;
        std::string text;
        Ref<Atlas> given;  // a picture that is shown in place of the sprite

        TEMPLATE_FIELDS(TipData, atlas, sprite, text)
    };

    void ShowTip();
    void ShowNextTip();
    bool AddAlpha(float perSecond);
    bool SetAlpha(float alpha);  // true once it is 0 or 1

    std::vector<TipData> tipDatas_;
    Ref<CanvasImage> tipImage_;
    Ref<CanvasText> tipText_;
    Ref<TransitionFade> fadeSystem_;

    Step<STATE, SUB_STATE> viewerState_;
    std::size_t idx_ = 0;
    float time_ = 0;  // for which the tip has been fully shown

    TEMPLATE_FIELDS(TipViewer, tipDatas_, tipImage_, tipText_, fadeSystem_)
};

}  // namespace Kd384
