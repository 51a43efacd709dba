/*
 * Stands between the local services and whoever answers for them: a script, the player or a
 * default. Services open under a name, scripts queue answers, and Ask takes the next one or passes
 * the question to askPlayer. Answers to questions reach their receivers as tasks run by Poll,
 * never inside Ask or Answer.
 */
#include "engine/device/ServiceDesk.h"

#include <algorithm>

#include "engine/Log.h"

namespace engine {

void ServiceDesk::Open(std::string service, std::vector<std::string> words,
                       std::function<bool(const std::string&)> told) {
    services_.insert_or_assign(std::move(service), Service{std::move(words), std::move(told), {}});
}

bool ServiceDesk::Script(const std::string& name, const std::string& answer) {
    const auto found = services_.find(name);
    if (found == services_.end()) return false;
    Service& service = found->second;
    // The service itself may take the answer at once. Otherwise its first word must be a known
    // one, "Done" in "Done Bob", and the whole answer is queued.
    if (service.told && service.told(answer)) return true;
    if (std::ranges::find(service.words, answer.substr(0, answer.find(' '))) == service.words.end())
        return false;
    service.script.push_back(answer);
    return true;
}

std::string ServiceDesk::Next(const std::string& name) {
    Service& service = services_.at(name);
    // The first word is the default, so a service opened without words must not be asked.
    if (service.script.empty()) return service.words.front();
    std::string answer = std::move(service.script.front());
    service.script.pop_front();
    return answer;
}

void ServiceDesk::Ask(const ServiceQuestion& question, Answered answered) {
    if (!askPlayer || !services_.at(question.service).script.empty()) {
        // Next runs now and not in the task, so questions take scripted answers in the order
        // asked.
        Later([answer = Next(question.service), answered = std::move(answered)] { answered(answer); });
        return;
    }
    // Registered first, so that askPlayer may call Answer before it returns.
    asked_.emplace(++last_, std::move(answered));
    askPlayer(last_, question);
}

void ServiceDesk::Answer(std::int64_t number, std::string answer) {
    auto asked = asked_.extract(number);
    if (asked.empty()) return;
    Later([answer = std::move(answer), answered = std::move(asked.mapped())] { answered(answer); });
}

void ServiceDesk::Later(std::function<void()> task) {
    tasks_.push_back(std::move(task));
}

void ServiceDesk::Poll() {
    // The list is emptied before the tasks run. What they add waits for the next Poll, so a task
    // that queues itself again cannot hold up the frame.
    for (const auto& task : std::exchange(tasks_, {})) Guarded("the answer of a service", task);
}

std::string JsonString(std::string_view text) {
    std::string json = "\"";
    for (const char c : text) {
        if (c == '"' || c == '\\') json += '\\';
        json += static_cast<unsigned char>(c) < ' ' ? fmt::format("\\u{:04x}", c) : std::string(1, c);
    }
    return json + '"';
}

}  // namespace engine
