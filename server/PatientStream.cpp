/*
 * Reads a call from a socket and writes the answer without letting a slow client hold on for ever.
 * Reads go through a buffer that Fill() loads, within one deadline and one byte limit for the
 * call. Writes share a deadline that starts with the first of them and is dropped by the next
 * read. Both wait in Wait().
 */
#include "server/PatientStream.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>

#include <algorithm>
#include <cerrno>

namespace server {
namespace {

void Describe(socket_t socket, int (*name)(int, sockaddr*, socklen_t*), std::string& ip, int& port) {
    sockaddr_in address{};
    socklen_t length = sizeof(address);
    // On failure the caller's ip and port stay as they were.
    if (name(socket, reinterpret_cast<sockaddr*>(&address), &length) != 0) return;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &address.sin_addr, text, sizeof(text));
    ip = text;
    port = ntohs(address.sin_port);
}

}  // namespace

bool PatientStream::Wait(short event, Clock::time_point end) const {
    constexpr std::chrono::milliseconds SLICE{100};  // between two looks at whether the server stops
    while (true) {
        // Rounded up, so that a last 0.4 ms still counts as 1 ms instead of ending the wait early.
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now());
        // A stop ends only waits for input; an answer under way may go on until its deadline.
        if (left.count() <= 0 || (event == POLLIN && isStopped_())) return false;
        pollfd entry{socket_, event, 0};
        // With 250 ms left and a silent socket, the waits last about 100, 100 and 50 ms.
        const int ready = poll(&entry, 1, static_cast<int>(std::min(left, SLICE).count()));
        // Errors and hang-ups also count as ready; the recv() or send() that follows reports them.
        if (ready > 0) return true;
        if (ready < 0 && errno != EINTR) return false;
    }
}

bool PatientStream::is_readable() const {
    return next_ < filled_ || Wait(POLLIN, callEnd_);
}
bool PatientStream::is_writable() const {
    return Wait(POLLOUT, answerEnd_.value_or(Clock::now() + limits_.time));
}

bool PatientStream::Fill() {
    if (received_ >= limits_.bytesOfCall || !Wait(POLLIN, callEnd_)) return false;
    const ssize_t got = recv(socket_, buffer_.data(), buffer_.size(), 0);
    if (got <= 0) return false;
    next_ = 0;
    filled_ = static_cast<std::size_t>(got);
    received_ += filled_;
    return true;
}

ssize_t PatientStream::read(char* data, std::size_t size) {
    answerEnd_.reset();  // what was written so far only asked for the rest of the call
    if (next_ == filled_ && !Fill()) return -1;
    // Hands out only what is buffered: with 10 bytes there, a request for 4 gets 4, and one for 8
    // then gets the other 6 without waiting.
    const std::size_t count = std::min(size, filled_ - next_);
    std::copy_n(buffer_.data() + next_, count, data);
    next_ += count;
    return static_cast<ssize_t>(count);
}

ssize_t PatientStream::write(const char* data, std::size_t size) {
    if (!answerEnd_) answerEnd_ = Clock::now() + limits_.time;
    std::size_t sent = 0;
    while (sent < size) {
        if (!Wait(POLLOUT, *answerEnd_)) return -1;
        // MSG_NOSIGNAL turns a closed connection into an error instead of a signal that would end
        // the process. MSG_DONTWAIT keeps a full socket from blocking past the deadline; the loop
        // then waits again.
        const ssize_t count = send(socket_, data + sent, size - sent, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (count > 0) {
            sent += static_cast<std::size_t>(count);
        } else if (errno != EAGAIN && errno != EINTR) {
            return -1;
        }
    }
    return static_cast<ssize_t>(size);
}

void PatientStream::get_remote_ip_and_port(std::string& ip, int& port) const {
    Describe(socket_, getpeername, ip, port);
}
void PatientStream::get_local_ip_and_port(std::string& ip, int& port) const {
    Describe(socket_, getsockname, ip, port);
}

}  // namespace server
