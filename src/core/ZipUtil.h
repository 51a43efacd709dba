// Texts compressed to the Base64 form of a GZip stream, and back.
#pragma once

#include <string>
#include <string_view>

#include "core/Names.h"

namespace PjSystem {

class ZipUtil {
public:
    static std::string GZipCompress(std::string_view text);

    static constexpr std::size_t LARGEST_TEXT = std::size_t{128} << 20;

    // Throws a FormatError for a damaged stream, and for a text that is longer than `largest`.
    static std::string GZipDecompress(std::string_view compressed, std::size_t largest = LARGEST_TEXT);

    // Requests use the two functions above by these names.
    static std::string BZipCompress(std::string_view text) { return GZipCompress(text); }
    static std::string BZipDecompress(std::string_view compressed) { return GZipDecompress(compressed); }
};

}  // namespace PjSystem
