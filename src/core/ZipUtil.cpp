#include "core/ZipUtil.h"

#include <algorithm>

#include <zlib.h>

#include "core/Base64.h"
#include "core/Errors.h"

namespace PjSystem {
namespace {

constexpr int GZIP_FORMAT = 15 + 16;         // the largest window, and the GZip header
constexpr std::size_t HIGHEST_RATIO = 1032;  // the best that the format can do

// The last four bytes of the stream tell the length of the content, as far as they can be trusted.
std::size_t ExpectedSize(const Bytes& bytes, std::size_t largest) {
    if (bytes.size() < 18) throw FormatError("this is no GZip stream");  // shorter than header and end
    std::size_t size = 0;
    for (std::size_t i = 0; i < 4; ++i) size |= std::size_t{bytes[bytes.size() - 4 + i]} << (8 * i);
    return std::min({size, bytes.size() * HIGHEST_RATIO, largest}) + 1;
}

// Making a compressor takes longer than compressing a short text, so each thread keeps its own.
struct Compressor {
    Compressor() {
        // Takes less than half the time of the default level, and a quarter more room.
        constexpr int LEVEL = 3;
        if (deflateInit2(&stream, LEVEL, Z_DEFLATED, GZIP_FORMAT, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
            throw std::bad_alloc();
        }
    }
    ~Compressor() { deflateEnd(&stream); }
    Compressor(const Compressor&) = delete;
    Compressor& operator=(const Compressor&) = delete;

    z_stream stream{};
};

}  // namespace

std::string ZipUtil::GZipCompress(std::string_view text) {
    static thread_local Compressor compressor;
    z_stream& stream = compressor.stream;
    deflateReset(&stream);
    Bytes bytes(deflateBound(&stream, text.size()));
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = bytes.data();
    stream.avail_out = static_cast<uInt>(bytes.size());
    const int result = deflate(&stream, Z_FINISH);
    bytes.resize(stream.total_out);
    if (result != Z_STREAM_END) throw FormatError("this text cannot be compressed");
    return ToBase64(bytes);
}

std::string ZipUtil::GZipDecompress(std::string_view compressed, std::size_t largest) {
    Bytes bytes = FromBase64(compressed);
    std::string text(ExpectedSize(bytes, largest), '\0');
    z_stream stream{};
    if (inflateInit2(&stream, GZIP_FORMAT) != Z_OK) throw std::bad_alloc();
    stream.next_in = bytes.data();
    stream.avail_in = static_cast<uInt>(bytes.size());
    int result = Z_OK;
    while (true) {
        stream.next_out = reinterpret_cast<Bytef*>(text.data()) + stream.total_out;
        stream.avail_out = static_cast<uInt>(text.size() - stream.total_out);
        result = inflate(&stream, Z_NO_FLUSH);
        if (result != Z_OK || stream.avail_out != 0 || text.size() > largest) break;
        text.resize(std::min(text.size() * 2, largest + 1));
    }
    text.resize(stream.total_out);
    inflateEnd(&stream);
    if (result != Z_STREAM_END || text.size() > largest) {
        throw FormatError("this GZip stream is damaged or too large");
    }
    if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
    return text;
}

}  // namespace PjSystem
