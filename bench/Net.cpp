// A request packed and an answer unpacked, against what the same bytes cost in libcrypto and zlib called
// directly: 1.3 times as long at most. What it takes beyond that to make records of an answer is the business
// of Records.cpp; it is shown by ReadAnswer. The number behind each name is the count of spins in the call.
#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include "core/CipherManager.h"
#include "core/HashText.h"
#include "core/ZipUtil.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"
#include "net/NetworkConnection.h"

using namespace Kd521;

namespace {

const std::string KEY =
    "0123456789abcdefghij0123456789abcdefghij0123456789abcdefghij0123456789abcdefghij0123456789abcdefghij";

// The settings go to GameNetConfig, not to an object of the caller, so both request benchmarks
// call this before they pack anything. The answer benchmarks pass their key along instead.
void UseKeys() {
    ServerSettings settings;
    settings.commonKey = KEY;
    settings.hashKey1 = "0123456789abcdefghij";
    settings.hashKey2 = "jihgfedcba9876543210";
    GameNetConfig::Use(settings);
}

// Spins as a play reports them.
JsonConverter Spins(std::int64_t count) {
    std::string text = R"({"playID":"6f1c2d3e","number":12,"spins":[)";
    for (std::int64_t i = 0; i < count; ++i) {
        // Values are computed from i, so they vary within a text but are the same in each run.
        // Spin 4 has bet 1004 and payout 26704, the last five digits of 4 * 4 * 7919 = 126704. The
        // first spin has no comma before it, and a count of 0 leaves an empty list.
        text += fmt::format(
            R"({}{{"id":"{:016x}","bet":{},"payout":{},"reels":[{},{},{},{},{}],"isAuto":false}})",
            i == 0 ? "" : ",", i * 2654435761, 1000 + i, i * i * 7919 % 100000, i % 31, i % 29, i % 23,
            i % 19, i % 17);
    }
    return JsonConverter(text + "]}");
}

// What the libraries do, on buffers that stay.
class Libraries {
public:
    ~Libraries() { EVP_CIPHER_CTX_free(cipher_); }

    // Enciphers into a_ and writes the Base64 form to b_, whose length it returns. The text must
    // therefore not lie in a_; ZipAndEncrypt passes c_ for that reason.
    int Encrypt(const void* text, std::size_t size) {
        int part = 0, rest = 0;
        RAND_bytes(start_, sizeof(start_));
        EVP_EncryptInit_ex(cipher_, EVP_aes_128_cbc(), nullptr, key_, start_);
        EVP_EncryptUpdate(cipher_, a_.data(), &part, static_cast<const unsigned char*>(text),
                          static_cast<int>(size));
        // Padding adds 1 to 16 bytes, even to a text of whole blocks: 32 bytes give part 32 and
        // rest 16, and the 48 together become 64 characters of Base64.
        EVP_EncryptFinal_ex(cipher_, a_.data() + part, &rest);
        return EVP_EncodeBlock(b_.data(), a_.data(), part + rest);
    }
    void Hash(const std::string& text) {
        EVP_Digest(text.data(), text.size(), a_.data(), nullptr, EVP_sha256(), nullptr);
    }
    // Window bits of 31 are zlib's 15 plus 16 for a gzip header. One call of deflate must finish
    // the stream, so a_ has to hold all of it. The Base64 form goes to c_, which Encrypt leaves
    // alone.
    int Zip(const std::string& text) {
        z_stream zip{};
        deflateInit2(&zip, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 31, 8, Z_DEFAULT_STRATEGY);
        zip.next_in = reinterpret_cast<unsigned char*>(const_cast<char*>(text.data()));
        zip.avail_in = static_cast<uInt>(text.size());
        zip.next_out = a_.data();
        zip.avail_out = static_cast<uInt>(a_.size());
        deflate(&zip, Z_FINISH);
        deflateEnd(&zip);
        return EVP_EncodeBlock(c_.data(), a_.data(), static_cast<int>(zip.total_out));
    }
    void ZipAndEncrypt(const std::string& text) {
        const int zipped = Zip(text);
        Encrypt(c_.data(), static_cast<std::size_t>(zipped));
    }
    // From the Base64 form, with the key that the text was enciphered with.
    std::size_t DecryptAndUnzip(const std::string& body, const std::string& key) {
        // EVP_DecodeBlock counts the padding as bytes, so the '=' signs are taken off again: 32
        // bytes arrive as 44 characters with one '=', are reported as 33 and corrected to 32.
        // Without that the cipher would get a length that is no multiple of 16.
        const int length = EVP_DecodeBlock(a_.data(), reinterpret_cast<const unsigned char*>(body.data()),
                                           static_cast<int>(body.size())) -
                           static_cast<int>(std::ranges::count(body.substr(body.size() - 2), '='));
        int part = 0, rest = 0;
        // The first 16 bytes of the body are the start vector, and the enciphered text follows
        // them. Of the key, AES-128 reads 16 bytes.
        EVP_DecryptInit_ex(cipher_, EVP_aes_128_cbc(), nullptr,
                           reinterpret_cast<const unsigned char*>(key.data()), a_.data());
        EVP_DecryptUpdate(cipher_, b_.data(), &part, a_.data() + 16, length - 16);
        EVP_DecryptFinal_ex(cipher_, b_.data() + part, &rest);
        // This count may include up to two zero bytes that stand for '='. They do no harm, because
        // inflate stops at the end of the gzip stream.
        const int zipped = EVP_DecodeBlock(a_.data(), b_.data(), part + rest);
        z_stream unzip{};
        inflateInit2(&unzip, 31);
        unzip.next_in = a_.data();
        unzip.avail_in = static_cast<uInt>(zipped);
        unzip.next_out = c_.data();
        unzip.avail_out = static_cast<uInt>(c_.size());
        inflate(&unzip, Z_FINISH);
        inflateEnd(&unzip);
        return unzip.total_out;
    }

private:
    EVP_CIPHER_CTX* cipher_ = EVP_CIPHER_CTX_new();
    unsigned char key_[16] = {};
    unsigned char start_[16] = {};
    // The three buffers of 4 MiB are made once, so the timed calls don't pay for memory. The other
    // two copy a_ and must be declared after it.
    std::vector<unsigned char> a_ = std::vector<unsigned char>(4 << 20);
    std::vector<unsigned char> b_ = a_;
    std::vector<unsigned char> c_ = a_;
};

void PackRequest(benchmark::State& state) {
    UseKeys();
    const JsonConverter param = Spins(state.range());
    const std::string key = CipherManager::GUID();
    for (auto _ : state) {
        benchmark::DoNotOptimize(NetworkConnection::CreateRequestDataDictionary(
            GameRequestCode::ID::PLAY_UPDATE, param, nullptr, key));
    }
}

// The project's own functions prepare all the texts before the timing. What is timed is one hash,
// three texts enciphered one by one, and one envelope zipped and enciphered.
void PackRequestByLibraries(benchmark::State& state) {
    UseKeys();
    const GameRequestCore core =
        NetworkConnection::CreateRequestCore(GameRequestCode::ID::PLAY_UPDATE, Spins(state.range()));
    const ClientInfo client = NetworkConnection::GetClientInfo();
    const VerifyParam verify = NetworkConnection::GetVerifyParam(nullptr, CipherManager::GUID());
    const std::string texts[] = {core.ToJSON(), client.ToJSON(), verify.ToJSON()};
    const std::string hashed = ToSortedString(core) + ToSortedString(client);
    // No two requests have the same bytes. A processor learns those that come again and again.
    std::vector<std::string> envelopes(200);
    for (auto& envelope : envelopes)
        envelope = NetworkConnection::CreateRequestParam(core, client, verify).ToJSON();
    Libraries libraries;
    std::size_t turn = 0;
    for (auto _ : state) {
        libraries.Hash(hashed);
        for (const std::string& text : texts) libraries.Encrypt(text.data(), text.size());
        libraries.ZipAndEncrypt(envelopes[++turn % envelopes.size()]);
    }
}

// Compresses first and enciphers second, so the readers below must decipher before they
// decompress, with the same key.
std::string Answer(std::int64_t spins, const std::string& key) {
    JsonConverter answer;
    answer.Add("result", Spins(spins));
    return CipherManager::Encrypt(ZipUtil::BZipCompress(answer.ToJSON()), key, 0);
}

void UnpackAnswer(benchmark::State& state) {
    const std::string key = CipherManager::GUID();
    const std::string body = Answer(state.range(), key);
    for (auto _ : state)
        benchmark::DoNotOptimize(ZipUtil::BZipDecompress(CipherManager::Decrypt(body, key, 0)));
}

// Takes the same body as UnpackAnswer but goes on to the decoded response; the gap between the two
// is the cost of that.
void ReadAnswer(benchmark::State& state) {
    const std::string key = CipherManager::GUID();
    const std::string body = Answer(state.range(), key);
    for (auto _ : state) benchmark::DoNotOptimize(NetworkConnection::DecodeResponse(body, key));
}

void UnpackAnswerByLibraries(benchmark::State& state) {
    const std::string key = CipherManager::GUID();
    const std::string body = Answer(state.range(), key);
    Libraries libraries;
    for (auto _ : state) {
        // An answer holds at least its "result", so a length of 0 means that unpacking failed and
        // the time would be worthless.
        if (libraries.DecryptAndUnzip(body, key) == 0) state.SkipWithError("damaged");
    }
}

// With 0 spins what remains is the cost that a call has at any size; 5 and 100 show how it grows.
BENCHMARK(PackRequest)->Arg(0)->Arg(5)->Arg(100);
BENCHMARK(PackRequestByLibraries)->Arg(0)->Arg(5)->Arg(100);
BENCHMARK(UnpackAnswer)->Arg(0)->Arg(5)->Arg(100);
BENCHMARK(UnpackAnswerByLibraries)->Arg(0)->Arg(5)->Arg(100);
BENCHMARK(ReadAnswer)->Arg(0)->Arg(5)->Arg(100);

}  // namespace
