/*
 * Stamps a text with the current UTC date and time and prints it to the standard error.
 */
#include "server/Report.h"

#include <cstdio>
#include <ctime>

#include <fmt/chrono.h>

namespace server {

void Report(const std::string& text) {
    const std::string time = fmt::format("{:%F %T}", fmt::gmtime(std::time(nullptr)));
    std::fprintf(stderr, "[server] %s UTC: %s\n", time.c_str(), text.c_str());
}

}  // namespace server
