/*
 * Builds the web pages for shared posts and for fans from one HTML template, and draws SVG
 * pictures for such posts. Text from a link is escaped for HTML or for a URL before it goes into
 * the page. A picture name is checked letter by letter and then turned into the words drawn on a
 * fixed background.
 */
#include "server/SharePage.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/device/Http.h"

namespace server {
namespace {

// Both kinds of quotes are replaced as well, because the results also land inside attributes. Each
// letter is handled once, so the ampersands that are added here are not escaped again.
std::string Escaped(std::string_view text) {
    std::string html;
    for (const char letter : text) {
        switch (letter) {
            case '&':
                html += "&amp;";
                break;
            case '<':
                html += "&lt;";
                break;
            case '>':
                html += "&gt;";
                break;
            case '"':
                html += "&quot;";
                break;
            case '\'':
                html += "&#39;";
                break;
            default:
                html += letter;
        }
    }
    return html;
}

// Doubled braces come out of fmt as single ones. The second argument goes in as finished markup,
// so callers must escape what they put into it.
constexpr const char* PAGE = R"html(<!doctype html>
<html><head><meta charset="utf-8"><meta property="og:title" content="{0}"><title>{0}</title>
<style>body{{background:#2a1250;color:#fff;font-family:sans-serif;text-align:center;padding:40px}}
a{{display:inline-block;background:#3fae2a;color:#fff;padding:16px 40px;border-radius:16px;text-decoration:none}}p{{white-space:pre-line}}</style>
</head><body><h1>{0}</h1>{1}<p>{2}</p><a href="game://gift?feedID={3}">Play</a></body></html>
)html";

// The one placeholder is filled without escaping, so only fixed words or checked names may go
// there.
constexpr const char* PICTURE =
    R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="600" height="315" viewBox="0 0 600 315">
<defs><linearGradient id="ground" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#7a3cc8"/><stop offset="1" stop-color="#2c0f60"/></linearGradient>
<linearGradient id="gold" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff6c4"/><stop offset="1" stop-color="#ffc23d"/></linearGradient></defs>
<rect width="600" height="315" fill="url(#ground)"/><path d="M300 24L318 74L370 76L329 108L344 158L300 129L256 158L271 108L230 76L282 74Z" fill="url(#gold)"/>
<text x="300" y="250" font-family="sans-serif" font-weight="bold" font-size="72" text-anchor="middle" fill="url(#gold)" stroke="#1e0a3c" stroke-width="3">{}</text></svg>
)svg";

}  // namespace

std::string SharePage(const std::string& address,
                      const std::function<std::string(const char* key)>& parameter) {
    const std::string image = parameter("image");
    // The prefix ties a picture to the folder of shared pictures, and two dots could lead out of
    // it again. For other pictures the page is shown without one.
    const bool isOwn = image.starts_with(address + SHARED_PICTURES) && !image.contains("..");
    const std::string picture = isOwn ? fmt::format(R"(<img src="{}" alt="">)", Escaped(image)) : "";
    return fmt::format(PAGE, Escaped(parameter("title")), picture, Escaped(parameter("description")),
                       engine::UrlEscape(parameter("feedID")));
}

std::string FanPage(const std::string& news) {
    return fmt::format(PAGE, "Quest Slots", "", Escaped(news), "");
}

std::optional<std::string> SharedPicture(const std::string& name) {
    const bool isName = !name.empty() && std::ranges::all_of(name, [](char letter) {
        return ('0' <= letter && letter <= '9') || ('A' <= letter && letter <= 'Z') ||
               ('a' <= letter && letter <= 'z') || letter == '_';
    });
    if (!isName) return std::nullopt;
    constexpr std::string_view RANKING = "ranking_";
    if (name.starts_with(RANKING)) {
        // Skips leading zeros: in "ranking_03" the search starts at 8 and stops at 9, which gives
        // "Place 3". With nothing but zeros it finds npos, and the min keeps substr from throwing.
        const std::size_t place = std::min(name.find_first_not_of('0', RANKING.size()), name.size());
        return fmt::format(PICTURE, "Place " + name.substr(place));
    }
    // Large wins are named by machine, too: "Fafnir01BigWin".
    static constexpr std::pair<std::string_view, const char*> WORDS[] = {
        {"BigWin", "Big Win!"},    {"big_win", "Big Win!"},  {"MegaWin", "Mega Win!"},
        {"mega_win", "Mega Win!"}, {"EpicWin", "Epic Win!"}, {"epic_win", "Epic Win!"},
        {"roulette", "Bonus!"},
    };
    const auto found = std::ranges::find_if(WORDS, [&](const auto& row) { return name.contains(row.first); });
    return fmt::format(PICTURE, found == std::end(WORDS) ? "A new card!" : found->second);
}

}  // namespace server
