// The base of everything that is known of the player for the length of one login, see data/Work.h.
#pragma once

#include "core/Names.h"
#include "engine/Object.h"

namespace PjSystem {

class WorkBase : public Object {
public:
    virtual void Init() {}                      // back to the empty state
    virtual void Destroy() {}                   // lets go of what it holds
    virtual bool InitByData() { return true; }  // false while it waits for master data
};

}  // namespace PjSystem
