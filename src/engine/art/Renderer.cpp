#include "engine/art/Renderer.h"

#include <SDL2/SDL.h>

#include <cstring>
#include <glm/trigonometric.hpp>

#include "engine/Log.h"

namespace engine {
namespace {

[[noreturn]] void Fail(const char* what) {
    throw Error("DeviceError", fmt::format("{}: {}", what, SDL_GetError()));
}

std::uint8_t Byte(float share) {
    return static_cast<std::uint8_t>(std::lround(std::clamp(share, 0.F, 1.F) * 255));
}

SDL_BlendMode Mode(Blend blend) {
    return blend == Blend::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
}

bool OneColor(const Quad& quad) {
    return quad[0].color == quad[1].color && quad[0].color == quad[2].color && quad[0].color == quad[3].color;
}

// The rectangle that the corners' positions or texture coordinates span, if they stand upright.
std::optional<Rect> Upright(const Quad& quad, Vec2 Vertex::* corner) {
    const Vec2 a = quad[0].*corner, b = quad[1].*corner, c = quad[2].*corner, d = quad[3].*corner;
    if (a.y != b.y || b.x != c.x || c.y != d.y || d.x != a.x || c.x < a.x || c.y < a.y) return std::nullopt;
    return Rect::Between(a, c);
}

// SDL blends colours without alpha multiplied in. Clear pixels take the colour of a neighbour, since a
// stretched texture mixes it into its edges.
std::vector<std::uint32_t> StraightAlpha(const Bitmap& bitmap) {
    static const auto INVERSE = [] {  // 255 / alpha in 16 bits behind the point
        std::array<std::uint32_t, 256> table{};
        for (std::uint32_t alpha = 1; alpha < 256; ++alpha) table[alpha] = (255 << 16) / alpha + 1;
        return table;
    }();
    std::vector<std::uint32_t> pixels(bitmap.pixels().begin(), bitmap.pixels().end());
    for (std::uint32_t& pixel : pixels) {
        const std::uint32_t alpha = pixel >> 24;
        if (alpha == 0 || alpha == 255) continue;
        const auto channel = [&](int shift) {
            return std::min(255U, ((pixel >> shift & 255) * INVERSE[alpha] + 0x8000) >> 16) << shift;
        };
        pixel = alpha << 24 | channel(16) | channel(8) | channel(0);
    }
    const auto width = static_cast<std::ptrdiff_t>(bitmap.width());
    const auto count = static_cast<std::ptrdiff_t>(pixels.size());
    const auto spread = [&](std::ptrdiff_t at, std::ptrdiff_t beside, std::ptrdiff_t row) {
        if (pixels[at] != 0) return;
        if (beside >= 0 && beside < count) pixels[at] = pixels[beside] & 0xFFFFFF;
        if (pixels[at] == 0 && row >= 0 && row < count) pixels[at] = pixels[row] & 0xFFFFFF;
    };
    for (std::ptrdiff_t at = 0; at < count; ++at) spread(at, at - 1, at - width);
    for (std::ptrdiff_t at = count - 1; at >= 0; --at) spread(at, at + 1, at + width);
    return pixels;
}

// --- Everything waits to be drawn until it is looked at: a frame that equals the last one costs nothing.

struct Command {
    enum class Kind { Clear, Clip, Box, Quads };

    Kind kind;
    Blend blend = Blend::Normal;
    std::optional<Rect> box{};
    Color color{};
    std::optional<Texture> texture{};  // stays as long as the command, so that equal ones are the same
    const void* key = nullptr;         // of the texture
    std::size_t quads = 0;

    bool operator==(const Command& other) const {
        return kind == other.kind && blend == other.blend && box == other.box && color == other.color &&
               key == other.key && quads == other.quads;
    }
};

struct Frame {
    std::vector<Command> commands;
    std::vector<Quad> quads;  // of all commands, in their order

    bool operator==(const Frame& other) const {
        static_assert(sizeof(Quad) == 4 * 8 * sizeof(float), "quads are compared by their bytes");
        return commands == other.commands && quads.size() == other.quads.size() &&
               std::memcmp(quads.data(), other.quads.data(), quads.size() * sizeof(Quad)) == 0;
    }
};

struct Frames {
    Frame next, shown;
    std::size_t drawn = 0, drawnQuads = 0;  // of the next one
    bool isDrawing = false;
    bool isLost = true;  // what has been shown

    // False while it is the command's turn.
    bool Postpone(Command command, std::span<const Quad> quads = {}) {
        if (isDrawing) return false;
        command.quads = quads.size();
        next.commands.push_back(std::move(command));
        next.quads.insert(next.quads.end(), quads.begin(), quads.end());
        return true;
    }

    void Draw(Renderer& renderer) {
        isDrawing = true;
        for (; drawn < next.commands.size(); ++drawn) {
            const Command& command = next.commands[drawn];
            const auto quads = std::span<const Quad>(next.quads).subspan(drawnQuads, command.quads);
            drawnQuads += command.quads;
            switch (command.kind) {
                case Command::Kind::Clear:
                    renderer.Clear(command.color);
                    break;
                case Command::Kind::Clip:
                    renderer.SetClip(command.box);
                    break;
                case Command::Kind::Box:
                    renderer.Fill(*command.box, command.color, command.blend);
                    break;
                case Command::Kind::Quads:
                    command.texture ? renderer.Draw(*command.texture, quads, command.blend)
                                    : renderer.Fill(quads, command.blend);
                    break;
            }
        }
        isDrawing = false;
    }

    // What does not begin with an empty canvas is drawn over the last frame.
    bool HasChanged() const {
        return isLost || next.commands.empty() || next.commands[0].kind != Command::Kind::Clear || next != shown;
    }

    void BeginNext() {
        std::swap(next, shown);
        next.commands.clear();
        next.quads.clear();
        drawn = drawnQuads = 0;
        isLost = false;
    }
};

// Closes SDL's renderer, and holds its frames until then.
struct Closer {
    std::function<void(SDL_Renderer*)> close;
    std::shared_ptr<Frames> frames = std::make_shared<Frames>();

    void operator()(SDL_Renderer* closed) const { close(closed); }
};

Frames& FramesOf(const std::shared_ptr<SDL_Renderer>& renderer) {
    return *std::get_deleter<Closer>(renderer)->frames;
}

}  // namespace

Quad MakeQuad(const Rect& place, const Rect& part, const Color& color) {
    return {Vertex{{place.x, place.y}, {part.x, part.y}, color},
            Vertex{{place.x + place.width, place.y}, {part.x + part.width, part.y}, color},
            Vertex{{place.x + place.width, place.y + place.height},
                   {part.x + part.width, part.y + part.height},
                   color},
            Vertex{{place.x, place.y + place.height}, {part.x, part.y + part.height}, color}};
}

Renderer::Renderer(std::shared_ptr<SDL_Renderer> renderer) : renderer_(std::move(renderer)) {
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer_.get(), &info);
    isSoftware_ = info.flags & SDL_RENDERER_SOFTWARE;
    const glm::ivec2 size = pixels();
    SetCanvas({0, 0, static_cast<float>(size.x), static_cast<float>(size.y)}, 1);
}

// Textures hold on to SDL's renderer.
Renderer::~Renderer() {
    FramesOf(renderer_) = {};
}

std::unique_ptr<Renderer> Renderer::OffScreen(glm::ivec2 pixels) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, pixels.x, pixels.y, 32, SDL_PIXELFORMAT_RGB888);
    SDL_Renderer* renderer = surface ? SDL_CreateSoftwareRenderer(surface) : nullptr;
    if (!renderer) Fail("cannot draw into memory");
    const auto close = [surface](SDL_Renderer* closed) {
        SDL_DestroyRenderer(closed);
        SDL_FreeSurface(surface);
    };
    return std::unique_ptr<Renderer>(new Renderer({renderer, Closer{close}}));
}

namespace {

// Without a graphics processor "accelerated" means that the processor plays one, which takes ten times as long as
// drawing by itself.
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

std::unique_ptr<Renderer> Renderer::Of(const std::shared_ptr<SDL_Window>& window) {
    SDL_Renderer* renderer =
        SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (renderer && IsEmulated()) {
        SDL_DestroyRenderer(renderer);
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        renderer = nullptr;
    }
    if (!renderer) renderer = SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_SOFTWARE);
    if (!renderer) Fail("cannot draw into the window");
    const auto close = [window](SDL_Renderer* closed) { SDL_DestroyRenderer(closed); };
    return std::unique_ptr<Renderer>(new Renderer({renderer, Closer{close}}));
}

glm::ivec2 Renderer::pixels() const {
    glm::ivec2 size{0, 0};
    SDL_GetRendererOutputSize(renderer_.get(), &size.x, &size.y);
    return size;
}

void Renderer::SetCanvas(const Rect& place, float scale) {
    Frames& frames = FramesOf(renderer_);
    frames.Draw(*this);
    frames.isLost = true;
    canvas_ = place;
    scale_ = scale;
    SetClip(std::nullopt);
}

Rect Renderer::ToPixels(const Rect& rect) const {
    return {canvas_.x + rect.x * scale_, canvas_.y + rect.y * scale_, rect.width * scale_,
            rect.height * scale_};
}

std::shared_ptr<const Texture> Renderer::MakeTexture(const Bitmap& bitmap) {
    SDL_Texture* texture = SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_ARGB8888,
                                             SDL_TEXTUREACCESS_STATIC, bitmap.width(), bitmap.height());
    if (!texture) Fail("cannot make a texture");
    const std::vector<std::uint32_t> pixels = StraightAlpha(bitmap);
    const bool opaque = std::ranges::all_of(pixels, [](std::uint32_t pixel) { return pixel >> 24 == 255; });
    SDL_UpdateTexture(texture, nullptr, pixels.data(), bitmap.width() * 4);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    // The renderer must not go before its textures.
    std::shared_ptr<SDL_Texture> owned(texture,
                                       [renderer = renderer_](auto* gone) { SDL_DestroyTexture(gone); });
    return std::shared_ptr<const Texture>(
        new Texture(std::move(owned), {bitmap.width(), bitmap.height()}, opaque));
}

void Renderer::Clear(const Color& color) {
    if (FramesOf(renderer_).Postpone({.kind = Command::Kind::Clear, .color = color})) return;
    SDL_RenderSetClipRect(renderer_.get(), nullptr);
    SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer_.get());
    SetClip(std::nullopt);
    const SDL_FRect canvas{canvas_.x, canvas_.y, canvas_.width, canvas_.height};
    SDL_SetRenderDrawBlendMode(renderer_.get(), SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(renderer_.get(), Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a));
    SDL_RenderFillRectF(renderer_.get(), &canvas);
}

// Draws an upright quad of one colour as a copy of a part of its texture.
bool Renderer::Copy(const Texture& texture, const Quad& quad) {
    const auto place = Upright(quad, &Vertex::position), part = Upright(quad, &Vertex::uv);
    if (!place || !part || !OneColor(quad)) return false;
    const Vec2 size(texture.size_);
    const Rect from{part->x * size.x, part->y * size.y, part->width * size.x, part->height * size.y};
    // A part between pixels, as of a gauge that fills slowly, is left to the exact way.
    const auto whole = [](float value) { return std::abs(value - std::round(value)) < 0.01F; };
    if (!whole(from.x) || !whole(from.y) || !whole(from.width) || !whole(from.height)) return false;

    SetTint(texture, quad[0].color);
    const SDL_Rect source{static_cast<int>(std::lround(from.x)), static_cast<int>(std::lround(from.y)),
                          static_cast<int>(std::lround(from.width)),
                          static_cast<int>(std::lround(from.height))};
    const Rect to = ToPixels(*place);
    if (std::abs(to.width - from.width) < 1 && std::abs(to.height - from.height) < 1) {
        const SDL_Rect target{static_cast<int>(std::lround(to.x)), static_cast<int>(std::lround(to.y)),
                              source.w, source.h};
        SDL_RenderCopy(renderer_.get(), texture.texture_.get(), &source, &target);
    } else {
        const SDL_FRect target{to.x, to.y, to.width, to.height};
        SDL_RenderCopyF(renderer_.get(), texture.texture_.get(), &source, &target);
    }
    return true;
}

// SDL's software turns a texture in steps when it draws triangles, but smoothly when it copies the texture as
// a whole.
bool Renderer::CopyTurned(const Texture& texture, const Quad& quad) {
    const auto part = Upright(quad, &Vertex::uv);
    if (!isSoftware_ || !part || part->size() != Vec2(1, 1) || !OneColor(quad)) return false;
    const Vec2 right = (quad[1].position - quad[0].position) * scale_;
    const Vec2 down = (quad[3].position - quad[0].position) * scale_;
    const Vec2 size(glm::length(right), glm::length(down));
    const Vec2 skew = quad[0].position + quad[2].position - quad[1].position - quad[3].position;
    if (size.x < 1 || size.y < 1 || std::abs(glm::dot(right, down)) > size.x || glm::length(skew) > 1)
        return false;

    SetTint(texture, quad[0].color);
    const Vec2 corner = canvas_.min() + (quad[0].position + quad[2].position) / 2.F * scale_ - size / 2.F;
    const SDL_FRect target{corner.x, corner.y, size.x, size.y};
    const bool mirrored = right.x * down.y < right.y * down.x;
    SDL_RenderCopyExF(renderer_.get(), texture.texture_.get(), nullptr, &target,
                      glm::degrees(std::atan2(right.y, right.x)), nullptr,
                      mirrored ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE);
    return true;
}

void Renderer::SetTint(const Texture& texture, const Color& color) {
    SDL_SetTextureColorMod(texture.texture_.get(), Byte(color.r), Byte(color.g), Byte(color.b));
    SDL_SetTextureAlphaMod(texture.texture_.get(), Byte(color.a));
}

void Renderer::Collect(const Quad& quad) {
    const int first = static_cast<int>(vertices_.size());
    for (const Vertex& vertex : quad) {
        const Vec2 at = canvas_.min() + vertex.position * scale_;
        const Color& color = vertex.color;
        vertices_.push_back({{at.x, at.y},
                             {Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)},
                             {vertex.uv.x, vertex.uv.y}});
    }
    for (const int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
}

void Renderer::DrawCollected(SDL_Texture* texture) {
    if (vertices_.empty()) return;
    SDL_RenderGeometry(renderer_.get(), texture, vertices_.data(), static_cast<int>(vertices_.size()),
                       corners_.data(), static_cast<int>(corners_.size()));
    vertices_.clear();
    corners_.clear();
}

void Renderer::Draw(const Texture& texture, std::span<const Quad> quads, Blend blend) {
    const void* const key = texture.texture_.get();
    if (FramesOf(renderer_).Postpone({.kind = Command::Kind::Quads, .blend = blend, .texture = texture, .key = key}, quads))
        return;
    if (clippedAway_) return;
    SDL_Texture* drawn = texture.texture_.get();
    for (const Quad& quad : quads) {
        const bool covers =
            texture.opaque_ && blend == Blend::Normal && quad[0].color.a >= 1 && OneColor(quad);
        const SDL_BlendMode mode = covers ? SDL_BLENDMODE_NONE : Mode(blend);
        SDL_BlendMode last = SDL_BLENDMODE_NONE;
        SDL_GetTextureBlendMode(drawn, &last);
        if (last != mode) {
            DrawCollected(drawn);
            SDL_SetTextureBlendMode(drawn, mode);
        }
        if (vertices_.empty() && (Copy(texture, quad) || CopyTurned(texture, quad))) continue;
        Collect(quad);
    }
    DrawCollected(drawn);
}

void Renderer::Draw(const Texture& texture, const Quad& quad, Blend blend) {
    Draw(texture, std::span(&quad, 1), blend);
}

void Renderer::Fill(std::span<const Quad> quads, Blend blend) {
    if (FramesOf(renderer_).Postpone({.kind = Command::Kind::Quads, .blend = blend}, quads)) return;
    if (clippedAway_) return;
    SDL_SetRenderDrawBlendMode(renderer_.get(), Mode(blend));
    for (const Quad& quad : quads) Collect(quad);
    DrawCollected(nullptr);
}

void Renderer::Fill(const Rect& rect, const Color& color, Blend blend) {
    if (FramesOf(renderer_).Postpone({.kind = Command::Kind::Box, .blend = blend, .box = rect, .color = color})) return;
    if (clippedAway_) return;
    const Rect pixels = ToPixels(rect);
    const Vec2 min = glm::round(pixels.min()), max = glm::round(pixels.max());  // neighbours meet
    const SDL_FRect filled{min.x, min.y, max.x - min.x, max.y - min.y};
    SDL_SetRenderDrawBlendMode(renderer_.get(), Mode(blend));
    SDL_SetRenderDrawColor(renderer_.get(), Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a));
    SDL_RenderFillRectF(renderer_.get(), &filled);
}

void Renderer::SetClip(const std::optional<Rect>& clip) {
    if (FramesOf(renderer_).Postpone({.kind = Command::Kind::Clip, .box = clip})) return;
    const Rect visible = clip ? Intersection(ToPixels(*clip), canvas_) : canvas_;
    const glm::ivec2 min(glm::round(visible.min())), max(glm::round(visible.max()));
    const SDL_Rect pixels{min.x, min.y, max.x - min.x, max.y - min.y};
    clippedAway_ = pixels.w <= 0 || pixels.h <= 0;
    if (!clippedAway_) SDL_RenderSetClipRect(renderer_.get(), &pixels);
}

Bitmap Renderer::Read() {
    FramesOf(renderer_).Draw(*this);
    const glm::ivec2 size = pixels();
    Bitmap bitmap(size.x, size.y);
    if (SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, bitmap.pixels().data(),
                             size.x * 4) != 0) {
        LogError(fmt::format("cannot read the picture back: {}", SDL_GetError()));
    }
    return bitmap;
}

void Renderer::Present() {
    Frames& frames = FramesOf(renderer_);
    if (frames.HasChanged()) {
        frames.Draw(*this);
        SDL_RenderPresent(renderer_.get());
    }
    frames.BeginNext();
}

}  // namespace engine
