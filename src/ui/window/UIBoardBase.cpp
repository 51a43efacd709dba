/*
 * Drives a window through INIT, OPEN, STAY and CLOSE, one step for each FrameUpdate, and tells its
 * progress through a reactive state and callback lists. OnStart sets INIT and runs that step at
 * once. Each base operation sets the step that follows, so a subclass moves on by calling it.
 * Close only asks for the CLOSE step, and the steps before it take care not to overwrite that
 * request. An error in a step other than STAY ends in GiveUp.
 */
#include "ui/window/UIBoardBase.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Panel.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/Button.h"

namespace Kd384 {

REGISTER_COMPONENT(UIBoardBase)

void UIBoardBase::OnStart() {
    // Close may have been called before the start. Then the window skips its sound and set-up and
    // goes straight to UpdateClose.
    if (!step_.IsStep(STEP::CLOSE)) {
        SECall();
        step_.set_step(STEP::INIT);
    }
    isStarted_ = true;
    FrameUpdate();
}

void UIBoardBase::FrameUpdate() {
    const STEP step = step_.step();
    // Still NOP and not started means that OnStart did not get to its end.
    if (!isStarted_ && step == STEP::NOP) return GiveUp(step);  // the log tells already why it did not start
    try {
        RunStep(step);
    } catch (const std::exception& error) {
        if (step == STEP::STAY) throw;  // the player can close it
        LogError(fmt::format("{} cannot {}: {}", object().name(), step == STEP::CLOSE ? "close" : "be set up",
                             error.what()));
        GiveUp(step);
    }
}

void UIBoardBase::RunStep(STEP step) {
    switch (step) {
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

// Works in two stages. A failure before closing only asks for CLOSE, so the next frame still tries
// an orderly UpdateClose. If that throws too, the object is destroyed here and the state and
// callbacks are completed by hand.
void UIBoardBase::GiveUp(STEP step) {
    // Otherwise the NOP that follows closing would look to FrameUpdate like a failed start.
    isStarted_ = true;
    if (step != STEP::CLOSE) return step_.set_step(STEP::CLOSE);
    step_.set_step(STEP::NOP);
    // UpdateClose sets Closed before it runs onClose, so an error from one of those callbacks ends
    // here and they are not run a second time.
    if (windowStateReactiveProperty == WindowState::Closed) return;  // the window is leaving already
    isDestroy_ = true;
    isOpened_ = false;
    object().Destroy();  // the board manager gives back what it held
    windowStateReactiveProperty = WindowState::Closed;
    onClose.Run();
}

void UIBoardBase::UpdateInit() {
    isInit_ = true;
    if (!step_.IsStep(STEP::CLOSE)) step_.set_step(STEP::OPEN);
}

void UIBoardBase::UpdateOpen() {
    isOpened_ = true;
    // Set before onOpen runs, so that a callback that calls Close has the last word.
    if (!step_.IsStep(STEP::CLOSE)) step_.set_step(STEP::STAY);
    windowStateReactiveProperty = WindowState::Open;
    onOpen.Run();
}

void UIBoardBase::UpdateClose() {
    isDestroy_ = true;
    isOpened_ = false;
    // NOP keeps the next frames from closing again.
    step_.set_step(STEP::NOP);
    if (Work::slot() && Work::slot()->HasSlotHandler()) {
        Work::slot()->CheckChip();
        Work::slot()->UpdateSlotButton();
    }
    windowStateReactiveProperty = WindowState::Closed;
    onClose.Run();
}

bool UIBoardBase::HasOutParameter(const Ref<Animator>& animator) {
    return animator && animator->HasParameter("out") && !animator->GetComponent<Button>();
}

// The picture stands between the mask and whatever opens next.
void UIBoardBase::LeavePicture() {
    const auto animator = GetAnimator(&object());
    const auto window = GetComponent<Panel>();
    // Without a Panel on the window there is no layer or order to take over, so no picture is
    // left.
    if (!HasOutParameter(animator) || !window) return;
    SceneObject& picture = animator->object();
    const auto panel = picture.GetOrAddComponent<Panel>();
    panel->SetSortingLayer(window->sortingLayer());
    // One below the window: with an order of 10 the picture gets 9. The depth is lowered in the
    // same way.
    panel->SetSortingOrder(window->sortingOrder() - 1);
    panel->SetDepth(window->depth() - 1);
    picture.SetTag(object().tag());  // by which the animation finds what it destroys at its end
    picture.SetClock(object().clock());
    // Moved up beside the window, so that it does not go when the window is destroyed.
    picture.SetParent(object().parent());
    EnableWithSetBool(animator, "out", true);
}

void UIBoardBase::Close() {
    if (isDestroy_) return;  // by now another window may be open under its name
    InvalidButton();
    step_.set_step(STEP::CLOSE);
}

void UIBoardBase::InvalidButton() {
    for (const auto& button : object().GetComponentsInChildren<Button>(true)) {
        button->Disable(true);
        if (const auto collider = button->GetComponent<BoxCollider>()) collider->SetEnabled(false);
    }
}

Task<void> UIBoardBase::WaitUntilClosed() {
    const auto isClosed = [](WindowState state) { return state == WindowState::Closed; };
    // A window that has closed already ends the wait at once, without waiting for a further
    // change.
    if (isClosed(windowStateReactiveProperty)) co_return;
    co_await FirstOf(windowStateReactiveProperty.stream().Where(isClosed));
}

void UIBoardBase::SECall() {
    switch (seType) {
        case SE_TYPE::DEFAULT:
            SoundManager::Play(SEName::WindowOpen);
            return;
        case SE_TYPE::CAUTION:
            SoundManager::Play(SEName::Caution01);
            return;
        case SE_TYPE::SPECIAL:
            SoundManager::Play(SEName::Collect01);
            return;
        default:
            return;
    }
}

void UIBoardBase::OnRemove() {
    // Wakes those in WaitUntilClosed. onClose is not run here, so a window destroyed without
    // closing runs onDestroy alone.
    windowStateReactiveProperty = WindowState::Closed;
    onDestroy.Run();
    for (auto* const list : {&onOpen, &onClose, &onDestroy}) list->Clear();
}

}  // namespace Kd384
