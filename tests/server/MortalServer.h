// A game server in a process of its own that is killed again and again, at any moment.
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <ctime>

#include "engine/Random.h"
#include "server/GameServer.h"

class MortalServer {
public:
    // The longest life is in milliseconds; the seed says when it dies.
    MortalServer(server::GameOptions options, int kills, int longestLife, int seed = 7)
        : options_(std::move(options)),
          kills_(kills),
          longestLife_(longestLife),
          random_(seed),
          address_(server::GameServer(options_).address()) {}  // on a port that is free for all that follow
    ~MortalServer() {
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

    const std::string& address() const { return address_; }
    bool hasDeathsLeft() const { return starts_ <= kills_; }

    // Starts the next server when the last is dead, and waits until it listens, however long a busy machine
    // takes.
    void Revive() {
        if (process_ != 0 && waitpid(process_, nullptr, WNOHANG) != process_) return;
        const int life = random_.Range(1, longestLife_);
        const bool isMortal = starts_++ < kills_;
        const bool diesInItsStart = isMortal && starts_ % 5 == 0;
        int sign[2];
        if (pipe(sign) != 0) throw std::runtime_error("no pipe to a server");
        process_ = fork();
        if (process_ != 0) {
            close(sign[1]);
            char byte = 0;
            [[maybe_unused]] const auto got = read(sign[0], &byte, 1);  // none when it dies in its start
            close(sign[0]);
            return;
        }

        if (diesInItsStart) DieAfter(life);
        const server::GameServer server(options_, std::stoi(address_.substr(address_.rfind(':') + 1)));
        if (isMortal) DieAfter(life);
        close(sign[1]);
        while (true) pause();
    }

private:
    // Counts the time that the process works, which does not depend on what else the machine does.
    static void DieAfter(int milliseconds) {
        sigevent death{};
        death.sigev_notify = SIGEV_SIGNAL;
        death.sigev_signo = SIGKILL;
        timer_t timer{};
        timer_create(CLOCK_PROCESS_CPUTIME_ID, &death, &timer);
        const itimerspec moment{{}, {milliseconds / 1000, milliseconds % 1000 * 1'000'000}};
        timer_settime(timer, 0, &moment, nullptr);
    }

    server::GameOptions options_;
    int kills_;
    int longestLife_;
    engine::Random random_;
    std::string address_;
    pid_t process_ = 0;
    int starts_ = 0;
};
