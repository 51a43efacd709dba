// A dark curtain that keeps touches from what is behind it.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Callback.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/TextureWidget.h"

namespace Kd384 {

class UIEventInvalidObj : public SceneObjectBase, public PointerListener {
public:
    static constexpr Vec2 SIZE{1280, 960};

    void SetFade(float startAlpha, float endAlpha, std::int32_t frames);
    void SetEventInvalid(bool isInvalid) { eventBlocker_->SetEnabled(isInvalid); }
    void SetUITexture(Vec2 size, const Color& color);
    void SetDepth(std::int32_t depth) { fadeUITexture_->SetDepth(depth); }
    void OnClick() override { onClick.Run(); }

    CallbackList<> onFadeFinished;
    CallbackList<> onClick;

protected:
    void OnCreate() override;
    void FrameUpdate() override;

private:
    static constexpr float ALPHA_MIN = 0.005F;  // a widget without any alpha is not touched

    std::int32_t frameCount_ = -1;  // frames left of the fade; -1 when there is none
    float startAlpha_ = 0;
    float endAlpha_ = 0;
    float addRate_ = 0;
    float nowRate_ = 1;
    Ref<TextureWidget> fadeUITexture_;
    Ref<BoxCollider> eventBlocker_;
};

}  // namespace Kd384
