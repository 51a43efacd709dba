#include "engine/art/Paragraph.h"

#include <hb-ot.h>

#include "engine/art/Cairo.h"

namespace engine {
namespace {

// A font can be closed with the last text that uses it, hence the lock.
void Release(gpointer object) {
    const auto fonts = HoldFonts();
    g_object_unref(object);
}

// Everything is measured without hinting, so that a text has the same lines at every scale. All threads share
// one context, which is never given up: its fonts would be closed by whoever uses them last, and that can be
// a thread of Pango's own, which holds no lock.
PangoContext* Context() {
    static PangoContext* const context = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_new());
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, FALSE);
        pango_context_set_base_dir(made, PANGO_DIRECTION_LTR);  // as all languages of the game
        return made;
    }();
    return context;
}

float Units(int pango) {
    return static_cast<float>(pango) / PANGO_SCALE;
}
Rect Units(const PangoRectangle& rect) {
    return {Units(rect.x), Units(rect.y), Units(rect.width), Units(rect.height)};
}

// "[RRGGBB]" at the start of a text.
std::optional<Color> ColorCode(std::string_view text) {
    if (text.size() < 8 || text[0] != '[' || text[7] != ']' || text[1] == '#') return std::nullopt;
    return Color::FromHex(text.substr(1, 6));
}

// Takes the colour codes out of a text and notes their colours in `attributes`, if given.
std::string TakeColorCodes(std::string_view text, PangoAttrList* attributes) {
    std::string plain;
    std::vector<std::pair<Color, std::size_t>> open;  // colours and where they begin
    const auto paint = [&](const Color& color, std::size_t from) {
        if (!attributes || from == plain.size()) return;
        const auto channel = [](float share) { return static_cast<guint16>(std::lround(share * 65535)); };
        PangoAttribute* attribute =
            pango_attr_foreground_new(channel(color.r), channel(color.g), channel(color.b));
        attribute->start_index = static_cast<guint>(from);
        attribute->end_index = static_cast<guint>(plain.size());
        pango_attr_list_change(attributes, attribute);
    };
    // A colour ends where the next one begins, and goes on after that one's end.
    while (!text.empty()) {
        if (const auto color = ColorCode(text)) {
            if (!open.empty()) paint(open.back().first, open.back().second);
            open.emplace_back(*color, plain.size());
            text.remove_prefix(8);
        } else if (text.starts_with("[-]")) {
            if (!open.empty()) {
                paint(open.back().first, open.back().second);
                open.pop_back();
                if (!open.empty()) open.back().second = plain.size();
            }
            text.remove_prefix(3);
        } else {
            plain += text.front();
            text.remove_prefix(1);
        }
    }
    if (!open.empty()) paint(open.back().first, open.back().second);
    return plain;
}

bool HasColor(PangoFont* font) {
    hb_face_t* face = hb_font_get_face(pango_font_get_hb_font(font));
    return hb_ot_color_has_png(face) || hb_ot_color_has_layers(face);
}

// Calls `paint` for each letter of a line, with the letter as the canvas's path and the origin at the left
// end of the baseline. Colour glyphs have no path of their own and are left out.
void EachLetter(cairo_t* canvas, const PangoLayoutLine* line, const auto& paint) {
    int x = 0;
    for (const GSList* node = line->runs; node; node = node->next) {
        const auto* run = static_cast<const PangoLayoutRun*>(node->data);
        PangoFont* font = run->item->analysis.font;
        const bool colored = HasColor(font);
        x += run->start_x_offset;
        for (int i = 0; i < run->glyphs->num_glyphs; ++i) {
            PangoGlyphInfo* glyph = &run->glyphs->glyphs[i];
            PangoGlyphString letter{1, glyph, &run->glyphs->log_clusters[i], 0};
            if (!colored) {
                cairo_move_to(canvas, Units(x), -Units(run->y_offset));
                pango_cairo_glyph_string_path(canvas, font, &letter);
                paint();
            }
            x += glyph->geometry.width;
        }
        x += run->end_x_offset;
    }
}

// Texts are laid out at this font size and scaled when they are drawn, since looking up the fonts for another
// size takes milliseconds. Only without hinting is the result the same.
constexpr float LAYOUT_SIZE = 64;

// The style with all its lengths in proportion to LAYOUT_SIZE.
TextStyle ForLayout(TextStyle style) {
    const float enlarged = LAYOUT_SIZE / std::max(style.fontSize, 1.F);
    style.fontSize = LAYOUT_SIZE;
    style.outline *= enlarged;
    style.shadow *= enlarged;
    style.box *= enlarged;
    style.lineSpacing *= enlarged;
    style.letterSpacing *= enlarged;
    return style;
}

float Share(TextAlign align) {
    return align == TextAlign::Center ? 0.5F : align == TextAlign::Right ? 1.F : 0.F;
}

}  // namespace

std::unique_lock<std::mutex> HoldFonts() {
    // The next thread waits for one drawing only, however much the others have to draw.
    static std::mutex next, fonts;
    const std::lock_guard turn(next);
    std::unique_lock lock(fonts);
    // Else librsvg would look for fonts of its own in every thread.
    [[maybe_unused]] thread_local const bool isShared = [] {
        pango_cairo_font_map_set_default(PANGO_CAIRO_FONT_MAP(pango_context_get_font_map(Context())));
        return true;
    }();
    return lock;
}

std::string StripColorCodes(std::string_view text) {
    return TakeColorCodes(text, nullptr);
}

Paragraph::Paragraph(std::string_view text, const TextStyle& style)
    : style_(ForLayout(style)), layout_(nullptr, Release) {
    const auto fonts = HoldFonts();
    layout_.reset(pango_layout_new(Context()));
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, style.family.c_str());
    pango_font_description_set_weight(font, style.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_style(font, style.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    pango_font_description_set_absolute_size(font, LAYOUT_SIZE * PANGO_SCALE);
    pango_layout_set_font_description(layout_.get(), font);
    pango_font_description_free(font);
    // Else a name in Hebrew would turn the sentence that it begins.
    pango_layout_set_auto_dir(layout_.get(), FALSE);

    PangoAttrList* attributes = pango_attr_list_new();
    pango_attr_list_insert(attributes, pango_attr_insert_hyphens_new(FALSE));
    plain_ = style.colorCodes ? TakeColorCodes(text, attributes) : std::string(text);
    if (style_.letterSpacing != 0) {
        pango_attr_list_insert(
            attributes, pango_attr_letter_spacing_new(static_cast<int>(style_.letterSpacing * PANGO_SCALE)));
    }
    pango_layout_set_attributes(layout_.get(), attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_justify(layout_.get(), style.align == TextAlign::Justified);
    pango_layout_set_text(layout_.get(), plain_.data(), static_cast<int>(plain_.size()));
    const std::size_t lines = FitLines();
    fontSize_ = std::max(style.fontSize, 1.F) * shrunk_;
    box_ = style.box;
    Place(lines);
}

float Paragraph::BlockHeight(std::size_t lines) const {
    return style_.fontSize + static_cast<float>(lines - 1) * Pitch();
}

void Paragraph::Wrap(float width, PangoWrapMode mode) const {
    pango_layout_set_wrap(layout_.get(), mode);
    pango_layout_set_width(layout_.get(), width > 0 ? static_cast<int>(std::ceil(width * PANGO_SCALE)) : -1);
}

// A box with room for only one line gets no more of them, however small they might be.
bool Paragraph::KeepsOneLine() const {
    const bool fixed = style_.fit == TextFit::Shrink || style_.fit == TextFit::Clamp;
    return style_.maxLines == 1 || (fixed && style_.box.y > 0 && style_.box.y < BlockHeight(2));
}

bool Paragraph::FitsShrunkBy(float factor) const {
    Wrap(KeepsOneLine() ? 0 : style_.box.x / factor, PANGO_WRAP_WORD);
    const int lines = pango_layout_get_line_count(layout_.get());
    if (style_.maxLines > 0 && lines > style_.maxLines) return false;
    if (style_.box.y > 0 && BlockHeight(static_cast<std::size_t>(lines)) * factor > style_.box.y)
        return false;
    int width = 0;
    pango_layout_get_size(layout_.get(), &width, nullptr);
    return style_.box.x <= 0 || Units(width) * factor <= style_.box.x + 0.01F;
}

// The largest factor at which the text fits, with its lines wrapped accordingly. Number.cpp has a rule of its
// own for numbers, for speed: whoever changes one changes both.
float Paragraph::Shrink() const {
    if (FitsShrunkBy(1)) return 1;

    // With only the line breaks that are written in it, the text fits at some size in any case.
    Wrap(0, PANGO_WRAP_WORD);
    int width = 0;
    pango_layout_get_size(layout_.get(), &width, nullptr);
    const int lines = pango_layout_get_line_count(layout_.get());
    const float byWidth = style_.box.x > 0 && width > 0 ? style_.box.x / Units(width) : 1;
    const float byHeight = style_.box.y > 0 ? style_.box.y / BlockHeight(static_cast<std::size_t>(lines)) : 1;
    const float unwrapped = std::min({1.F, byWidth, byHeight});
    if (KeepsOneLine()) return unwrapped;

    float fits = unwrapped, tooLarge = 1;
    while (tooLarge - fits > 0.01F) {
        const float middle = (fits + tooLarge) / 2;
        (FitsShrunkBy(middle) ? fits : tooLarge) = middle;
    }
    if (fits == unwrapped)
        Wrap(0, PANGO_WRAP_WORD);
    else
        FitsShrunkBy(fits);
    return fits;
}

// Wraps and shrinks the text as its style asks, and gives the number of lines that are shown.
std::size_t Paragraph::FitLines() {
    switch (style_.fit) {
        case TextFit::Shrink:
            shrunk_ = Shrink();
            break;
        // Wrapping a single line anywhere and showing its first part cuts off what does not fit.
        case TextFit::Clamp:
            Wrap(style_.box.x, KeepsOneLine() ? PANGO_WRAP_CHAR : PANGO_WRAP_WORD_CHAR);
            break;
        case TextFit::ResizeFreely:
            Wrap(0, PANGO_WRAP_WORD);
            break;
        case TextFit::Overflow:
        case TextFit::ResizeHeight:
            Wrap(KeepsOneLine() ? 0 : style_.box.x, PANGO_WRAP_WORD_CHAR);
            break;
    }
    auto count = static_cast<std::size_t>(std::max(1, pango_layout_get_line_count(layout_.get())));
    if (style_.maxLines > 0) count = std::min(count, static_cast<std::size_t>(style_.maxLines));
    while (style_.fit == TextFit::Clamp && count > 1 && style_.box.y > 0 &&
           BlockHeight(count) > style_.box.y) {
        --count;
    }
    return count;
}

void Paragraph::Place(std::size_t count) {
    std::vector<Rect> ink, logical;
    float width = 0;
    for (std::size_t i = 0; i < count; ++i) {
        PangoLayoutLine* line = pango_layout_get_line_readonly(layout_.get(), static_cast<int>(i));
        PangoRectangle inkPart, logicalPart;
        pango_layout_line_get_extents(line, &inkPart, &logicalPart);
        ink.push_back(Units(inkPart));
        logical.push_back(Units(logicalPart));
        width = std::max(width, logical.back().width);
        lines_.push_back({line, {0, 0}});
    }
    printed_ = Vec2(plain_.empty() ? 0 : width, BlockHeight(count)) * scale();

    if (box_.x <= 0 || style_.fit == TextFit::ResizeFreely) box_.x = printed_.x;
    if (box_.y <= 0 || style_.fit == TextFit::ResizeFreely || style_.fit == TextFit::ResizeHeight) {
        box_.y = printed_.y;
    }

    const float top = (box_.y - printed_.y) * static_cast<float>(style_.anchor) / 2;
    for (std::size_t i = 0; i < count; ++i) {
        const float baseline = BASELINE * style_.fontSize + static_cast<float>(i) * Pitch();
        lines_[i].at = {(box_.x - logical[i].width * scale()) * Share(style_.align),
                        top + baseline * scale()};
        const Vec2 at = lines_[i].at;
        if (ink[i].empty()) continue;
        bounds_ = Union(bounds_, {at.x + ink[i].x * scale(), at.y + ink[i].y * scale(),
                                  ink[i].width * scale(), ink[i].height * scale()});
    }
    if (bounds_.empty()) return;
    const float margin = style_.outline * scale() + 1;  // letters are drawn up to a pixel beyond their ink
    const Vec2 shadow = style_.shadowColor.a > 0 ? style_.shadow * scale() : Vec2(0, 0);
    bounds_ = Rect::Between(bounds_.min() - margin + glm::min(shadow, Vec2(0, 0)),
                            bounds_.max() + margin + glm::max(shadow, Vec2(0, 0)));
}

void Paragraph::SetGradient(cairo_t* canvas) const {
    const Color &top = style_.top, &bottom = style_.bottom;
    if (top == bottom) return cairo_set_source_rgba(canvas, top.r, top.g, top.b, top.a);
    // From just above the capital letters to the baseline.
    cairo_pattern_t* gradient =
        cairo_pattern_create_linear(0, -0.75 * style_.fontSize, 0, 0.04 * style_.fontSize);
    cairo_pattern_add_color_stop_rgba(gradient, 0, top.r, top.g, top.b, top.a);
    cairo_pattern_add_color_stop_rgba(gradient, 1, bottom.r, bottom.g, bottom.b, bottom.a);
    cairo_set_source(canvas, gradient);
    cairo_pattern_destroy(gradient);
}

void Paragraph::Paint(cairo_t* canvas, Layer layer) const {
    const auto fonts = HoldFonts();
    const auto eachLine = [&](Vec2 offset, const auto& paint) {
        for (const Line& line : lines_) {
            cairo_save(canvas);
            cairo_translate(canvas, line.at.x, line.at.y);
            cairo_scale(canvas, scale(), scale());
            cairo_translate(canvas, offset.x, offset.y);
            cairo_new_path(canvas);
            paint(line.line);
            cairo_restore(canvas);
        }
    };
    const auto silhouette = [&](Vec2 offset, const Color& color) {
        cairo_set_source_rgba(canvas, color.r, color.g, color.b, color.a);
        cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(canvas, 2 * style_.outline);
        cairo_set_antialias(canvas, CAIRO_ANTIALIAS_FAST);  // looks the same and takes a third of the time
        const auto paint = [&] {
            if (style_.outline > 0) cairo_stroke_preserve(canvas);
            cairo_fill(canvas);
        };
        eachLine(offset, [&](PangoLayoutLine* line) {
            // Single letters are much faster, but where they overlap a translucent colour would show twice.
            const bool single = color.a >= 1;
            EachLetter(canvas, line, [&] {
                if (single) paint();
            });
            if (!single) paint();
        });
    };
    if (layer & Under) {
        if (style_.shadowColor.a > 0) silhouette(style_.shadow, style_.shadowColor);
        if (style_.outline > 0) silhouette({0, 0}, style_.outlineColor);
    }
    if (layer & Letters) {
        eachLine({0, 0}, [&](PangoLayoutLine* line) {
            SetGradient(canvas);
            cairo_move_to(canvas, 0, 0);
            pango_cairo_show_layout_line(canvas, line);
        });
    }
}

Bitmap Paragraph::Draw(float scale) const {
    const glm::ivec2 pixels = PixelSize(bounds_, scale);
    Bitmap bitmap(pixels.x, pixels.y);
    const CairoCanvas canvas(bitmap);
    cairo_scale(canvas, scale, scale);
    cairo_translate(canvas, -bounds_.x, -bounds_.y);
    Paint(canvas, All);
    return bitmap;
}

Rect Paragraph::CaretAt(std::size_t character) const {
    const std::vector<std::size_t> starts = CharacterStarts(plain_);
    const auto start = static_cast<int>(starts[std::min(character, starts.size() - 1)]);
    const auto fonts = HoldFonts();
    int line = 0, x = 0;
    pango_layout_index_to_line_x(layout_.get(), start, FALSE, &line, &x);
    const Vec2 at = lines_[std::min(static_cast<std::size_t>(line), lines_.size() - 1)].at;
    return {at.x + Units(x) * scale(), at.y - BASELINE * fontSize(), 0, fontSize()};
}

std::size_t Paragraph::CharacterAt(Vec2 point) const {
    const auto below = std::find_if(lines_.begin(), lines_.end() - 1, [&](const Line& line) {
        return point.y < line.at.y - BASELINE * fontSize() + Pitch() * scale();
    });
    const std::vector<std::size_t> starts = CharacterStarts(plain_);
    const auto fonts = HoldFonts();
    const auto x = static_cast<int>((point.x - below->at.x) / scale() * PANGO_SCALE);
    int index = 0, trailing = 0, begin = 0, end = 0;
    pango_layout_line_x_to_index(below->line, x, &index, &trailing);
    const auto next = std::ranges::upper_bound(starts, static_cast<std::size_t>(index));
    if (next == starts.end()) return starts.size() - 1;
    // Pango does not halve a letter with accents in its middle. Only letters that begin at their right end
    // are left to it.
    pango_layout_line_index_to_x(below->line, static_cast<int>(*std::prev(next)), FALSE, &begin);
    pango_layout_line_index_to_x(below->line, static_cast<int>(*next), FALSE, &end);
    const bool isBehind = x > begin ? x - begin > end - x : trailing > 0;
    return static_cast<std::size_t>(next - starts.begin()) - (isBehind ? 0 : 1);
}

void DrawGlyph(cairo_t* canvas, std::string_view glyph, Vec2 center, float size) {
    TextStyle style;
    style.family = "Noto Color Emoji";
    style.bold = false;
    style.fontSize = size;
    style.colorCodes = false;
    const Paragraph paragraph(glyph, style);
    const Vec2 middle = paragraph.bounds().center();
    cairo_save(canvas);
    cairo_translate(canvas, center.x - middle.x, center.y - middle.y);
    paragraph.Paint(canvas, Paragraph::Letters);
    cairo_restore(canvas);
}

}  // namespace engine
