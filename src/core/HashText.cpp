#include "core/HashText.h"

#include <algorithm>

#include "core/JsonText.h"
#include "core/Numbers.h"

namespace Kd521 {
namespace {

using Kind = JsonValue::Kind;

// Compares by UTF-16 units, as the server does. In UTF-8 only U+E000 to U+FFFF stand elsewhere: behind the
// characters beyond U+FFFF, whose units begin with 0xD8.
bool ComesBefore(const JsonEntries::Entry* a, const JsonEntries::Entry* b) {
    const std::string &left = a->key->text, &right = b->key->text;
    const auto [x, y] = std::ranges::mismatch(left, right);
    if (x == left.end() || y == right.end()) return x == left.end() && y != right.end();
    const auto place = [](char c) {
        const int byte = static_cast<unsigned char>(c);
        return byte == 0xEE || byte == 0xEF ? byte + 0x10 : byte;
    };
    return place(*x) < place(*y);
}

void Append(std::string& text, const JsonValue& value);

void AppendSorted(std::string& text, const JsonEntries& entries) {
    std::vector<const JsonEntries::Entry*> sorted(entries.list.size());
    std::ranges::transform(entries.list, sorted.begin(), [](const auto& entry) { return &entry; });
    std::ranges::sort(sorted, ComesBefore);
    for (const auto* const entry : sorted) {
        text += entry->key->text;
        Append(text, entry->value);
    }
}

void Append(std::string& text, const JsonValue& value) {
    switch (value.kind()) {
        case Kind::None:
            return;
        case Kind::Boolean:
            text += value.boolean() ? "TRUE" : "FALSE";
            return;
        case Kind::Integer:
            text += fmt::format_int(value.integer()).c_str();
            return;
        // As the server reads it in the record's JSON text: it knows no single precision.
        case Kind::Single: {
            double sent = 0;
            ParseReal(ToExactText(value.single()), sent);
            text += ToText(sent);
            return;
        }
        case Kind::Text:
            text += WithWholeCharacters(value.text());  // as it is sent
            return;
        case Kind::List:
            for (const JsonValue& element : value.items()->values) Append(text, element);
            return;
        case Kind::Dictionary:
            AppendSorted(text, *value.entries());
            return;
        default:
            text += value.ToText();
            return;
    }
}

}  // namespace

std::string ToSortedString(const JsonDictionary& record) {
    return ToHashSourceString(ToJsonValue(record));
}

std::string ToHashSourceString(const JsonValue& value) {
    std::string text;
    Append(text, value);
    return text;
}

}  // namespace Kd521
