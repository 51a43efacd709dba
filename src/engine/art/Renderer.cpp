#include "engine/art/Renderer.h"

#include <cstring>
#include <utility>

#include "engine/Workers.h"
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
    std::shared_ptr<const void> texture{};  // held, so that equal addresses mean the same texture
    glm::ivec2 textureSize{0, 0};
    Blend blend = Blend::Normal;
    PixelRect clip{}, bounds{};  // of what is seen
    PixelRect opaque{};          // a part of it that hides everything before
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

PixelRect Moved(const PixelRect& rect, glm::ivec2 way) {
    return {rect.left + way.x, rect.top + way.y, rect.right + way.x, rect.bottom + way.y};
}

// What is left of an area without a part of it.
std::array<PixelRect, 4> Beside(const PixelRect& area, const PixelRect& part) {
    return {PixelRect{area.left, area.top, area.right, part.top},
            PixelRect{area.left, part.top, part.left, part.bottom},
            PixelRect{part.right, part.top, area.right, part.bottom},
            PixelRect{area.left, part.bottom, area.right, area.bottom}};
}
constexpr std::int64_t WORTH_CUTTING = 1 << 13;  // pixels

// Whether its edges run along the pixels.
bool IsUpright(const Quad& quad) {
    const auto& [a, b, c, d] = quad;
    return a.position.y == b.position.y && b.position.x == c.position.x && c.position.y == d.position.y &&
           d.position.x == a.position.x;
}

// Where a quad is seen. The edge of what is turned fades over a pixel of its texture.
Rect AreaOf(const Quad& quad, Vec2 texture) {
    const auto& [a, b, c, d] = quad;
    float edge = 0;
    if (texture.x > 0 && !IsUpright(quad)) {
        edge = 1 + glm::length(b.position - a.position) / texture.x +
               glm::length(d.position - a.position) / texture.y;
    }
    return Rect::Between(glm::min(glm::min(a.position, b.position), glm::min(c.position, d.position)) - edge,
                         glm::max(glm::max(a.position, b.position), glm::max(c.position, d.position)) + edge);
}

// Parts of the screen; they may overlap. Those that are near to each other become one, so all together they
// are few: each costs a walk through the frame.
class Areas : public std::vector<PixelRect> {
public:
    using vector::vector;

    void Add(PixelRect area) {
        constexpr std::size_t MOST = 32;
        constexpr std::int64_t WALK = 4096;  // pixels that are drawn in that time
        if (area.empty()) return;
        for (;;) {
            auto best = end();
            std::int64_t least = size() < MOST ? WALK : INT64_MAX;
            for (auto other = begin(); other != end(); ++other) {
                const std::int64_t more = Union(*other, area).area() - other->area() - area.area();
                if (more < least) least = more, best = other;
            }
            if (best == end()) break;
            area = Union(*best, area);
            erase(best);
        }
        push_back(area);
    }

    std::int64_t pixels() const {
        std::int64_t sum = 0;
        for (const PixelRect& area : *this) sum += area.area();
        return sum;
    }
};

// In what two frames differ. The first commands may be kept as a picture, see `Ground`.
class Changes {
public:
    Changes(const Frame& before, const Frame& now, std::size_t groundBefore) {
        std::size_t ends[] = {before.commands.size(), now.commands.size()}, i = 0;
        while (i < std::min(ends[0], ends[1]) && AreEqual(before, i, now, i)) ++i;
        while (i < std::min(ends[0], ends[1]) && AreEqual(before, ends[0] - 1, now, ends[1] - 1))
            --ends[0], --ends[1];
        std::size_t j = i;
        if (groundBefore <= i) ground = groundBefore;
        if (groundBefore > ends[0]) ground = groundBefore - ends[0] + ends[1];

        const auto skip = [&](std::size_t gone, std::size_t come) {
            const bool isBehind = i < groundBefore;
            const std::size_t first = j;
            std::int64_t pixels = 0;
            for (; gone > 0; --gone) pixels += Add(before, before.commands[i++], j + come, isBehind);
            for (; come > 0; --come, ++j) pixels += Add(now, now.commands[j], j + come, isBehind);
            if (pixels >= LARGE) firstLarge = std::min(firstLarge, first);
            if (i == groundBefore && isBehind) ground = j;
        };
        while (i < ends[0] && j < ends[1]) {
            if (AreEqual(before, i, now, j)) {
                Keep(now, j);
                ++i, ++j;
                if (i == groundBefore) ground = j;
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
            skip(gone, come);
        }
        skip(ends[0] - i, ends[1] - j);
        for (j = ends[1]; j < now.commands.size(); ++j) Keep(now, j);
        for (const Change& change : changes_) areas.Add(change.area);
        if (areas.pixels() > MANY) {
            LeaveOutHidden(now, ends[1]);
            return;
        }
        areas.clear();
        for (const Change& change : changes_) AddSeen(change.area, change.inFront, 0);
    }

    Areas areas;
    Areas behind;  // what has changed on the ground
    // How many commands the ground has now; none when changes reach across its end.
    std::optional<std::size_t> ground;
    std::size_t firstLarge = SIZE_MAX;  // command that changes a large area

private:
    static constexpr std::int64_t LARGE = 1 << 15;  // pixels
    static constexpr std::int64_t MANY = 1 << 18;   // so many that several threads should share them

    struct Change {
        PixelRect area;
        std::size_t inFront;  // the first command that is drawn over it
    };
    struct Cover {
        PixelRect opaque;
        std::size_t command;
    };

    std::int64_t Add(const Frame& frame, const Command& command, std::size_t inFront, bool isBehind) {
        const auto add = [&](const PixelRect& area) {
            if (!area.empty()) changes_.push_back({area, inFront});
            if (isBehind) behind.Add(area);
            return area.area();
        };
        // A few quads, such as sparks all over the screen, leave most of what lies between them as it was.
        constexpr std::size_t FEW = 100;
        if (command.quads < 2 || command.quads > FEW) return add(command.bounds);
        std::int64_t pixels = 0;
        for (const Quad& quad : frame.QuadsOf(command))
            pixels += add(Intersection(PixelRect::Around(AreaOf(quad, command.textureSize)), command.bounds));
        return pixels;
    }

    // A command that both frames have.
    void Keep(const Frame& now, std::size_t command) {
        const PixelRect& opaque = now.commands[command].opaque;
        if (!opaque.empty()) covers_.push_back({opaque, command});
    }

    // What moves behind an opaque picture changes nothing there, if all in front of it is as it was. One cut
    // leaves areas large enough to be shared.
    void LeaveOutHidden(const Frame& now, std::size_t firstInFront) {
        PixelRect hidden{};
        for (std::size_t i = firstInFront; i < now.commands.size(); ++i) {
            if (now.commands[i].opaque.area() > hidden.area()) hidden = now.commands[i].opaque;
        }
        if (hidden.empty()) return;
        for (const PixelRect& area : std::exchange(areas, {})) {
            const PixelRect part = Intersection(area, hidden);
            if (part == area) continue;
            if (part.area() < WORTH_CUTTING) {
                areas.push_back(area);
                continue;
            }
            for (const PixelRect& beside : Beside(area, part)) {
                if (!beside.empty()) areas.push_back(beside);
            }
        }
    }

    // The same for a single change, where little moves.
    void AddSeen(const PixelRect& area, std::size_t inFront, std::size_t cover) {
        for (; cover < covers_.size(); ++cover) {
            if (covers_[cover].command < inFront) continue;
            const PixelRect part = Intersection(area, covers_[cover].opaque);
            if (part == area) return;
            if (part.area() < WORTH_CUTTING) continue;
            for (const PixelRect& beside : Beside(area, part)) {
                if (!beside.empty()) AddSeen(beside, inFront, cover + 1);
            }
            return;
        }
        areas.Add(area);
    }

    std::vector<Change> changes_;
    std::vector<Cover> covers_;  // in the order of their commands
};

// Moves a quad that shows a part of its texture pixel for pixel, mirrored or not, to the nearest whole
// pixels.
void MoveToPixels(Quad& quad, Vec2 texture) {
    if (!IsUpright(quad)) return;
    const auto& [a, b, c, d] = quad;
    if (a.uv.y != b.uv.y || b.uv.x != c.uv.x || c.uv.y != d.uv.y || d.uv.x != a.uv.x) return;
    const bool isAll = quad[0].uv == Vec2(0, 0) && quad[2].uv == Vec2(1, 1);
    const Vec2 first = quad[0].uv * texture, last = quad[2].uv * texture, size = glm::abs(last - first);
    const Vec2 way = quad[2].position - quad[0].position;
    // A part between pixels, as of a gauge that fills slowly, is drawn exactly where it is.
    const auto isWhole = [](Vec2 point) {
        const Vec2 rest = glm::abs(point - Round(point));
        return rest.x < 0.01F && rest.y < 0.01F;
    };
    if (std::abs(std::abs(way.x) - size.x) >= 1 || std::abs(std::abs(way.y) - size.y) >= 1 ||
        !(isAll || (isWhole(first) && isWhole(last))))
        return;
    const Vec2 min = Round(glm::min(quad[0].position, quad[2].position)),
               max = min + (isAll ? size : Round(size));
    const Vec2 begin(way.x < 0 ? max.x : min.x, way.y < 0 ? max.y : min.y), end = min + max - begin;
    quad[0].position = begin;
    quad[1].position = {end.x, begin.y};
    quad[2].position = end;
    quad[3].position = {begin.x, end.y};
}

// Whether it shows all of its texture, upright and not mirrored.
bool IsPlain(const Quad& quad) {
    const auto& [a, b, c, d] = quad;
    return a.uv.x == 0 && a.uv.y == 0 && b.uv.x == 1 && b.uv.y == 0 && c.uv.x == 1 && c.uv.y == 1 &&
           d.uv.x == 0 && d.uv.y == 1 && IsUpright(quad);
}

// The largest opaque rectangle around the middle, or one that is nearly as large: it grows row by row,
// towards the side that leaves it wider.
PixelRect OpaquePart(const Bitmap& bitmap) {
    constexpr std::int64_t SMALL = 1 << 14;  // pixels that are drawn faster than looked for
    constexpr std::uint32_t OPAQUE = 0xFF000000;
    const std::int32_t width = bitmap.width(), height = bitmap.height();
    if (std::int64_t{width} * height < SMALL) return {};

    struct Run {
        std::int32_t left, right;
        std::int32_t width() const { return right - left; }
    };
    const auto opaqueRun = [&](std::int32_t y, Run within) {
        Run run{width / 2, width / 2};
        if (y < 0 || y >= height) return run;
        const std::uint32_t* const row = bitmap.pixels().data() + static_cast<std::ptrdiff_t>(y) * width;
        std::uint32_t all = OPAQUE;  // as most rows are: found out many pixels at a time
        for (std::int32_t x = within.left; x < within.right; ++x) all &= row[x];
        if (all == OPAQUE) return within;
        while (run.left > within.left && row[run.left - 1] >= OPAQUE) --run.left;
        while (run.right < within.right && row[run.right] >= OPAQUE) ++run.right;
        return run;
    };
    const auto cut = [](Run run, Run by) {
        return Run{std::max(run.left, by.left), std::min(run.right, by.right)};
    };
    std::int32_t top = height / 2, bottom = top;  // rows that belong to it
    Run part{0, width}, above = opaqueRun(top - 1, part), below = opaqueRun(bottom, part);
    PixelRect largest{};
    while (std::max(above.width(), below.width()) > 0) {
        const bool isUp = above.width() > below.width();
        part = isUp ? above : below;
        (isUp ? --top : ++bottom);
        const PixelRect grown{part.left, top, part.right, bottom};
        if (grown.area() > largest.area()) largest = grown;
        above = isUp ? opaqueRun(top - 1, part) : cut(above, part);
        below = isUp ? cut(below, part) : opaqueRun(bottom, part);
    }
    return largest.area() < SMALL ? PixelRect{} : largest;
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

// What lies behind large things that move, such as a lobby behind a window whose rays turn. It is kept as a
// picture, in which only what has changed is drawn anew.
struct Ground {
    std::size_t commands = 0;  // the first ones of the frame; 0: there is none
    Bitmap picture;

    // Since it was last thought about, in pixels:
    std::int64_t drawn = 0, drawnOnIt = 0;
    std::size_t firstLarge = SIZE_MAX;  // command that has changed a large area
};

struct Renderer::Frames {
    Frame next, shown;
    Ground ground;
    std::size_t drawn = 0;  // commands of `next` that are drawn already
    bool isLost = true;     // whether what was shown is gone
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
    const PixelRect opaque = OpaquePart(bitmap);
    return std::shared_ptr<const Texture>(
        new Texture(surface_->MakeTexture(std::move(bitmap)), size, opaque));
}

std::shared_ptr<const Texture> Renderer::ShareTexture(std::shared_ptr<const Bitmap> bitmap) {
    const glm::ivec2 size(bitmap->width(), bitmap->height());
    const PixelRect opaque = OpaquePart(*bitmap);
    return std::shared_ptr<const Texture>(
        new Texture(surface_->ShareTexture(std::move(bitmap)), size, opaque));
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
    PixelRect opaque{};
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
                if (!texture->opaque_.empty() && blend == Blend::Normal && quad[0].color.a >= 1 &&
                    HasOneColor(quad))
                    opaque = Moved(texture->opaque_, glm::ivec2(first));
                continue;
            }
        }
        for (Vertex& corner : placed) corner.position = canvas_.min() + corner.position * scale_;
        if (texture) MoveToPixels(placed, texture->size_);
        const Rect area = AreaOf(placed, texture ? texture->size_ : glm::ivec2(0, 0));
        min = glm::min(min, area.min());
        max = glm::max(max, area.max());
    }
    const PixelRect bounds = Intersection(PixelRect::Around(Rect::Between(min, max)), clip_);
    if (bounds.empty()) return next.quads.resize(first);
    next.commands.push_back({.texture = texture ? texture->data_ : nullptr,
                             .textureSize = texture ? texture->size_ : glm::ivec2(0, 0),
                             .blend = blend,
                             .clip = clip_,
                             .bounds = bounds,
                             .opaque = Intersection(opaque, clip_),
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
    };  // so that neighbours meet
    const Quad quad =
        MakeQuad(Rect::Between(toCanvas(pixels.min()), toCanvas(pixels.max())), {0, 0, 1, 1}, color);
    Add(nullptr, {&quad, 1}, blend);
}

void Renderer::SetClip(const std::optional<Rect>& clip) {
    const Rect visible = clip ? Intersection(ToPixels(*clip), canvas_) : canvas_;
    const Vec2 min = Round(visible.min()), max = Round(visible.max());
    clip_ = Intersection({ToPixel(min.x), ToPixel(min.y), ToPixel(max.x), ToPixel(max.y)}, Whole());
}

// Draws the commands from `first` to before `end`, but nothing that an opaque picture hides.
void Renderer::DrawCommands(std::size_t first, std::size_t end, const PixelRect& area) {
    if (area.empty()) return;
    const Frame& next = frames_->next;
    std::size_t cover = end;
    PixelRect hidden{};
    for (std::size_t i = first; i < end; ++i) {
        const PixelRect part = Intersection(next.commands[i].opaque, area);
        if (part.area() > 0 && part.area() >= hidden.area()) hidden = part, cover = i;
    }
    if (hidden == area || (surface_->keepsPicture() && hidden.area() >= WORTH_CUTTING)) {
        for (const PixelRect& beside : Beside(area, hidden)) DrawCommands(first, cover, beside);
        first = cover;
    } else if (first > 0 && first == frames_->ground.commands) {
        surface_->CopyFrom(frames_->ground.picture, area);
    }
    for (std::size_t i = first; i < end; ++i) {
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

// A large area falls into bands of whole rows, which several threads draw side by side.
void Renderer::DrawArea(std::size_t first, std::size_t end, const PixelRect& area) {
    constexpr std::int64_t BAND = 1 << 16;  // pixels; waking a thread takes as long as drawing some thousands
    const auto bands = static_cast<std::int32_t>(area.area() / BAND);
    if (bands < 3 || !surface_->keepsPicture()) return DrawCommands(first, end, area);
    Workers::All().Share(bands, [&](std::int32_t i) {
        PixelRect band = area;
        band.top = area.top + area.height() * i / bands;
        band.bottom = area.top + area.height() * (i + 1) / bands;
        DrawCommands(first, end, band);
    });
}

void Renderer::DrawGround(std::span<const PixelRect> areas) {
    Ground& ground = frames_->ground;
    const std::size_t commands = std::exchange(ground.commands, 0);  // nothing lies below it
    surface_->Begin(&ground.picture);
    for (const PixelRect& area : areas) DrawArea(0, commands, area);
    surface_->Begin();
    ground.commands = commands;
}

// A new ground takes a drawing of everything, so it comes when twice as much has been drawn again and again.
void Renderer::ThinkAboutGround(std::size_t firstLarge, std::int64_t drawn, std::int64_t drawnOnIt) {
    Ground& ground = frames_->ground;
    ground.drawn += drawn;
    ground.drawnOnIt += drawnOnIt;
    ground.firstLarge = std::min({ground.firstLarge, firstLarge, frames_->next.commands.size()});
    const std::int64_t all = Whole().area();
    if (ground.drawn < 2 * all) return;

    const std::size_t commands = std::exchange(ground.firstLarge, SIZE_MAX);
    const bool isBetter = commands > ground.commands || ground.drawnOnIt > all;
    ground.drawn = ground.drawnOnIt = 0;
    if (!isBetter) return;
    ground.commands = commands < 2 ? 0 : commands;
    if (ground.commands == 0) return;
    const glm::ivec2 size = pixels();
    if (ground.picture.width() != size.x || ground.picture.height() != size.y)
        ground.picture = Bitmap(size.x, size.y);
    DrawGround(std::array{Whole()});
}

void Renderer::DrawRest() {
    Frames& frames = *frames_;
    if (frames.drawn == frames.next.commands.size()) return;
    frames.ground.commands = 0;
    surface_->Begin();
    DrawArea(frames.drawn, frames.next.commands.size(), Whole());
    frames.drawn = frames.next.commands.size();
    frames.isLost = true;
}

Bitmap Renderer::Read() {
    DrawRest();
    surface_->Begin();
    return surface_->Read();
}

void Renderer::Present() {
    Frames& frames = *frames_;
    const bool isLost = std::exchange(frames.isLost, true);  // until all of it has succeeded
    // A frame that does not begin with an empty canvas is drawn over the last one.
    std::vector<PixelRect> areas{Whole()};
    if (!isLost && frames.next.beginsEmpty() && frames.shown.beginsEmpty()) {
        Changes changes(frames.shown, frames.next, frames.ground.commands);
        if (surface_->keepsPicture()) {
            frames.ground.commands = changes.ground.value_or(0);
            if (frames.ground.commands > 0 && !changes.behind.empty()) DrawGround(changes.behind);
            ThinkAboutGround(changes.firstLarge, changes.areas.pixels(), changes.behind.pixels());
        }
        if (changes.areas.empty() || surface_->keepsPicture()) areas = std::move(changes.areas);
        if (!areas.empty()) surface_->Begin();
        for (const PixelRect& area : areas)  // one after another, as they may overlap
            DrawArea(frames.ground.commands, frames.next.commands.size(), area);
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
