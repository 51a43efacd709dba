// Tell when an animator enters or leaves a state. They stand in the animator's file:
//
//     released: { clip: { length: 0.2 }, then: rest, behaviours: [ DeleNotify1 ] }
//
// and code finds the first one of a class on the animator, which is why there are six classes:
//
//     const auto notify = animator->Behaviour<DeleNotify1>();
//     if (notify) notify->SetExitTemporaryNotify({this, &Coin::OnLanded});
//
// A one-shot callback that is added while the one-shot callbacks run is dropped with them.
#pragma once

#include "core/Names.h"
#include "engine/Callback.h"
#include "engine/motion/StateBehaviour.h"

namespace Kd384varn {

class DeleNotify : public StateBehaviour {
public:
    // Temporary callbacks run once, and before the others.
    void SetEnterTemporaryNotify(Callback<> notify) { enterTemporaryDeleNotify_.Add(std::move(notify)); }
    void SetEnterAlwaysNotify(Callback<> notify) { enterAlwaysDeleNotify_.Add(std::move(notify)); }
    void SetExitTemporaryNotify(Callback<> notify) { exitTemporaryDeleNotify_.Add(std::move(notify)); }
    void SetExitAlwaysNotify(Callback<> notify) { exitAlwaysDeleNotify_.Add(std::move(notify)); }

    void EnterTemporaryNotifyCallBack();
    void EnterAlwaysNotifyCallBack() { enterAlwaysDeleNotify_.Run(); }
    void ExitTemporaryNotifyCallBack();
    void ExitAlwaysNotifyCallBack() { exitAlwaysDeleNotify_.Run(); }

    void OnStateEnter(Animator&) override;
    void OnStateExit(Animator&) override;

    void AllEventClear();

protected:
    void OnRemove() override { AllEventClear(); }

private:
    CallbackList<> enterTemporaryDeleNotify_;
    CallbackList<> enterAlwaysDeleNotify_;
    CallbackList<> exitTemporaryDeleNotify_;
    CallbackList<> exitAlwaysDeleNotify_;
};

class DeleNotify1 : public DeleNotify {};  // buttons, too, have it on their released state
class DeleNotify2 : public DeleNotify {};
class DeleNotify3 : public DeleNotify {};
class DeleNotify4 : public DeleNotify {};
class DeleNotify5 : public DeleNotify {};
class DeleNotify6 : public DeleNotify {};  // on several states at a time

}  // namespace Kd384varn
