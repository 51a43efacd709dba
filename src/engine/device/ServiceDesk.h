// Decides what the stand-ins of the phone's services answer. A script can have said so beforehand; else a
// player can be asked in a small window; else the usual thing happens. Answers come from Poll alone.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/Enum.h"

namespace engine {

// What a player is asked. An answer is one of the words, the first of which is the usual one.
struct ServiceQuestion {
    std::string service;
    std::string text;  // empty where the service asks the same each time
    std::vector<std::string> words;
    // A text to edit; the answer is then a word, a space, and the text.
    std::optional<std::string> entry = {};
    std::int32_t limit = 0;  // of its characters, 0 for none
};

class ServiceDesk {
public:
    using Answered = std::function<void(const std::string& answer)>;

    // Set by the window that asks the player: it is told of each question that no script has answered, and
    // `Answer` takes the answer by the question's number. Unless this is set, nobody is asked.
    std::function<void(std::int64_t number, const ServiceQuestion& question)> askPlayer;
    void Answer(std::int64_t number, std::string answer);

    // The next answer of a service. False when it has no such service, or the service knows no such answer.
    bool Script(const std::string& service, const std::string& answer);

    // --- for the stand-ins ---

    // What a service understands. `told` hears of each scripted answer at once and says whether it has dealt
    // with it; all other answers wait for the next question, if their first word is one of the words.
    void Open(std::string service, std::vector<std::string> words,
              std::function<bool(const std::string&)> told = {});
    void Ask(const ServiceQuestion& question, Answered answered);
    // The scripted answer, else the usual one, for what no player is asked about.
    std::string Next(const std::string& service);
    // Does something on the next Poll.
    void Later(std::function<void()> task);

    // Once a frame.
    void Poll();

private:
    struct Service {
        std::vector<std::string> words;
        std::function<bool(const std::string&)> told;
        std::deque<std::string> script;
    };

    std::map<std::string, Service> services_;
    std::vector<std::function<void()>> tasks_;
    std::map<std::int64_t, Answered> asked_;  // players who have not answered yet
    std::int64_t last_ = 0;
};

// The usual word, then the names of an enumeration.
template <NamedEnum E>
std::vector<std::string> WordsOf(std::string usual) {
    std::vector<std::string> words = {std::move(usual)};
    for (const auto& member : EnumMembers<E>()) words.emplace_back(member.name);
    return words;
}

// Calls a callback that may be missing.
template <class... Values>
void Tell(const std::function<void(Values...)>& callback, const std::type_identity_t<Values>&... values) {
    if (callback) callback(values...);
}

// A text as a JSON string, quotes included.
std::string JsonString(std::string_view text);

}  // namespace engine
