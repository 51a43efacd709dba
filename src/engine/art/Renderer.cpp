#include "engine/art/Renderer.h"

#include <cstring>

#include "engine/art/Surface.h"

namespace engine {
namespace {

constexpr float FAR = 1e6F;  // no pixel is further away

std::int32_t ToPixel(float position) {
    return static_cast<std::int32_t>(std::min(FAR, std::max(-FAR, position)));
}

// Thousands of corners are rounded on every frame: the library's functions would take most of its time.
std::int32_t Floor(float position) {
    const std::int32_t pixel = ToPixel(position);
    return static_cast<float>(pixel) > position ? pixel - 1 : pixel;
}
Vec2 Round(Vec2 point) {
    return {static_cast<float>(Floor(point.x + 0.5F)), static_cast<float>(Floor(point.y + 0.5F))};
}

// Quads with one texture, or a canvas of one colour, with which a frame begins.
struct Command {
    std::shared_ptr<const void> texture{};  // stays as long as the command, so that equal ones are the same
    Blend blend = Blend::Normal;
    PixelRect clip{}, bounds{};  // of what is seen
    std::size_t first = 0, quads = 0;
    std::optional<Color> cleared{};
};

struct Frame {
    std::vector<Command> commands;
    std::vector<Quad> quads;  // of all commands, in their order and in pixels

    std::span<const Quad> QuadsOf(const Command& command) const {
        return std::span(quads).subspan(command.first, command.quads);
    }
    bool beginsEmpty() const { return !commands.empty() && commands[0].cleared; }
};

bool AreEqual(const Frame& frame, std::size_t index, const Frame& other, std::size_t otherIndex) {
    static_assert(sizeof(Quad) == 4 * 8 * sizeof(float), "quads are compared by their bytes");
    const Command &a = frame.commands[index], &b = other.commands[otherIndex];
    return a.texture == b.texture && a.blend == b.blend && a.quads == b.quads && a.clip == b.clip &&
           a.cleared == b.cleared &&
           std::memcmp(frame.quads.data() + a.first, other.quads.data() + b.first, a.quads * sizeof(Quad)) ==
               0;
}

// The areas in which two frames differ. They may overlap.
class Changes {
public:
    Changes(const Frame& before, const Frame& now) {
        const std::size_t ends[] = {before.commands.size(), now.commands.size()};
        std::size_t i = 0, j = 0;
        const auto skip = [&](const Frame& frame, std::size_t& index, std::size_t count) {
            for (; count > 0; --count) Add(frame.commands[index++].bounds);
        };
        while (i < ends[0] && j < ends[1]) {
            if (AreEqual(before, i, now, j)) {
                ++i, ++j;
                continue;
            }
            // Something has changed, come or gone: the next ones may be the same again.
            constexpr std::size_t NEAR = 24;
            std::size_t gone = 1, come = 1;
            for (std::size_t way = 1; way < NEAR; ++way) {
                if (i + way < ends[0] && AreEqual(before, i + way, now, j)) {
                    gone = way, come = 0;
                    break;
                }
                if (j + way < ends[1] && AreEqual(before, i, now, j + way)) {
                    gone = 0, come = way;
                    break;
                }
                if (i + way < ends[0] && j + way < ends[1] && AreEqual(before, i + way, now, j + way)) {
                    gone = come = way;
                    break;
                }
            }
            skip(before, i, gone);
            skip(now, j, come);
        }
        skip(before, i, ends[0] - i);
        skip(now, j, ends[1] - j);
    }

    std::vector<PixelRect> areas;

private:
    // Areas that are near to each other become one. All of them together are few: each costs a walk through the frame.
    void Add(PixelRect area) {
        constexpr std::size_t MOST = 12;
        constexpr std::int64_t WALK = 4096;  // pixels that are drawn in that time
        if (area.empty()) return;
        for (;;) {
            auto best = areas.end();
            std::int64_t least = areas.size() < MOST ? WALK : INT64_MAX;
            for (auto other = areas.begin(); other != areas.end(); ++other) {
                const std::int64_t more = Union(*other, area).area() - other->area() - area.area();
                if (more < least) least = more, best = other;
            }
            if (best == areas.end()) break;
            area = Union(*best, area);
            areas.erase(best);
        }
        areas.push_back(area);
    }
};

// Moves a quad that shows a part of its texture pixel for pixel, mirrored or not, to the nearest whole pixels.
bool MoveToPixels(Quad& quad, Vec2 texture) {
    const auto isUpright = [&](Vec2 Vertex::* corner) {
        const Vec2 a = quad[0].*corner, b = quad[1].*corner, c = quad[2].*corner, d = quad[3].*corner;
        return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x;
    };
    if (!isUpright(&Vertex::position)) return false;
    if (!isUpright(&Vertex::uv)) return true;
    const bool isAll = quad[0].uv == Vec2(0, 0) && quad[2].uv == Vec2(1, 1);
    const Vec2 first = quad[0].uv * texture, last = quad[2].uv * texture, size = glm::abs(last - first);
    const Vec2 way = quad[2].position - quad[0].position;
    // A part between pixels, as of a gauge that fills slowly, is left to the exact way.
    const auto isWhole = [](Vec2 point) {
        const Vec2 rest = glm::abs(point - Round(point));
        return rest.x < 0.01F && rest.y < 0.01F;
    };
    if (std::abs(std::abs(way.x) - size.x) >= 1 || std::abs(std::abs(way.y) - size.y) >= 1 ||
        !(isAll || (isWhole(first) && isWhole(last))))
        return true;
    const Vec2 min = Round(glm::min(quad[0].position, quad[2].position)),
               max = min + (isAll ? size : Round(size));
    const Vec2 begin(way.x < 0 ? max.x : min.x, way.y < 0 ? max.y : min.y), end = min + max - begin;
    quad[0].position = begin;
    quad[1].position = {end.x, begin.y};
    quad[2].position = end;
    quad[3].position = {begin.x, end.y};
    return true;
}

// Whether it shows all of its texture, upright and not mirrored.
bool IsPlain(const Quad& quad) {
    const auto& [a, b, c, d] = quad;
    return a.uv.x == 0 && a.uv.y == 0 && b.uv.x == 1 && b.uv.y == 0 && c.uv.x == 1 && c.uv.y == 1 &&
           d.uv.x == 0 && d.uv.y == 1 && a.position.y == b.position.y && b.position.x == c.position.x &&
           c.position.y == d.position.y && d.position.x == a.position.x;
}

}  // namespace

PixelRect PixelRect::Around(const Rect& rect) {
    return {Floor(rect.x), Floor(rect.y), -Floor(-rect.x - rect.width), -Floor(-rect.y - rect.height)};
}

PixelRect Intersection(const PixelRect& a, const PixelRect& b) {
    return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
            std::min(a.bottom, b.bottom)};
}

PixelRect Union(const PixelRect& a, const PixelRect& b) {
    if (a.empty()) return b;
    if (b.empty()) return a;
    return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right),
            std::max(a.bottom, b.bottom)};
}

Quad MakeQuad(const Rect& place, const Rect& part, const Color& color) {
    return {Vertex{{place.x, place.y}, {part.x, part.y}, color},
            Vertex{{place.x + place.width, place.y}, {part.x + part.width, part.y}, color},
            Vertex{{place.x + place.width, place.y + place.height},
                   {part.x + part.width, part.y + part.height},
                   color},
            Vertex{{place.x, place.y + place.height}, {part.x, part.y + part.height}, color}};
}

bool HasOneColor(const Quad& quad) {
    return quad[0].color == quad[1].color && quad[0].color == quad[2].color && quad[0].color == quad[3].color;
}

struct Renderer::Frames {
    Frame next, shown;
    std::size_t drawn = 0;  // commands of the next one
    bool isLost = true;     // what was shown
};

Renderer::Renderer(std::unique_ptr<Surface> surface)
    : surface_(std::move(surface)), frames_(std::make_unique<Frames>()) {
    const Vec2 size(pixels());
    SetCanvas({0, 0, size.x, size.y}, 1);
}

Renderer::~Renderer() = default;

std::unique_ptr<Renderer> Renderer::OffScreen(glm::ivec2 pixels) {
    return std::unique_ptr<Renderer>(new Renderer(OpenMemory(pixels)));
}

std::unique_ptr<Renderer> Renderer::Of(const std::shared_ptr<SDL_Window>& window) {
    auto surface = OpenGraphicsCard(window);
    return std::unique_ptr<Renderer>(new Renderer(surface ? std::move(surface) : OpenMemoryOf(window)));
}

glm::ivec2 Renderer::pixels() const {
    return surface_->size();
}

PixelRect Renderer::Whole() const {
    const glm::ivec2 size = pixels();
    return {0, 0, size.x, size.y};
}

void Renderer::SetCanvas(const Rect& place, float scale) {
    DrawRest();
    frames_->isLost = true;
    canvas_ = place;
    scale_ = scale;
    SetClip(std::nullopt);
}

Rect Renderer::ToPixels(const Rect& rect) const {
    return {canvas_.x + rect.x * scale_, canvas_.y + rect.y * scale_, rect.width * scale_,
            rect.height * scale_};
}

std::shared_ptr<const Texture> Renderer::MakeTexture(Bitmap bitmap) {
    const glm::ivec2 size(bitmap.width(), bitmap.height());
    return std::shared_ptr<const Texture>(new Texture(surface_->MakeTexture(std::move(bitmap)), size));
}

void Renderer::Clear(const Color& color) {
    SetClip(std::nullopt);
    Frame& next = frames_->next;
    next.commands.clear();  // nothing of them would be seen
    next.quads.clear();
    frames_->drawn = 0;
    next.commands.push_back({.clip = clip_, .bounds = Whole(), .cleared = color.WithAlpha(1)});
}

void Renderer::Add(const Texture* texture, std::span<const Quad> quads, Blend blend) {
    if (clip_.empty() || quads.empty()) return;
    Frame& next = frames_->next;
    const std::size_t first = next.quads.size();
    Vec2 min(FAR), max(-FAR);
    for (const Quad& quad : quads) {
        Quad& placed = next.quads.emplace_back(quad);
        if (texture && IsPlain(quad)) {  // as nearly all are: the same as below, but quicker
            const Vec2 size(texture->size_), begin = canvas_.min() + quad[0].position * scale_;
            const Vec2 rest = canvas_.min() + quad[2].position * scale_ - begin - size;
            if (std::abs(rest.x) < 1 && std::abs(rest.y) < 1) {
                const Vec2 first = Round(begin), last = first + size;
                placed[0].position = first;
                placed[1].position = {last.x, first.y};
                placed[2].position = last;
                placed[3].position = {first.x, last.y};
                min = glm::min(min, first);
                max = glm::max(max, last);
                continue;
            }
        }
        for (Vertex& corner : placed) corner.position = canvas_.min() + corner.position * scale_;
        float edge = 0;
        if (texture && !MoveToPixels(placed, texture->size_)) {
            // The edge of what is turned fades over a pixel of its texture.
            const Vec2 across = placed[1].position - placed[0].position,
                       down = placed[3].position - placed[0].position;
            edge = 1 + glm::length(across) / static_cast<float>(texture->size_.x) +
                   glm::length(down) / static_cast<float>(texture->size_.y);
        }
        for (const Vertex& corner : placed) {
            min = glm::min(min, corner.position - edge);
            max = glm::max(max, corner.position + edge);
        }
    }
    const PixelRect bounds = Intersection(PixelRect::Around(Rect::Between(min, max)), clip_);
    if (bounds.empty()) return next.quads.resize(first);
    next.commands.push_back({.texture = texture ? texture->data_ : nullptr,
                             .blend = blend,
                             .clip = clip_,
                             .bounds = bounds,
                             .first = first,
                             .quads = quads.size()});
}

void Renderer::Draw(const Texture& texture, std::span<const Quad> quads, Blend blend) {
    Add(&texture, quads, blend);
}

void Renderer::Draw(const Texture& texture, const Quad& quad, Blend blend) {
    Add(&texture, {&quad, 1}, blend);
}

void Renderer::Fill(std::span<const Quad> quads, Blend blend) {
    Add(nullptr, quads, blend);
}

void Renderer::Fill(const Rect& rect, const Color& color, Blend blend) {
    const Rect pixels = ToPixels(rect);
    const auto toCanvas = [&](Vec2 pixel) {
        return (Round(pixel) - canvas_.min()) / scale_;
    };  // neighbours meet
    const Quad quad =
        MakeQuad(Rect::Between(toCanvas(pixels.min()), toCanvas(pixels.max())), {0, 0, 1, 1}, color);
    Add(nullptr, {&quad, 1}, blend);
}

void Renderer::SetClip(const std::optional<Rect>& clip) {
    const Rect visible = clip ? Intersection(ToPixels(*clip), canvas_) : canvas_;
    const Vec2 min = Round(visible.min()), max = Round(visible.max());
    clip_ = Intersection({ToPixel(min.x), ToPixel(min.y), ToPixel(max.x), ToPixel(max.y)}, Whole());
}

void Renderer::DrawCommands(std::size_t first, const PixelRect& area) {
    const Frame& next = frames_->next;
    for (std::size_t i = first; i < next.commands.size(); ++i) {
        const Command& command = next.commands[i];
        if (command.cleared) {
            surface_->Fill(area, BLACK);
            surface_->Fill(Intersection(area, command.clip), *command.cleared);
        } else if (!Intersection(command.bounds, area).empty()) {
            surface_->Draw(command.texture.get(), next.QuadsOf(command), command.blend,
                           Intersection(command.clip, area));
        }
    }
}

void Renderer::DrawRest() {
    Frames& frames = *frames_;
    if (frames.drawn == frames.next.commands.size()) return;
    DrawCommands(frames.drawn, Whole());
    frames.drawn = frames.next.commands.size();
    frames.isLost = true;
}

Bitmap Renderer::Read() {
    DrawRest();
    return surface_->Read();
}

void Renderer::Present() {
    Frames& frames = *frames_;
    // What does not begin with an empty canvas is drawn over the last frame.
    std::vector<PixelRect> areas{Whole()};
    if (!frames.isLost && frames.next.beginsEmpty() && frames.shown.beginsEmpty()) {
        std::vector<PixelRect> changed = Changes(frames.shown, frames.next).areas;
        if (changed.empty() || surface_->keepsPicture()) areas = std::move(changed);
        for (const PixelRect& area : areas) DrawCommands(0, area);
    } else {
        DrawRest();
    }
    if (!areas.empty()) surface_->Present(areas);
    std::swap(frames.next, frames.shown);
    frames.next.commands.clear();
    frames.next.quads.clear();
    frames.drawn = 0;
    frames.isLost = false;
}

}  // namespace engine
