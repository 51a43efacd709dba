// Bytes as text and back: standard alphabet, "=" padding, no line breaks.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Names.h"

namespace PjSystem {

using Bytes = std::vector<std::uint8_t>;

// Bytes to read, given as bytes or as a text.
struct Content {
    Content(std::string_view text)
        : data(reinterpret_cast<const std::uint8_t*>(text.data())), size(text.size()) {}
    Content(const std::string& text) : Content(std::string_view(text)) {}
    Content(const char* text) : Content(std::string_view(text)) {}
    Content(const Bytes& bytes) : data(bytes.data()), size(bytes.size()) {}

    const std::uint8_t* data;
    std::size_t size;
};

std::string ToBase64(Content content);
Bytes FromBase64(std::string_view text);  // throws a FormatError

}  // namespace PjSystem
