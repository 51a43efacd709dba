// Shows its items one after another, over and over again.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace Kd521 {

class UILoopSwitchViewer : public SceneObjectBase {
public:
    void PlayLoopAnimation();                                       // from the first item on
    void StopLoopAnimation() { cancellationTokenSource.Cancel(); }  // the item that is shown stays
    void InactiveAllLabel();                                        // hides them all

private:
    Task<void> ShowInTurn(Cancellation cancellation);

    RefList<SceneObject> loopItemList;
    float loopInterval = 3;  // seconds of real time for each
    Cancellation cancellationTokenSource;

    TEMPLATE_FIELDS(UILoopSwitchViewer, loopItemList, loopInterval)
    TEMPLATE_OPERATIONS(UILoopSwitchViewer, PlayLoopAnimation, StopLoopAnimation)
};

}  // namespace Kd521
