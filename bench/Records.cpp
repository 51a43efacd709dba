// Records against the bare libraries under them. Parsing into records may take 15 times as long as the JSON
// parser alone; a warm typed read must not allocate; packing a text may cost 1.3 times what zlib and
// libcrypto do.
#include <atomic>
#include <cstdlib>
#include <new>

#include <benchmark/benchmark.h>
#include <openssl/evp.h>
#include <simdjson.h>
#include <zlib.h>

#include "core/CipherManager.h"
#include "core/HashText.h"
#include "core/JsonConverter.h"
#include "core/ZipUtil.h"

using namespace PjSystem;

namespace {

// Raised by the operator new at the end, which replaces the global one for the whole program. It
// is atomic because any thread may allocate. Memory that a C library takes straight from malloc is
// not counted.
std::atomic<std::size_t> allocations = 0;

class StageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::int64_t, reward)
    JSON_FIELD(std::int32_t, level)
    JSON_LIST(std::int32_t, lines)
};

// Rows as master data has them: 6 MB of a dozen short fields each.
const std::string& MasterData() {
    static const std::string text = [] {
        std::string rows = "[";
        for (int i = 0; rows.size() < 6'000'000; ++i) {
            // Row 130, for example, has reward 130000, level 30, rate 4.25, lines ending in 10 and
            // a next id of 131. Ids start at 0, so a row's id is also its index. StageParam
            // declares accessors for just four of these fields.
            rows += fmt::format(
                R"({}{{"id":{},"name":"MSG_ID_GAME_STAGE_NAME_{}","reward":{},"level":{},"rate":{}.25,"open":true,)"
                R"("atlas":"Stage","sprite":"stage_{}","lines":[1,2,20,{}],"next":{{"id":{},"type":"NORMAL"}},"memo":null}})",
                i == 0 ? "" : ",", i, i, i * 1000, i % 100, i % 7, i, i % 30, i + 1);
        }
        return rows + "]";
    }();
    return text;
}

void ParserAlone(benchmark::State& state) {
    simdjson::dom::parser parser;
    // The parser reads a little past the end of its input, so the text is copied into a padded
    // string, outside the timing.
    const simdjson::padded_string text(MasterData());
    for (auto _ : state) benchmark::DoNotOptimize(parser.parse(text).error());
}

void ParseIntoRecords(benchmark::State& state) {
    // Called for its effect: the first call builds the text, which must not fall into the single
    // timed round.
    MasterData();
    for (auto _ : state) benchmark::DoNotOptimize(JsonList<StageParam>(MasterData()).size());
}
// The game parses each table once, with memory that is as new as here.
BENCHMARK(ParserAlone)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(ParseIntoRecords)->Iterations(1)->Unit(benchmark::kMillisecond);

void WarmTypedRead(benchmark::State& state) {
    const JsonList<StageParam> stages(MasterData());
    const StageParam stage = stages[5000];
    // These first reads warm the fields before the allocations are noted. The name is not among
    // them, so the check below covers its first read as well. For row 5000 the sum is 5000000 + 0
    // + 20.
    std::int64_t sum = stage.reward() + stage.level() + stage.lines()[3];
    const std::size_t before = allocations;
    for (auto _ : state) {
        sum += stage.reward() + stage.level() + stage.lines()[3] +
               static_cast<std::int64_t>(stage.name().size());
    }
    benchmark::DoNotOptimize(sum);
    if (allocations != before) state.SkipWithError("a warm read allocates");
}
BENCHMARK(WarmTypedRead);

void WriteJsonText(benchmark::State& state) {
    const JsonList<StageParam> stages(MasterData());
    for (auto _ : state) benchmark::DoNotOptimize(stages.ToJSON().size());
}
BENCHMARK(WriteJsonText)->Unit(benchmark::kMillisecond);

void HashedText(benchmark::State& state) {
    const JsonList<StageParam> stages(MasterData());
    for (auto _ : state) benchmark::DoNotOptimize(ToJoinedString(stages).size());
}
BENCHMARK(HashedText)->Unit(benchmark::kMillisecond);

// What PackAndUnpack does, as plain calls into zlib and libcrypto on buffers that stay.
void LibrariesAlone(benchmark::State& state) {
    const auto size = static_cast<std::size_t>(state.range());
    const auto* const text = reinterpret_cast<const unsigned char*>(MasterData().data());
    // Two rounds of Base64, each a third longer than its input, make less than twice the size even
    // if nothing compresses; the 1000 covers headers and padding of short texts. Key and start
    // vector have the 16 bytes that AES-128-CBC reads.
    std::vector<unsigned char> a(4 * size + 1000), b(a.size()), key(16), start(16);
    EVP_CIPHER_CTX* const cipher = EVP_CIPHER_CTX_new();
    for (auto _ : state) {
        z_stream zip{};
        deflateInit2(&zip, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 31, 8, Z_DEFAULT_STRATEGY);
        zip.next_in = const_cast<unsigned char*>(text);
        zip.avail_in = static_cast<uInt>(size);
        zip.next_out = a.data();
        zip.avail_out = static_cast<uInt>(a.size());
        deflate(&zip, Z_FINISH);
        deflateEnd(&zip);
        const int zipped = static_cast<int>(zip.total_out);
        int part = 0, rest = 0;
        // Each step reads one buffer and writes the other: zipped in a, Base64 in b, enciphered in
        // a, Base64 in b. The way back swaps them in the same manner, so no step overwrites its
        // own input.
        int length = EVP_EncodeBlock(b.data(), a.data(), zipped);
        EVP_EncryptInit_ex(cipher, EVP_aes_128_cbc(), nullptr, key.data(), start.data());
        EVP_EncryptUpdate(cipher, a.data(), &part, b.data(), length);
        EVP_EncryptFinal_ex(cipher, a.data() + part, &rest);
        length = EVP_EncodeBlock(b.data(), a.data(), part + rest);

        EVP_DecodeBlock(a.data(), b.data(), length);
        EVP_DecryptInit_ex(cipher, EVP_aes_128_cbc(), nullptr, key.data(), start.data());
        // The sum of part and rest is still the exact enciphered length from above, and it is
        // taken before the call writes part. The result of EVP_DecodeBlock would count the padding
        // too.
        EVP_DecryptUpdate(cipher, b.data(), &part, a.data(), part + rest);
        EVP_DecryptFinal_ex(cipher, b.data() + part, &rest);
        EVP_DecodeBlock(a.data(), b.data(), part + rest);
        z_stream unzip{};
        inflateInit2(&unzip, 31);
        unzip.next_in = a.data();
        unzip.avail_in = static_cast<uInt>(zipped);
        unzip.next_out = b.data();
        unzip.avail_out = static_cast<uInt>(b.size());
        // A stream that ends early and one of the wrong length both count as damaged, so a broken
        // round trip is not reported as a fast one.
        if (inflate(&unzip, Z_FINISH) != Z_STREAM_END || unzip.total_out != size)
            state.SkipWithError("damaged");
        inflateEnd(&unzip);
    }
    EVP_CIPHER_CTX_free(cipher);
}
BENCHMARK(LibrariesAlone)->Arg(2'000)->Arg(200'000)->Unit(benchmark::kMicrosecond);

// Takes the same sizes from the start of the same text as LibrariesAlone, and also packs and
// unpacks in one round, so the results can be set side by side.
void PackAndUnpack(benchmark::State& state) {
    const std::string text = MasterData().substr(0, static_cast<std::size_t>(state.range()));
    for (auto _ : state) {
        const std::string packed = CipherManager::Encrypt(ZipUtil::GZipCompress(text), "0123456789abcdef", 0);
        benchmark::DoNotOptimize(
            ZipUtil::GZipDecompress(CipherManager::Decrypt(packed, "0123456789abcdef", 0)).size());
    }
}
BENCHMARK(PackAndUnpack)->Arg(2'000)->Arg(200'000)->Unit(benchmark::kMicrosecond);

}  // namespace

// Counts before it asks for memory. The standard new[] calls this operator, so arrays are counted
// too.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* const memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory comes from malloc above, so both forms of delete must give it back with free. Change the
// three operators together.
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}
