/*
 * Moves the tips through their states, one step a frame. Begin leads from WAIT to OPEN, which
 * raises the alpha and picks a random tip; UPDATE then fades tips in, holds them and fades them
 * out in turn until End. Begin counts only in WAIT and End only in UPDATE, so a caller has to wait
 * for isRun before it calls End. The picture's own alpha is the sole record of how far a fade has
 * come.
 */
#include "app/scene/TipViewer.h"

#include "app/scene/TransitionFade.h"
#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/art/Atlas.h"

namespace Kd384 {

REGISTER_COMPONENT(TipViewer)

namespace {

// Shares of the picture's alpha a second.
constexpr float OPEN_RATE = 20;
// From 0 to 1 this takes 0.2 seconds; the way back at -20 takes 0.05.
constexpr float FADE_IN_RATE = 5;
constexpr float FADE_OUT_RATE = -20;

}  // namespace

void TipViewer::Begin() {
    if (viewerState_.IsStep(STATE::WAIT)) viewerState_.set_step(STATE::OPEN);
}

void TipViewer::End() {
    if (viewerState_.IsStep(STATE::UPDATE)) viewerState_.set_step(STATE::CLOSE);
}

void TipViewer::DisabledLoadingIcon() {
    fadeSystem_->SetLoadingIconActive(false);
}

void TipViewer::FrameUpdate() {
    switch (viewerState_.step()) {
        case STATE::WAIT:
            return;
        case STATE::OPEN:
            if (!AddAlpha(OPEN_RATE)) return;
            idx_ = static_cast<std::size_t>(
                Game::current().devices().random->Range(0, static_cast<std::int32_t>(tipDatas_.size())));
            ShowTip();
            return viewerState_.set_step(STATE::UPDATE);
        case STATE::UPDATE:
            return ShowNextTip();
        case STATE::CLOSE:
            SetAlpha(0);
            return viewerState_.set_step(STATE::WAIT);
    }
}

void TipViewer::ShowNextTip() {
    if (viewerState_.IsSubStep(SUB_STATE::FADE_IN) && AddAlpha(FADE_IN_RATE)) {
        time_ = 0;
        viewerState_.set_subStep(SUB_STATE::UPDATE);
    }
    if (viewerState_.IsSubStep(SUB_STATE::UPDATE)) {
        time_ += static_cast<float>(World::current().clock().unscaledDeltaTime());
        if (time_ > INTERVAL) viewerState_.set_subStep(SUB_STATE::FADE_OUT);
    }
    if (viewerState_.IsSubStep(SUB_STATE::FADE_OUT) && AddAlpha(FADE_OUT_RATE)) {
        // The list starts over after its last tip: with three tips, index 2 is followed by 0.
        if (++idx_ >= tipDatas_.size()) idx_ = 0;
        ShowTip();
        viewerState_.set_subStep(SUB_STATE::FADE_IN);
    }
}

void TipViewer::ShowTip() {
    if (tipDatas_.empty()) return;
    const TipData& tip = tipDatas_[idx_];
    // The message's id ends with the name of the tip's own sprite. The tip's text serves until messages are
    // loaded.
    tipText_->SetText(MsgManager::SafeGetText("MSG_ID_GAME_LOADING_" + tip.sprite, tip.text));
    if (fadeSystem_) fadeSystem_->Translate();  // all of the screen speaks one language
    // A given picture goes before the tip's atlas. With neither, a white sprite coloured black
    // stands in.
    const Ref<Atlas>& atlas = tip.given ? tip.given : tip.atlas;
    tipImage_->SetAtlas(atlas ? atlas : Atlas::Load("Common"));
    tipImage_->SetSprite(tip.given ? Atlas::IMAGE : atlas ? tip.sprite : "white");
    tipImage_->SetColor(atlas ? WHITE : BLACK);
}

void TipViewer::SetTipTexture(std::int32_t index, const std::shared_ptr<const Bitmap>& texture) {
    if (index < 0 || index >= std::ssize(tipDatas_)) return;
    // The cycle goes on from here: after a new picture for tip 2, tip 3 is next if there is one.
    // time_ is not reset, so the tip gets what is left of the interval.
    idx_ = static_cast<std::size_t>(index);
    tipDatas_[idx_].given = Atlas::FromImage(texture);
    // Kept over ShowTip, which sets the colour, so that a fade under way goes on from where it
    // was.
    const float alpha = tipImage_->alpha();
    ShowTip();
    SetAlpha(alpha);
}

bool TipViewer::AddAlpha(float perSecond) {
    return SetAlpha(tipImage_->alpha() +
                    perSecond * static_cast<float>(World::current().clock().unscaledDeltaTime()));
}

bool TipViewer::SetAlpha(float alpha) {
    // Clamping makes a fade end exactly on its limit: 0.9 plus 0.3 becomes 1 and gives true. One
    // test thus serves both directions.
    alpha = std::clamp(alpha, 0.F, 1.F);
    tipImage_->SetAlpha(alpha);
    tipText_->SetAlpha(alpha);
    return alpha <= 0 || alpha >= 1;
}

}  // namespace Kd384
