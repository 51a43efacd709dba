// The server's log for whoever runs it: lines with their time on the standard error. The game's log belongs
// to the client's main thread.
#pragma once

#include <string>

namespace server {

void Report(const std::string& text);

}  // namespace server
