/*
 * Runs the callbacks of one key or collider and measures its presses with two routines: one waits
 * for a long push, the other for a second click. Both check that the owning input is still valid
 * before they call back, since it can change while they wait.
 */
#include "core/ExternalInput.h"

namespace Kd521 {

using namespace engine;

void InputContent::Event::Add(Callback<> callback, bool isTemporary) {
    if (isTemporary)
        temporary.AddOnce(std::move(callback));
    else
        always.Add(std::move(callback));
}

void InputContent::Event::Run() {
    always.Run();
    temporary.Run();
}

void InputContent::KeyTimeCountStart() {
    releaseType = RELEASE_TYPE::SHORT;
    pushCount_.Stop();
    pushCount_ = StartRoutine(CountPush());
}

// The time begins with the length of the frame in which the key was pressed.
Routine InputContent::CountPush() {
    const Clock& clock = World::current().clock();
    // With frames of 0.25 s the sum goes 0.25, 0.5, 0.75 and reaches 1 after three waits.
    for (double pushTime = clock.unscaledDeltaTime(); pushTime < LONG_PUSH_CHECK_TIME;
         pushTime += clock.unscaledDeltaTime()) {
        co_await NextFrame();
    }
    if (!inputIns->isValid()) co_return;
    releaseType = RELEASE_TYPE::LONG;
    pushEvent.Run();
}

void InputContent::DoubleClickCheck() {
    // A press while the wait runs is the second click; stopping the wait keeps clickEvent from
    // running too. A single click is thus reported 0.2 s late.
    if (!clickWait_.running()) {
        clickWait_ = StartRoutine(AwaitSecondClick());
        return;
    }
    clickWait_.Stop();
    if (inputIns->isValid()) doubleClickEvent.Run();
}

Routine InputContent::AwaitSecondClick() {
    co_await RealSeconds(CLICK_CHECK_INV_TIME);
    if (inputIns->isValid()) clickEvent.Run();
}

void InputContent::Uninit() {
    StopAllRoutines();
    for (Event* event :
         {&triggerEvent, &releaseEvent, &pushEvent, &clickEvent, &doubleClickEvent, &hoverEvent, &outEvent}) {
        *event = {};
    }
    releaseType = RELEASE_TYPE::SHORT;
}

}  // namespace Kd521
