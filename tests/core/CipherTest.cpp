/*
 * Checks that ciphers and compressed texts can be read back, that they agree with data made
 * elsewhere, and that damaged input ends in an exception instead of wrong text. Enciphered texts
 * are Base64 and begin with sixteen bytes that differ from call to call, followed by whole blocks
 * of sixteen.
 */
#include <set>

#include <gtest/gtest.h>

#include "core/CipherManager.h"
#include "core/ZipUtil.h"

using namespace PjSystem;

namespace {

constexpr const char* KEY = "abcdefghijklmnopqrstuvwxyz0123456789";

TEST(Cipher, ReadsWhatItWrote) {
    for (const std::size_t length : {0, 1, 15, 16, 17, 100'000}) {
        const std::string text(length, 'x');
        const std::string enciphered = CipherManager::Encrypt(text, KEY, 3);
        // Padding adds 1 to 16 bytes, so a full block gets another one. For 16 characters that is
        // 16 + 32 = 48 bytes, or 64 characters in Base64.
        EXPECT_EQ(enciphered.size(), (16 + (length / 16 + 1) * 16 + 2) / 3 * 4);
        EXPECT_EQ(CipherManager::Decrypt(enciphered, KEY, 3), text);
        EXPECT_NE(CipherManager::Encrypt(text, KEY, 3), enciphered);
    }
    // Binary data is filled up with zeros, and these are not taken off again: 5 bytes come back as
    // 16.
    EXPECT_EQ(CipherManager::DecryptBinary(CipherManager::EncryptBinary("hello", KEY, 0), KEY, 0),
              (Bytes{'h', 'e', 'l', 'l', 'o', 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}));
}

// Worked out with the openssl program.
TEST(Cipher, AgreesWithOthers) {
    const Bytes enciphered = FromBase64("AQIDBAUGBwgJCgsMDQ4PEBaTVDmJKCmKNDC3CvdNsAQ=");
    EXPECT_EQ(CipherManager::Decrypt(enciphered, "0123456789abcdefXYZ", 0), "hello");
    EXPECT_EQ(CipherManager::GetHashStr(""),
              "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
}

TEST(Cipher, TakesSixteenBytesOfTheKeyFromItsIndex) {
    const std::string enciphered = CipherManager::Encrypt("text", KEY, 20);
    // Index 20 of KEY is the letter u, and exactly sixteen characters are left from there. What
    // follows the sixteenth is ignored.
    EXPECT_EQ(CipherManager::Decrypt(enciphered, "uvwxyz0123456789 and more", 0), "text");
    EXPECT_EQ(CipherManager::Get16bytesKey("ab")[2], 0);
    // The index counts characters, not bytes: in UTF-8 the third one begins at byte 4.
    EXPECT_EQ(CipherManager::CreateAes("äöü", 2).key, CipherManager::CreateAes("ü").key);
    EXPECT_THROW(CipherManager::Encrypt("text", "abc", 4), ArgumentError);
}

TEST(Cipher, RefusesWhatIsDamaged) {
    const std::string enciphered = CipherManager::Encrypt("text", KEY, 0);
    for (const std::string& damaged :
         {std::string("no Base64!"), std::string("AB==CDEF"), std::string("AAAA----"), std::string(),
          enciphered.substr(0, 20), enciphered.substr(0, 40)}) {
        EXPECT_THROW(CipherManager::Decrypt(damaged, KEY, 0), Error) << damaged;
    }
}

TEST(Cipher, DrawsRandomNumbersAndTexts) {
    std::set<std::int32_t> drawn;
    for (int i = 0; i < 500; ++i) drawn.insert(CipherManager::GetRandomInt(5));
    // The upper bound is exclusive. With 500 draws it is next to impossible that one of the five
    // numbers is missing.
    EXPECT_EQ(drawn, (std::set<std::int32_t>{0, 1, 2, 3, 4}));
    EXPECT_GE(CipherManager::GetRandomLong(), 0);
    EXPECT_THROW(CipherManager::GetRandomInt(0), ArgumentError);
    EXPECT_EQ(CipherManager::GetRandomString().size(), 16u);
    EXPECT_EQ(CipherManager::GetRandomString(20).find_first_not_of(CipherManager::RANDOM_STRING_SOURCE),
              std::string::npos);
    const std::string guid = CipherManager::GUID();
    EXPECT_EQ(guid.size(), 36u);
    for (const std::size_t position : {8, 13, 18, 23}) EXPECT_EQ(guid[position], '-');
}

TEST(Zip, ReadsWhatItWrote) {
    for (const std::string& text : {std::string(), std::string("スロット 🎰"), std::string(3'000'000, 'a')}) {
        EXPECT_EQ(ZipUtil::GZipDecompress(ZipUtil::GZipCompress(text)), text);
    }
    EXPECT_EQ(ZipUtil::BZipDecompress("H4sIAAAAAAACA3u/e39Gak5OPgDFAw4GCAAAAA=="), "hello");
}

TEST(Zip, RefusesWhatIsDamagedOrTooLarge) {
    const std::string compressed = ZipUtil::GZipCompress(std::string(5000, 'a') + "b");
    // Not Base64, Base64 without gzip data inside, and gzip data that breaks off.
    for (const std::string& damaged : {std::string("?"), std::string("aGVsbG8="), compressed.substr(0, 32)}) {
        EXPECT_THROW(ZipUtil::GZipDecompress(damaged), Error) << damaged;
    }
    // Compressed, this is small; the limit applies to the size after unpacking.
    EXPECT_THROW(ZipUtil::GZipDecompress(ZipUtil::GZipCompress(std::string(135'000'000, 'a'))), Error);
}

}  // namespace
