// The base of everything that is known of the player for the length of one login.
#pragma once

#include "core/Names.h"

namespace PjSystem {

class WorkBase {
public:
    virtual ~WorkBase() = default;

    virtual void Init() {}                         // back to the empty state
    virtual void Destroy() {}                      // lets go of what it holds
    virtual bool InitByData() { return true; }  // false while it waits for master data
};

}  // namespace PjSystem
