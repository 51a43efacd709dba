// Failures on demand, to see what the client makes of them.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "server/Refusal.h"

namespace server {

struct Fault {
    enum class Kind {
        Error,   // "error", "error:CODE" or "error:CODE:REACTION": an error record in place of the result
        Status,  // "http500", or any other status: nothing is done, and HTTP says so
        Cut,     // "cut": the connection breaks before anything is done
        Lost,    // "lost": everything is done, but the connection breaks before the answer is through
        Delay,   // "delay:SECONDS": the answer takes that long
        Maintenance,  // "maintenance": the error record of a server that is closed for the next hour
    };

    // Throws an ArgumentError for a text that is none of these.
    static Fault Parse(std::string_view text);

    Kind kind = Kind::Error;
    std::int32_t number = 0;  // the error code, HTTP status or seconds
    Reaction reaction = Reaction::Retry;
};

class Faults {
public:
    // Lets every n-th call of an operation fail, or the next one only when `every` is 0. "ALL" stands for all
    // operations and the assets, "ASSETS" for the assets alone, "BUCKET" for the master-data files. The kind
    // "none" ends it.
    void Set(const std::string& operation, std::string_view kind, std::int32_t every);

    // Counts a call and tells how it is to fail.
    std::optional<Fault> Next(const std::string& operation);

private:
    struct Plan {
        Fault fault;
        std::int32_t every = 0;
        std::int32_t calls = 0;
    };

    std::optional<Fault> Count(const std::string& operation);

    std::map<std::string, Plan> plans_;
};

}  // namespace server
