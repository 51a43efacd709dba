// Drawing by the processor alone. Colours have alpha multiplied in, as bitmaps do.
#include <SDL2/SDL.h>

#include <cstring>

#include "engine/Log.h"
#include "engine/art/Surface.h"

namespace engine {
namespace {

// --- four pixels at a time, or two with room to calculate ---

using Bytes = std::uint8_t __attribute__((vector_size(16)));
using Words = std::uint16_t __attribute__((vector_size(16)));
using Pixels = std::uint32_t __attribute__((vector_size(16)));
using Halves = std::uint64_t __attribute__((vector_size(16)));

// A zero byte follows each byte, which on a little-endian processor makes a 16-bit word of it. Two
// pixels thus become eight words, wide enough for the product of two bytes.
[[gnu::always_inline]] inline Words FirstTwo(Bytes pixels) {
    return reinterpret_cast<Words>(
        __builtin_shufflevector(pixels, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}
[[gnu::always_inline]] inline Words LastTwo(Bytes pixels) {
    return reinterpret_cast<Words>(__builtin_shufflevector(pixels, Bytes{}, 8, 24, 9, 25, 10, 26, 11, 27, 12,
                                                           28, 13, 29, 14, 30, 15, 31));
}
// Keeps the even bytes, the low half of each word. A word of 256 would come out as 0, which is why
// the callers bring their results into the range of a byte first.
[[gnu::always_inline]] inline Bytes Join(Words first, Words last) {  // none of them above 255
    return __builtin_shufflevector(reinterpret_cast<Bytes>(first), reinterpret_cast<Bytes>(last), 0, 2, 4, 6,
                                   8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30);
}

// Products of two bytes, divided by 255 and rounded.
[[gnu::always_inline]] inline Words Share(Words products) {
    // Exact rounding without a division: 255 * 255 = 65025 becomes 65153, then (65153 + 254) >> 8
    // = 255. The largest sum on the way is 65407, so nothing overflows 16 bits.
    products += 128;
    return (products + (products >> 8)) >> 8;
}

// Relies on no channel of `pixels` being above its alpha, as is so for premultiplied colours. Then
// the sum stays within 255: half-opaque white, 128, over white gives 128 + Share(255 * 127) = 128
// + 127 = 255.
[[gnu::always_inline]] inline Words Over(Words pixels, Words below) {
    // Words 3 and 7 are the alphas of the two pixels, each spread over the four channels of its
    // pixel.
    const Words alpha = __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7);
    return pixels + Share(below * (255 - alpha));
}

// How a run of pixels is to be blended, worked out once per shape so that the loops over pixels
// only read it.
struct Look {
    Words tint;  // of two pixels
    bool isTinted;
    Blend blend;

    [[gnu::always_inline]] Bytes Blended(Bytes pixels, Bytes below) const {
        const auto halves = reinterpret_cast<Halves>(pixels);
        // Four empty pixels change nothing in either blend, so the calculation is skipped. This
        // pays off in the transparent parts of pictures.
        if ((halves[0] | halves[1]) == 0) return below;
        if (isTinted) pixels = Join(Share(FirstTwo(pixels) * tint), Share(LastTwo(pixels) * tint));
        if (blend == Blend::Additive) {
            // Bytes wrap round on overflow, and a sum smaller than one of its parts shows that
            // this happened. 200 over 100 gives 44, which is below 100, so the channel is set to
            // 255.
            const Bytes sum = pixels + below;
            return sum < below ? ~Bytes{} : sum;
        }
        constexpr std::uint64_t OPAQUE = 0xFF000000FF000000;
        const auto now = reinterpret_cast<Halves>(pixels);
        // Tested after tinting, because a translucent tint makes opaque pixels translucent too.
        // All four alphas must be 255; then nothing below shows through and it need not be mixed
        // in.
        if ((now[0] & now[1] & OPAQUE) == OPAQUE) return pixels;
        return Join(Over(FirstTwo(pixels), FirstTwo(below)), Over(LastTwo(pixels), LastTwo(below)));
    }
};

[[gnu::always_inline]] inline void BlendFours(std::uint32_t* target, const std::uint32_t* pixels,
                                              std::int32_t count, const Look& look) {
    // Copying with `memcpy` lets rows begin at any pixel, as a direct access to the vectors would
    // require addresses that are multiples of 16.
    Bytes drawn{}, below{};
    for (; count >= 4; count -= 4, target += 4, pixels += 4) {
        std::memcpy(&drawn, pixels, sizeof(drawn));
        std::memcpy(&below, target, sizeof(below));
        below = look.Blended(drawn, below);
        std::memcpy(target, &below, sizeof(below));
    }
    if (count <= 0) return;
    // The last one to three pixels go through the same calculation in vectors padded with zeros.
    // Only `count` pixels are read and written, so whatever lies behind the end of the row stays
    // untouched.
    drawn = below = Bytes{};
    std::memcpy(&drawn, pixels, 4 * static_cast<std::size_t>(count));
    std::memcpy(&below, target, 4 * static_cast<std::size_t>(count));
    below = look.Blended(drawn, below);
    std::memcpy(target, &below, 4 * static_cast<std::size_t>(count));
}

#ifdef __x86_64__
// Set while the program's static objects are built. Until then it reads as false, which merely
// leads to the plain path with the same results.
const bool HAS_AVX2 = [] {  // nearly every processor has these instructions, which take half the time
    __builtin_cpu_init();
    return __builtin_cpu_supports("avx2") != 0;
}();

// The body is the same as on the plain path, but compiled for AVX2. This works because the helpers
// are always inlined: each caller gets its own copy of them, made with the instructions allowed to
// that caller.
[[gnu::target("avx2")]] void BlendQuickly(std::uint32_t* target, const std::uint32_t* pixels,
                                          std::int32_t count, const Look& look) {
    BlendFours(target, pixels, count, look);
}
#endif

void BlendRow(std::uint32_t* target, const std::uint32_t* pixels, std::int32_t count, const Look& look) {
#ifdef __x86_64__
    if (HAS_AVX2) return BlendQuickly(target, pixels, count, look);
#endif
    BlendFours(target, pixels, count, look);
}

// Clamps first, then multiplies each colour by alpha before rounding. As the same rounding applies
// to all four channels, no colour ends up above alpha, which `Over` depends on. White with an
// alpha of 0.5 gives 127.5, rounded to 128 in every channel, so 0x80808080.
std::uint32_t Premultiplied(const Color& color) {
    const float alpha = std::clamp(color.a, 0.F, 1.F) * 255;
    const auto channel = [&](float share) {
        return static_cast<std::uint32_t>(std::lround(std::clamp(share, 0.F, 1.F) * alpha));
    };
    return channel(1) << 24 | channel(color.r) << 16 | channel(color.g) << 8 | channel(color.b);
}

Look LookOf(const Color& color, Blend blend) {
    const std::uint32_t tint = Premultiplied(color);
    return {.tint = FirstTwo(reinterpret_cast<Bytes>(Pixels{tint, tint, 0, 0})),
            .isTinted = tint != 0xFFFFFFFF,
            .blend = blend};
}

// --- textures that are stretched or turned ---

// A walk through a texture, from the middle of one pixel on screen to the next; 16 bits behind the point.
struct Walk {
    std::int32_t x, y, stepX, stepY;
};

// Numbers for four pixels on screen at a time. Wide ones are never passed by value: how that is done depends
// on the processor.
using Four = std::int32_t __attribute__((vector_size(16)));
using FourPairs = std::uint64_t __attribute__((vector_size(32)));  // of neighbouring pixels
using WideWords = std::int16_t __attribute__((vector_size(32)));
using WideBytes = std::uint8_t __attribute__((vector_size(32)));

// The second has a share of 0 to 127 in 128.
[[gnu::always_inline]] inline void MixIn(WideWords& mixed, const WideWords& second, const WideWords& share) {
    mixed += ((second - mixed) * share + 64) >> 7;
}

// The pairs of the first and third place as words, or those of the second and fourth.
template <int FIRST>
[[gnu::always_inline]] inline void Widen(const FourPairs& pairs, WideWords& words) {
    constexpr int A = FIRST * 8, B = A + 16, NONE = 32;
    words = reinterpret_cast<WideWords>(__builtin_shufflevector(
        reinterpret_cast<const WideBytes&>(pairs), WideBytes{}, A, NONE, A + 1, NONE, A + 2, NONE, A + 3,
        NONE, A + 4, NONE, A + 5, NONE, A + 6, NONE, A + 7, NONE, B, NONE, B + 1, NONE, B + 2, NONE, B + 3,
        NONE, B + 4, NONE, B + 5, NONE, B + 6, NONE, B + 7, NONE));
}

// Mixes the four pixels around each place. Beside the texture its edge goes on, or there is nothing if it
// `endsAtEdge`. There must be room for a multiple of four samples.
[[gnu::always_inline]] inline void SampleFours(const Bitmap& texture, std::uint32_t* samples,
                                               std::int32_t count, const Walk& walk, bool endsAtEdge) {
    const std::uint32_t* const pixels = texture.pixels().data();
    const std::int32_t width = texture.width(), height = texture.height();
    // Returns 64 bits so that the right neighbour can be shifted into the upper half of a pair.
    // That is the order in which the faster path reads two neighbours from memory.
    const auto pixelAt = [&](std::int32_t x, std::int32_t y) -> std::uint64_t {
        if (endsAtEdge && (x < 0 || y < 0 || x >= width || y >= height)) return 0;
        return pixels[static_cast<std::ptrdiff_t>(std::clamp(y, 0, height - 1)) * width +
                      std::clamp(x, 0, width - 1)];
    };
    constexpr std::int32_t HALF_A_SHARE = 256;
    const Four steps{0, 1, 2, 3};
    // Shares keep 7 of the 16 bits behind the point, so one share is 512 and adding 256 rounds to
    // the nearest. It is added before the column is taken, so that 0xFFFF carries over into the
    // next column with a share of 0.
    Four x = walk.x + HALF_A_SHARE + steps * walk.stepX, y = walk.y + HALF_A_SHARE + steps * walk.stepY;
    for (std::int32_t i = 0; i < count; i += 4, x += 4 * walk.stepX, y += 4 * walk.stepY) {
        const Four column = x >> 16, row = y >> 16;
        // A walk is straight: when both ends are inside, all of it is.
        const auto isInside = [&](int one) {
            // The last column and row do not count as inside, because the neighbours to the right
            // and below are read as well.
            return column[one] >= 0 && row[one] >= 0 && column[one] < width - 1 && row[one] < height - 1;
        };
        FourPairs upper{}, lower{};
        if (isInside(0) && isInside(3)) {
            const Four index = row * width + column;
            for (int one = 0; one < 4; ++one) {
                std::uint64_t pair = 0;
                // Reads a pixel and its right neighbour in one go, without the clamping that each
                // single pixel needs at the edges.
                std::memcpy(&pair, pixels + index[one], sizeof(pair));
                upper[one] = pair;
                std::memcpy(&pair, pixels + index[one] + width, sizeof(pair));
                lower[one] = pair;
            }
        } else {
            for (int one = 0; one < 4; ++one) {
                const std::int32_t left = column[one], top = row[one];
                upper[one] = pixelAt(left, top) | pixelAt(left + 1, top) << 32;
                lower[one] = pixelAt(left, top + 1) | pixelAt(left + 1, top + 1) << 32;
            }
        }
        const FourPairs either = upper | lower;
        // Where all sixteen pixels are empty, so is any mixture of them. `samples` must still be
        // written, since it holds the results of an earlier run.
        if ((either[0] | either[1] | either[2] | either[3]) == 0) {
            std::fill_n(samples + i, 4, 0);
            continue;
        }
        // Multiplying by 0x10001 puts the share into both words of the integer: 64 becomes
        // 0x400040. The shuffles further down then repeat it for every channel it applies to.
        const Four right = (x >> 9 & 127) * 0x10001, down = (y >> 9 & 127) * 0x10001;  // each twice, as words
        WideWords first, second, below;                                                // two places each
        Widen<0>(upper, first);
        Widen<0>(lower, below);
        // First the upper and lower rows are mixed, for both pixels of a pair at once. A pair
        // fills eight words, hence four integers of `down` for each place.
        MixIn(first, below,
              reinterpret_cast<WideWords>(__builtin_shufflevector(down, down, 0, 0, 0, 0, 2, 2, 2, 2)));
        Widen<1>(upper, second);
        Widen<1>(lower, below);
        MixIn(second, below,
              reinterpret_cast<WideWords>(__builtin_shufflevector(down, down, 1, 1, 1, 1, 3, 3, 3, 3)));
        const auto odd = reinterpret_cast<FourPairs>(first), even = reinterpret_cast<FourPairs>(second);
        // After the vertical mixing each 64-bit part is one pixel. This gathers the left pixels of
        // places 0 to 3 in order, and the next shuffle their right neighbours, so the horizontal
        // mixing yields the samples in screen order.
        auto mixed = reinterpret_cast<WideWords>(__builtin_shufflevector(odd, even, 0, 4, 2, 6));
        MixIn(mixed, reinterpret_cast<WideWords>(__builtin_shufflevector(odd, even, 1, 5, 3, 7)),
              reinterpret_cast<WideWords>(__builtin_shufflevector(right, right, 0, 0, 1, 1, 2, 2, 3, 3)));
        const auto bytes = reinterpret_cast<WideBytes>(mixed);
        const Bytes sampled =
            __builtin_shufflevector(bytes, bytes, 0, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30);
        std::memcpy(samples + i, &sampled, sizeof(sampled));
    }
}

#ifdef __x86_64__
[[gnu::target("avx2")]] void SampleQuickly(const Bitmap& texture, std::uint32_t* samples, std::int32_t count,
                                           const Walk& walk, bool endsAtEdge) {
    SampleFours(texture, samples, count, walk, endsAtEdge);
}
#endif

void Sample(const Bitmap& texture, std::uint32_t* samples, std::int32_t count, const Walk& walk,
            bool endsAtEdge) {
#ifdef __x86_64__
    if (HAS_AVX2) return SampleQuickly(texture, samples, count, walk, endsAtEdge);
#endif
    SampleFours(texture, samples, count, walk, endsAtEdge);
}

// --- shapes ---

// The pixels of a row whose middles lie in a convex shape. Neighbouring shapes share no pixel.
std::pair<std::int32_t, std::int32_t> RowOf(std::span<const Vertex> corners, float middle,
                                            const PixelRect& clip) {
    auto left = static_cast<float>(clip.right), right = static_cast<float>(clip.left);
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 upper = corners[i].position, lower = corners[(i + 1) % corners.size()].position;
        // Every side is calculated from its upper end. Two shapes that run along a common side in
        // opposite directions thus get exactly the same x, without a gap or an overlap.
        if (upper.y > lower.y) std::swap(upper, lower);
        // The upper end belongs to a side and the lower one does not, so a corner between two
        // sides that follow each other downwards counts once. Level sides are skipped here too,
        // which keeps the division below from dividing by zero.
        if (middle < upper.y || middle >= lower.y) continue;
        const float x = upper.x + (middle - upper.y) * (lower.x - upper.x) / (lower.y - upper.y);
        left = std::min(left, x);
        right = std::max(right, x);
    }
    // The first pixel whose middle is at or right of the edge. An edge at 2.5 gives 2: the shape
    // on its right begins with pixel 2, and the one on its left ends before it.
    const auto first = [](float edge) { return static_cast<std::int32_t>(std::ceil(edge - 0.5F)); };
    return {first(std::max(left, static_cast<float>(clip.left))),
            first(std::min(right, static_cast<float>(clip.right)))};
}

PixelRect AroundCorners(const Quad& quad) {
    const auto [left, right] =
        std::ranges::minmax(quad, {}, [](const Vertex& one) { return one.position.x; });
    const auto [top, bottom] =
        std::ranges::minmax(quad, {}, [](const Vertex& one) { return one.position.y; });
    return PixelRect::Around(
        Rect::Between({left.position.x, top.position.y}, {right.position.x, bottom.position.y}));
}

// Draws into whatever `Begin` chose last: its own picture or a bitmap lent by the caller. Textures
// are plain bitmaps behind a `const void` pointer, which `Draw` casts back, so it must only be
// given those that came from here.
class Memory : public Surface {
public:
    explicit Memory(glm::ivec2 size) : picture_(size.x, size.y) {}

    glm::ivec2 size() const override { return {picture_.width(), picture_.height()}; }

    std::shared_ptr<const void> MakeTexture(Bitmap bitmap) override {
        return std::make_shared<const Bitmap>(std::move(bitmap));
    }
    std::shared_ptr<const void> ShareTexture(std::shared_ptr<const Bitmap> bitmap) override { return bitmap; }

    // Replaces what was there instead of blending, with alpha raised to 1. The area is not clipped
    // and must lie within the target.
    void Fill(const PixelRect& area, const Color& color) override {
        const std::uint32_t pixel = Premultiplied(color.WithAlpha(1));
        for (std::int32_t y = area.top; y < area.bottom; ++y) {
            if (area.right > area.left) std::fill_n(RowAt(area.left, y), area.width(), pixel);
        }
    }

    // Tries the cheapest way first: copying pixel for pixel, then one parallelogram, then two
    // triangles. A null texture means plain colour.
    void Draw(const void* texture, std::span<const Quad> quads, Blend blend, const PixelRect& clip) override {
        const auto* const image = static_cast<const Bitmap*>(texture);
        for (const Quad& quad : quads) {
            if (image && Copy(*image, quad, blend, clip)) continue;
            // Zero for a parallelogram, where both diagonals have the same middle. Corners (0,0),
            // (10,0), (10,10), (0,10) give (0,0); with (12,10) as the third it is (2,0), and one
            // linear mapping no longer fits all four corners.
            const Vec2 skew = quad[0].position + quad[2].position - quad[1].position - quad[3].position;
            const Vec2 skewedPart = quad[0].uv + quad[2].uv - quad[1].uv - quad[3].uv;
            if (HasOneColor(quad) && glm::length(skew) < 0.1F && glm::length(skewedPart) < 0.001F) {
                DrawEven(image, quad, blend, clip);
            } else {
                DrawShape(image, std::array{quad[0], quad[1], quad[2]}, blend, clip, false);
                DrawShape(image, std::array{quad[0], quad[2], quad[3]}, blend, clip, false);
            }
        }
    }

    Bitmap Read() override {
        const glm::ivec2 size = this->size();
        Bitmap read(size.x, size.y);
        for (std::int32_t y = 0; y < size.y; ++y) {
            const std::uint32_t* const row = RowAt(0, y);
            // The upper byte is forced to opaque, as a window's memory need not hold an alpha
            // there.
            std::transform(row, row + size.x, read.pixels().data() + static_cast<std::ptrdiff_t>(y) * size.x,
                           [](std::uint32_t pixel) { return pixel | 0xFF000000; });
        }
        return read;
    }

    void Begin(Bitmap* instead) override { DrawInto(instead ? *instead : picture_); }
    void CopyFrom(const Bitmap& bitmap, const PixelRect& area) override {
        for (std::int32_t y = area.top; y < area.bottom; ++y) {
            std::copy_n(bitmap.pixels().data() + IndexIn(bitmap, area.left, y), area.width(),
                        RowAt(area.left, y));
        }
    }

    void Present(std::span<const PixelRect> areas) override {}
    bool keepsPicture() const override { return true; }

protected:
    Memory() = default;
    void DrawInto(Bitmap& bitmap) { DrawInto(bitmap.pixels().data(), bitmap.width()); }
    // Rows may be further apart than the picture is wide, as a window's memory can have padding at
    // the end of each row.
    void DrawInto(std::uint32_t* pixels, std::ptrdiff_t pixelsPerRow) {
        first_ = pixels;
        pixelsPerRow_ = pixelsPerRow;
    }

private:
    static std::ptrdiff_t IndexIn(const Bitmap& bitmap, std::int32_t x, std::int32_t y) {
        return static_cast<std::ptrdiff_t>(y) * bitmap.width() + x;
    }
    std::uint32_t* RowAt(std::int32_t x, std::int32_t y) const { return first_ + y * pixelsPerRow_ + x; }

    // Draws a quad that shows its texture pixel for pixel; false for any other.
    bool Copy(const Bitmap& texture, const Quad& quad, Blend blend, const PixelRect& clip) {
        const Vec2 size(texture.width(), texture.height());
        const Vec2 min = quad[0].position, max = quad[2].position;
        const Vec2 first = glm::round(quad[0].uv * size), way = max - min;
        // Demands an upright quad on whole pixels, as large on screen as its part of the texture,
        // neither mirrored nor turned, and in one colour. In a texture of 64 by 64, uv from (0.25,
        // 0) to (0.75, 0.5) must cover 32 by 32 pixels.
        if (quad[1].position != Vec2(max.x, min.y) || quad[3].position != Vec2(min.x, max.y) ||
            min != glm::round(min) || way != glm::round(quad[2].uv * size) - first || way.x < 0 ||
            way.y < 0 || quad[1].uv != Vec2(quad[2].uv.x, quad[0].uv.y) || !HasOneColor(quad))
            return false;
        const PixelRect seen = Intersection(PixelRect::Around(Rect::Between(min, max)), clip);
        // Leads from a place on screen to one in the texture. If column 16 is drawn at x = 100,
        // this is -84, and when the clip cuts off the left side the right columns are still read.
        const glm::ivec2 from = glm::ivec2(first) - glm::ivec2(min);
        const Look look = LookOf(quad[0].color, blend);
        for (std::int32_t y = seen.top; y < seen.bottom; ++y) {
            BlendRow(RowAt(seen.left, y),
                     texture.pixels().data() + IndexIn(texture, seen.left + from.x, y + from.y), seen.width(),
                     look);
        }
        return true;
    }

    // A rectangle of one colour, stretched, turned or mirrored. The edge of what is turned fades over a pixel
    // of its texture.
    void DrawEven(const Bitmap* texture, const Quad& quad, Blend blend, const PixelRect& clip) {
        const bool isUpright =
            quad[0].position.y == quad[1].position.y && quad[1].position.x == quad[2].position.x;
        // Only a whole texture gets the fading edge. Growing a mere part of it would bring in the
        // pixels next to that part.
        const bool isWhole = glm::abs(quad[2].uv - quad[0].uv) == Vec2(1, 1);
        if (!texture || isUpright || !isWhole) return DrawShape(texture, quad, blend, clip, false);
        const Vec2 share = 1.F / Vec2(texture->width(), texture->height());
        // A side may run along either axis of the texture, so the axis it mostly follows decides
        // the size of a pixel. For a texture 50 wide this is 0.02, and a side of 200 grows by 4 at
        // both ends.
        const auto pixelsOf = [&](Vec2 way) { return std::abs(way.x) > std::abs(way.y) ? share.x : share.y; };
        const float across = pixelsOf(quad[1].uv - quad[0].uv), down = pixelsOf(quad[3].uv - quad[0].uv);
        Quad larger = quad;
        const auto grow = [&](std::size_t from, std::size_t to, float by) {
            // Measures on the untouched `quad`, so the four calls do not build on each other, and
            // each corner moves once along both of its sides. Positions and uv grow by the same
            // fraction, which keeps the picture where it was. The new rim lies outside the
            // texture, where samples are empty, and so fades out.
            const Vec2 way = (quad[to].position - quad[from].position) * by,
                       part = (quad[to].uv - quad[from].uv) * by;
            larger[from].position -= way, larger[from].uv -= part;
            larger[to].position += way, larger[to].uv += part;
        };
        grow(0, 1, across);
        grow(3, 2, across);
        grow(0, 3, down);
        grow(1, 2, down);
        // A whole row leads across all of the texture. In columns the same part of it, still in the cache,
        // serves row after row.
        constexpr std::int32_t COLUMN = 128;
        PixelRect column = Intersection(AroundCorners(larger), clip);
        // An area from 0 to 300 is drawn as 0 to 128, 128 to 256 and 256 to 300. `RowOf` rounds at
        // the borders of the columns as it does elsewhere, so no pixel is drawn twice.
        for (const std::int32_t end = column.right; column.left < end; column.left = column.right) {
            column.right = std::min(column.left + COLUMN, end);
            DrawShape(texture, larger, blend, column, true);
        }
    }

    // A triangle, or a parallelogram, for which its first, second and last corner are enough.
    void DrawShape(const Bitmap* texture, std::span<const Vertex> corners, Blend blend, const PixelRect& clip,
                   bool endsAtEdge) {
        const Vertex &a = corners[0], &b = corners[1], &c = corners.back();
        const Vec2 ab = b.position - a.position, ac = c.position - a.position;
        const float area = ab.x * ac.y - ab.y * ac.x;
        // Shapes without area would lead to a division by zero. Written with a negation so that an
        // area that is not a number ends here as well.
        if (!(std::abs(area) > 1e-6F)) return;
        const bool isEven = a.color == b.color && a.color == c.color;
        // With several colours the look stays white, since `Shade` has by then worked them into
        // the samples; tinting here too would apply them twice.
        const Look look = LookOf(isEven ? a.color : WHITE, blend);
        // How much of the ways from a to b and from a to c leads to a point.
        const auto shares = [&](Vec2 way) {
            return Vec2(way.x * ac.y - way.y * ac.x, way.y * ab.x - way.x * ab.y) / area;
        };
        const Vec2 size = texture ? Vec2(texture->width(), texture->height()) : Vec2(1, 1);
        const auto inTexture = [&](Vec2 share) {
            return glm::dvec2(((b.uv - a.uv) * share.x + (c.uv - a.uv) * share.y) * size) * 65536.0;
        };
        // A shape much narrower than a pixel leaps across its texture; several leaps must fit an integer.
        constexpr double FURTHEST = 1 << 28;
        // Half a pixel is taken off because colours belong to the middles of texture pixels. A
        // point on such a middle then has no fraction and yields that pixel unmixed. Steps end at
        // 2^28, so the four that `SampleFours` takes at once reach 2^30 and still fit.
        const glm::dvec2 step = glm::clamp(inTexture(shares({1, 0})), -FURTHEST, FURTHEST),
                         first = glm::dvec2(a.uv * size - 0.5F) * 65536.0;

        // The size must be a multiple of four, because `SampleFours` writes whole groups even when
        // `count` ends within one. Without a texture the white stays, and tinting it gives the
        // plain colour.
        std::array<std::uint32_t, 128> samples;
        samples.fill(0xFFFFFFFF);
        const auto [top, bottom] =
            std::ranges::minmax(corners, {}, [](const Vertex& one) { return one.position.y; });
        // Only top and bottom matter here; the width of 1 just keeps the rectangles from being
        // empty. Left and right follow for each row from `RowOf`.
        const PixelRect rows =
            Intersection(PixelRect::Around(Rect::Between({0, top.position.y}, {1, bottom.position.y})),
                         {0, clip.top, 1, clip.bottom});
        for (std::int32_t y = rows.top; y < rows.bottom; ++y) {
            const float middle = static_cast<float>(y) + 0.5F;
            auto [x, end] = RowOf(corners, middle, clip);
            while (x < end) {
                const std::int32_t count = std::min(end - x, static_cast<std::int32_t>(samples.size()));
                // The place is calculated anew for every run of up to 128 pixels, so the rounding
                // of the steps cannot add up over a long row.
                const Vec2 share = shares(Vec2(static_cast<float>(x) + 0.5F, middle) - a.position);
                if (texture) {
                    const glm::dvec2 at = first + inTexture(share);
                    Sample(*texture, samples.data(), count,
                           {static_cast<std::int32_t>(std::lround(at.x)),
                            static_cast<std::int32_t>(std::lround(at.y)),
                            static_cast<std::int32_t>(std::lround(step.x)),
                            static_cast<std::int32_t>(std::lround(step.y))},
                           endsAtEdge);
                }
                if (!isEven)
                    Shade(std::span(samples).first(static_cast<std::size_t>(count)), corners, share,
                          shares({1, 0}), !texture);
                BlendRow(RowAt(x, y), samples.data(), count, look);
                x += count;
            }
        }
    }

    // Colours that change from corner to corner.
    static void Shade(std::span<std::uint32_t> samples, std::span<const Vertex> corners, Vec2 share,
                      Vec2 step, bool arePlain) {
        const Color &a = corners[0].color, &b = corners[1].color, &c = corners.back().color;
        for (std::uint32_t& sample : samples) {
            const auto mix = [&](float Color::* part) {
                return a.*part + (b.*part - a.*part) * share.x + (c.*part - a.*part) * share.y;
            };
            const std::uint32_t tint =
                Premultiplied({mix(&Color::r), mix(&Color::g), mix(&Color::b), mix(&Color::a)});
            share += step;
            // Without a texture the samples may still hold the colours of the previous run, so
            // they are overwritten and not multiplied.
            if (arePlain) {
                sample = tint;
                continue;
            }
            std::uint32_t shaded = 0;
            for (const int shift : {0, 8, 16, 24}) {
                shaded |= ((sample >> shift & 255) * (tint >> shift & 255) + 127) / 255 << shift;
            }
            sample = shaded;
        }
    }

    Bitmap picture_;
    // Borrowed, not owned, and null until the first `Begin`. The bitmap behind it must stay alive
    // and keep its size while it is drawn into.
    std::uint32_t* first_ = nullptr;
    std::ptrdiff_t pixelsPerRow_ = 0;
};

// The memory from which the platform fills a window.
class WindowMemory : public Memory {
public:
    explicit WindowMemory(std::shared_ptr<SDL_Window> window) : window_(std::move(window)) {}
    ~WindowMemory() override { SDL_FreeSurface(converted_); }

    // On a fine screen of Wayland's the memory can have fewer pixels than the window.
    glm::ivec2 size() const override {
        const SDL_Surface& memory = *Shown();
        return {memory.w, memory.h};
    }

    void Present(std::span<const PixelRect> areas) override {
        std::vector<SDL_Rect> shown;
        for (const PixelRect& area : areas)
            shown.push_back({area.left, area.top, area.width(), area.height()});
        SDL_Surface* const memory = Shown();
        // Must come before the update, which shows what the window's surface holds at that moment.
        // The whole picture is converted, even if only a few areas are shown.
        if (converted_) SDL_BlitSurface(converted_, nullptr, memory, nullptr);
        SDL_UpdateWindowSurfaceRects(window_.get(), shown.data(), static_cast<int>(shown.size()));
    }

    void Begin(Bitmap* instead) override {
        if (instead) return DrawInto(*instead);
        SDL_Surface* memory = Shown();
        const SDL_PixelFormat& format = *memory->format;
        // Four bytes with red above green and blue lowest is how bitmaps store their pixels. Any
        // other layout would swap or garble the colours if written to directly.
        if (format.BytesPerPixel != 4 || format.Rmask != 0xFF0000 || format.Bmask != 0xFF) {
            if (!converted_ || converted_->w != memory->w || converted_->h != memory->h) {
                SDL_FreeSurface(converted_);
                converted_ =
                    SDL_CreateRGBSurfaceWithFormat(0, memory->w, memory->h, 32, SDL_PIXELFORMAT_RGB888);
            }
            memory = converted_;
        }
        // SDL gives the length of a row in bytes, the drawing here counts in pixels.
        DrawInto(static_cast<std::uint32_t*>(memory->pixels), memory->pitch / 4);
    }

private:
    // The window's memory, which is another one after each change of size.
    SDL_Surface* Shown() const {
        SDL_Surface* const memory = SDL_GetWindowSurface(window_.get());
        if (!memory)
            throw Error("DeviceError", fmt::format("cannot draw into the window: {}", SDL_GetError()));
        return memory;
    }

    std::shared_ptr<SDL_Window> window_;
    SDL_Surface* converted_ = nullptr;  // where the platform's pixels are others than ours
};

}  // namespace

std::unique_ptr<Surface> OpenMemory(glm::ivec2 size) {
    return std::make_unique<Memory>(size);
}

// The hint has to be set before the window's surface is asked for the first time, as SDL reads it
// when it sets up that memory. `WindowMemory` asks only once it is used, so this is early enough
// for a window not yet drawn into.
std::unique_ptr<Surface> OpenMemoryOf(const std::shared_ptr<SDL_Window>& window) {
    // Else SDL shows the picture through an emulated card, which only Wayland needs.
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "wayland")
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    return std::make_unique<WindowMemory>(window);
}

}  // namespace engine
