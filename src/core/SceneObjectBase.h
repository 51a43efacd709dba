// The base of the game's own components.
#pragma once

#include "core/Names.h"
#include "engine/SceneObject.h"

namespace PjSystem {

class SceneObjectBase : public Component {
public:
    virtual void Reload() {}                           // loads again whatever it has loaded
    virtual bool isComplete() const { return false; }  // whether it has finished loading or setting up
};

}  // namespace PjSystem
