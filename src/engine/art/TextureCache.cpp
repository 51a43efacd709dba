#include "engine/art/TextureCache.h"

#include <utility>

namespace engine {

using std::chrono::steady_clock;

namespace {

constexpr float LONGEST_SIDE = 8192;  // of a texture, in pixels, that every device can hold

std::size_t BytesOf(const Texture& texture) {
    return 4 * static_cast<std::size_t>(texture.size().x) * static_cast<std::size_t>(texture.size().y);
}

std::vector<TextureCache*>& Caches() {
    static auto* const caches = new std::vector<TextureCache*>;
    return *caches;
}

}  // namespace

TextureCache::TextureCache(Renderer& renderer, Settings settings) : renderer_(renderer), settings_(settings) {
    Caches().push_back(this);
}

TextureCache::~TextureCache() {
    std::erase(Caches(), this);
}

void TextureCache::Forget(std::uint64_t picture) {
    for (TextureCache* const cache : Caches()) {
        if (cache->entries_.contains(picture)) cache->gone_.push_back(picture);
    }
}

void TextureCache::BeginFrame(steady_clock::time_point begin) {
    ++frame_;
    constexpr std::chrono::hours FOREVER{1};
    const bool isFirst = frame_ == 2;  // the count begins at 1
    // A frame that is late already has a little time all the same: a button that changes must not vanish for
    // a moment.
    end_ = std::max(begin + (isFirst ? FOREVER : settings_.patience),
                    steady_clock::now() + settings_.patience / 4);
    hasDrawn_ = false;
    isComplete_ = true;
    begun_.clear();
    lastFrame_.swap(thisFrame_);
    thisFrame_.clear();
    next_ = 0;
    for (const std::uint64_t picture : std::exchange(gone_, {})) {
        const auto entry = entries_.find(picture);
        if (entry == entries_.end()) continue;
        if (entry->second.drawing && !entry->second.drawing->isReady()) {
            gone_.push_back(picture);  // its thread has to end first
            continue;
        }
        for (const Drawn& drawn : entry->second.drawn) bytes_ -= BytesOf(*drawn.texture);
        entries_.erase(entry);
        ForgetKnown();
    }
    // In a larger window all pictures are larger.
    const float scale = std::max(renderer_.scale(), 1.F);
    const auto budget = static_cast<std::size_t>(scale * scale * static_cast<float>(settings_.budget));
    if (bytes_ <= budget) return;

    ForgetKnown();
    // Make some room at once, so that this is rarely needed.
    std::vector<std::pair<std::uint64_t, std::size_t>> uses;
    for (const auto& [id, entry] : entries_) {
        for (const Drawn& drawn : entry.drawn) uses.emplace_back(drawn.used, BytesOf(*drawn.texture));
    }
    std::ranges::sort(uses);
    std::uint64_t oldest = 0;
    std::size_t left = bytes_;
    for (const auto& [used, bytes] : uses) {
        if (left <= budget / 4 * 3 || used + 1 == frame_) break;  // what is on screen stays
        left -= bytes;
        oldest = used;
    }
    for (auto& [id, entry] : entries_) {
        std::erase_if(entry.drawn, [&](const Drawn& drawn) {
            if (drawn.used > oldest) return false;
            bytes_ -= BytesOf(*drawn.texture);
            return true;
        });
    }
    std::erase_if(entries_,
                  [](const auto& entry) { return entry.second.drawn.empty() && !entry.second.drawing; });
}

void TextureCache::Clear() {
    ForgetKnown();
    entries_.clear();
    pieces_.clear();
    bytes_ = 0;
}

std::span<const Piece> TextureCache::Get(const Picture& picture, float scale) {
    pieces_.clear();
    if (scale > 0) Add(picture, {0, 0}, scale * renderer_.scale());
    return pieces_;
}

const TextureCache::Known* TextureCache::Recall(std::uint64_t picture, float scale) {
    constexpr std::size_t NEAR = 8;  // some may have gone
    for (std::size_t i = next_; i < std::min(next_ + NEAR, lastFrame_.size()); ++i) {
        if (lastFrame_[i].picture != picture || lastFrame_[i].scale != scale) continue;
        next_ = i + 1;
        return &lastFrame_[i];
    }
    return nullptr;
}

void TextureCache::ForgetKnown() {
    lastFrame_.clear();
    thisFrame_.clear();
}

bool TextureCache::Add(const Picture& picture, Vec2 at, float scale) {
    const auto show = [&](const Known& known) {
        *known.used = frame_;
        const Rect& place = known.piece.place;
        pieces_.push_back({known.piece.texture, {at.x + place.x, at.y + place.y, place.width, place.height}});
    };
    if (const Known* const known = Recall(picture.id(), scale)) {
        thisFrame_.push_back(*known);
        show(*known);
        return true;
    }
    const std::size_t before = pieces_.size();
    bool isWhole = true;
    for (const PicturePart& part : picture.parts())
        isWhole = Add(*part.picture, at + part.at, scale) && isWhole;
    if (!isWhole) pieces_.resize(before);  // a number without one of its digits would be another number
    const Rect bounds = picture.bounds();
    if (bounds.empty() || !picture.parts().empty()) return isWhole;

    Drawn* const drawn = Find(picture, bounds, scale);
    if (!drawn) return false;
    // A texture that is as large as one drawn for this very scale is copied pixel for pixel, not stretched.
    const glm::ivec2 size = drawn->texture->size();
    const bool fits = size == PixelSize(bounds, scale);
    const float shown = fits ? scale : drawn->scale;
    const Known known{.picture = picture.id(),
                      .scale = scale,
                      .piece = {drawn->texture.get(),
                                {bounds.x, bounds.y, static_cast<float>(size.x) / shown,
                                 static_cast<float>(size.y) / shown}},
                      .used = &drawn->used};
    if (fits) thisFrame_.push_back(known);
    show(known);
    return true;
}

// Whether a picture has been asked for at this scale long enough to be drawn for it.
bool TextureCache::HasSettled(Entry& entry, float scale) const {
    std::erase_if(entry.wanted, [&](const Wanted& wanted) { return wanted.last + 1 < frame_; });
    for (Wanted& wanted : entry.wanted) {
        if (wanted.scale != scale) continue;
        wanted.last = frame_;
        return frame_ - wanted.since >= settings_.settleFrames;
    }
    entry.wanted.push_back({scale, frame_, frame_});
    return settings_.settleFrames == 0;
}

bool TextureCache::AwaitNew() {
    const auto come =
        std::ranges::count_if(begun_, [this](const Drawing& one) { return one.WaitUntil(end_); });
    begun_.clear();
    if (come == 0) return false;
    isComplete_ = true;
    lastFrame_.swap(thisFrame_);
    thisFrame_.clear();
    next_ = 0;
    return true;
}

// None while another thread is at it, or when this frame has done enough. `scale` becomes that of the bitmap,
// which can be that of a moment ago.
std::optional<Bitmap> TextureCache::Draw(Entry& entry, const Picture& picture, float& scale) {
    if (settings_.patience.count() <= 0) return picture.Draw(scale);
    if (!entry.drawing) {
        entry.drawing.emplace(picture, scale);
        if (entry.drawing->isBehind()) begun_.push_back(*entry.drawing);
    }
    Drawing drawing = *entry.drawing;
    if (!drawing.isReady()) return std::nullopt;
    if (!drawing.isBehind() && std::exchange(hasDrawn_, true) && steady_clock::now() >= end_)
        return std::nullopt;
    entry.drawing.reset();  // before it can fail: the next frame tries again
    if (drawing.scale() != scale && !(drawing.isBehind() && entry.drawn.empty())) return std::nullopt;
    scale = drawing.scale();
    return drawing.Take(picture);
}

TextureCache::Drawn* TextureCache::Find(const Picture& picture, const Rect& bounds, float scale) {
    // What is larger than any texture, such as a very long line, gets a coarser one.
    const float longest = std::max(bounds.width, bounds.height), finest = LONGEST_SIDE / longest;
    const float own = std::min(renderer_.scale(), finest);
    const bool isNearlyNothing = scale < own / 16;
    scale = std::clamp(scale, 1 / longest, finest);

    Entry& entry = entries_[picture.id()];
    const glm::ivec2 size = PixelSize(bounds, scale);
    Drawn *nearest = nullptr, *blurred = nullptr;  // the latter has not half the pixels that it should have
    for (Drawn& drawn : entry.drawn) {
        if (drawn.texture->size() == size) return &drawn;
        Drawn*& best = drawn.scale < std::min(scale, own) / 2 ? blurred : nearest;
        if (!best || std::abs(drawn.scale - scale) < std::abs(best->scale - scale)) best = &drawn;
    }
    // A picture that is nearly too small to see is growing or shrinking, and a texture of its size would be a
    // single spot.
    if (isNearlyNothing || !HasSettled(entry, scale)) {
        if (nearest) return nearest;
        // A picture that grows, or first appears somewhat smaller or larger, is most likely on its way to its
        // own size.
        if (isNearlyNothing || blurred || (scale > own / 2 && scale < own * 3 / 2)) scale = own;
    }
    std::shared_ptr<const Texture> texture;
    if (auto kept = picture.Kept(scale)) {
        texture = renderer_.ShareTexture(std::move(kept));
    } else {
        std::optional<Bitmap> bitmap = Draw(entry, picture, scale);
        if (!bitmap) {
            isComplete_ = false;
            return nearest ? nearest : blurred;
        }
        texture = renderer_.MakeTexture(std::move(*bitmap));
    }
    ForgetKnown();  // the picture's other textures may move in memory
    entry.drawn.push_back({scale, std::move(texture), frame_});
    bytes_ += BytesOf(*entry.drawn.back().texture);
    return &entry.drawn.back();
}

}  // namespace engine
