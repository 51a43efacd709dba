// A window that lives in a board: it opens with a sound, stays, and tells when it has closed.
//
// Each frame runs the operation of its step: UpdateInit, UpdateOpen, then UpdateStay until `Close`, and
// UpdateClose once. A window that has to wait, say for an answer of the server, does not call the base
// operation before it is there.
//
// A window that fails while it starts, opens or closes is reported once and goes, or the screen would stay
// dark behind it.
#pragma once

#include "engine/Callback.h"
#include "engine/Reactive.h"
#include "engine/Task.h"
#include "engine/motion/Animator.h"
#include "ui/window/UIBase.h"

namespace Kd384 {

class UIBoardBase : public UIBase {
public:
    // The sound with which it opens.
    MEMBER_ENUM(SE_TYPE, NONE, DEFAULT, CAUTION, SPECIAL)
    MEMBER_ENUM(WindowState, None, Open, Closed)

    // Closes the window with its next `FrameUpdate`. From now on nothing in it can be pressed.
    virtual void Close();
    void InvalidButton();

    // Ends also when the window has been destroyed without having closed.
    Task<void> WaitUntilClosed();
    Reactive<WindowState>& windowState() { return windowStateReactiveProperty; }

    CallbackList<> onOpen;
    CallbackList<> onClose;
    CallbackList<> onDestroy;

    void SetSEType(SE_TYPE type) { seType = type; }  // before its first frame

protected:
    void OnStart() override;
    void FrameUpdate() override;
    void OnRemove() override;

    virtual void UpdateInit();
    virtual void UpdateOpen();
    virtual void UpdateStay() {}
    virtual void UpdateClose();
    virtual void SECall();

    // Whether the window leaves by this animator. The "out" of a button takes away nothing but the button.
    static bool HasOutParameter(const Ref<Animator>& animator);
    // Lets what is seen of a window shrink away although the window itself is destroyed at once.
    void LeavePicture();

    SE_TYPE seType = SE_TYPE::DEFAULT;

private:
    void RunStep(STEP step);
    void GiveUp(STEP step);

    bool isStarted_ = false;
    Reactive<WindowState> windowStateReactiveProperty{WindowState::None};

    TEMPLATE_FIELDS(UIBoardBase, seType)
    TEMPLATE_OPERATIONS(UIBoardBase, Close)
};

}  // namespace Kd384
