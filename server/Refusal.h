// How the server says no.
#pragma once

#include <cstdint>

#include "server/Record.h"

namespace server {

enum class ErrorCode : std::int32_t {
    Unspecified = 0,
    UserNotFound = 1,
    TerminalNotEqual = 2,
    ConnectionNotEqual = 3,
    HashNotEqual = 4,
    UnknownRequest = 5,
    DataNotFound = 7,
    InvalidRequest = 11,
    OnMaintenance = 12,
};

// What the client is to do about it.
enum class Reaction : std::int32_t { Retry = 1, Remove = 2, Restart = 3, Entrust = 4 };

// Ends an operation: nothing that it did is kept, and the client gets an error record in place of a result.
struct Refusal {
    ErrorCode code;
    Reaction reaction = Reaction::Remove;
    JsonValue maintenance = {};  // the term, for OnMaintenance
    std::string message = {};    // its id; without one the client shows the code
    std::string detail = {};     // for the server's log
};

// For the log: "error 11", and what else is known.
inline std::string ToText(const Refusal& refusal) {
    return fmt::format("error {}{}", static_cast<std::int32_t>(refusal.code), refusal.detail);
}

}  // namespace server
