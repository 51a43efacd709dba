/*
 * Opens the encrypted form in which a client sends a call, and seals the answer. The constructor
 * decrypts and unpacks the field "data" with the common key and reads its part "verify", which
 * holds the key for the answer and the key index for the other parts. Open then tries a given key
 * on those parts and compares a hash over their canonical text; core_ is set only if it matches.
 * Seal needs only what the constructor has read.
 */
#include "server/Envelope.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "core/CipherManager.h"
#include "core/JsonText.h"
#include "core/ZipUtil.h"
#include "engine/Log.h"
#include "server/Refusal.h"

namespace server {
namespace {

using PjSystem::CipherManager;
using PjSystem::ZipUtil;
using Kind = JsonValue::Kind;

// A parsed call takes thirty times the memory of its text. The largest honest calls are reports of some 100
// KB.
constexpr std::size_t LARGEST_UNPACKED = 2 << 20;

// Keys stand in the order of their UTF-16 code units. Bytes of UTF-8 give the same order, but for characters
// beyond the first 65,536, which come before those from U+E000 on.
bool ComesBefore(std::string_view a, std::string_view b) {
    const auto [left, right] = std::ranges::mismatch(a, b);
    // A text that is the beginning of the other comes first: "ab" before "abc". Equal texts give
    // false, as the sort requires.
    if (left == a.end() || right == b.end()) return left == a.end() && right != b.end();
    const auto first = static_cast<unsigned char>(*left), second = static_cast<unsigned char>(*right);
    // Lead bytes from 0xEE on stand for U+E000 and up, those from 0xF0 on for characters beyond
    // the first 65,536. U+1F600 begins with F0 in UTF-8 but with D83D in UTF-16, so it comes
    // before U+FF01, which begins with EF and is FF01.
    if (first >= 0xEE && second >= 0xEE && (first >= 0xF0) != (second >= 0xF0)) return first >= 0xF0;
    return first < second;
}

// Values follow one another without separators, and sorted keys make the text independent of the
// order of entries: {"b": 1, "a": [true, "x"]} becomes aTRUExb1. A null adds nothing, though its
// key is still written.
void AppendCanonical(std::string& text, const JsonValue& value) {
    switch (value.kind()) {
        case Kind::Boolean:
            text += value.boolean() ? "TRUE" : "FALSE";
            return;
        case Kind::Integer:
            text += std::to_string(value.integer());
            return;
        case Kind::Real:
            // Gives up to 15 significant digits without trailing zeros: 2.0 becomes 2, and 1e20
            // becomes 1E+20.
            text += fmt::format("{:.15G}", value.real());
            return;
        case Kind::Text:
            text += value.text();
            return;
        case Kind::List:
            for (const JsonValue& item : value.items()->values) AppendCanonical(text, item);
            return;
        case Kind::Dictionary: {
            std::vector<const PjSystem::JsonEntries::Entry*> entries;
            for (const auto& entry : value.entries()->list) entries.push_back(&entry);
            std::ranges::sort(entries,
                              [](auto* a, auto* b) { return ComesBefore(a->key->text, b->key->text); });
            for (const auto* const entry : entries) {
                text += entry->key->text;
                AppendCanonical(text, entry->value);
            }
            return;
        }
        default:
            return;
    }
}

// The value of a field of a URL-encoded form.
std::string FormField(std::string_view form, std::string_view name) {
    while (!form.empty()) {
        std::string_view field = form.substr(0, form.find('&'));
        // The last field has no "&" behind it, hence the min.
        form.remove_prefix(std::min(form.size(), field.size() + 1));
        // The "=" must follow the name at once, or "data2=" would pass for "data".
        if (!field.starts_with(name) || field.substr(name.size(), 1) != "=") continue;
        field.remove_prefix(name.size() + 1);

        std::string value;
        for (std::size_t i = 0; i < field.size(); ++i) {
            unsigned char code = 0;
            // Needs two hex digits: "%2B" becomes "+", while "%zz" or a "%2" at the end stays as
            // it is.
            if (field[i] == '%' && i + 2 < field.size() &&
                std::from_chars(&field[i + 1], &field[i + 1] + 2, code, 16).ptr == &field[i + 1] + 2) {
                value += static_cast<char>(code);
                i += 2;
            } else {
                value += field[i] == '+' ? ' ' : field[i];
            }
        }
        return value;
    }
    return {};
}

std::optional<JsonValue> ReadPart(const std::string& part, const std::string& key, std::int64_t keyIndex) {
    // The index comes from the call itself, so it is held to the key's length before it is
    // narrowed to 32 bits. An empty key fits no index.
    if (keyIndex < 0 || keyIndex >= static_cast<std::int64_t>(key.size())) return std::nullopt;
    try {
        return PjSystem::ReadJson(CipherManager::Decrypt(part, key, static_cast<std::int32_t>(keyIndex)));
    } catch (const engine::Error&) {
        return std::nullopt;  // written with another key
    }
}

}  // namespace

std::string CanonicalText(const JsonValue& value) {
    std::string text;
    AppendCanonical(text, value);
    return text;
}

Envelope::Envelope(std::string_view form, const PjSystem::ServerSettings& settings) : settings_(settings) {
    try {
        const std::string data = CipherManager::Decrypt(FormField(form, "data"), settings.commonKey, 0);
        parts_ =
            Fields(PjSystem::ReadJson(ZipUtil::GZipDecompress(data, LARGEST_UNPACKED)).value_or(nullptr));
        // This part is read with the common key and index 0, because the index for the others
        // stands inside it.
        verify_ = Fields(ReadPart(parts_.Text("verify"), settings.commonKey, 0).value_or(nullptr));
        // Checked before the call is opened, since Seal has no other key for the answer.
        if (verify_.Text("responseKey").size() < 16) throw Unreadable("a call without a key for its answer");
    } catch (const engine::Error& error) {
        throw Unreadable(error.what());
    } catch (const Refusal&) {
        throw Unreadable("a call whose parts are no records");
    }
    isCombined_ = parts_.Has("coreList");
}

bool Envelope::Open(const std::string& key) {
    const std::int64_t keyIndex = verify_.Int("keyIdx");
    const auto core = ReadPart(parts_.Text(isCombined_ ? "coreList" : "core"), key, keyIndex);
    const auto client = ReadPart(parts_.Text("client"), key, keyIndex);
    // On false core_ stays untouched, so Open can be called again with another key.
    if (!core || !client) return false;

    // The list is wrapped in a record again so that its name enters the text: a combined call is
    // hashed with "coreList" before its items, a single one without a name in front.
    const std::string hashed = CanonicalText(isCombined_ ? Record({{"coreList", *core}}) : *core) +
                               settings_.hashKey1 + CanonicalText(*client) + settings_.hashKey2;
    if (CipherManager::GetHashStr(hashed) != verify_.Text("hash")) return false;
    core_ = *core;
    return true;
}

std::string Envelope::Seal(const JsonValue& answer) const {
    // Packs before encrypting, since encrypted bytes hardly shrink. The constructor undoes the
    // same two steps in reverse for a call.
    return CipherManager::Encrypt(ZipUtil::GZipCompress(PjSystem::WriteJson(answer)),
                                  verify_.Text("responseKey"), 0);
}

}  // namespace server
