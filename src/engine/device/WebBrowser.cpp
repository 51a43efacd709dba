/*
 * Checks an address and starts an external program on it. Open does the checks and reaches the
 * virtual Show just for an address that passes; SystemBrowser::Show spawns the program without
 * waiting for it and keeps its process id for a later call to collect.
 */
#include "engine/device/WebBrowser.h"

#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>

#include "engine/Log.h"

extern char** environ;

namespace engine {

bool WebBrowser::Open(const std::string& url) {
    const bool isWeb =
        strncasecmp(url.c_str(), "http://", 7) == 0 || strncasecmp(url.c_str(), "https://", 8) == 0;
    // The unsigned char matters: as signed values, bytes above 127 would be negative and count as
    // below a space.
    const bool isPlain = std::ranges::none_of(url, [](unsigned char c) { return c <= ' ' || c == 127; });
    if (isWeb && isPlain) return Show(url);
    LogWarning("no address for a browser: " + url);
    return false;
}

bool SystemBrowser::Show(const std::string& url) {
    // WNOHANG gives 0 while the child still runs. Ended ones are reaped here and dropped, or they
    // would stay as zombies.
    std::erase_if(started_, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });

    std::string program = program_;
    std::string address = url;
    char* const arguments[] = {program.data(), address.data(), nullptr};
    // The browser goes on when the terminal is closed in which the game runs, and holds none of the game's
    // files.
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    pid_t process = 0;
    // posix_spawnp returns the error number itself, so errno is not consulted.
    const int error = posix_spawnp(&process, program.c_str(), &files, &attributes, arguments, environ);
    posix_spawn_file_actions_destroy(&files);
    posix_spawnattr_destroy(&attributes);
    if (error != 0) {
        LogWarning(fmt::format("cannot start {}: {}", program, std::strerror(error)));
        return false;
    }
    started_.push_back(process);
    return true;
}

}  // namespace engine
