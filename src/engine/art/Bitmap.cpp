/*
 * Moves pixels between memory and PNG through Cairo, which does both the decoding and the
 * encoding. Reading takes the file whole, feeds it to Cairo through Take and paints the result
 * into a fresh bitmap, so pixels end up in one format whatever the PNG held. Writing collects the
 * encoded bytes through Append before a file is opened.
 */
#include "engine/art/Bitmap.h"

#include <cstring>
#include <fstream>
#include <iterator>

#include <sys/mman.h>

#include "engine/Log.h"
#include "engine/art/Cairo.h"

namespace engine {
namespace {

// The closure is DecodePng's own view of the bytes. Cutting off what was read makes the next call
// go on from there, and a request for more than is left is an error, never a short read.
cairo_status_t Take(void* closure, unsigned char* data, unsigned int length) {
    auto& bytes = *static_cast<std::string_view*>(closure);
    if (length > bytes.size()) return CAIRO_STATUS_READ_ERROR;
    std::memcpy(data, bytes.data(), length);
    bytes.remove_prefix(length);
    return CAIRO_STATUS_SUCCESS;
}

cairo_status_t Append(void* closure, const unsigned char* data, unsigned int length) {
    static_cast<std::string*>(closure)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
}

// Fresh memory costs most when it is touched for the first time, page by page. In large pages it is ready in
// a hundredth of that.
void UseLargePages(void* memory, std::size_t bytes) {
    constexpr std::uintptr_t LARGE = std::uintptr_t{2} << 20;
    const auto begin = reinterpret_cast<std::uintptr_t>(memory);
    // Only whole large pages inside the block count, so the start is rounded up and the end down.
    // A block of 5 MiB that begins 1 MiB past a boundary gives 2 to 6 MiB, and a small one gives
    // an empty range.
    const std::uintptr_t first = (begin + LARGE - 1) & ~(LARGE - 1), last = (begin + bytes) & ~(LARGE - 1);
    if (first < last) madvise(reinterpret_cast<void*>(first), last - first, MADV_HUGEPAGE);
}

}  // namespace

Bitmap::Bitmap(std::int32_t width, std::int32_t height)
    : width_(std::max(width, 0)), height_(std::max(height, 0)) {
    const std::size_t count = static_cast<std::size_t>(width_) * static_cast<std::size_t>(height_);
    // The order matters: reserve gets the memory without touching it, the advice has to come
    // before the first touch, and resize then fills the same block with zeros without moving it.
    pixels_.reserve(count);
    UseLargePages(pixels_.data(), count * sizeof(std::uint32_t));
    pixels_.resize(count);
}

std::optional<Bitmap> Bitmap::DecodePng(std::string_view bytes) {
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create_from_png_stream(Take, &bytes), cairo_surface_destroy);
    if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS) {
        LogWarning("not a readable PNG");
        return std::nullopt;
    }
    Bitmap bitmap(cairo_image_surface_get_width(surface.get()),
                  cairo_image_surface_get_height(surface.get()));
    // Cairo gives other formats for pictures of 16 bits a channel or without alpha, so it converts them.
    const CairoCanvas canvas(bitmap);
    cairo_set_source_surface(canvas, surface.get(), 0, 0);
    // SOURCE replaces the pixels, alpha included, instead of blending over them.
    cairo_set_operator(canvas, CAIRO_OPERATOR_SOURCE);
    cairo_paint(canvas);
    return bitmap;
}

std::optional<Bitmap> Bitmap::ReadPng(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) {
        LogWarning(fmt::format("no such picture: {}", file.string()));
        return std::nullopt;
    }
    const std::string bytes{std::istreambuf_iterator<char>(stream), {}};
    return DecodePng(bytes);
}

std::string Bitmap::EncodePng() const {
    std::string bytes;
    const CairoCanvas canvas(const_cast<Bitmap&>(*this));  // which is only read
    cairo_surface_write_to_png_stream(cairo_get_target(canvas), Append, &bytes);
    return bytes;
}

bool Bitmap::WritePng(const std::filesystem::path& file) const {
    const std::string bytes = EncodePng();
    std::ofstream stream(file, std::ios::binary);
    stream << bytes;
    // Closing flushes the stream, so a write that fails only then still shows in the test below.
    stream.close();
    if (!bytes.empty() && stream) return true;
    LogError(fmt::format("cannot write the picture {}", file.string()));
    return false;
}

// Divides the alpha out again: 0x80402000 has alpha 128, so red is 64 / 128 = 0.5, green 32 / 128
// = 0.25 and alpha 128 / 255. A pixel of alpha 0 leaves early, since it would divide by zero.
Color Bitmap::At(std::int32_t x, std::int32_t y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_) return CLEAR;
    const std::uint32_t pixel = pixels_[static_cast<std::size_t>(y) * static_cast<std::size_t>(width_) + x];
    const float alpha = static_cast<float>(pixel >> 24);
    if (alpha == 0) return CLEAR;
    const auto channel = [&](int shift) { return static_cast<float>(pixel >> shift & 255) / alpha; };
    return {channel(16), channel(8), channel(0), alpha / 255};
}

}  // namespace engine
