/*
 * Runs HTTP exchanges through one libcurl multi handle. Start sets up a Line for each exchange and
 * Begin hands it to the handle. Transfer moves what is ready, passes finished answers to Finish
 * and lets waiting lines begin. Bytes move only while Transfer runs, so it has to be called again
 * and again, directly or through the two waiting methods.
 */
#include "engine/device/CurlHttp.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <strings.h>
#include <sys/socket.h>

#include "engine/Log.h"

namespace engine {
namespace {

bool IsThisMachine(const sockaddr& address) {
    if (address.sa_family == AF_INET) {
        return ntohl(reinterpret_cast<const sockaddr_in&>(address).sin_addr.s_addr) >> 24 == 127;
    }
    return address.sa_family == AF_INET6 &&
           IN6_IS_ADDR_LOOPBACK(&reinterpret_cast<const sockaddr_in6&>(address).sin6_addr);
}

bool IsEncrypted(const char* url) {
    return strncasecmp(url, "https:", 6) == 0;
}

}  // namespace

// libcurl holds the address of a line for its callbacks, so a line must not move or be copied
// while its handle lives.
struct CurlHttp::Line {
    std::int64_t exchange;
    CURLM* multi;
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    std::string sent;
    std::string body;
    std::size_t sizeLimit = 0;
    std::string refusal;  // why this side ended it, when it did
    bool isOnWire = false;
    // Time spent on it in WaitForAnswers, summed over all calls.
    std::chrono::steady_clock::duration waited{};

    Line(std::int64_t exchange, CURLM* multi) : exchange(exchange), multi(multi) {}
    ~Line() {
        // The order matters: the handle leaves `multi` before it is freed, and the headers go last
        // because libcurl uses the list without copying it.
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;

    // False for a header that would become several.
    bool AddHeader(const std::string& text) {
        // The length is given because the zero byte would otherwise end the set. In a header, a
        // zero byte would cut the text short.
        if (text.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos) return false;
        headers = curl_slist_append(headers, text.c_str());
        return true;
    }

    // To be called once, as it moves the body out. CURLE_OK only means that the transfer ended, so
    // a 404 arrives here as a ProtocolError that keeps its status and body.
    HttpAnswer Answer(CURLcode code) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        if (code == CURLE_OK && status < 400) {
            return {HttpResult::Success, {}, static_cast<std::int32_t>(status), std::move(body)};
        }
        if (code == CURLE_OK) {
            return {HttpResult::ProtocolError, fmt::format("the server answered with status {}", status),
                    static_cast<std::int32_t>(status), std::move(body)};
        }
        // Receive causes the write error by refusing data, so an answer that is too long is a
        // DataError. A connection refused by Connect is a ConnectionError. Either way `refusal`
        // says more than libcurl's own words.
        const bool unreadable = code == CURLE_WRITE_ERROR || code == CURLE_BAD_CONTENT_ENCODING;
        return {unreadable ? HttpResult::DataError : HttpResult::ConnectionError,
                refusal.empty() ? curl_easy_strerror(code) : refusal,
                0,
                {}};
    }

    static std::size_t Receive(const char* data, std::size_t, std::size_t size, void* self) {
        auto& line = *static_cast<Line*>(self);
        // The body never exceeds the limit, so the subtraction cannot wrap, as a sum could. With a
        // limit of 10 and 8 bytes received, 2 more fit and 3 end the transfer.
        if (size > line.sizeLimit - line.body.size()) {
            line.refusal = fmt::format("the answer is longer than {} bytes", line.sizeLimit);
            return 0;
        }
        line.body.append(data, size);
        return size;
    }

    // Asked before every connection, those of redirects included, when the name has become an address.
    static curl_socket_t Connect(void* self, curlsocktype, curl_sockaddr* address) {
        auto& line = *static_cast<Line*>(self);
        const char* url = "";
        // The effective URL is that of the current hop, so a redirect from https to http is
        // noticed. The check takes the resolved address, whatever the name in the URL is.
        curl_easy_getinfo(line.easy, CURLINFO_EFFECTIVE_URL, &url);
        if (!IsEncrypted(url) && !IsThisMachine(address->addr)) {
            line.refusal = "plain HTTP is spoken with this machine only";
            return CURL_SOCKET_BAD;
        }
        return socket(address->family, address->socktype | SOCK_CLOEXEC, address->protocol);
    }
};

CurlHttp::CurlHttp(const Clock& clock, bool isOneByOne) : Http(clock), isOneByOne_(isOneByOne) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
}

CurlHttp::~CurlHttp() {
    // Lines go first, since each takes its handle out of `multi_`. Exchanges still under way get
    // no answer from here.
    lines_.clear();
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
}

void CurlHttp::Start(std::int64_t exchange, const HttpRequest& request) {
    auto line = std::make_unique<Line>(exchange, multi_);
    CURL* easy = line->easy;
    line->sizeLimit = request.sizeLimit;

    line->AddHeader("Expect:");  // none, so that a posted body follows at once
    for (const auto& [name, value] : request.headers) {
        // libcurl sends a header with an empty value only when it is written "Name;". "Name:"
        // would remove it, as is done with Expect above.
        if (!line->AddHeader(fmt::format("{}{}{}", name, value.empty() ? ";" : ": ", value))) {
            return Finish(exchange, {HttpResult::DataError, "no such header can be sent: " + name, 0, {}});
        }
    }

    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    // libcurl may know other schemes, such as file, which neither a request nor a redirect can
    // reach this way.
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, line->headers);
    if (request.body) {
        // libcurl keeps only a pointer to the posted data, so the line owns a copy. With the size
        // given, the body may contain zero bytes. A request without a body stays a GET.
        line->sent = *request.body;
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(line->sent.size()));
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, line->sent.data());
    }
    // An empty name turns off proxies, even those set in the environment. Connect would otherwise
    // judge the address of the proxy instead of the server's.
    if (!IsEncrypted(request.url.c_str())) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    curl_easy_setopt(easy, CURLOPT_OPENSOCKETFUNCTION, &Line::Connect);
    curl_easy_setopt(easy, CURLOPT_OPENSOCKETDATA, line.get());
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Line::Receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, line.get());
    // Leads Transfer from a finished handle back to its line.
    curl_easy_setopt(easy, CURLOPT_PRIVATE, line.get());
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // an abort does not wait for a name server
    lines_.emplace(exchange, std::move(line));
    Begin();
}

// The library could limit the connections itself, but now and then forgets who waits for one.
void CurlHttp::Begin() {
    for (const auto& [_, line] : lines_) {
        if (!std::exchange(line->isOnWire, true)) curl_multi_add_handle(multi_, line->easy);
        if (isOneByOne_) return;
    }
}

void CurlHttp::Stop(std::int64_t exchange) {
    // Destroying the line aborts its transfer, and Finish is not called. The next one may then
    // take its place.
    lines_.erase(exchange);
    Begin();
}

void CurlHttp::Transfer() {
    if (lines_.empty()) return;
    int running = 0;
    curl_multi_perform(multi_, &running);
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Line* line = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &line);
        // The result is read before the erasure, which removes the handle and makes `message`
        // invalid.
        Finish(line->exchange, line->Answer(message->data.result));
        lines_.erase(line->exchange);
    }
    Begin();
}

// Patience belongs to each exchange, across calls: with 50 ms, lines that have waited 50 and 20
// leave 30 to wait. One that has used up its share holds up no later call. Lines waiting for their
// turn are charged too.
void CurlHttp::WaitForAnswers(std::chrono::milliseconds patience) {
    using std::chrono::steady_clock;
    Transfer();
    while (true) {
        steady_clock::duration left{};
        for (const auto& [_, line] : lines_) left = std::max(left, patience - line->waited);
        if (left <= left.zero()) return;

        const auto start = steady_clock::now();
        // Rounded up, as a remainder below a millisecond would become 0 and the loop would spin
        // without sleeping.
        const auto milliseconds = std::chrono::ceil<std::chrono::milliseconds>(left).count();
        curl_multi_poll(multi_, nullptr, 0, static_cast<int>(milliseconds), nullptr);
        Transfer();
        const auto waited = steady_clock::now() - start;
        for (const auto& [_, line] : lines_) line->waited += waited;
    }
}

void CurlHttp::TransferUntil(std::chrono::steady_clock::time_point end) {
    using namespace std::chrono;
    while (!lines_.empty()) {
        // Rounded down so that the poll does not sleep past `end`; with less than a millisecond
        // left it returns, even if lines remain.
        const auto left = floor<milliseconds>(end - steady_clock::now()).count();
        if (left <= 0) return;
        curl_multi_poll(multi_, nullptr, 0, static_cast<int>(left), nullptr);
        Transfer();
    }
}

}  // namespace engine
