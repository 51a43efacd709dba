/*
 * Keeps the table of open exchanges with web servers and writes the bodies of posted forms. A
 * subclass moves the data: Send registers an exchange and calls Start, the subclass reports
 * through Finish, and Poll later hands the stored answer to its receiver. ScriptedHttp takes the
 * same path with a function as its server.
 */
#include "engine/device/Http.h"

#include <limits>

#include "engine/Log.h"
#include "engine/Random.h"

namespace engine {

std::int64_t Http::Send(const HttpRequest& request, Answered answered) {
    const std::int64_t exchange = ++last_;
    // The deadline is a moment on the clock: 5 seconds asked for at 10.0 end at the first Poll
    // from 15.0 on.
    const double deadline = request.timeLimit > 0 ? clock_.unscaledTime() + request.timeLimit
                                                  : std::numeric_limits<double>::infinity();
    // The exchange must be in the table before Start, which may call Finish at once, and Finish
    // drops answers to unknown numbers.
    exchanges_.emplace(exchange, Exchange{std::move(answered), deadline, {}});
    Start(exchange, request);
    return exchange;
}

void Http::Abort(std::int64_t exchange) {
    if (exchanges_.erase(exchange) > 0) Stop(exchange);
}

void Http::Finish(std::int64_t exchange, HttpAnswer answer) {
    if (const auto found = exchanges_.find(exchange); found != exchanges_.end()) {
        found->second.answer = std::move(answer);
    }
}

void Http::Poll() {
    Transfer();
    // Receivers may call Send or Abort and so change the table, hence the numbers are gathered
    // first. What a receiver sends waits for the next Poll, even if its answer is already there.
    std::vector<std::int64_t> ended;
    for (auto& [id, exchange] : exchanges_) {
        if (!exchange.answer && clock_.unscaledTime() >= exchange.deadline) {
            Stop(id);
            exchange.answer = {HttpResult::ConnectionError, "no answer within the time limit", 0, {}, true};
        }
        if (exchange.answer) ended.push_back(id);
    }
    for (const std::int64_t id : ended) {
        // Taken out before the call, so that the exchange no longer counts as open while its
        // receiver runs.
        auto exchange = exchanges_.extract(id);
        if (exchange.empty() || !exchange.mapped().answered) continue;  // aborted by an earlier receiver
        Guarded("the receiver of an HTTP answer",
                [&] { exchange.mapped().answered(std::move(*exchange.mapped().answer)); });
    }
}

void ScriptedHttp::Start(std::int64_t exchange, const HttpRequest& request) {
    requests_.push_back(request);
    if (auto answer = script_ ? script_(request) : std::nullopt) Finish(exchange, std::move(*answer));
}

void HttpForm::AddText(std::string name, std::string value) {
    fields_.push_back({std::move(name), std::move(value), {}, {}});
}

void HttpForm::AddFile(std::string name, std::string bytes, std::string fileName, std::string mimeType) {
    // The first file turns the whole form into parts, texts added earlier included, so contentType
    // and body belong together only when both are read after the last file.
    if (boundary_.empty()) boundary_ = RandomId();
    fields_.push_back({std::move(name), std::move(bytes), std::move(fileName), std::move(mimeType)});
}

std::string HttpForm::contentType() const {
    return boundary_.empty() ? "application/x-www-form-urlencoded"
                             : "multipart/form-data; boundary=" + boundary_;
}

std::string HttpForm::body() const {
    std::string body;
    for (const Field& field : fields_) {
        if (boundary_.empty()) {
            // Every field writes at least "=", so an empty body means the first field. The fields
            // a = "1" and b = "x y" give "a=1&b=x%20y".
            body += (body.empty() ? "" : "&") + UrlEscape(field.name) + "=" + UrlEscape(field.value);
            continue;
        }
        body +=
            "--" + boundary_ + "\r\nContent-Disposition: form-data; name=\"" + UrlEscape(field.name) + "\"";
        if (!field.mimeType.empty()) {
            body += "; filename=\"" + UrlEscape(field.fileName) + "\"\r\nContent-Type: " + field.mimeType;
        }
        body += "\r\n\r\n" + field.value + "\r\n";
    }
    return boundary_.empty() ? body : body + "--" + boundary_ + "--\r\n";
}

std::string UrlEscape(std::string_view text) {
    static constexpr char HEX[] = "0123456789ABCDEF";
    std::string escaped;
    escaped.reserve(text.size() + text.size() / 8);
    for (const char c : text) {
        // A plain char may be negative, which neither isalnum nor the index into HEX allows. The
        // two bytes of "é" in UTF-8 become "%C3%A9".
        const auto byte = static_cast<unsigned char>(c);
        if (std::isalnum(byte) || std::string_view("-_.~").contains(c)) {
            escaped += c;
        } else {
            escaped += {'%', HEX[byte >> 4], HEX[byte & 15]};
        }
    }
    return escaped;
}

}  // namespace engine
