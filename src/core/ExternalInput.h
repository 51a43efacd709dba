// The base of KeyInput and MouseInput, which call back when a key is pressed or something on the screen is
// touched. They are made at the login, do nothing until they are made valid, and forget all callbacks with
// each change of scene.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Callback.h"
#include "engine/Enum.h"

namespace Kd521 {

class ExternalInput : public SceneObjectBase {
public:
    // Creates a T below the parent, unless there is one already.
    template <class T>
    static void CreateIns(const ObjectRef& parent) {
        if (!SafeGetComponentInChildren<T>(parent, true))
            SafeCreateSceneObjectAndAddComponent<T>(parent, T::NAME);
    }

    bool isValid() const { return isValid_; }

protected:
    virtual void InputUpdate() = 0;
    virtual void Uninit() {}

    void FrameUpdate() override { InputUpdate(); }
    void OnRemove() override { Uninit(); }

    bool isValid_ = false;
};

// What happens to one key, or to one collider, and who wants to know. Times are seconds of real time.
class InputContent : public SceneObjectBase {
public:
    static constexpr float LONG_PUSH_CHECK_TIME = 1;
    static constexpr float CLICK_CHECK_INV_TIME = 0.2F;  // in which a second click makes a double click

    MEMBER_ENUM(RELEASE_TYPE, SHORT, LONG)

    // Permanent callbacks run first.
    struct Event {
        void Add(Callback<> callback, bool isTemporary);
        void Run();

        CallbackList<> always;
        CallbackList<> temporary;
    };

    Ref<ExternalInput> inputIns;
    Event triggerEvent, releaseEvent, pushEvent, clickEvent, doubleClickEvent, hoverEvent, outEvent;
    RELEASE_TYPE releaseType = RELEASE_TYPE::SHORT;  // LONG once the push events have run

    // Measure the time from the press to the release.
    void KeyTimeCountStart();
    void KeyTimeCountEnd() { pushCount_.Stop(); }
    void DoubleClickCheck();  // called with each press

    void Uninit();

private:
    Routine CountPush();
    Routine AwaitSecondClick();

    RoutineHandle pushCount_;
    RoutineHandle clickWait_;
};

}  // namespace Kd521
