/*
 * Runs the callbacks added for a state when the animator enters or leaves it: the one-shot list
 * first, then the lasting one. A one-shot list is emptied after its run. Lasting callbacks stay
 * until AllEventClear, which also runs when the behaviour is removed.
 */
#include "ui/window/DeleNotify.h"

#include "engine/FieldReader.h"

namespace Kd384varn {

REGISTER_COMPONENT(DeleNotify1)
REGISTER_COMPONENT(DeleNotify2)
REGISTER_COMPONENT(DeleNotify3)
REGISTER_COMPONENT(DeleNotify4)
REGISTER_COMPONENT(DeleNotify5)
REGISTER_COMPONENT(DeleNotify6)

void DeleNotify::EnterTemporaryNotifyCallBack() {
    enterTemporaryDeleNotify_.Run();
    enterTemporaryDeleNotify_.Clear();
}

void DeleNotify::ExitTemporaryNotifyCallBack() {
    exitTemporaryDeleNotify_.Run();
    exitTemporaryDeleNotify_.Clear();
}

void DeleNotify::OnStateEnter(Animator&) {
    EnterTemporaryNotifyCallBack();
    EnterAlwaysNotifyCallBack();
}

void DeleNotify::OnStateExit(Animator&) {
    ExitTemporaryNotifyCallBack();
    ExitAlwaysNotifyCallBack();
}

void DeleNotify::AllEventClear() {
    enterTemporaryDeleNotify_.Clear();
    enterAlwaysDeleNotify_.Clear();
    exitTemporaryDeleNotify_.Clear();
    exitAlwaysDeleNotify_.Clear();
}

}  // namespace Kd384varn
