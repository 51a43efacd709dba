#include "server/GameServer.h"

#include <httplib.h>

#include <csignal>
#include <cstdio>

#include "engine/Log.h"

namespace server {
namespace {

constexpr const char* THIS_MACHINE = "127.0.0.1";
constexpr std::size_t MOST_CALLS_AT_ONCE = 64;  // the client loads all master-data tables side by side
constexpr std::size_t THREADS = 16;             // which take a fraction of a millisecond each
constexpr std::size_t LARGEST_CALL = 16 << 20;

void Send(httplib::Response& response, const GameService::Reply& reply, const char* type) {
    response.status = reply.status;
    if (reply.is_cut) {
        // Promises a byte and breaks off before it.
        response.set_content_provider(1, type,
                                      [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
    } else {
        response.set_content(reply.body, type);
    }
}

}  // namespace

GameServer::GameServer(GameOptions options, std::int32_t port) : http_(std::make_unique<httplib::Server>()) {
    http_->set_tcp_nodelay(true);
    http_->set_payload_max_length(LARGEST_CALL);
    // Connections that stay open would hold their threads and delay the end.
    http_->set_keep_alive_max_count(1);
    http_->new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    // A second server on the same port must fail, not share the calls with the first.
    socket_t bound = INVALID_SOCKET;
    http_->set_socket_options([&bound](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
        bound = socket;
    });

    const bool is_bound = port == 0 ? (port = http_->bind_to_any_port(THIS_MACHINE)) > 0
                                    : http_->bind_to_port(THIS_MACHINE, port);
    if (!is_bound) throw engine::StateError(fmt::format("port {} is taken", port));
    // The library lets only five wait at the door; the others would come back after a second or more.
    listen(bound, MOST_CALLS_AT_ONCE);
    address_ = fmt::format("http://{}:{}", THIS_MACHINE, port);
    game_ = std::make_unique<GameService>(std::move(options), address_);

    // The body is read by hand, since the library takes no long forms.
    const auto answer_call = [this](const httplib::Request&, httplib::Response& response,
                                    const httplib::ContentReader& read) {
        std::string form;
        const bool is_read = read([&](const char* data, std::size_t length) {
            form.append(data, length);
            return true;
        });
        if (is_read) Send(response, game_->Post(form), "text/plain");
    };
    http_->Post("/game/gameService", answer_call);
    http_->Post("/game/multiGameService", answer_call);
    http_->Get(R"(/json/android/default/(.+)\.json)",
               [this](const httplib::Request& request, httplib::Response& response) {
                   Send(response, game_->Get(request.matches[1]), "application/json");
               });

    http_->Get("/assets/android/default/(.+)",
               [this](const httplib::Request& request, httplib::Response& response) {
                   Send(response, game_->GetAsset(request.matches[1]), "application/octet-stream");
               });

    listener_ = std::thread([this] { http_->listen_after_bind(); });
    while (!http_->is_running()) std::this_thread::yield();
}

GameServer::~GameServer() {
    game_->Stop();
    http_->stop();
    listener_.join();
}

std::int32_t ServeAlone(GameOptions options, std::int32_t port) {
    sigset_t end;
    sigemptyset(&end);
    sigaddset(&end, SIGINT);
    sigaddset(&end, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &end,
                    nullptr);  // in the server's threads too, so that the wait below gets them

    try {
        const GameServer server(std::move(options), port);
        std::printf("The game server listens on %s\n", server.address().c_str());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&end, &signal);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}

}  // namespace server
