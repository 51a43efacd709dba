/*
 * Tests CurlHttp against servers on this machine, and ScriptedHttp without a network. Transfers
 * get on in WaitForAnswers or TransferUntil and receivers are called in Poll, so the tests call
 * one and then the other. Running serves httplib routes from a thread of its own, while
 * SilentServer takes connections and leaves them unanswered until it is told otherwise. Time
 * limits go by the ManualClock, which stands still unless a test calls BeginFrame.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <httplib.h>

#include <ranges>
#include <thread>

#include "engine/device/CurlHttp.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

// A server on this machine for the life of one test; `Server` is made by the test, with its routes.
template <typename Server>
class Running {
public:
    // The port is bound before the thread starts, so Url is right from the beginning. The
    // constructor returns once the server runs: a stop() that came earlier could miss it, and the
    // join would then wait forever. Routes have to be set before this, as the server's threads
    // read them from here on.
    explicit Running(Server& server) : server_(server), port_(server.bind_to_any_port("127.0.0.1")) {
        server_.set_tcp_nodelay(true);
        server_.set_keep_alive_max_count(1);  // it would wait for kept connections when it stops
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        while (!server_.is_running()) std::this_thread::sleep_for(1ms);
    }
    // stop() makes listen_after_bind return, which lets the join end. The join cannot be left out,
    // since destroying a joinable thread terminates the program.
    ~Running() {
        server_.stop();
        thread_.join();
    }

    std::string Url(std::string_view path, std::string_view scheme = "http") const {
        return fmt::format("{}://127.0.0.1:{}{}", scheme, port_, path);
    }

private:
    Server& server_;
    int port_;
    std::thread thread_;
};

// Takes connections, and says nothing by itself.
class SilentServer {
public:
    // The port is left at zero, so the system picks a free one, and getsockname reads it back. The
    // system completes connections by itself up to the backlog of 128, so clients can connect and
    // send though nobody calls accept. The backlog must stay above the 100 exchanges that one test
    // opens at once.
    SilentServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 128);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        port_ = ntohs(address.sin_port);
    }
    ~SilentServer() { close(socket_); }

    std::string url() const { return fmt::format("http://127.0.0.1:{}/", port_); }

    // Waits for `count` requests and only then answers, each with its path, the last one first.
    void AnswerAll(int count) {
        std::vector<std::pair<int, std::string>> lines;
        // The count is tested first, so accept is not called again once all requests are there. A
        // negative result, as after Stop(), ends the loop early, and those who did connect still
        // get their answers.
        for (int line; std::ssize(lines) < count && (line = accept(socket_, nullptr, nullptr)) >= 0;) {
            char request[1000] = {};
            EXPECT_GT(read(line, request, sizeof(request) - 1), 0);
            // For "GET /42 HTTP/1.1" the next space is at 7, so the path is the 2 characters from
            // 5 on, "42". The buffer is zeroed and read one byte short, so the text has an end.
            const std::string path(request + 5, std::string_view(request).find(' ', 5) - 5);  // after "GET /"
            lines.emplace_back(
                line, fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n\r\n{}", path.size(), path));
        }
        for (const auto& [line, answer] : std::views::reverse(lines)) {
            EXPECT_EQ(write(line, answer.data(), answer.size()), std::ssize(answer));
            close(line);
        }
    }
    // Wakes a thread that is blocked in accept, so that AnswerAll returns even when fewer requests
    // came than it waits for.
    void Stop() { shutdown(socket_, SHUT_RDWR); }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    int port_;
};

// What a form holds under a name, behind the file's name and type. Newer versions of the library keep files
// apart.
std::string FormValue(const auto& request, const char* name) {
    // Both lambda and function take `auto`: only in a template is the branch that is not chosen
    // left uncompiled, and each version of the library lacks one of the two calls. A plain field
    // has no file name or type, so just its content is left.
    const auto describe = [](const auto& file) { return file.filename + file.content_type + file.content; };
    if constexpr (requires { request.get_file_value(name); })
        return describe(request.get_file_value(name));
    else
        return request.form.has_file(name) ? describe(request.form.get_file(name))
                                           : request.form.get_field(name);
}

class HttpTest : public testing::Test {
protected:
    // Does one exchange from start to end. The answer may be there after WaitForAnswers, but the
    // receiver must not have been called before Poll. The receiver writes to a local variable,
    // which works because Poll is called in here as well.
    HttpAnswer Exchange(HttpRequest request) {
        std::optional<HttpAnswer> got;
        http_.Send(std::move(request), [&](HttpAnswer answer) { got = std::move(answer); });
        http_.WaitForAnswers(20s);
        EXPECT_FALSE(got) << "answered outside Poll";
        http_.Poll();
        EXPECT_EQ(http_.openCount(), 0u);
        return got.value_or(HttpAnswer{.error = "never answered"});
    }

    // Declared before `http_`, which is built on it and so must be destroyed first.
    ManualClock clock_{0};
    CurlHttp http_{clock_};
    httplib::Server server_;
};

TEST_F(HttpTest, SendsWhatItIsGiven) {
    server_.Get("/get", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_header_value("X-Reel") + request.get_param_value("a"), "text/plain");
    });
    server_.Post("/line", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_param_value("data") + request.get_param_value("b"), "text/plain");
    });
    server_.Post("/parts", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(FormValue(request, "data") + FormValue(request, "picture"), "");
    });
    server_.Get("/moved", [](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("/get?a=moved");
    });
    server_.Get("/busy", [](const httplib::Request&, httplib::Response& response) {
        response.status = 503;
        response.set_content("come back later", "text/plain");
    });
    const Running running(server_);

    // The header gives "7" and the parameter "1". The redirected request below carries no such
    // header, so its parameter stands alone.
    EXPECT_EQ(Exchange({.url = running.Url("/get?a=1"), .headers = {{"X-Reel", "7"}}}).body, "71");
    EXPECT_EQ(Exchange({.url = running.Url("/moved")}).body, "moved");

    HttpForm form;
    form.AddText("data", "a=b&c+d %/é");
    form.AddText("b", "2");
    // No method is named anywhere: a request with a body arrives at the POST routes, one without
    // at the GET routes. The text has characters that mean something in a form, so it comes back
    // whole only if it was encoded.
    EXPECT_EQ(Exchange({running.Url("/line"), {{"Content-Type", form.contentType()}}, form.body()}).body,
              "a=b&c+d %/é2");
    HttpForm parts;
    parts.AddText("data", "1&");
    // The length is given because the content begins with a zero byte, at which a plain literal
    // would end. The file makes this a form in parts, so contentType() is asked for after
    // everything has been added. The expected text has 2 + 5 + 9 + 3 = 19 bytes.
    parts.AddFile("picture", std::string("\0\r\n", 3), "a.png", "image/png");
    EXPECT_EQ(Exchange({running.Url("/parts"), {{"Content-Type", parts.contentType()}}, parts.body()}).body,
              std::string("1&a.pngimage/png\0\r\n", 19));

    // An error status is reported as a ProtocolError, but status and body are still handed over,
    // unlike after a broken exchange.
    const HttpAnswer busy = Exchange({.url = running.Url("/busy")});
    EXPECT_EQ(busy.result, HttpResult::ProtocolError);
    EXPECT_EQ(busy.status, 503);
    EXPECT_EQ(busy.body, "come back later");
    EXPECT_NE(busy.error, "");
}

TEST_F(HttpTest, EveryFailureIsAnOrdinaryAnswer) {
    server_.Get("/half", [](const httplib::Request&, httplib::Response& response) {
        // Promises 100 bytes, sends 4 and then gives up, so the connection ends in the middle of
        // the body.
        response.set_content_provider(100, "text/plain",
                                      [](std::size_t offset, std::size_t, httplib::DataSink& sink) {
                                          if (offset == 0) sink.write("half", 4);
                                          return offset == 0;
                                      });
    });
    server_.Get("/long", [](const httplib::Request&, httplib::Response& response) {
        // Static, because the provider runs after this handler has returned. It would send 100
        // parts of 1,000,000 bytes, and the client is expected to end that with a DataError.
        static const std::string part(1'000'000, 'x');
        response.set_chunked_content_provider("text/plain", [](std::size_t offset, httplib::DataSink& sink) {
            return offset < 100'000'000 ? sink.write(part.data(), part.size()) : (sink.done(), true);
        });
    });
    server_.Get("/away", [](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("http://192.0.2.1/");
    });
    server_.Get("/file", [](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("file:///etc/passwd");
    });
    server_.Get("/round", [](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("/round");
    });
    const Running running(server_);
    std::string nobody;
    {
        httplib::Server other;
        // The temporary server is stopped at the end of this statement, which leaves an address
        // where nobody listens any more.
        nobody = Running(other).Url("/");
    }

    const struct {
        std::string url;
        HttpResult result;
    } rows[] = {
        {running.Url("/half"), HttpResult::ConnectionError},
        {running.Url("/long"), HttpResult::DataError},
        {running.Url("/away"), HttpResult::ConnectionError},
        {running.Url("/file"), HttpResult::ConnectionError},
        {running.Url("/round"), HttpResult::ConnectionError},
        {nobody, HttpResult::ConnectionError},
        {"http://192.0.2.1/", HttpResult::ConnectionError},
        {"192.0.2.1", HttpResult::ConnectionError},
        {"file:///etc/passwd", HttpResult::ConnectionError},
        {"", HttpResult::ConnectionError},
    };
    for (const auto& row : rows) {
        const HttpAnswer answer = Exchange({.url = row.url});
        EXPECT_EQ(answer.result, row.result) << row.url;
        EXPECT_NE(answer.error, "") << row.url;
        // Also holds for /half, where a status and 4 bytes did arrive: a failed exchange hands
        // over nothing of what it got.
        EXPECT_EQ(answer.status, 0) << row.url;
        EXPECT_EQ(answer.body, "") << row.url;
    }
    // The line break would turn one header into two. The expected DataError shows that the header
    // itself is refused, since /half would have led to a ConnectionError.
    EXPECT_EQ(Exchange({.url = running.Url("/half"), .headers = {{"A", "b\r\nC: d"}}}).result,
              HttpResult::DataError);
    EXPECT_THAT(Exchange({.url = "http://192.0.2.1/"}).error, testing::HasSubstr("with this machine only"));
}

TEST_F(HttpTest, RefusesACertificateThatNobodyVouchesFor) {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    // Valid from now on for an hour and named after the host that is asked for, so that the
    // missing issuer is what remains to object to.
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"),
                               -1, -1, 0);
    // With the subject as its own issuer, the certificate is signed by its own key. Signing comes
    // last, because the signature covers all fields set before.
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    httplib::SSLServer server(certificate, key);
    // The server holds references of its own by now, so these can be given back. `name` belongs to
    // the certificate and is not freed separately.
    X509_free(certificate);
    EVP_PKEY_free(key);
    ASSERT_TRUE(server.is_valid());
    server.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("secret", "");
    });
    const Running running(server);

    const HttpAnswer answer = Exchange({.url = running.Url("/", "https")});
    EXPECT_EQ(answer.result, HttpResult::ConnectionError);
    EXPECT_THAT(answer.error, testing::HasSubstr("certificate"));
}

TEST_F(HttpTest, ManyExchangesRunSideBySideAndAnswerInOrder) {
    constexpr int COUNT = 100;
    SilentServer server;
    // No answer is sent before all 100 requests have arrived, so a client that held some back
    // until others were done would get stuck. The answers then leave in reverse, and yet the
    // receivers must be called in the order of sending.
    std::thread answering([&] { server.AnswerAll(COUNT); });
    std::vector<std::string> got;
    std::vector<std::string> expected;
    for (int i = 0; i < COUNT; ++i) {
        expected.push_back(std::to_string(i));
        http_.Send({.url = server.url() + expected.back()},
                   [&](HttpAnswer answer) { got.push_back(answer.body); });
    }
    http_.WaitForAnswers(20s);
    http_.Poll();
    // Comes before the join: if some requests never arrived, the thread would still be waiting in
    // accept.
    server.Stop();
    answering.join();
    EXPECT_EQ(got, expected);
}

TEST_F(HttpTest, ASilentServerHoldsNobodyUp) {
    const SilentServer silent;
    std::vector<std::string> errors;
    const auto note = [&](HttpAnswer answer) { errors.push_back(answer.error); };
    http_.Send({.url = silent.url(), .timeLimit = 1}, note);
    const std::int64_t aborted = http_.Send({.url = silent.url(), .timeLimit = 1}, note);

    const auto start = std::chrono::steady_clock::now();
    // With the default step of a thirtieth of a second, 29 frames stay just below the time limit
    // of 1, and the frame after the loop reaches it. No time limit may strike before that.
    for (int i = 0; i < 29; ++i) {
        clock_.BeginFrame();
        http_.WaitForAnswers(100ms);
        http_.Poll();
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, 1s);  // 29 waits of 100 ms would take 2.9 s
    EXPECT_EQ(errors.size(), 0u);
    // An aborted exchange is dropped without a word to its receiver, so the time limit brings one
    // error and not two.
    http_.Abort(aborted);
    clock_.BeginFrame();
    http_.Poll();
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_EQ(http_.openCount(), 0u);
}

TEST_F(HttpTest, ThePauseAfterAFrameIsEnoughForAnAnswer) {
    server_.Get("/", [](const httplib::Request&, httplib::Response&) {});
    const Running running(server_);
    bool isAnswered = false;
    http_.Send({.url = running.Url("/")}, [&](HttpAnswer) { isAnswered = true; });
    // A single call has to carry the whole exchange, as there is no WaitForAnswers here to help.
    http_.TransferUntil(std::chrono::steady_clock::now() + 20s);
    http_.Poll();
    EXPECT_TRUE(isAnswered);

    const SilentServer silent;
    http_.Send({.url = silent.url()}, {});
    // With no answer to come, the call has to return about when its time is up. The second on top
    // leaves room for a busy machine.
    const auto end = std::chrono::steady_clock::now() + 50ms;
    http_.TransferUntil(end);
    EXPECT_LT(std::chrono::steady_clock::now(), end + 1s);
}

TEST_F(HttpTest, OneByOneEachWaitsForTheOneBefore) {
    const SilentServer silent;
    std::string came;
    // The pattern is a regular expression in which the dot stands for one character, so this route
    // takes /a, /b and /c.
    server_.Get("/.", [&](const httplib::Request& request, httplib::Response&) { came += request.path; });
    const Running running(server_);
    // The second argument makes this client send one request at a time. The unanswered first one
    // therefore holds back the other three, although their server would answer at once.
    CurlHttp http(clock_, true);
    const std::int64_t first = http.Send({.url = silent.url()}, {});
    for (const char* const path : {"/a", "/b", "/c"}) http.Send({.url = running.Url(path)}, {});
    http.WaitForAnswers(100ms);
    EXPECT_EQ(came, "");
    // Aborting the request in front must let the queue move on, in the order of sending.
    http.Abort(first);
    http.WaitForAnswers(20s);
    http.Poll();
    EXPECT_EQ(came, "/a/b/c");
    EXPECT_EQ(http.openCount(), 0u);
}

TEST(ScriptedHttp, TellsEachReceiverOnceWhateverTheOthersDo) {
    const ManualClock clock(0);
    ScriptedHttp http(
        clock, [](const HttpRequest& request) { return HttpAnswer{.status = 200, .body = request.url}; });
    std::vector<std::string> told;
    std::int64_t third = 0;
    // Does everything that could upset a running Poll: it aborts an exchange that is still to be
    // told, sends a new one and throws. `third` is captured by reference, because it gets its
    // number only after this receiver has been handed over.
    http.Send({.url = "first"}, [&](HttpAnswer answer) {
        told.push_back(answer.body);
        http.Abort(third);
        http.Send({.url = "later"}, [&](HttpAnswer later) { told.push_back(later.body); });
        throw std::runtime_error("a faulty receiver");
    });
    http.Send({.url = "second"}, [&](HttpAnswer answer) { told.push_back(answer.body); });
    third = http.Send({.url = "third"}, [&](HttpAnswer answer) { told.push_back(answer.body); });
    EXPECT_TRUE(told.empty());
    http.Poll();
    // The exception did not keep the second receiver from its answer. The exchange sent from
    // within a receiver waits for the next Poll, so one Poll cannot go on without end.
    EXPECT_THAT(told, testing::ElementsAre("first", "second"));
    http.Poll();
    EXPECT_THAT(told, testing::ElementsAre("first", "second", "later"));
}

}  // namespace
}  // namespace engine
