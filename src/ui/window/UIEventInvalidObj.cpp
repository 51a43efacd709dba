/*
 * Fades a plain black texture from one alpha to another, counting frames for the length and
 * elapsed time for the blend.
 */
#include "ui/window/UIEventInvalidObj.h"

#include "core/Step.h"

namespace Kd384 {

void UIEventInvalidObj::OnCreate() {
    if (fadeUITexture_) return;
    fadeUITexture_ = object().AddComponent<TextureWidget>();
    fadeUITexture_->SetPlain(true);
    SetUITexture(SIZE, BLACK.WithAlpha(ALPHA_MIN));
    eventBlocker_ = object().AddComponent<BoxCollider>();
    eventBlocker_->SetEnabled(false);
}

void UIEventInvalidObj::SetFade(float startAlpha, float endAlpha, std::int32_t frames) {
    startAlpha_ = startAlpha;
    endAlpha_ = endAlpha;
    frameCount_ = frames;
    nowRate_ = 0;
    addRate_ = 1.F / static_cast<float>(frames);
}

void UIEventInvalidObj::SetUITexture(Vec2 size, const Color& color) {
    fadeUITexture_->SetSize(size);
    fadeUITexture_->SetColor(color);
}

void UIEventInvalidObj::FrameUpdate() {
    constexpr float SECONDS_OF_A_STEP = 0.0166F;
    if (frameCount_ < 0) return;
    if (frameCount_ > 0 && startAlpha_ != endAlpha_) {
        // Progress follows time, the end follows the count. With 10 frames, a step of 0.0166
        // seconds adds 0.1, but one of 0.0332 adds 0.2, so the end alpha is reached after 5 frames
        // and held for the rest.
        nowRate_ = std::min(nowRate_ + addRate_ * FrameDeltaTime() / SECONDS_OF_A_STEP, 1.F);
        fadeUITexture_->SetAlpha(std::max(startAlpha_ * (1 - nowRate_) + endAlpha_ * nowRate_, ALPHA_MIN));
        --frameCount_;
    } else {
        fadeUITexture_->SetAlpha(std::max(endAlpha_, ALPHA_MIN));
        // Reset before the callbacks run, so that one of them can start a new fade with SetFade.
        frameCount_ = -1;
        onFadeFinished.Run();
    }
}

}  // namespace Kd384
