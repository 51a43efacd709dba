// Marks the topmost object of an open window. Buttons below it react only while it is the front-most one.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd384varn {

class BoardChild : public SceneObjectBase {
public:
    void InActiveList();
    bool ActiveCheck() const;
};

}  // namespace Kd384varn
