#include "engine/art/Atlas.h"

#include <cstring>
#include <fstream>
#include <iterator>
#include <mutex>
#include <set>
#include <sstream>

#include <librsvg/rsvg.h>
#include <pugixml.hpp>

#include "engine/Templates.h"
#include "engine/art/Cairo.h"
#include "engine/art/Paragraph.h"
#include "engine/device/ResourcePath.h"

namespace engine {
namespace {

// A colour glyph, centred at a place of its sprite.
struct Glyph {
    std::string text;
    Vec2 center;
    float size;
};

Borders ReadBorders(const char* text) {
    std::istringstream stream(text);
    const std::vector<float> widths{std::istream_iterator<float>(stream), {}};
    if (widths.size() == 1) return {widths[0], widths[0], widths[0], widths[0]};
    if (widths.size() == 4) return {widths[0], widths[1], widths[2], widths[3]};
    return {};
}

// Whether it is a text that librsvg draws; glyphs are drawn by us.
bool IsLetters(const pugi::xml_node& node) {
    return std::strcmp(node.name(), "text") == 0 &&
           std::strcmp(node.attribute("class").value(), "glyph") != 0;
}

// Which parts of a sheet librsvg draws with letters: their own, or those of a shape, pattern or mask
// elsewhere on the sheet.
class Letters {
public:
    explicit Letters(const pugi::xml_node& sheet) {
        if (!sheet.find_node(IsLetters)) return;
        // A part can refer to another one that refers to letters, so this looks until it finds no new part.
        std::size_t known = 0;
        do {
            known = ids_.size();
            sheet.find_node([this](const pugi::xml_node& part) {
                if (part.attribute("id") && AreIn(part)) ids_.emplace(part.attribute("id").value());
                return false;
            });
        } while (ids_.size() > known);
    }

    bool AreIn(const pugi::xml_node& part) const {
        const auto draws = [this](const pugi::xml_node& node) {
            return IsLetters(node) || std::ranges::any_of(node.attributes(), [this](const auto& attribute) {
                       return Names(attribute.value());
                   });
        };
        // Colours and patterns are inherited.
        for (pugi::xml_node around = part; around; around = around.parent()) {
            if (draws(around)) return true;
        }
        return static_cast<bool>(part.find_node(draws));
    }

private:
    // Whether the value refers to one of these parts, as "#id" or "url(#id)".
    bool Names(std::string_view value) const {
        if (ids_.empty()) return false;
        for (auto mark = value.find('#'); mark != std::string_view::npos; mark = value.find('#', mark + 1)) {
            const std::string_view id = value.substr(mark + 1);
            if (ids_.contains(id.substr(0, id.find_first_of(")'\"")))) return true;
        }
        return false;
    }

    std::set<std::string, std::less<>> ids_;
};

struct Unref {
    void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
};
using Reader = std::unique_ptr<RsvgHandle, Unref>;

// Any thread can read and draw, each with a reader of its own.
Reader ReadSheet(const std::string& svg, const std::string& name) {
    // Glyphs are drawn by us: librsvg would paint them black.
    static constexpr std::string_view STYLE = ".glyph { display: none }";
    GError* error = nullptr;
    Reader reader(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (reader) {
        rsvg_handle_set_stylesheet(reader.get(), reinterpret_cast<const guint8*>(STYLE.data()), STYLE.size(),
                                   &error);
    }
    if (error) {
        LogError(fmt::format("cannot draw the atlas {}: {}", name, error->message));
        g_error_free(error);
    }
    return reader;
}

// `at` is the sprite's place on the sheet.
void DrawShapes(RsvgHandle* reader, cairo_t* canvas, const std::string& name, const std::string& sprite,
                Vec2 at, Vec2 sheetSize, Vec2 scale) {
    cairo_save(canvas);
    cairo_scale(canvas, scale.x, scale.y);
    cairo_translate(canvas, -at.x, -at.y);
    const RsvgRectangle sheet{0, 0, sheetSize.x, sheetSize.y};
    GError* error = nullptr;
    if (!rsvg_handle_render_layer(reader, canvas, ("#" + sprite).c_str(), &sheet, &error)) {
        LogError(fmt::format("cannot draw the sprite {} of {}: {}", sprite, name, error->message));
        g_error_free(error);
    }
    cairo_restore(canvas);
}

}  // namespace

// What a file holds, shared by the atlas and its pictures.
class Atlas::Sheet {
public:
    bool Read(const std::filesystem::path& file);
    void Hold(std::shared_ptr<const Bitmap> image);
    Bitmap Draw(const SpriteInfo& sprite, Vec2 size, SpriteFit fit, float scale, bool isAlone = true);
    const std::shared_ptr<const Bitmap>& ImageOf(const SpriteInfo& sprite) { return SourceOf(sprite).image; }
    std::optional<Color> PlainColor(const SpriteInfo& sprite);

    std::string name;
    std::vector<SpriteInfo> sprites;
    std::map<std::string, std::size_t, std::less<>> index;

private:
    // How a sprite is drawn.
    struct Source {
        Vec2 at;                  // its place on the sheet
        bool hasLetters = false;  // beside its glyphs
        std::vector<Glyph> glyphs;
        std::shared_ptr<const Bitmap> image;    // in place of the sheet's own picture
        std::filesystem::path replacement;      // a PNG file in place of that picture
        bool isExamined = false;                // whether `plain` has been looked for
        std::optional<Color> plain{};           // the colour of a sprite that has only one
        float partsScale = 0;                   // the scale at which `parts` was drawn
        std::shared_ptr<const Bitmap> parts{};  // what the slices are cut from
    };

    void ReadSprites(const pugi::xml_node& parent, const Letters& letters);
    void FindReplacements(const std::filesystem::path& folder);
    Source& SourceOf(const SpriteInfo& sprite) {
        return sources_[static_cast<std::size_t>(&sprite - sprites.data())];
    }
    Bitmap DrawWhole(const SpriteInfo& sprite, glm::ivec2 pixels, bool isAlone = true);
    std::shared_ptr<const Bitmap> PartsOf(const SpriteInfo& sprite, float scale);

    Vec2 size_{0, 0};
    std::string svg_;
    std::vector<Source> sources_;  // as many as sprites

    std::mutex mutex_;  // guards the sources' parts and the reader, as several threads draw
    Reader reader_;     // since the first drawing
};

bool Atlas::Sheet::Read(const std::filesystem::path& file) {
    name = file.stem().string();
    std::ifstream stream(file, std::ios::binary);
    svg_.assign(std::istreambuf_iterator<char>(stream), {});
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(svg_.data(), svg_.size());
    const pugi::xml_node root = document.child("svg");
    if (!result || !root) {
        LogError(fmt::format("cannot read the atlas {}: {}", file.string(),
                             stream.is_open() ? result.description() : "no such file"));
        return false;
    }
    size_ = {root.attribute("width").as_float(), root.attribute("height").as_float()};
    ReadSprites(root, Letters(root));
    FindReplacements(file.parent_path() / name);
    return true;
}

void Atlas::Sheet::Hold(std::shared_ptr<const Bitmap> image) {
    name = IMAGE;
    index.emplace(name, 0);
    sprites.push_back({name, {image->width(), image->height()}, {}, {}});
    sources_.emplace_back().image = std::move(image);
}

void Atlas::Sheet::ReadSprites(const pugi::xml_node& parent, const Letters& letters) {
    for (const pugi::xml_node& node : parent.children()) {
        if (std::strcmp(node.name(), "g") == 0) ReadSprites(node, letters);
        if (std::strcmp(node.name(), "svg") != 0 || !node.attribute("id")) continue;

        SpriteInfo sprite{node.attribute("id").value(),
                          {node.attribute("width").as_float(), node.attribute("height").as_float()},
                          ReadBorders(node.attribute("data-borders").value()),
                          ReadBorders(node.attribute("data-padding").value())};
        if (sprite.size.x <= 0 || sprite.size.y <= 0 || !index.emplace(sprite.name, sprites.size()).second) {
            LogError(
                fmt::format("sprite {} of the atlas {} has no size or its name twice", sprite.name, name));
            continue;
        }
        Source source;
        source.at = {node.attribute("x").as_float(), node.attribute("y").as_float()};
        source.hasLetters = letters.AreIn(node);
        for (const pugi::xml_node& glyph : node.children("text")) {
            if (IsLetters(glyph)) continue;
            source.glyphs.push_back({glyph.text().get(),
                                     {glyph.attribute("x").as_float(), glyph.attribute("y").as_float()},
                                     glyph.attribute("font-size").as_float()});
        }
        sprites.push_back(std::move(sprite));
        sources_.push_back(std::move(source));
    }
}

void Atlas::Sheet::FindReplacements(const std::filesystem::path& folder) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        if (entry.path().extension() != ".png") continue;
        if (const auto found = index.find(entry.path().stem().string()); found != index.end()) {
            sources_[found->second].replacement = entry.path();
        } else {
            LogWarning(fmt::format("{} replaces no sprite of its atlas", entry.path().string()));
        }
    }
}

// A large picture has a reader of its own, unless it is drawn alone: others of its sheet need not wait for
// it.
Bitmap Atlas::Sheet::DrawWhole(const SpriteInfo& sprite, glm::ivec2 pixels, bool isAlone) {
    const Source& source = SourceOf(sprite);
    if (source.image) return Stretched(*source.image, pixels);
    // Where the replacement cannot be read, the sheet's own picture stands in.
    if (!source.replacement.empty()) {
        if (const auto image = Bitmap::ReadPng(source.replacement)) return Stretched(*image, pixels);
    }

    Bitmap bitmap(pixels.x, pixels.y);
    const CairoCanvas canvas(bitmap);
    const Vec2 scale = Vec2(pixels) / sprite.size;
    const auto drawShapes = [&](Reader& reader) {
        if (!reader) reader = ReadSheet(svg_, name);
        if (!reader) return;
        // Letters strip by strip, so that nobody waits long for the fonts.
        constexpr std::int32_t STRIP = 160;  // a symbol of the reels needs only one
        const std::int32_t rows = source.hasLetters ? STRIP : pixels.y;
        for (std::int32_t top = 0; top < pixels.y; top += rows) {
            const auto fonts = source.hasLetters ? HoldFonts() : std::unique_lock<std::mutex>();
            cairo_rectangle(canvas, 0, top, pixels.x, rows);
            cairo_clip(canvas);
            DrawShapes(reader.get(), canvas, name, sprite.name, source.at, size_, scale);
            cairo_reset_clip(canvas);
        }
    };
    if (Reader own; !isAlone && IsLarge(pixels)) {
        drawShapes(own);
    } else {
        const std::lock_guard lock(mutex_);
        drawShapes(reader_);
    }
    for (const Glyph& glyph : source.glyphs)
        DrawGlyph(canvas, glyph.text, glyph.center * scale, glyph.size * std::min(scale.x, scale.y));
    return bitmap;
}

// The colour of a sprite that has only one. Such sprites are small on their sheet, however large they appear.
std::optional<Color> Atlas::Sheet::PlainColor(const SpriteInfo& sprite) {
    constexpr float SMALL = 32;
    Source& source = SourceOf(sprite);
    if (std::exchange(source.isExamined, true)) return source.plain;
    if (std::max(sprite.size.x, sprite.size.y) > SMALL || !source.glyphs.empty()) return std::nullopt;
    const Bitmap drawn = DrawWhole(sprite, glm::ivec2(sprite.size));
    const auto pixels = drawn.pixels();
    if (std::ranges::all_of(pixels, [&](std::uint32_t pixel) { return pixel == pixels[0]; }))
        source.plain = drawn.At(0, 0);
    return source.plain;
}

// What the slices of a sprite are cut from.
std::shared_ptr<const Bitmap> Atlas::Sheet::PartsOf(const SpriteInfo& sprite, float scale) {
    Source& source = SourceOf(sprite);
    {
        const std::lock_guard lock(mutex_);
        if (source.partsScale == scale) return source.parts;
    }
    const glm::ivec2 pixels = PixelSize({0, 0, sprite.size.x, sprite.size.y}, scale);
    auto parts = std::make_shared<const Bitmap>(DrawWhole(sprite, pixels));
    const std::lock_guard lock(mutex_);
    source.partsScale = scale;
    return source.parts = std::move(parts);
}

Bitmap Atlas::Sheet::Draw(const SpriteInfo& sprite, Vec2 size, SpriteFit fit, float scale, bool isAlone) {
    const glm::ivec2 pixels = PixelSize({0, 0, size.x, size.y}, scale);
    const Borders& borders = sprite.borders;
    if (fit == SpriteFit::Stretched || borders.none() || size == sprite.size)
        return DrawWhole(sprite, pixels, isAlone);

    // Borders that do not fit into the size shrink together.
    const float fitting = std::min({1.F, size.x / std::max(borders.left + borders.right, 1.F),
                                    size.y / std::max(borders.top + borders.bottom, 1.F)});
    scale *= fitting;
    const auto parts = PartsOf(sprite, scale);

    // Where the slices begin and end, in the pixels of both.
    const auto cuts = [&](float length, float first, float last) {
        first = std::min(std::round(first * scale), length);
        return std::array{0.F, first, std::max(first, length - std::round(last * scale)), length};
    };
    const auto fromX = cuts(static_cast<float>(parts->width()), borders.left, borders.right);
    const auto fromY = cuts(static_cast<float>(parts->height()), borders.top, borders.bottom);
    const auto toX = cuts(static_cast<float>(pixels.x), borders.left, borders.right);
    const auto toY = cuts(static_cast<float>(pixels.y), borders.top, borders.bottom);
    Bitmap bitmap(pixels.x, pixels.y);
    const CairoCanvas canvas(bitmap);
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            DrawBitmap(canvas, *parts,
                       Rect::Between({fromX[column], fromY[row]}, {fromX[column + 1], fromY[row + 1]}),
                       Rect::Between({toX[column], toY[row]}, {toX[column + 1], toY[row + 1]}));
        }
    }
    return bitmap;
}

class Atlas::SpritePicture : public Picture {
public:
    SpritePicture(std::shared_ptr<Sheet> sheet, const SpriteInfo& sprite, Vec2 size, SpriteFit fit)
        : sheet_(std::move(sheet)), sprite_(sprite), size_(size), fit_(fit) {}

    Rect bounds() const override { return {0, 0, size_.x, size_.y}; }
    Bitmap Draw(float scale) const override { return sheet_->Draw(sprite_, size_, fit_, scale); }
    std::function<Bitmap()> DrawBehind(float scale) const override {
        return [sheet = sheet_, &sprite = sprite_, size = size_, fit = fit_, scale] {
            return sheet->Draw(sprite, size, fit, scale, false);
        };
    }
    std::shared_ptr<const Bitmap> Kept(float scale) const override {
        const auto& image = sheet_->ImageOf(sprite_);
        return image && PixelSize(bounds(), scale) == glm::ivec2(image->width(), image->height()) ? image
                                                                                                  : nullptr;
    }
    std::optional<Color> onlyColor() const override {
        // Smaller areas are textures like all other pictures, which are copied faster.
        constexpr float LARGE = 1 << 16;
        return size_.x * size_.y < LARGE ? std::nullopt : sheet_->PlainColor(sprite_);
    }

private:
    std::shared_ptr<Sheet> sheet_;
    const SpriteInfo& sprite_;  // of the sheet
    Vec2 size_;
    SpriteFit fit_;
};

namespace {

// The atlases that somebody holds, by their addresses.
std::map<std::string, Atlas*, std::less<>>& Loaded() {
    static auto* loaded = new std::map<std::string, Atlas*, std::less<>>;
    return *loaded;
}

}  // namespace

Atlas::Atlas(std::shared_ptr<Sheet> sheet) : sheet_(std::move(sheet)) {}

Atlas::~Atlas() {
    std::erase_if(Loaded(), [this](const auto& entry) { return entry.second == this; });
}

Ref<Atlas> Atlas::Read(const std::filesystem::path& file) {
    auto sheet = std::make_shared<Sheet>();
    if (!sheet->Read(file)) return nullptr;
    return NewObject<Atlas>(std::move(sheet));
}

Ref<Atlas> Atlas::FromImage(std::shared_ptr<const Bitmap> image) {
    auto sheet = std::make_shared<Sheet>();
    sheet->Hold(std::move(image));
    return NewObject<Atlas>(std::move(sheet));
}

Ref<Atlas> Atlas::Load(const std::string& address) {
    constexpr std::string_view ENDING = ".prefab";
    std::string name =
        address.ends_with(ENDING) ? address.substr(0, address.size() - ENDING.size()) : address;
    if (!name.contains('/')) name = "Atlas/" + name;
    if (const auto loaded = Loaded().find(name); loaded != Loaded().end()) return loaded->second;
    const auto file = FindResource(Templates::current().root(), name + ".svg");
    if (!file) {
        LogError("there is no atlas " + address);
        return nullptr;
    }
    const Ref<Atlas> atlas = Read(*file);
    if (atlas) Loaded().emplace(name, atlas.get());
    return atlas;
}

Task<Ref<Atlas>> Atlas::LoadAsync(std::string address) {
    co_await Until([] { return true; });
    co_return Load(address);
}

void Atlas::ReplaceBy(const Atlas& other) {
    sheet_ = other.sheet_;
    pictures_.clear();
    ++version_;
}

const std::string& Atlas::name() const {
    return sheet_->name;
}
const std::vector<SpriteInfo>& Atlas::sprites() const {
    return sheet_->sprites;
}

const SpriteInfo* Atlas::Find(std::string_view sprite) const {
    const auto found = sheet_->index.find(sprite);
    return found == sheet_->index.end() ? nullptr : &sheet_->sprites[found->second];
}

std::shared_ptr<const Picture> Atlas::Get(std::string_view sprite, Vec2 size, SpriteFit fit) const {
    const SpriteInfo* info = Find(sprite);
    if (!info) return nullptr;
    std::shared_ptr<const Picture>& kept = pictures_[{info, size.x, size.y, fit}];
    if (kept) return kept;
    kept = std::make_shared<SpritePicture>(sheet_, *info, size, fit);
    auto picture = kept;
    if (pictures_.size() > tidyAt_) {
        std::erase_if(pictures_, [&](const auto& entry) { return entry.second.use_count() == 1; });
        tidyAt_ = 2 * pictures_.size() + 256;
    }
    return picture;
}

}  // namespace engine
