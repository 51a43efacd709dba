// Whether the device has a network at all.
#pragma once

#include "engine/device/ServiceDesk.h"

namespace engine {

class Reachability {
public:
    virtual ~Reachability() = default;
    virtual bool isReachable() const = 0;
};

// Any network beyond the machine itself. For a game whose server is elsewhere.
class SystemReachability : public Reachability {
public:
    bool isReachable() const override;
};

// Always there, until a script answers "network" with Off, and again with On.
class LocalReachability : public Reachability {
public:
    explicit LocalReachability(ServiceDesk& desk) {
        desk.Open("network", {}, [this](const std::string& answer) {
            if (answer != "On" && answer != "Off") return false;
            isReachable_ = answer == "On";
            return true;
        });
    }

    bool isReachable() const override { return isReachable_; }

private:
    bool isReachable_ = true;
};

}  // namespace engine
