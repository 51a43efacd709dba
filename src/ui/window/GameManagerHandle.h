// What the controller of a slot scene adds to its own object: its board and its control component.
#pragma once

#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "data/slot/GameSlotDefine.h"
#include "ui/window/BoardBase.h"

namespace Kd384varn {

class ControlGame2D : public SingletonSceneObject<ControlGame2D> {
public:
    virtual void UIInit() {}
    bool isInitFinish() const { return isInitFinish_; }

protected:
    bool isInitFinish_ = false;
};

class Control2DFafnir01 : public ControlGame2D {
public:
    // Not called by the game so far. Brings the buttons of the scene into the input layer, until the player
    // has once played the first machine.
    void UIInit() override;
};

class GameSlotManager : public SingletonSceneObject<GameSlotManager> {
public:
    using SLOT_STATE = GameSlotDefine::SLOT_STATE;

    SLOT_STATE slotState() const { return slotState_; }
    void set_slotState(SLOT_STATE state) { slotState_ = state; }

private:
    SLOT_STATE slotState_ = SLOT_STATE::NORMAL;
};

class GameManagerHandle {
public:
    explicit GameManagerHandle(const ObjectRef& master) : masterIns_(master) {}

    // Add a T once; later calls give what was added, if it is a T. None once the master has gone.
    template <class T>
    Ref<T> AddControl() {
        return Add<T>(control_);
    }
    template <class T>
    Ref<T> AddBoard() {
        return Add<T>(board_);
    }

private:
    template <class T, class Kind>
    Ref<T> Add(Ref<Kind>& kept) const {
        if (!masterIns_) return nullptr;
        if (!kept) kept = masterIns_->GetOrAddComponent<T>();
        return Cast<T>(kept);
    }

    ObjectRef masterIns_;
    Ref<ControlGame2D> control_;
    Ref<BoardGame> board_;
};

}  // namespace Kd384varn
