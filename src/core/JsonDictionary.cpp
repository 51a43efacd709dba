#include "core/JsonDictionary.h"

#include "core/Errors.h"
#include "core/JsonText.h"

namespace PjSystem {
namespace {

JsonFailureHook& FailureHook() {
    static thread_local JsonFailureHook hook;
    return hook;
}

}  // namespace

const JsonValue JsonDictionary::NONE;

void SetJsonFailureHook(JsonFailureHook hook) {
    FailureHook() = std::move(hook);
}

void JsonDictionary::ThrowNone(std::string_view wanted) {
    throw NoReferenceError(fmt::format("{} of a record that is none", wanted));
}

void JsonDictionary::Add(const JsonKey& key, JsonValue value) {
    const bool isMember = value.kind() == JsonValue::Kind::Member;
    entries(key.text).Put(key, isMember ? JsonValue(value.member()) : std::move(value));
}

ImpOperator JsonDictionary::SafeGetObjectValue(const JsonKey& key, const JsonValue& otherwise) const {
    const JsonValue* const value = entries(key.text).Find(key);
    return ImpOperator::Cast(value && !value->IsEmptyText() ? *value : otherwise);
}

const JsonValue& JsonDictionary::Convert(const JsonKey& key, const JsonValue& from, Converter convert,
                                         JsonValue otherwise) const {
    const JsonValue source = from;  // held: the hook may touch the record
    JsonValue converted;
    const std::string failure = convert(source, converted);
    if (!failure.empty()) {
        converted = std::move(otherwise);
        if (const auto hook = FailureHook())
            hook(std::string(key.text), failure, *this);
        else
            LogWarning(fmt::format("the field {} of a record: {}", key.text, failure));
    }
    return entries().Put(key, std::move(converted));
}

std::string JsonDictionary::ToJSON() const {
    return WriteJson(JsonValue(&entries()));
}
std::string JsonDictionary::ToYAML() const {
    return WriteYaml(JsonValue(&entries()));
}

void JsonDictionary::MergeJSON(std::string_view text) {
    if (text.empty()) return;
    const auto json = ReadJson(text);
    const JsonValue parsed = json ? *json : ReadYaml(text);
    if (parsed.IsNone()) return;
    if (parsed.kind() != JsonValue::Kind::Dictionary) {
        throw CastError("this text holds no object: " + std::string(text.substr(0, 64)));
    }
    Merge(Of<JsonDictionary>(parsed));
}

void JsonDictionary::Merge(const JsonDictionary& source) {
    if (!source || IsSame(source)) return;
    if (isEmpty()) {
        entries().CopyFrom(source.entries());
        return;
    }
    if (*this == source) return;
    for (const auto& entry : source.entries().list) {
        entries().Put({entry.key->text, entry.hash}, entry.value);
    }
}

void ThrowOutsideList(std::size_t position, std::size_t size) {
    throw ArgumentError(fmt::format("element {} of a list of {}", position, size));
}

}  // namespace PjSystem
