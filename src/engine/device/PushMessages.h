// Messages that a server sends to this device.
#pragma once

#include <functional>
#include <string>

#include "engine/Random.h"
#include "engine/device/ServiceDesk.h"

namespace engine {

class PushMessages {
public:
    struct Listener {
        std::function<void(const std::string& token)> onToken = {};  // by which servers reach the device
        std::function<void(const std::string& text)> onMessage = {};
    };

    virtual ~PushMessages() = default;
    virtual void Start(Listener listener) = 0;
};

// Whatever a script answers "push" with arrives as a message.
class LocalPushMessages : public PushMessages {
public:
    explicit LocalPushMessages(ServiceDesk& desk) : desk_(desk) {
        desk_.Open("push", {}, [this](const std::string& text) {
            desk_.Later([this, text] { Tell(listener_.onMessage, text); });
            return true;
        });
    }

    void Start(Listener listener) override {
        listener_ = std::move(listener);
        desk_.Later([this] { Tell(listener_.onToken, token_); });
    }

private:
    ServiceDesk& desk_;
    Listener listener_;
    std::string token_ = RandomId();
};

}  // namespace engine
