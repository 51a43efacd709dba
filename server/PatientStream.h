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

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* data, std::size_t size) override;
    ssize_t write(const char* data, std::size_t size) override;
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return socket_; }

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
