/*
 * Converts between bytes and Base64 with libcrypto's block functions, which need buffers of the
 * right size and count padding as decoded bytes.
 */
#include "core/Base64.h"

#include <openssl/evp.h>

#include "core/Errors.h"

namespace PjSystem {

std::string ToBase64(Content content) {
    // Each started group of 3 bytes takes 4 characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    std::string text((content.size + 2) / 3 * 4 + 1, '\0');  // one more for the zero that libcrypto writes
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), content.data,
                    static_cast<int>(content.size));
    text.pop_back();
    return text;
}

Bytes FromBase64(std::string_view text) {
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    Bytes bytes(text.size() / 4 * 3);
    const int length =
        text.size() % 4 != 0 || text.find('=') < text.size() - padding
            ? -1
            : EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                              static_cast<int>(text.size()));
    if (length != static_cast<int>(bytes.size())) throw FormatError("this text is not Base64");
    // The padding was decoded as zeros: "QQ==" gives 3 bytes, of which 2 are dropped here.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace PjSystem
