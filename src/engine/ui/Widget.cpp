/*
 * Holds what widgets share: their box, colour and depth, and the way from a picture to the
 * painter. DrawWhole and DrawParts lead to DrawOrKeep, which falls back on the picture of the last
 * frame while a new one is not ready. Callbacks and materials live in Extras, made at first use; a
 * widget without them takes a short way to the painter. With them, corners pass through the fill
 * callback, the render callback sets the material, and the shader then changes corners or pixels.
 */
#include "engine/ui/Widget.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Picture.h"
#include "engine/ui/Material.h"
#include "engine/ui/Painter.h"

namespace engine {

REGISTER_COMPONENT(Visual)
REGISTER_COMPONENT(Widget)

// The alpha of the colour under a name of its own, for texts and curves.
class AlphaField final : public Field {
public:
    AlphaField() : Field("alpha") {}
    void Read(Component& owner, FieldReader& reader) const override {
        *Number(owner, 0) = static_cast<float>(reader.Number());
    }
    // Alpha is a single number, so index 0 is the only one that leads to it; another gives null.
    float* Number(Component& owner, std::int32_t index) const override {
        return index == 0 ? &static_cast<Widget&>(owner).color_.a : nullptr;
    }
    bool SetWhole(Component& owner, double number) const override { return false; }
};
// The initialiser of a constant makes the call, so nobody has to ask for the field; the comma
// expression gives the bool its value.
[[maybe_unused]] static const bool alphaAdded =
    (TypeInfo::AddField("Widget", std::make_unique<AlphaField>()), true);

namespace {

// A picture put together from others as a single one, or one changed by an effect.
class Changed : public Picture {
public:
    Changed(std::shared_ptr<const Picture> picture, const Shader* shader, const Material* material)
        : picture_(std::move(picture)), shader_(shader) {
        // A copy, so that IsOf() can notice when the widget's shared material has changed since.
        if (material) material_ = *material;
    }

    Rect bounds() const override { return picture_->bounds(); }
    Bitmap Draw(float scale) const override {
        Bitmap bitmap = picture_->Draw(scale);
        if (shader_ && shader_->pixels) shader_->pixels(bitmap, material_);
        return bitmap;
    }

    bool IsOf(const std::shared_ptr<const Picture>& picture, const Shader* shader,
              const Material* material) const {
        // Without a material only picture and shader count, as the pixels do not depend on one
        // then.
        return picture == picture_ && shader == shader_ && (!material || *material == material_);
    }

private:
    std::shared_ptr<const Picture> picture_;
    const Shader* shader_;
    Material material_;
};

}  // namespace

struct Widget::Extras {
    FillCallback fill;
    RenderCallback render;
    std::shared_ptr<Material> material;

    // What was drawn last, before and after the callback.
    std::vector<Quad> filled;
    std::vector<Quad> quads;
    bool valid = false;
    std::shared_ptr<const Changed> changed;

    void Fill(Widget& widget);
};

// Stands here because the header only declares Extras, and deleting needs the whole type.
void Widget::DeleteExtras::operator()(Extras* extras) const {
    delete extras;
}

Widget::Extras& Widget::extras() {
    if (!extras_) extras_.reset(new Extras);
    return *extras_;
}

// With the pivot at the top left, a widget of 100 by 40 has the share (0, 1), so its box begins at
// (0, -40) and ends at the height 0 of its object.
Rect Widget::box() const {
    const Vec2 size = this->size();
    const Vec2 corner = -ShareOf(pivot_) * size;
    return {corner.x, corner.y, size.x, size.y};
}

void Widget::SetDepth(std::int32_t depth) {
    if (depth == depth_) return;
    depth_ = depth;
    World::current().Touch();
}

void Widget::SetColor(const Color& color) {
    if (color == color_) return;
    if (color.a != color_.a && object().childCount() > 0) World::current().Touch();  // children fade, too
    color_ = color;
}

void Widget::OnFieldsWritten() {
    // Fields can be written past the setters, as AlphaField does with the alpha, so the Touch() of
    // SetDepth and SetColor is made up for here.
    World::current().Touch();
}

const Widget::FillCallback& Widget::fillCallback() const {
    static const FillCallback none;
    return extras_ ? extras_->fill : none;
}

void Widget::SetFillCallback(FillCallback callback) {
    extras().fill = std::move(callback);
    MarkChanged();
}

void Widget::MarkChanged() {
    if (extras_) extras_->valid = false;
}

const Widget::RenderCallback& Widget::renderCallback() const {
    static const RenderCallback none;
    return extras_ ? extras_->render : none;
}

void Widget::SetRenderCallback(RenderCallback callback) {
    extras().render = std::move(callback);
}

std::shared_ptr<Material> Widget::material() const {
    return extras_ ? extras_->material : nullptr;
}

void Widget::SetMaterial(std::shared_ptr<Material> material) {
    extras().material = std::move(material);
}

// Lets the callback work on the corners in the order that it knows.
void Widget::Extras::Fill(Widget& widget) {
    // Quads go clockwise from the top left, the callback's lists from the bottom left: corner 3
    // comes first, then 0, 1 and 2. The same table leads back below.
    constexpr std::array<std::size_t, 4> ORDER{3, 0, 1, 2};
    std::vector<Vec3> vertices;
    std::vector<Vec2> uvs;
    std::vector<Color> colors;
    for (const Quad& quad : filled) {
        for (const std::size_t corner : ORDER) {
            vertices.emplace_back(quad[corner].position, 0);
            uvs.push_back(quad[corner].uv);
            colors.push_back(quad[corner].color);
        }
    }
    fill(widget, 0, vertices, uvs, colors);
    quads.clear();
    // The callback may leave lists of unequal length. With 10 points but 8 colours, 8 corners
    // count and give two quads; an incomplete quad at the end is dropped.
    const std::size_t count = std::min({vertices.size(), uvs.size(), colors.size()});
    for (std::size_t first = 0; first + 4 <= count; first += 4) {
        Quad& quad = quads.emplace_back();
        for (std::size_t i = 0; i < 4; ++i) {
            quad[ORDER[i]] = {Vec2(vertices[first + i]), uvs[first + i], colors[first + i]};
        }
    }
    valid = true;
}

bool Widget::isSeen() const {
    // A picture drawn in frame 10 still counts as seen in frame 11, but no longer in frame 12.
    return shown_ && World::current().clock().drawnFrameCount() - shownIn_ <= 1;
}

template <class Function>
void Widget::DrawOrKeep(const std::shared_ptr<const Picture>& picture, const Function& draw) {
    // The new picture is tried first. If it cannot be drawn yet, the old one steps in, but only if
    // it was seen in the last frame, so that a widget that comes back does not show something
    // outdated. Either success renews shownIn_, so the old picture can bridge many frames.
    if (draw(*picture)) {
        if (shown_ != picture) shown_ = picture;
    } else if (!isSeen() || !draw(*shown_)) {
        return;
    }
    shownIn_ = World::current().clock().drawnFrameCount();
}

void Widget::DrawParts(Painter& painter, const std::shared_ptr<const Picture>& picture,
                       std::span<const Quad> quads, float enlarged) {
    const auto draw = [&](const std::shared_ptr<const Picture>& drawn, std::span<const Quad> parts,
                          Blend blend) {
        DrawOrKeep(drawn, [&](const Picture& one) { return painter.Draw(one, parts, blend, enlarged); });
    };
    if (!extras_) return draw(picture, quads, Blend::Normal);

    const Ref<Widget> held(this);  // the callbacks are anybody's code
    Extras& extras = *extras_;
    // The fill callback runs again only when the corners differ from the last ones or
    // MarkChanged() was called; otherwise its earlier result is used.
    if (!std::ranges::equal(extras.filled, quads)) {
        extras.filled.assign(quads.begin(), quads.end());
        extras.valid = false;
    }
    if (!extras.valid && extras.fill) extras.Fill(*this);
    // A copy, since the shader moves corners at each drawing; on the kept list its changes would
    // add up.
    std::vector<Quad> drawn = extras.fill ? extras.quads : extras.filled;

    if (extras.render) {
        if (!extras.material) extras.material = std::make_shared<Material>();
        extras.render(*extras.material);
    }
    // Fetched after the render callback, so what that has set counts in this very drawing.
    const std::shared_ptr<Material> material = extras.material;
    const Shader* shader = material ? FindShader(material->shader()) : nullptr;
    if (shader && shader->corners) shader->corners(drawn, *material, object());

    std::shared_ptr<const Picture> shown = picture;
    // Effects on pixels and pictures made of parts need one bitmap of their own. It is kept until
    // picture, shader or, for a pixel effect, the material's values change.
    if ((shader && shader->pixels) || !picture->parts().empty()) {
        const Material* used = shader && shader->pixels ? material.get() : nullptr;
        if (!extras.changed || !extras.changed->IsOf(picture, shader, used)) {
            extras.changed = std::make_shared<Changed>(picture, shader, used);
        }
        shown = extras.changed;
    }
    draw(shown, drawn, shader ? shader->blend : Blend::Normal);
}

void Widget::DrawWhole(Painter& painter, const std::shared_ptr<const Picture>& picture, Vec2 topLeft,
                       const Color& tint) {
    if (!extras_) {
        return DrawOrKeep(picture, [&](const Picture& one) { return painter.Draw(one, topLeft, tint); });
    }
    const Rect bounds = picture->bounds();
    if (bounds.empty()) return;
    // Bounds count y downwards, the widget upwards. From a top left of (-50, 50), bounds that
    // begin at (2, 4) and are 92 high give left -48, top 46 and bottom -46.
    const float left = topLeft.x + bounds.x, top = topLeft.y - bounds.y;
    const Quad quad{Vertex{{left, top}, {0, 0}, tint}, Vertex{{left + bounds.width, top}, {1, 0}, tint},
                    Vertex{{left + bounds.width, top - bounds.height}, {1, 1}, tint},
                    Vertex{{left, top - bounds.height}, {0, 1}, tint}};
    DrawParts(painter, picture, {&quad, 1});
}

}  // namespace engine
