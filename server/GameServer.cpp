#include "server/GameServer.h"

#include <httplib.h>

#include <condition_variable>
#include <csignal>
#include <cstdio>
#include <deque>
#include <mutex>

#include "engine/Log.h"
#include "server/PatientStream.h"
#include "server/SharePage.h"

namespace server {
namespace {

constexpr const char* THIS_MACHINE = "127.0.0.1";
// The client loads all master-data tables side by side. Each call has a thread, so that some slow callers do
// not keep the others waiting.
constexpr std::size_t MOST_CALLS_AT_ONCE = 64;
// The largest honest calls are reports with a diary of the play: some 100 KB.
constexpr std::size_t LARGEST_CALL = 4 << 20;
constexpr PatientStream::Limits LIMITS{LARGEST_CALL, std::chrono::seconds(5)};

// Starts a thread for each call that finds none free. To start all threads at once would take longer than the
// rest of the server's start.
class ThreadsOnDemand : public httplib::TaskQueue {
    // A bool in newer versions of the library, for a queue that takes no more.
    using IsTaken = decltype(std::declval<httplib::TaskQueue&>().enqueue({}));

public:
    IsTaken enqueue(std::function<void()> call) override {
        const std::lock_guard lock(mutex_);
        calls_.push_back(std::move(call));
        if (calls_.size() > free_ && threads_.size() < MOST_CALLS_AT_ONCE) {
            threads_.emplace_back([this] { Serve(); });
        }
        changed_.notify_one();
        return IsTaken(true);
    }
    void shutdown() override {
        {
            const std::lock_guard lock(mutex_);
            isOver_ = true;
        }
        changed_.notify_all();
        for (std::thread& thread : threads_) thread.join();
    }

private:
    void Serve() {
        std::unique_lock lock(mutex_);
        while (true) {
            ++free_;
            changed_.wait(lock, [this] { return isOver_ || !calls_.empty(); });
            --free_;
            if (calls_.empty()) return;
            const std::function<void()> call = std::move(calls_.front());
            calls_.pop_front();
            lock.unlock();
            call();
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> calls_;
    std::vector<std::thread> threads_;
    std::size_t free_ = 0;
    bool isOver_ = false;
};

// Each connection brings one call.
class HttpServer : public httplib::Server {
    bool process_and_close_socket(socket_t socket) override {
        PatientStream stream(socket, LIMITS, [this] { return svr_sock_ == INVALID_SOCKET; });
        const bool isAnswered = Answer(*this, stream);
        shutdown(socket, SHUT_RDWR);
        close(socket);
        return isAnswered;
    }

    // Newer versions of the library want to know both ends, which no handler here asks for.
    static bool Answer(auto& server, PatientStream& stream) {
        bool isClosed = false;
        if constexpr (requires { server.process_request(stream, true, isClosed, nullptr); })
            return server.process_request(stream, true, isClosed, nullptr);
        else
            return server.process_request(stream, "", 0, "", 0, true, isClosed, nullptr);
    }
};

bool IsCall(const httplib::Request& request) {
    return request.method == "POST" &&
           (request.path == "/game/gameService" || request.path == "/game/multiGameService");
}

// Refuses the bodies of anything but calls: the library would read them whole before it looks for a handler.
httplib::Server::HandlerResponse RefuseForeignBodies(const httplib::Request& request,
                                                     httplib::Response& response) {
    using enum httplib::Server::HandlerResponse;
    const bool hasNoBody = request.method == "GET" || request.method == "HEAD";
    if (hasNoBody || (IsCall(request) && !request.is_multipart_form_data())) return Unhandled;
    response.status = IsCall(request) ? 415 : 404;
    return Handled;
}

void Send(httplib::Response& response, const GameService::Reply& reply, const char* type) {
    response.status = reply.status;
    if (reply.isCut) {
        // Promises a byte and breaks off before it.
        response.set_content_provider(1, type,
                                      [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
    } else {
        response.set_content(reply.body, type);
    }
}

}  // namespace

GameServer::GameServer(GameOptions options, std::int32_t port) : http_(std::make_unique<HttpServer>()) {
    http_->set_tcp_nodelay(true);
    http_->set_payload_max_length(LARGEST_CALL);
    http_->set_pre_routing_handler(RefuseForeignBodies);
    http_->new_task_queue = [] { return new ThreadsOnDemand; };
    // A second server on the same port must fail, not share the calls with the first.
    socket_t bound = INVALID_SOCKET;
    http_->set_socket_options([&bound](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
        bound = socket;
    });

    const bool isBound = port == 0 ? (port = http_->bind_to_any_port(THIS_MACHINE)) > 0
                                   : http_->bind_to_port(THIS_MACHINE, port);
    if (!isBound) throw engine::StateError(fmt::format("port {} is taken", port));
    // The library lets only five connections wait until they are accepted; others would try again after a
    // second or more.
    listen(bound, MOST_CALLS_AT_ONCE);
    address_ = fmt::format("http://{}:{}", THIS_MACHINE, port);
    game_ = std::make_unique<GameService>(std::move(options), address_);

    // The body is read by hand, since the library takes no long forms.
    const auto answerCall = [this](const httplib::Request&, httplib::Response& response,
                                   const httplib::ContentReader& read) {
        std::string form;
        const bool isRead = read([&](const char* data, std::size_t length) {
            if (form.size() + length > LARGEST_CALL) return false;  // unpacked, it is too long
            form.append(data, length);
            return true;
        });
        if (isRead) {
            Send(response, game_->Post(form), "text/plain");
        } else {
            response.status = 413;
        }
    };
    http_->Post("/game/gameService", answerCall);
    http_->Post("/game/multiGameService", answerCall);
    http_->Get(R"(/json/android/default/(.+)\.json)",
               [this](const httplib::Request& request, httplib::Response& response) {
                   Send(response, game_->Get(request.matches[1]), "application/json");
               });

    http_->Get("/assets/android/default/(.+)",
               [this](const httplib::Request& request, httplib::Response& response) {
                   Send(response, game_->GetAsset(request.matches[1]), "application/octet-stream");
               });

    http_->Get("/game/gift", [this](const httplib::Request& request, httplib::Response& response) {
        const auto parameter = [&](const char* key) { return request.get_param_value(key); };
        response.set_content(SharePage(address_, parameter), "text/html; charset=utf-8");
    });
    http_->Get("/game/fans", [this](const httplib::Request&, httplib::Response& response) {
        response.set_content(FanPage(game_->News()), "text/html; charset=utf-8");
    });
    http_->Get(std::string(SHARED_PICTURES) + R"((.+)\.png)",
               [](const httplib::Request& request, httplib::Response& response) {
                   const auto picture = SharedPicture(request.matches[1]);
                   if (picture) return response.set_content(*picture, "image/svg+xml");
                   response.status = 404;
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
    // Blocked in the server's threads, too, so that the wait below gets these signals.
    pthread_sigmask(SIG_BLOCK, &end, nullptr);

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
