// Drawing by a graphics card, as SDL hands it on.
#include <SDL2/SDL.h>

#include <filesystem>

#include "engine/Log.h"
#include "engine/art/Surface.h"

namespace engine {
namespace {

std::uint8_t Byte(float share) {
    return static_cast<std::uint8_t>(std::lround(std::clamp(share, 0.F, 1.F) * 255));
}

SDL_BlendMode Mode(Blend blend) {
    return blend == Blend::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
}

}  // namespace

// SDL blends colours without alpha multiplied in. Clear pixels take the colour of a neighbour, since a
// stretched texture mixes it into its edges.
void MakeStraight(Bitmap& bitmap) {
    static const auto INVERSE = [] {  // 255 / alpha in 16 bits behind the point
        std::array<std::uint32_t, 256> table{};
        // For alpha 128 the entry is 16711680 / 128 + 1 = 130561. A channel of 64 then gives (64 *
        // 130561 + 0x8000) >> 16 = 128. The largest product, 255 times the entry for alpha 1,
        // still fits in 32 bits.
        for (std::uint32_t alpha = 1; alpha < 256; ++alpha) table[alpha] = (255 << 16) / alpha + 1;
        return table;
    }();
    const std::span<std::uint32_t> pixels = bitmap.pixels();
    for (std::uint32_t& pixel : pixels) {
        const std::uint32_t alpha = pixel >> 24;
        if (alpha == 0 || alpha == 255) continue;
        const auto channel = [&](int shift) {
            // The minimum catches a channel greater than its alpha, which would spill into the
            // next channel's bits.
            return std::min(255U, ((pixel >> shift & 255) * INVERSE[alpha] + 0x8000) >> 16) << shift;
        };
        pixel = alpha << 24 | channel(16) | channel(8) | channel(0);
    }
    const auto width = static_cast<std::ptrdiff_t>(bitmap.width());
    const auto count = static_cast<std::ptrdiff_t>(pixels.size());
    // Fills a pixel that is wholly 0 from the one beside it, else from the one in the next row.
    // The mask keeps its alpha 0, so it stays invisible.
    const auto spread = [&](std::ptrdiff_t at, std::ptrdiff_t beside, std::ptrdiff_t row) {
        if (pixels[at] != 0) return;
        if (beside >= 0 && beside < count) pixels[at] = pixels[beside] & 0xFFFFFF;
        if (pixels[at] == 0 && row >= 0 && row < count) pixels[at] = pixels[row] & 0xFFFFFF;
    };
    // Filled pixels serve as neighbours in turn, so a colour travels as far as there are clear
    // pixels. In a row of clear, clear, red, clear, the first pass colours the last pixel and the
    // second pass the first two.
    for (std::ptrdiff_t at = 0; at < count; ++at) spread(at, at - 1, at - width);
    for (std::ptrdiff_t at = count - 1; at >= 0; --at) spread(at, at + 1, at + width);
}

namespace {

class GraphicsCard : public Surface {
public:
    explicit GraphicsCard(std::shared_ptr<SDL_Renderer> renderer) : renderer_(std::move(renderer)) {}

    glm::ivec2 size() const override {
        glm::ivec2 size{0, 0};
        SDL_GetRendererOutputSize(renderer_.get(), &size.x, &size.y);
        return size;
    }

    std::shared_ptr<const void> MakeTexture(Bitmap bitmap) override {
        SDL_Texture* texture = SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_ARGB8888,
                                                 SDL_TEXTUREACCESS_STATIC, bitmap.width(), bitmap.height());
        if (!texture) throw Error("DeviceError", fmt::format("cannot make a texture: {}", SDL_GetError()));
        MakeStraight(bitmap);
        // The upload copies the pixels, so the bitmap may go when this returns. A row is 4 bytes a
        // pixel, as the bitmap has no gaps.
        SDL_UpdateTexture(texture, nullptr, bitmap.pixels().data(), bitmap.width() * 4);
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        // The renderer must not go before its textures.
        return std::shared_ptr<SDL_Texture>(texture,
                                            [renderer = renderer_](auto* gone) { SDL_DestroyTexture(gone); });
    }

    void Fill(const PixelRect& area, const Color& color) override {
        if (area.empty()) return;
        // Clip also makes the area the current clip, so one left over from an earlier call cannot
        // cut the filling short. Without blending the colour replaces what was there.
        const SDL_Rect filled = Clip(area);
        SDL_SetRenderDrawBlendMode(renderer_.get(), SDL_BLENDMODE_NONE);
        SDL_SetRenderDrawColor(renderer_.get(), Byte(color.r), Byte(color.g), Byte(color.b), 255);
        SDL_RenderFillRect(renderer_.get(), &filled);
    }

    void Draw(const void* texture, std::span<const Quad> quads, Blend blend, const PixelRect& clip) override {
        auto* const drawn = static_cast<SDL_Texture*>(const_cast<void*>(texture));
        Clip(clip);
        // SDL takes the blend mode from the texture if there is one and from the renderer if not,
        // so both are set. A null texture draws plain coloured quads.
        if (drawn) SDL_SetTextureBlendMode(drawn, Mode(blend));
        SDL_SetRenderDrawBlendMode(renderer_.get(), Mode(blend));
        vertices_.clear();
        corners_.clear();
        for (const Quad& quad : quads) {
            const int first = static_cast<int>(vertices_.size());
            for (const auto& [position, uv, color] : quad) {
                vertices_.push_back({{position.x, position.y},
                                     {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)},
                                     {uv.x, uv.y}});
            }
            // Two triangles share the diagonal from corner 0 to corner 2. The second quad begins
            // at vertex 4 and gives 4, 5, 6, 4, 6, 7.
            for (const int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
        }
        SDL_RenderGeometry(renderer_.get(), drawn, vertices_.data(), static_cast<int>(vertices_.size()),
                           corners_.data(), static_cast<int>(corners_.size()));
    }

    Bitmap Read() override {
        const glm::ivec2 size = this->size();
        Bitmap bitmap(size.x, size.y);
        // If this fails, the caller still gets a bitmap of the full size, and the reason goes to
        // the log.
        if (SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels().data(),
                                 size.x * 4) != 0) {
            LogError(fmt::format("cannot read the picture back: {}", SDL_GetError()));
        }
        return bitmap;
    }

    // The areas are not used, because SDL presents the whole picture. What the back buffer holds
    // afterwards is undefined, which is why keepsPicture says no.
    void Present(std::span<const PixelRect> areas) override { SDL_RenderPresent(renderer_.get()); }
    bool keepsPicture() const override { return false; }

private:
    // The clip stays set in the renderer until the next call replaces it.
    SDL_Rect Clip(const PixelRect& area) {
        const SDL_Rect clip{area.left, area.top, area.width(), area.height()};
        SDL_RenderSetClipRect(renderer_.get(), &clip);
        return clip;
    }

    std::shared_ptr<SDL_Renderer> renderer_;
    std::vector<SDL_Vertex> vertices_;  // of the quads that are being drawn
    std::vector<int> corners_;
};

bool HasCard() {
    std::error_code none;
    // With the error code a missing directory gives an empty iterator instead of an exception,
    // which counts as no card.
    const std::filesystem::directory_iterator devices("/dev/dri", none);
    return std::ranges::any_of(
        devices, [](const auto& device) { return device.path().filename().string().starts_with("renderD"); });
}

// Needs the OpenGL context that a renderer has made current, so it is asked only after one was
// created. Where no name can be had, the card counts as a real one.
bool IsEmulated() {
    using GetString = const unsigned char* (*)(unsigned);
    constexpr unsigned RENDERER_NAME = 0x1F01;
    const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const unsigned char* const name = getString ? getString(RENDERER_NAME) : nullptr;
    if (!name) return false;
    const std::string_view text(reinterpret_cast<const char*>(name));
    return text.contains("llvmpipe") || text.contains("softpipe");
}

}  // namespace

// Gives null when there is no real card or SDL cannot make a renderer for it; a renderer that
// turns out to be emulated is destroyed first, so none stays tied to the window.
std::unique_ptr<Surface> OpenGraphicsCard(const std::shared_ptr<SDL_Window>& window) {
    // Who names a driver, as with SDL_RENDER_DRIVER=opengl, gets it even if it is an emulated card.
    const bool isNamed = SDL_GetHint(SDL_HINT_RENDER_DRIVER) != nullptr;
    // SDL would load an emulated card, compiler and all, before that is found out.
    if (!isNamed && !HasCard()) return nullptr;
    SDL_Renderer* const renderer =
        SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!renderer) return nullptr;
    if (!isNamed && IsEmulated()) {
        SDL_DestroyRenderer(renderer);
        return nullptr;
    }
    // Holding the window here keeps it open until the renderer is destroyed. Textures hold the
    // renderer in the same way, so a texture that outlives the surface keeps both.
    const auto close = [window](SDL_Renderer* closed) { SDL_DestroyRenderer(closed); };
    return std::make_unique<GraphicsCard>(std::shared_ptr<SDL_Renderer>(renderer, close));
}

}  // namespace engine
