// One connection as the HTTP library reads and writes it, but with limits: a call has a largest size,
// whichever way it is sent, and a time for all of it. The answer has such a time, too.
#pragma once

#include <httplib.h>

#include <array>
#include <chrono>
#include <functional>
#include <optional>

namespace server {

class PatientStream : public httplib::Stream {
public:
    struct Limits {
        std::size_t bytesOfCall;
        std::chrono::milliseconds time;  // for the call, and again for the answer
    };

    // A call that is still on its way when the server stops counts as broken off.
    PatientStream(socket_t socket, Limits limits, std::function<bool()> isStopped)
        : socket_(socket), limits_(limits), isStopped_(std::move(isStopped)) {}

    // NOLINTBEGIN(modernize-use-override): versions of the library differ in which of these they have
    bool is_readable() const;
    bool wait_readable() const { return is_readable(); }
    bool is_writable() const;
    bool wait_writable() const { return is_writable(); }
    ssize_t read(char* data, std::size_t size);
    ssize_t write(const char* data, std::size_t size);
    void get_remote_ip_and_port(std::string& ip, int& port) const;
    void get_local_ip_and_port(std::string& ip, int& port) const;
    socket_t socket() const { return socket_; }
    time_t duration() const { return 0; }  // asked for by clients only
    // NOLINTEND(modernize-use-override)

private:
    using Clock = std::chrono::steady_clock;

    bool Wait(short event, Clock::time_point end) const;
    bool Fill();

    socket_t socket_;
    Limits limits_;
    std::function<bool()> isStopped_;
    Clock::time_point callEnd_ = Clock::now() + limits_.time;
    std::optional<Clock::time_point> answerEnd_;
    std::size_t received_ = 0;
    std::array<char, 4096> buffer_{};  // the library reads headers by single bytes
    std::size_t next_ = 0, filled_ = 0;
};

}  // namespace server
