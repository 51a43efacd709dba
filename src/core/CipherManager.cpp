/*
 * Enciphers and deciphers with AES-128 in CBC mode through OpenSSL, and makes SHA-256 digests,
 * random numbers, GUIDs and random strings. An enciphered message is a fresh IV of 16 bytes
 * followed by the ciphertext, and the text overloads carry both as Base64. The overloads that take
 * a key as text build an Aes first; the work itself is done in EncryptBinary and Deciphered, which
 * must agree on this layout. Failures of the library are thrown as CipherError.
 */
#include "core/CipherManager.h"

#include <algorithm>
#include <cstring>
#include <limits>
#include <memory>

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace PjSystem {
namespace {

// The block size of AES, and also the length of the IV in front of each message.
constexpr std::size_t BLOCK = 16;

void FillWithRandom(void* bytes, std::size_t size) {
    // Without this test a failure would go unnoticed, and the callers would work on with the zeros
    // they start from.
    if (RAND_bytes(static_cast<unsigned char*>(bytes), static_cast<int>(size)) != 1) {
        throw CipherError("the system gives no random numbers");
    }
}

template <class T>
T RandomNumber() {
    T number = 0;
    FillWithRandom(&number, sizeof(number));
    // The smallest value has no positive counterpart, so negating it would overflow: an
    // std::int32_t reaches down to -2147483648 but only up to 2147483647. With this case the
    // result is never negative.
    if (number == std::numeric_limits<T>::min()) return 0;
    return number < 0 ? -number : number;
}

template <class T>
T RandomNumberBelow(T max) {
    // A remainder by 0 is undefined. The limit itself is never returned: 10 gives 0 to 9.
    if (max == 0) throw ArgumentError("a random number below 0 was asked for");
    return RandomNumber<T>() % max;
}

// Looked up once: each look-up takes as long as enciphering a short text.
const EVP_CIPHER* Cipher() {
    static const EVP_CIPHER* const cipher = EVP_CIPHER_fetch(nullptr, "AES-128-CBC", nullptr);
    return cipher;
}
const EVP_MD* Digest() {
    static const EVP_MD* const digest = EVP_MD_fetch(nullptr, "SHA256", nullptr);
    return digest;
}

using CipherContext = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

CipherContext NewContext() {
    // The pointer owns the context, so it is freed also when a later step throws.
    CipherContext context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    if (!context) throw std::bad_alloc();
    return context;
}

std::uint8_t* Address(Bytes& bytes) {
    return bytes.data();
}
std::uint8_t* Address(std::string& text) {
    return reinterpret_cast<std::uint8_t*>(text.data());
}

// The content, and zeros up to the length of the ciphertext.
template <class Result>
Result Deciphered(const CipherManager::Aes& aes, const Bytes& bytes) {
    // The least possible message is the IV and one block, because padding makes even empty content
    // fill a block.
    if (bytes.size() < 2 * BLOCK || bytes.size() % BLOCK != 0) throw CipherError("damaged: wrong length");
    Result content;
    content.resize(bytes.size() - BLOCK);
    const auto context = NewContext();
    int length = 0;
    int rest = 0;
    if (EVP_DecryptInit_ex(context.get(), Cipher(), nullptr, aes.key.data(), bytes.data()) != 1 ||
        EVP_DecryptUpdate(context.get(), Address(content), &length, bytes.data() + BLOCK,
                          static_cast<int>(content.size())) != 1 ||
        EVP_DecryptFinal_ex(context.get(), Address(content) + length, &rest) != 1) {
        throw CipherError("damaged, or enciphered with another key");
    }
    // The result keeps the length of the ciphertext: 5 bytes of content come back as 16, the last
    // 11 of them zero. Decrypt cuts these off, while DecryptBinary hands them on.
    std::fill(Address(content) + length + rest, Address(content) + content.size(), std::uint8_t{0});
    return content;
}

}  // namespace

CipherManager::Aes CipherManager::CreateAes(std::string_view key, std::size_t keyIndex) {
    std::size_t start = 0;
    for (std::size_t i = 0; i < keyIndex; ++i) {  // counts characters, not bytes
        if (start >= key.size()) throw ArgumentError("the key begins behind the end of its text");
        // Steps over the first byte of a character and then over its UTF-8 continuation bytes,
        // which have the form 10xxxxxx. In "éa", index 1 therefore leads to byte 2.
        do ++start;
        while (start < key.size() && (static_cast<unsigned char>(key[start]) & 0xC0) == 0x80);
    }
    return CreateAes(key.substr(start));
}

// Uses at most the first 16 bytes and leaves the rest zero when the text is shorter: "abc" gives 3
// bytes and 13 zeros. A change here would make existing messages unreadable for keys derived this
// way.
CipherManager::Key CipherManager::Get16bytesKey(std::string_view key) {
    Key bytes{};
    std::memcpy(bytes.data(), key.data(), std::min(key.size(), bytes.size()));
    return bytes;
}

Bytes CipherManager::EncryptBinary(const Aes& aes, Content content) {
    // A new IV for each message makes equal contents differ once enciphered. It goes in front
    // because deciphering needs it.
    const auto start = GetRandomIV();
    // The padding adds 1 to 16 bytes, a whole block if the content ends on a block boundary. So 5
    // bytes need 16 + 16 = 32 and 16 bytes need 16 + 32 = 48; the buffer is filled exactly and
    // needs no trimming.
    Bytes bytes(BLOCK + (content.size / BLOCK + 1) * BLOCK);
    std::ranges::copy(start, bytes.begin());
    const auto context = NewContext();
    int length = 0;
    int rest = 0;
    if (EVP_EncryptInit_ex(context.get(), Cipher(), nullptr, aes.key.data(), start.data()) != 1 ||
        EVP_EncryptUpdate(context.get(), bytes.data() + BLOCK, &length, content.data,
                          static_cast<int>(content.size)) != 1 ||
        EVP_EncryptFinal_ex(context.get(), bytes.data() + BLOCK + length, &rest) != 1) {
        throw CipherError("the content cannot be enciphered");
    }
    return bytes;
}

std::string CipherManager::Encrypt(const Aes& aes, Content content) {
    return ToBase64(EncryptBinary(aes, content));
}

std::string CipherManager::Encrypt(Content content, std::string_view key, std::size_t keyIndex) {
    return Encrypt(CreateAes(key, keyIndex), content);
}

Bytes CipherManager::EncryptBinary(Content content, std::string_view key, std::size_t keyIndex) {
    return EncryptBinary(CreateAes(key, keyIndex), content);
}

std::string CipherManager::Decrypt(const Aes& aes, const Bytes& bytes) {
    auto text = Deciphered<std::string>(aes, bytes);
    // If there are only zeros, find_last_not_of gives npos, and npos + 1 wraps to 0, which leaves
    // an empty text. Zeros that end the content itself are lost too, so such content needs
    // DecryptBinary.
    text.resize(text.find_last_not_of('\0') + 1);
    return text;
}

std::string CipherManager::Decrypt(const Aes& aes, std::string_view text) {
    return Decrypt(aes, FromBase64(text));
}

std::string CipherManager::Decrypt(const Bytes& bytes, std::string_view key, std::size_t keyIndex) {
    return Decrypt(CreateAes(key, keyIndex), bytes);
}

std::string CipherManager::Decrypt(std::string_view text, std::string_view key, std::size_t keyIndex) {
    return Decrypt(CreateAes(key, keyIndex), text);
}

Bytes CipherManager::DecryptBinary(const Aes& aes, const Bytes& bytes) {
    return Deciphered<Bytes>(aes, bytes);
}

Bytes CipherManager::DecryptBinary(const Aes& aes, std::string_view text) {
    return DecryptBinary(aes, FromBase64(text));
}

Bytes CipherManager::DecryptBinary(const Bytes& bytes, std::string_view key, std::size_t keyIndex) {
    return DecryptBinary(CreateAes(key, keyIndex), bytes);
}

Bytes CipherManager::DecryptBinary(std::string_view text, std::string_view key, std::size_t keyIndex) {
    return DecryptBinary(CreateAes(key, keyIndex), text);
}

std::string CipherManager::GetHashStr(Content content) {
    std::array<std::uint8_t, 32> digest{};
    if (EVP_Digest(content.data, content.size, digest.data(), nullptr, Digest(), nullptr) != 1) {
        throw CipherError("no digest");
    }
    // The format applies to each byte and keeps leading zeros, so the text always has 64 lowercase
    // digits.
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

std::string CipherManager::GUID() {
    std::array<std::uint8_t, 16> bytes{};
    FillWithRandom(bytes.data(), bytes.size());
    // The upper half of byte 6 becomes 4, and the top two bits of byte 8 become 10: 0xB7 turns
    // into 0x47, and 0xF3 into 0xB3.
    bytes[6] = static_cast<std::uint8_t>((bytes[6] & 0x0F) | 0x40);  // the marks of a random GUID
    bytes[8] = static_cast<std::uint8_t>((bytes[8] & 0x3F) | 0x80);
    std::string text = fmt::format("{:02x}", fmt::join(bytes, ""));
    // Goes from back to front, so that a dash does not shift the positions still to come. The
    // groups end up as 8-4-4-4-12 digits.
    for (const std::size_t position : {20, 16, 12, 8}) text.insert(position, 1, '-');
    return text;
}

std::array<std::uint8_t, 16> CipherManager::GetRandomIV() {
    std::array<std::uint8_t, 16> bytes{};
    FillWithRandom(bytes.data(), bytes.size());
    // Draws a zero byte again until it is another value, so each byte lies between 1 and 255.
    for (auto& byte : bytes) {
        while (byte == 0) FillWithRandom(&byte, 1);
    }
    return bytes;
}

std::int32_t CipherManager::GetRandomInt() {
    return RandomNumber<std::int32_t>();
}
std::int32_t CipherManager::GetRandomInt(std::int32_t max) {
    return RandomNumberBelow(max);
}
std::int32_t CipherManager::GetRandomInt(std::int32_t min, std::int32_t max) {
    // Includes min but not max: 5 and 8 give 5, 6 or 7. Equal limits throw an ArgumentError, and
    // the difference must fit into the type.
    return min + GetRandomInt(max - min);
}
std::int64_t CipherManager::GetRandomLong() {
    return RandomNumber<std::int64_t>();
}
std::int64_t CipherManager::GetRandomLong(std::int64_t max) {
    return RandomNumberBelow(max);
}
std::int64_t CipherManager::GetRandomLong(std::int64_t min, std::int64_t max) {
    return min + GetRandomLong(max - min);
}

std::string CipherManager::GetRandomString(std::int32_t len) {
    std::string text;
    // A length of 0 or less gives an empty text.
    for (std::int32_t i = 0; i < len; ++i) {
        text += RANDOM_STRING_SOURCE[static_cast<std::size_t>(
            GetRandomInt(static_cast<std::int32_t>(RANDOM_STRING_SOURCE.size())))];
    }
    return text;
}

}  // namespace PjSystem
