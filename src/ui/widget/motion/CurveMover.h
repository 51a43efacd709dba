// Leads its object along a bent path: from a start towards a control point and on to an end.
//
//     mover_->set_EndPos(counter->worldPosition());
//     mover_->StartMove({this, &Collection::OnArrived});
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace PjSystem {

class CurveMover : public SceneObjectBase {
public:
    // Points of the world. Where one is marked by an object, that object is asked, and moved.
    Vec2 StartPos() const { return Get(startPos_, startPosObj_); }
    Vec2 ControlPos() const { return Get(controlPos_, controlPosObj_); }
    Vec2 EndPos() const { return Get(endPos_, endPosObj_); }
    void set_StartPos(Vec2 place) { Set(startPos_, startPosObj_, place); }
    void set_ControlPos(Vec2 place) { Set(controlPos_, controlPosObj_, place); }
    void set_EndPos(Vec2 place) { Set(endPos_, endPosObj_, place); }

    float duration() const { return duration_; }  // seconds

    // One flight at a time: while it flies, further calls are ignored.
    void StartMove(Callback<> onEnd = {});
    void StopMove() { StopRoutine(moveCor_); }

    // From 0 at the start to 1 at the end.
    Vec2 CalcCurvePos(float t) const { return CurvePos(StartPos(), ControlPos(), EndPos(), t); }
    static Vec2 CurvePos(Vec2 start, Vec2 control, Vec2 end, float t);

protected:
    void OnDeactivate() override { StopMove(); }

private:
    static Vec2 Get(Vec2 place, const Ref<SceneObject>& mark) {
        return mark ? Vec2(mark->worldPosition()) : place;
    }
    static void Set(Vec2& place, const Ref<SceneObject>& mark, Vec2 value) {
        if (mark)
            mark->SetWorldPosition({value, 0});
        else
            place = value;
    }
    Routine Fly(Callback<> onEnd);

    float duration_ = 1;  // seconds
    Vec2 startPos_{0, 0};
    Vec2 controlPos_{0, 0};
    Vec2 endPos_{0, 0};
    Ref<SceneObject> startPosObj_;
    Ref<SceneObject> controlPosObj_;
    Ref<SceneObject> endPosObj_;
    bool useLocal_ = false;  // the points are taken as places below the object's parent
    bool ignoreTimeScale_ = true;
    RoutineHandle moveCor_;

    TEMPLATE_FIELDS(CurveMover, duration_, startPos_, controlPos_, endPos_, startPosObj_, controlPosObj_,
                    endPosObj_, useLocal_, ignoreTimeScale_)
    TEMPLATE_OPERATIONS(CurveMover, StopMove)
};

}  // namespace PjSystem
