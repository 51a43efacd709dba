// What an animator's file hangs on one of its states: a registered type with fields, like a component.
#pragma once

#include "engine/Fields.h"

namespace engine {

class Animator;

// Each animator makes its own copies, on its own object.
class StateBehaviour : public Component {
public:
    virtual void OnStateEnter(Animator& animator) {}
    virtual void OnStateUpdate(Animator& animator) {}  // in each step between the two others
    virtual void OnStateExit(Animator& animator) {}
};

}  // namespace engine
