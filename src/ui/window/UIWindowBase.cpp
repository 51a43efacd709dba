/*
 * Runs a window's life as steps, with one handler called per frame: OnStart sets INIT, then follow
 * OPEN and STAY, and Close sets CLOSE. Opening and closing start a group of tweens and wait until
 * TweenOnFinished sets the flag that ends the step. After closing, isDestroy_ marks the window for
 * removal by UIManager.
 */
#include "ui/window/UIWindowBase.h"

#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(UIWindowBase)

void UIWindowBase::Close(UIName::ID id) {
    if (const auto window = Cast<UIWindowBase>(UIManager::GetUI(id))) window->Close();
}

void UIWindowBase::AdjustUIWidgetDepth() {
    if (param()) UIBase::AdjustUIWidgetDepth(param()->depthFix_);
}

void UIWindowBase::FrameUpdate() {
    switch (step_.step()) {
        case STEP::INIT:
            return UpdateInit();
        case STEP::OPEN:
            return UpdateOpen();
        case STEP::STAY:
            return UpdateStay();
        case STEP::CLOSE:
            return UpdateClose();
        default:
            return;
    }
}

void UIWindowBase::PlayTweens(std::int32_t group) {
    uiPlayTW_->onFinish().AddOnce({this, &UIWindowBase::TweenOnFinished});
    uiPlayTW_->Play(group, true, true, true);
    // The handlers start their tweens in sub-step 0 only, so this keeps the next frame from
    // starting them again.
    step_.set_subStep(step_.subStep() + 1);
}

void UIWindowBase::UpdateInit() {
    uiPlayTW_ = object().AddComponent<TweenGroup>();
    step_.set_step(STEP::OPEN);
    isInit_ = true;
}

void UIWindowBase::UpdateOpen() {
    if (!uiPlayTW_) {
        isOpened_ = true;
    } else if (step_.IsSubStep(0)) {
        setActiveUI(true);
        PlayTweens(UI_TWEEN_GROUP_OPEN);
    }
    if (isOpened_) step_.set_step(STEP::STAY);
}

void UIWindowBase::UpdateClose() {
    // When Close comes before UpdateInit has run there is no tween group, and the window closes
    // within this call.
    if (!uiPlayTW_) {
        isClosed_ = true;
    } else if (step_.IsSubStep(0)) {
        // Given up at the start, so that the curtain fades while the closing tweens play.
        if (param() && param()->isUseFade_) UIManager::DestroyUIFade(param());
        PlayTweens(UI_TWEEN_GROUP_CLOSE);
    }
    isOpened_ = false;
    if (!isClosed_) return;
    setActiveUI(false);
    isDestroy_ = true;
    step_.set_step(STEP::NOP);
}

void UIWindowBase::TweenOnFinished() {
    if (step_.IsStep(STEP::OPEN)) {
        isOpened_ = true;
        isClosed_ = false;
    } else if (step_.IsStep(STEP::CLOSE)) {
        isClosed_ = true;
    }
}

void UIWindowBase::OnRemove() {
    if (uiPlayTW_) uiPlayTW_->onFinish().Remove({this, &UIWindowBase::TweenOnFinished});
    UIBase::OnRemove();
}

}  // namespace Kd384
