// Ciphers, digests and secure random numbers. Keys are the callers': a key text and the position in it from
// which its first 16 bytes are the key.
//
// Enciphered bytes are 16 random ones followed by AES-128-CBC of the content; an enciphered text is their
// Base64 form. Deciphering throws a FormatError for a text that is not Base64 and nearly always a CipherError
// for another key; damage can pass unnoticed.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/Base64.h"
#include "core/Errors.h"

namespace PjSystem {

struct CipherError : Error {
    explicit CipherError(const std::string& text) : Error("CipherError", text) {}
};

class CipherManager {
public:
    static constexpr std::string_view RANDOM_STRING_SOURCE =
        "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    static constexpr std::int32_t DEFAULT_RANDOM_STRING_LENGTH = 16;

    using Key = std::array<std::uint8_t, 16>;
    struct Aes {
        Key key;
    };
    static Aes CreateAes(std::string_view key) { return {Get16bytesKey(key)}; }
    static Aes CreateAes(std::string_view key, std::size_t keyIndex);
    static Key Get16bytesKey(std::string_view key);  // zeros follow a shorter text

    static std::string Encrypt(Content content, std::string_view key, std::size_t keyIndex);
    static std::string Encrypt(const Aes& aes, Content content);
    static Bytes EncryptBinary(Content content, std::string_view key, std::size_t keyIndex);
    static Bytes EncryptBinary(const Aes& aes, Content content);

    // Deciphers a text or bytes; zero characters at the end of the content are left out.
    static std::string Decrypt(std::string_view text, std::string_view key, std::size_t keyIndex);
    static std::string Decrypt(const Bytes& bytes, std::string_view key, std::size_t keyIndex);
    static std::string Decrypt(const Aes& aes, std::string_view text);
    static std::string Decrypt(const Aes& aes, const Bytes& bytes);

    // The result is as long as the ciphertext: 1 to 16 zero bytes follow the content.
    static Bytes DecryptBinary(std::string_view text, std::string_view key, std::size_t keyIndex);
    static Bytes DecryptBinary(const Bytes& bytes, std::string_view key, std::size_t keyIndex);
    static Bytes DecryptBinary(const Aes& aes, std::string_view text);
    static Bytes DecryptBinary(const Aes& aes, const Bytes& bytes);

    static std::string Convert(const Bytes& bytes) { return ToBase64(bytes); }
    static std::string GetHashStr(Content content);  // SHA-256 in lower-case hexadecimal
    static std::string GUID();

    static std::array<std::uint8_t, 16> GetRandomIV();
    static std::int32_t GetRandomInt();                  // from 0 to the largest
    static std::int32_t GetRandomInt(std::int32_t max);  // below max
    static std::int32_t GetRandomInt(std::int32_t min, std::int32_t max);
    static std::int64_t GetRandomLong();
    static std::int64_t GetRandomLong(std::int64_t max);
    static std::int64_t GetRandomLong(std::int64_t min, std::int64_t max);
    static std::string GetRandomString(std::int32_t len = DEFAULT_RANDOM_STRING_LENGTH);
};

}  // namespace PjSystem
