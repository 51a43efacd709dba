/*
 * Turns calls made anew each frame into widgets that stay. AfterUpdate sets now_, runs OnGui and
 * hides the controls it did not use. Each call goes through gui::Begin, which takes the control of
 * the same number from the caller's list and sets it up again. Clicks, drags and wheel steps are
 * noted in the control until a call takes them with std::exchange, so that they count once. Areas
 * and windows change now_ while their content runs, so that nested calls land inside them.
 */
#include "engine/ui/Gui.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "engine/ui/TextureWidget.h"

namespace engine {
namespace {

constexpr std::int32_t FRONT = 1'000'000;
constexpr Color BACK = Color::Rgb(0x101018, 0.7F), FACE = Color::Rgb(0x34344A), ON = Color::Rgb(0x5B5BA8),
                FIELD = Color::Rgb(0x1C1C28);

// Where the controls that are being called stand.
struct {
    GuiComponent* caller = nullptr;
    SceneObject* parent = nullptr;
    GuiControl* area = nullptr;  // hears the wheel and drags over them
} now_;

// In front of everything, at the top left corner of the screen.
SceneObject& Corner() {
    static Ref<SceneObject> corner;
    // Made with the first control, and again if the reference has become empty.
    if (!corner) {
        World& world = World::current();
        const auto root = world.Create("GUI");
        root->KeepAcrossScenes();
        root->AddComponent<Canvas>()->SetSortingOrder(FRONT);
        corner = world.Create("corner", root.get());
        corner->SetIdentity();
        corner->AddComponent<Anchor>()->SetSide(Pivot::TopLeft);
    }
    return *corner;
}

template <class T>
Ref<T> AddWidget(SceneObject& object) {
    const Ref<T> widget = object.AddComponent<T>();
    widget->SetPivot(Pivot::TopLeft);
    return widget;
}

// A plain area, on an object of its own so that it fades nothing else.
Ref<TextureWidget> AddArea(const char* name, SceneObject& parent) {
    const auto object = World::current().Create(name, &parent);
    object->SetIdentity();
    const auto area = AddWidget<TextureWidget>(*object);
    area->SetPlain(true);
    return area;
}

}  // namespace

// One control: an area of colour with a text, and what else its kind needs.
class GuiControl : public Component, public PointerListener {
public:
    // Takes its place among the others; what only some kinds need is off until they ask for it.
    void Begin(std::int32_t index, const Rect& place, const Color& color, const std::string& text,
               const gui::Style& style, bool writes) {
        object().SetParent(now_.parent, SceneObject::Place::KeepLocal);
        object().SetActive(true);
        object().SetPosition({place.x, -place.y, 0});
        // Kept in the control because input can arrive after OnGui, when now_ is empty again.
        area = now_.area;
        // Buttons leave a unit of their place free, so that neighbours stay apart.
        back->SetSize(color == FACE || color == ON ? place.size() - Vec2(1) : place.size());
        back->SetColor(color);
        mark->object().SetActive(false);
        content->object().SetActive(false);
        input->SetEnabled(writes);
        TextStyle written;
        written.fontSize = style.fontSize;
        written.top = written.bottom = style.color;
        written.bold = false;
        written.align = color == FACE || color == ON ? TextAlign::Center : TextAlign::Left;
        this->text->SetStyle(written);
        this->text->SetSize(place.size());
        this->text->SetText(text);
        // Three depths for each call keep area, mark and text in this order, and a later control
        // in front of an earlier one: index 1 takes 3, 4 and 5, index 2 takes 6, 7 and 8.
        back->SetDepth(index * 3);
        mark->SetDepth(index * 3 + 1);
        this->text->SetDepth(index * 3 + 2);
    }

    // Lets the controls of these calls stand inside this one.
    void RunInside(const Rect& region, Vec2 offset, const std::function<void()>& calls) {
        content->object().SetActive(true);
        content->object().SetPosition({region.x - offset.x, -region.y + offset.y, 0});
        // The clip region is given in the content's own coordinates, so it has to move against the
        // content to stay in place. With an offset of (10, 40) and a region of 200 by 100 at (0,
        // 0), the content goes to (-10, 40) and the clip's middle is (110, -90) in it, which is
        // (100, -50) in the control.
        const Vec2 middle = offset + region.size() / 2.F;
        content->SetClipRegion({middle.x, -middle.y}, region.size());
        const auto outside = now_;
        now_.parent = &content->object();
        now_.area = this;
        try {
            calls();
        } catch (...) {
            // Put back on a throw too, so that an OnGui that catches it does not go on drawing
            // into this area.
            now_ = outside;
            throw;
        }
        now_ = outside;
    }

    void OnClick() override { clicked = true; }
    void OnPress(bool pressed) override {
        if (pressed) NoteShare();
    }
    void OnDrag(Vec2 way) override {
        NoteShare();
        dragged += Vec2(way.x, -way.y);
        // Added to the area's sum directly, so a drag reaches the nearest area but not those
        // around it.
        if (area) area->dragged += Vec2(way.x, -way.y);
    }
    void OnScroll(float steps) override { (area ? area.get() : this)->wheel += steps; }

    Ref<TextureWidget> back;
    Ref<TextureWidget> mark;
    Ref<Label> text;
    Ref<TextInput> input;
    Ref<Panel> content;
    Ref<GuiControl> area;
    bool clicked = false;
    Vec2 dragged{0, 0};  // y downwards
    float wheel = 0;
    std::optional<float> share;  // of its width, where the pointer was

    static Ref<GuiControl> Make() {
        World& world = World::current();
        const auto object = world.Create("control", &Corner());
        object->SetIdentity();
        const auto control = object->AddComponent<GuiControl>();
        control->text = AddWidget<Label>(*object);
        control->input = object->AddComponent<TextInput>();
        object->AddComponent<BoxCollider>();
        control->back = AddArea("back", *object);
        control->mark = AddArea("mark", *object);
        control->mark->SetColor(ON);
        const auto content = world.Create("content", object.get());
        content->SetIdentity();
        control->content = content->AddComponent<Panel>();
        const auto canvas = object->GetComponentInParent<Canvas>();
        // Panels are compared by layer and order, so the content takes over those of the canvas to
        // stay in front with it.
        control->content->SetSortingLayer(canvas->sortingLayer());
        control->content->SetSortingOrder(canvas->sortingOrder());
        control->content->SetClips(true);
        return control;
    }

private:
    void NoteShare() {
        // Brings the pointer from the canvas into the control's own coordinates, where x starts at
        // the left edge: 50 on a width of 200 gives 0.25. A drag past either end counts as 0 or 1.
        const auto point = PlacementOf(object()).Back(Screen::current().input().position());
        if (point) share = std::clamp(point->x / back->size().x, 0.F, 1.F);
    }
};

// --- the component that calls them ---

GuiControl& GuiComponent::Next() {
    // Calls and controls are matched by number alone, whatever the control showed before, so Begin
    // has to set it up anew. The reference is to the component, not to the list's slot, which can
    // move when nested calls make the list grow.
    if (used_ == controls_.size()) controls_.push_back(GuiControl::Make());
    return *controls_[used_++];
}

void GuiComponent::HideFrom(std::size_t index) {
    for (; index < controls_.size(); ++index) controls_[index]->object().SetActive(false);
}

void GuiComponent::AfterUpdate() {
    if (!Screen::exists()) return;
    now_ = {this, &Corner(), nullptr};
    used_ = 0;
    Guarded("OnGui", object().name(), [&] { OnGui(); });
    // Without a caller, Begin throws for controls called outside OnGui.
    now_ = {};
    HideFrom(used_);
}

void GuiComponent::OnRemove() {
    // The controls hang below the corner, not below this component's object, so they would not go
    // with it.
    for (const auto& control : controls_) control->object().Destroy();
}

// --- the controls ---

namespace gui {
namespace {

GuiControl& Begin(const Rect& place, const Color& color, const std::string& text, const Style& style,
                  bool writes = false) {
    if (!now_.caller) throw StateError("controls can only be called by OnGui");
    GuiControl& control = now_.caller->Next();
    control.object().SetName(text.empty() || writes ? "control" : text);
    control.Begin(now_.caller->calls(), place, color, text, style, writes);
    // Only buttons take clicks: what is left by others would press the next button in this place.
    if (color != FACE && color != ON) control.clicked = false;
    return control;
}

std::string Write(const Rect& place, const std::string& text, const Style& style, bool singleLine) {
    GuiControl& control = Begin(place, FIELD, text, style, true);
    TextInput& input = *control.input;
    input.SetSingleLine(singleLine);
    // While the player writes, the input holds the newer text and the caller's must not replace
    // it. Begin gave the label the caller's text, so the label is set again from the input.
    if (!input.writing()) input.SetText(text);
    control.text->SetText(input.text());
    return input.text();
}

}  // namespace

void Label(const Rect& place, const std::string& text, const Style& style) {
    Begin(place, CLEAR, text, style);
}
void Box(const Rect& place, const std::string& text, const Style& style) {
    Begin(place, BACK, text, style);
}

bool Button(const Rect& place, const std::string& text, const Style& style) {
    return std::exchange(Begin(place, FACE, text, style).clicked, false);
}

bool Toggle(const Rect& place, bool on, const std::string& text, const Style& style) {
    return std::exchange(Begin(place, on ? ON : FACE, text, style).clicked, false) ? !on : on;
}

std::string TextField(const Rect& place, const std::string& text, const Style& style) {
    return Write(place, text, style, true);
}
std::string TextArea(const Rect& place, const std::string& text, const Style& style) {
    return Write(place, text, style, false);
}

float Slider(const Rect& place, float value, float least, float most) {
    GuiControl& control = Begin(place, FIELD, "", {});
    // A share of 0.25 between 10 and 20 gives 12.5. Without a new press or drag the caller's value
    // stays.
    if (const auto share = std::exchange(control.share, std::nullopt)) value = std::lerp(least, most, *share);
    control.mark->object().SetActive(true);
    // An empty range fills nothing instead of dividing by zero.
    const float filled = most > least ? std::clamp((value - least) / (most - least), 0.F, 1.F) : 0;
    control.mark->SetSize({place.width * filled, place.height});
    return value;
}

std::int32_t SelectionGrid(const Rect& place, std::int32_t chosen, const std::vector<std::string>& entries,
                           std::int32_t columns) {
    columns = std::max(columns, 1);
    // Rounded up: 5 entries in 2 columns take 3 rows. At least one row keeps the division below
    // valid when there are no entries.
    const std::int32_t rows =
        std::max((static_cast<std::int32_t>(entries.size()) + columns - 1) / columns, 1);
    const Vec2 size = place.size() / Vec2(columns, rows);
    for (std::int32_t i = 0; i < std::ssize(entries); ++i) {
        const Vec2 corner = place.min() + Vec2(i % columns, i / columns) * size;
        const Rect cell{corner.x, corner.y, size.x, size.y};
        // Toggle gives true for the chosen entry and for another one just clicked. A click on the
        // chosen entry gives false and leaves the choice as it is.
        if (Toggle(cell, i == chosen, entries[static_cast<std::size_t>(i)])) chosen = i;
    }
    return chosen;
}

Vec2 ScrollArea(const Rect& place, Vec2 position, Vec2 contentSize, const std::function<void()>& content) {
    constexpr float STEP = 40;
    GuiControl& control = Begin(place, BACK, "", {});
    // The content follows the pointer, so a drag downwards lowers the position: from y 100, a drag
    // of 30 and one wheel step leave 100 - 30 - 40 = 30.
    position -= std::exchange(control.dragged, Vec2(0)) + Vec2(0, STEP * std::exchange(control.wheel, 0.F));
    position = glm::clamp(position, Vec2(0), glm::max(contentSize - place.size(), Vec2(0)));
    control.RunInside({0, 0, place.width, place.height}, position, content);
    return position;
}

Rect Window(const Rect& place, const std::string& title, const std::function<void()>& content) {
    constexpr float TITLE = 20;
    GuiControl& control = Begin(place, BACK, "", {});
    const Vec2 dragged = std::exchange(control.dragged, Vec2(0));
    control.RunInside({0, 0, place.width, place.height}, {0, 0}, [&] {
        Label({0, 0, place.width, TITLE}, title);
        content();
    });
    // The window itself stays where it was drawn; it moves when the caller passes this place in
    // the next call.
    return place.Moved(dragged);
}

}  // namespace gui
}  // namespace engine
