/*
 * Turns fault texts into Fault values and decides, call by call, whether an operation is to fail.
 * Set parses a text and files a plan under an operation's name; Next counts the call against that
 * plan and, if it does not strike, against the plan for "ALL". A new plan starts counting from
 * zero.
 */
#include "server/Faults.h"

#include "core/Numbers.h"
#include "engine/Log.h"

namespace server {
namespace {

// The number at the front of a text such as "12:2", which is taken off.
std::int32_t TakeNumber(std::string_view& text, std::int32_t otherwise) {
    if (text.empty()) return otherwise;
    const std::string_view digits = text.substr(0, text.find(':'));
    text.remove_prefix(std::min(text.size(), digits.size() + 1));
    std::int32_t number = 0;
    if (PjSystem::ParseInteger(digits, number) != PjSystem::Parsed::Ok) {
        throw engine::ArgumentError("no number in a fault: " + std::string(digits));
    }
    return number;
}

}  // namespace

Fault Fault::Parse(std::string_view text) {
    const std::string_view name = text.substr(0, text.find(':'));
    std::string_view rest = text.substr(std::min(text.size(), name.size() + 1));
    // "error:12:2" gives code 12 and reaction 2; "error" alone gives code 0 and reaction 1.
    if (name == "error") {
        const std::int32_t code = TakeNumber(rest, 0);
        return {Kind::Error, code, static_cast<Reaction>(TakeNumber(rest, 1))};
    }
    if (name == "cut") return {Kind::Cut};
    if (name == "lost") return {Kind::Lost};
    if (name == "delay") return {Kind::Delay, TakeNumber(rest, 1)};
    if (name == "maintenance") return {Kind::Maintenance};
    if (name.starts_with("http")) {
        std::string_view status = name.substr(4);
        return {Kind::Status, TakeNumber(status, 500)};
    }
    throw engine::ArgumentError("no such fault: " + std::string(text));
}

void Faults::Set(const std::string& operation, std::string_view kind, std::int32_t every) {
    plans_.erase(operation);
    if (kind != "none") plans_[operation] = {Fault::Parse(kind), every};
}

std::optional<Fault> Faults::Next(const std::string& operation) {
    // A call that fails by its own plan is not counted for "ALL".
    if (const auto fault = Count(operation)) return fault;
    return operation == "BUCKET" ? std::nullopt : Count("ALL");
}

std::optional<Fault> Faults::Count(const std::string& operation) {
    const auto plan = plans_.find(operation);
    if (plan == plans_.end()) return std::nullopt;
    // Copied, because a plan for one call is erased before its fault is returned.
    const Fault fault = plan->second.fault;
    if (plan->second.every == 0) {
        plans_.erase(plan);
        return fault;
    }
    // With every at 3, calls 3, 6 and 9 fail.
    return ++plan->second.calls % plan->second.every == 0 ? std::optional(fault) : std::nullopt;
}

}  // namespace server
