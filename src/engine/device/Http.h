// Exchanges with web servers. Every answer comes from Poll, never inside the call that asked.
#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Clock.h"

namespace engine {

struct HttpRequest {
    std::string url = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::optional<std::string> body = {};  // is posted; a request without one is a GET
    double timeLimit = 0;                  // in seconds of the clock's unscaled time, 0 for none
    std::size_t sizeLimit = 64'000'000;    // of the answer's body, in bytes
};

enum class HttpResult : std::int32_t {
    Success,
    ConnectionError,  // no whole answer came, or not in time
    ProtocolError,    // the server answered with a status of 400 or above
    DataError,        // the answer was too long, or could not be read
};

struct HttpAnswer {
    HttpResult result = HttpResult::Success;
    std::string error = {};   // empty exactly on success
    std::int32_t status = 0;  // 0 when no whole answer came
    std::string body = {};
    bool isTimeUp = false;  // nothing came within the time limit: another try would take as long
};

class Http {
public:
    using Answered = std::function<void(HttpAnswer)>;

    explicit Http(const Clock& clock) : clock_(clock) {}
    virtual ~Http() = default;

    // Starts an exchange and gives its number.
    std::int64_t Send(const HttpRequest& request, Answered answered);
    // Ends an exchange unanswered.
    void Abort(std::int64_t exchange);
    // Once a frame: hands out what has arrived, in the order in which it was asked for.
    void Poll();

    std::size_t openCount() const { return exchanges_.size(); }
    // For frames that do not wait for the machine's clock: stands still until every open exchange has its
    // answer, or has held its callers up for `patience` in all, over any number of calls.
    virtual void WaitForAnswers(std::chrono::milliseconds patience) {}
    // For those that do: uses the pause before the next frame, so that an answer need not wait for several.
    virtual void TransferUntil(std::chrono::steady_clock::time_point end) {}

protected:
    virtual void Start(std::int64_t exchange, const HttpRequest& request) = 0;
    virtual void Stop(std::int64_t exchange) {}
    virtual void Transfer() {}

    void Finish(std::int64_t exchange, HttpAnswer answer);

private:
    struct Exchange {
        Answered answered;
        double deadline;
        std::optional<HttpAnswer> answer;
    };

    const Clock& clock_;
    std::map<std::int64_t, Exchange> exchanges_;
    std::int64_t last_ = 0;
};

// Answers by a function in place of a server.
class ScriptedHttp : public Http {
public:
    // An exchange for which the function gives no answer stays open, as with a server that keeps silent.
    using Script = std::function<std::optional<HttpAnswer>(const HttpRequest&)>;

    ScriptedHttp(const Clock& clock, Script script) : Http(clock), script_(std::move(script)) {}

    const std::vector<HttpRequest>& requests() const { return requests_; }

protected:
    void Start(std::int64_t exchange, const HttpRequest& request) override;

private:
    Script script_;
    std::vector<HttpRequest> requests_;
};

// The body of a posted form. A form with a file in it is sent in parts, any other as one line of text.
class HttpForm {
public:
    void AddText(std::string name, std::string value);
    void AddFile(std::string name, std::string bytes, std::string fileName, std::string mimeType);

    bool empty() const { return fields_.empty(); }
    std::string contentType() const;
    std::string body() const;

private:
    struct Field {
        std::string name;
        std::string value;
        std::string fileName;
        std::string mimeType;
    };

    std::vector<Field> fields_;
    std::string boundary_;  // empty while no file is in the form
};

// Writes every byte but ASCII letters, digits and "-_.~" as %XX.
std::string UrlEscape(std::string_view text);

}  // namespace engine
