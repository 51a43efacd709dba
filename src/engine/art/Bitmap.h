// A picture in memory: 32 bits a pixel, alpha multiplied in, as Cairo draws it.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

namespace engine {

class Bitmap {
public:
    Bitmap() = default;
    Bitmap(std::int32_t width, std::int32_t height);  // transparent

    // None when the bytes are no PNG that can be read; the reason goes to the log.
    static std::optional<Bitmap> DecodePng(std::string_view bytes);
    static std::optional<Bitmap> ReadPng(const std::filesystem::path& file);
    std::string EncodePng() const;
    bool WritePng(const std::filesystem::path& file) const;

    std::int32_t width() const { return width_; }
    std::int32_t height() const { return height_; }
    bool empty() const { return pixels_.empty(); }

    // 0xAARRGGBB each, the top row first, no gaps between rows.
    std::span<std::uint32_t> pixels() { return pixels_; }
    std::span<const std::uint32_t> pixels() const { return pixels_; }

    // The colour of a pixel without its alpha multiplied in; clear outside the bitmap.
    Color At(std::int32_t x, std::int32_t y) const;

private:
    std::int32_t width_ = 0;
    std::int32_t height_ = 0;
    std::vector<std::uint32_t> pixels_;
};

}  // namespace engine
