// Labels that count down to the end of a timed event, and what is hidden while no stage event runs.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/event/EventTimeLeftTimer.h"
#include "data/event/StageEventParam.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

// The time left, with a label for each digit.
class UIEventTimeLeftTimerHHMMSS : public SceneObjectBase {
protected:
    void OnCreate() override { FrameUpdate(); }
    void FrameUpdate() override;

private:
    Ref<Label> h10, h01, m10, m01, s10, s01;
    EventParamNameType::ID eventID = EventParamNameType::ID::EVT_SPO_ID_ONCE_TIME;

    TEMPLATE_FIELDS(UIEventTimeLeftTimerHHMMSS, h10, h01, m10, m01, s10, s01, eventID)
};

class UIEventTimeLeftTimerOneLineHHMMSS : public SceneObjectBase {
protected:
    void OnCreate() override { FrameUpdate(); }
    void FrameUpdate() override;

private:
    Ref<Label> label;
    EventParamNameType::ID eventID = EventParamNameType::ID::EVT_SPO_ID_ONCE_TIME;

    TEMPLATE_FIELDS(UIEventTimeLeftTimerOneLineHHMMSS, label, eventID)
};

// Hides its objects when no stage event runs, and never shows them again.
class InactiveObjectsIfNoValidEvents : public SceneObjectBase {
protected:
    void OnActivate() override;

private:
    ReferenceEventTermType::ID eventTermType = ReferenceEventTermType::ID::VALID_TERM_ONLY;
    RefList<SceneObject> objects;

    TEMPLATE_FIELDS(InactiveObjectsIfNoValidEvents, eventTermType, objects)
};

}  // namespace Kd521
