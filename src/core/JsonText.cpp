/*
 * Turns JSON and YAML texts into JsonValue trees and writes such trees out again. JSON is parsed
 * by simdjson into its own memory and then copied by Read, which calls itself through ReadList and
 * ReadDictionary and passes along a similar value whose keys may be shared. YAML arrives as
 * events, from which YamlReader builds the tree with a stack of open lists and mappings. Both
 * writers walk the tree recursively, and JSON output is mended to valid UTF-8 at the end.
 */
#include "core/JsonText.h"

#include <cmath>
#include <sstream>

#include <simdjson.h>
#include <yaml-cpp/eventhandler.h>
#include <yaml-cpp/yaml.h>

#include "core/Errors.h"
#include "core/Numbers.h"

namespace PjSystem {
namespace {

namespace dom = simdjson::dom;
using Kind = JsonValue::Kind;

// ---- Reading JSON
// Rows of one table have the same keys in the same order, so each object is read beside the one before it: as
// long as the keys agree, they are shared and need no look-up.

JsonValue Read(dom::element element, const JsonValue* sibling);

JsonValue ReadList(dom::array array, const JsonValue* sibling) {
    auto* const items = new JsonItems;
    // The handle takes the node before anything is read into it, so an exception further down
    // frees it.
    JsonValue list(items);
    items->values.reserve(array.size());
    const bool hasSibling = sibling && sibling->kind() == Kind::List && !sibling->items()->values.empty();
    // The first item has no predecessor here, so it is compared with the first item of the sibling
    // list. In [{"p":[{"x":1}]},{"p":[{"x":2}]}] the second "x" thus shares the key of the first.
    const JsonValue* before = hasSibling ? &sibling->items()->values.front() : nullptr;
    for (const dom::element element : array) {
        items->values.push_back(Read(element, before));
        // Set anew after each item, as the pointer must lead to the item just stored, wherever the
        // vector keeps it.
        before = &items->values.back();
    }
    return list;
}

JsonValue ReadDictionary(dom::object object, const JsonValue* sibling) {
    auto* const entries = new JsonEntries;
    JsonValue dictionary(entries);
    entries->list.reserve(object.size());
    const JsonEntries* like = sibling && sibling->kind() == Kind::Dictionary ? sibling->entries() : nullptr;
    for (const dom::key_value_pair field : object) {
        const std::size_t position = entries->list.size();
        // Append does no search, so the key must be new. It is: all keys so far equal those of the
        // sibling at the same positions, and the keys of one dictionary differ from each other.
        if (like && position < like->list.size() && like->list[position].key->text == field.key) {
            const JsonEntries::Entry& known = like->list[position];
            entries->Append(known.key, Read(field.value, &known.value));
            continue;
        }
        // After the first difference the positions no longer prove anything, so the rest of the
        // object goes through Put. After {"a":1,"b":2}, the object {"a":3,"a":4} shares the first
        // "a", fails at position 1 and has its value replaced by 4.
        like = nullptr;
        // Without a matching sibling, the value before it in the same object serves as the model.
        // This helps objects that map names to records of the same shape.
        const JsonValue* const before = position == 0 ? nullptr : &entries->list.back().value;
        entries->Put(field.key, Read(field.value, before));
    }
    return dictionary;
}

JsonValue Read(dom::element element, const JsonValue* sibling) {
    switch (element.type()) {
        case dom::element_type::ARRAY:
            return ReadList(dom::array(element), sibling);
        case dom::element_type::OBJECT:
            return ReadDictionary(dom::object(element), sibling);
        case dom::element_type::INT64:
            return std::int64_t(element);
        case dom::element_type::UINT64:
            // simdjson reports this type only for numbers above the signed range, which the
            // integer constructor of JsonValue would refuse with an exception. As a double,
            // 18446744073709551615 is kept only approximately.
            return static_cast<double>(std::uint64_t(element));
        case dom::element_type::DOUBLE:
            return double(element);
        case dom::element_type::STRING:
            return std::string_view(element);
        case dom::element_type::BOOL:
            return bool(element);
        default:
            break;
    }
    return nullptr;
}

// ---- Reading YAML.

class YamlReader : public YAML::EventHandler {
public:
    JsonValue result;

    void OnDocumentStart(const YAML::Mark&) override {}
    void OnDocumentEnd() override {}
    void OnNull(const YAML::Mark&, YAML::anchor_t anchor) override {
        Refuse(anchor != 0);
        Add(nullptr);
    }
    void OnAlias(const YAML::Mark&, YAML::anchor_t) override { Refuse(true); }
    void OnScalar(const YAML::Mark&, const std::string& tag, YAML::anchor_t anchor,
                  const std::string& text) override {
        // yaml-cpp gives "?" as the tag of a plain scalar and "!" for a quoted one. Both are taken
        // as texts, so 5 and "5" read the same; an explicit tag is refused.
        Refuse(anchor != 0 || (tag != "?" && tag != "!" && !tag.empty()));
        Add(text);
    }
    void OnSequenceStart(const YAML::Mark&, const std::string& tag, YAML::anchor_t anchor,
                         YAML::EmitterStyle::value) override {
        Refuse(anchor != 0 || (tag != "?" && !tag.empty()));
        Open(JsonValue(new JsonItems));
    }
    void OnSequenceEnd() override { open_.pop_back(); }
    void OnMapStart(const YAML::Mark&, const std::string& tag, YAML::anchor_t anchor,
                    YAML::EmitterStyle::value) override {
        Refuse(anchor != 0 || (tag != "?" && !tag.empty()));
        Open(JsonValue(new JsonEntries));
    }
    void OnMapEnd() override { open_.pop_back(); }

private:
    struct Level {
        JsonValue value;
        std::optional<std::string> key;  // read, while its value is still to come
    };

    // The FormatError is no YAML::Exception, so it passes through the handler in ReadYaml
    // unchanged.
    static void Refuse(bool refused) {
        if (refused) throw FormatError("this YAML text uses tags, aliases or too many levels");
    }

    void Open(JsonValue value) {
        // Checked before the new level is added: 256 may be open at once, and the next one is
        // refused.
        Refuse(open_.size() >= MOST_JSON_LEVELS);
        // Add gets a copy of the handle, so the parent and the stack share one node and what is
        // filled in later shows up in the tree. It must run before the push, or the value would be
        // added to itself.
        Add(value);
        open_.push_back({std::move(value), std::nullopt});
    }

    void Add(JsonValue value) {
        // With nothing open, this is the root of the document. Otherwise the innermost level
        // decides: a list takes the value as an item, a mapping takes it in turn as a key and as
        // the value for that key. For "a: [1]" the text "a" becomes the key, the list is stored
        // under it, and "1" goes into the list.
        if (open_.empty()) {
            result = std::move(value);
            return;
        }
        Level& level = open_.back();
        if (level.value.kind() == Kind::List) {
            level.value.items()->values.push_back(std::move(value));
        } else if (!level.key) {
            // Null, a list or a mapping as a key ends up here too, since Open and OnNull also go
            // through Add.
            if (value.kind() != Kind::Text) throw FormatError("a key of a YAML mapping is no text");
            level.key = value.text();
        } else {
            // A key that comes twice keeps its first position and gets the later value.
            level.value.entries()->Put(*level.key, std::move(value));
            level.key.reset();
        }
    }

    std::vector<Level> open_;
};

// ---- Writing.

void WriteText(std::string& out, std::string_view text) {
    out += '"';
    std::size_t written = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Unsigned, so that the bytes of characters beyond ASCII are not taken for control
        // characters.
        const auto c = static_cast<unsigned char>(text[i]);
        if (c >= 0x20 && c != '"' && c != '\\') continue;
        // Characters that need no escape are copied in runs, from the end of the last escape. For
        // a"b the quote at 1 first copies "a", then writes its escape and sets the start to 2; "b"
        // follows after the loop.
        out.append(text, written, i - written);
        written = i + 1;
        switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            case '\b':
                out += "\\b";
                break;
            case '\f':
                out += "\\f";
                break;
            default:
                fmt::format_to(std::back_inserter(out), "\\u{:04x}", c);
        }
    }
    out.append(text, written);
    out += '"';
}

void Write(std::string& out, const JsonValue& value) {
    switch (value.kind()) {
        case Kind::None:
            out += "null";
            return;
        case Kind::Boolean:
            out += value.boolean() ? "true" : "false";
            return;
        case Kind::Integer:
            out += fmt::format_int(value.integer()).c_str();
            return;
        case Kind::Real:
            // JSON has no notation for infinity or NaN, so these are written as null and come back
            // as none.
            out += std::isfinite(value.real()) ? ToExactText(value.real()) : "null";
            return;
        case Kind::Single:
            out += std::isfinite(value.single()) ? ToExactText(value.single()) : "null";
            return;
        case Kind::Member:
            WriteText(out, value.memberText());
            return;
        case Kind::Text:
            WriteText(out, value.text());
            return;
        case Kind::List: {
            char before = '[';
            for (const JsonValue& item : value.items()->values) {
                // The first item gets the opening bracket and later ones a comma. If the bracket
                // is still unused after the loop, the list was empty and both brackets are written
                // together.
                out += std::exchange(before, ',');
                Write(out, item);
            }
            out += before == '[' ? "[]" : "]";
            return;
        }
        case Kind::Dictionary: {
            char before = '{';
            for (const auto& entry : value.entries()->list) {
                out += std::exchange(before, ',');
                WriteText(out, entry.key->text);
                out += ':';
                Write(out, entry.value);
            }
            out += before == '{' ? "{}" : "}";
            return;
        }
    }
}

void EmitYaml(YAML::Emitter& out, const JsonValue& value) {
    if (value.kind() == Kind::List) {
        out << YAML::BeginSeq;
        for (const JsonValue& item : value.items()->values) EmitYaml(out, item);
        out << YAML::EndSeq;
    } else if (value.kind() == Kind::Dictionary) {
        out << YAML::BeginMap;
        for (const auto& entry : value.entries()->list) {
            out << YAML::Key << entry.key->text << YAML::Value;
            EmitYaml(out, entry.value);
        }
        out << YAML::EndMap;
    } else if (value.IsNone()) {
        out << YAML::Null;
    } else {
        // Numbers, booleans and members go out in their text form, so ReadYaml gives them back as
        // texts and not in their former kind.
        out << value.ToText();
    }
}

}  // namespace

std::string WithWholeCharacters(std::string text) {
    if (simdjson::validate_utf8(text)) return text;
    std::string mended;
    for (std::size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i]);
        // The length that the first byte announces. A stray continuation byte such as 0x81 counts
        // as 2 here but fails the check below.
        const std::size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
        const bool whole = i + length <= text.size() && simdjson::validate_utf8(text.data() + i, length);
        mended += whole ? std::string_view(text).substr(i, length) : std::string_view("\uFFFD");
        // Only one byte is skipped after a failure, so a good character right behind it is kept. A
        // three-byte character cut after two bytes, E3 81, becomes two replacement characters.
        i += whole ? length : 1;
    }
    return mended;
}

std::optional<JsonValue> ReadJson(std::string_view text) {
    constexpr std::size_t KEPT_CAPACITY = 1 << 24;  // texts up to here share one parser and its memory
    // One parser for each thread, since a parse overwrites the results of the one before. Read
    // copies all texts and keys, so no value refers to this memory afterwards.
    static thread_local dom::parser kept;
    dom::parser large;
    dom::parser& parser = text.size() <= KEPT_CAPACITY ? kept : large;
    // A new parser has another depth limit, so it is set up here even for an empty text. The
    // minimum of 4096 spares small texts a new allocation each time one is a little longer.
    if (parser.capacity() < text.size() || parser.max_depth() != MOST_JSON_LEVELS) {
        const std::size_t capacity = std::max<std::size_t>(text.size(), 4096);
        if (parser.allocate(capacity, MOST_JSON_LEVELS) != simdjson::SUCCESS) return std::nullopt;
    }
    dom::element root;
    // Nesting beyond the limit fails here as well and gives nothing, like any malformed text.
    if (parser.parse(text.data(), text.size()).get(root) != simdjson::SUCCESS) return std::nullopt;
    return Read(root, nullptr);
}

JsonValue ReadYaml(std::string_view text) {
    std::istringstream stream{std::string(text)};
    YamlReader reader;
    try {
        YAML::Parser parser(stream);
        // Reads the first document only; further ones in the text are ignored. An empty text
        // brings no events and leaves the result none.
        parser.HandleNextDocument(reader);
    } catch (const YAML::Exception& error) {
        throw FormatError(error.what());
    }
    return reader.result;
}

std::string WriteJson(const JsonValue& value) {
    std::string text;
    Write(text, value);
    // WriteText passes on bytes from 0x80 up unchecked, so broken characters in keys or values are
    // replaced here in one go.
    return WithWholeCharacters(std::move(text));
}

std::string WriteYaml(const JsonValue& value) {
    YAML::Emitter out;
    EmitYaml(out, value);
    return out.c_str();
}

}  // namespace PjSystem
