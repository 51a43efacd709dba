// The sealed form in which a client asks, and in which it is answered.
//
//     "data" = common key( GZip( {"core", "client", "verify"} ) )
//
// "verify" says who asks, and is written with the common key. "core", what is asked, and "client" are written
// with the player's own key once there is one. A hash over both shows that nobody has changed them on the
// way.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "core/ServerSettings.h"
#include "server/Record.h"

namespace server {

// The text over which the hash is formed: the entries by key, without any separators.
std::string CanonicalText(const JsonValue& value);

class Envelope {
public:
    // Thrown when not even "verify" can be read: then there is no key to answer with.
    struct Unreadable : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    Envelope(std::string_view form, const PjSystem::ServerSettings& settings);

    // Who asks: "userID", "connectID", "terminalID", "fbInfo".
    const Fields& verify() const { return verify_; }

    // Reads what is asked; false when it was written with another key, or changed since.
    bool Open(const std::string& key);

    // One call, or the list of calls of a combined request.
    const JsonValue& core() const { return core_; }
    bool isCombined() const { return isCombined_; }

    // An answer that only the asking client can read.
    std::string Seal(const JsonValue& answer) const;

private:
    const PjSystem::ServerSettings& settings_;
    Fields parts_;
    Fields verify_;
    JsonValue core_;
    bool isCombined_ = false;
};

}  // namespace server
