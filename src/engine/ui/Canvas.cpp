/*
 * Gives the canvas widgets their own behaviour: scale and layer of a canvas, fading images and a
 * dropdown. The dropdown builds its list as a child object when opened and destroys it when
 * closed, so `list_` also tells whether it is open. A click on an option goes back to the
 * dropdown, which closes, takes the value and runs its callbacks.
 */
#include "engine/ui/Canvas.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sorting.h"
#include "engine/ui/UICamera.h"

namespace engine {

REGISTER_COMPONENT(Canvas)
REGISTER_COMPONENT(CanvasImage)
REGISTER_COMPONENT(CanvasText)
REGISTER_COMPONENT(CanvasButton)
REGISTER_COMPONENT(CanvasInput)
REGISTER_COMPONENT(CanvasDropdown)

void Canvas::OnCreate() {
    if (sortingLayer().empty() && !SortingLayers().empty()) SetSortingLayer(SortingLayers().back());
    const Vec3 above = object().parent() ? object().parent()->worldScale() : Vec3(1);
    // Dividing by the parent's scale cancels what lies above, so the canvas ends at UIRoot::SCALE
    // in the world. No part of that scale may be 0.
    object().SetScale(Vec3(UIRoot::SCALE) / above);
}

// Starts from the alpha shown now, so a fade that interrupts another does not jump. With no time
// to pass the alpha is set at once, and AnimationUpdate has nothing left to do.
void CanvasImage::FadeTo(float alpha, double seconds, bool realTime) {
    from_ = this->alpha();
    to_ = alpha;
    seconds_ = seconds;
    passed_ = 0;
    realTime_ = realTime;
    if (seconds <= 0) SetAlpha(alpha);
}

void CanvasImage::AnimationUpdate() {
    if (passed_ >= seconds_) return;
    const Clock& clock = World::current().clock();
    passed_ += realTime_ ? clock.unscaledDeltaTime() : clock.deltaTime();
    // The cap at 1 makes a late frame end exactly on the target.
    SetAlpha(std::lerp(from_, to_, static_cast<float>(std::min(passed_ / seconds_, 1.0))));
}

// --- dropdown ---

// One entry of an opened list.
class CanvasOption : public Component, public PointerListener {
public:
    void OnClick() override {
        if (!dropdown_) return;
        const Ref<CanvasDropdown> dropdown = dropdown_;
        // Closed before the value is set, so that callbacks of the change find no open list.
        dropdown->Close();
        dropdown->SetValue(value_);
    }
    void OnSelect(bool selected) override {
        if (dropdown_) dropdown_->OnSelect(selected);
    }

    Ref<CanvasDropdown> dropdown_;
    std::int32_t value_ = 0;
    TEMPLATE_FIELDS(CanvasOption, dropdown_, value_)
};
REGISTER_COMPONENT(CanvasOption)

void CanvasDropdown::AddOptions(const std::vector<std::string>& options) {
    options_.insert(options_.end(), options.begin(), options.end());
    ShowChosen();
}

std::string CanvasDropdown::chosen() const {
    return value_ >= 0 && value_ < std::ssize(options_) ? options_[static_cast<std::size_t>(value_)] : "";
}

void CanvasDropdown::SetValue(std::int32_t value) {
    // With three options 7 becomes 2; with none the upper bound is held at 0, so the value is 0.
    value = std::clamp(value, 0, std::max(0, static_cast<std::int32_t>(options_.size()) - 1));
    if (value == value_) return;
    value_ = value;
    ShowChosen();
    onChange_.Run();
}

void CanvasDropdown::ShowChosen() {
    if (!label_) label_ = GetComponentInChildren<Label>(true);
    if (label_) label_->SetText(chosen());
}

void CanvasDropdown::OnClick() {
    if (list_)
        Close();
    else
        Open();
}

void CanvasDropdown::OnSelect(bool selected) {
    // Selecting an option also takes the selection from the dropdown. The list has to survive
    // that, or the option would be gone before its click, so only a selection outside the list
    // closes it.
    if (selected || !list_) return;
    const auto& other = Screen::current().input().selected();
    if (!other || !other->IsBelow(*list_)) Close();
}

// The options stand below the dropdown, in front of everything else, with their texts where its own is. Those
// that do not fit above the end of the screen go on in further columns.
void CanvasDropdown::Open() {
    constexpr std::int32_t FRONT = 1'000'000;
    constexpr Color BACK = Color::Rgb(0x2A1250), CHOSEN = Color::Rgb(0x5B2E9E);
    const auto widget = GetComponent<Widget>();
    const Rect box = widget ? widget->box() : Rect::Centered({0, 0}, {200, 40});
    World& world = World::current();
    list_ = world.Create("options", &object());
    list_->SetIdentity();
    const auto panel = list_->AddComponent<Panel>();
    if (!SortingLayers().empty()) panel->SetSortingLayer(SortingLayers().back());
    panel->SetSortingOrder(FRONT);
    const Vec2 half = Screen::exists() ? Screen::current().canvas() / 2.F : Vec2(640, 480);
    // The lower left corner of the dropdown in canvas units, counted from the middle of the screen
    // with y upwards.
    const Vec3 corner = object().ToWorld({box.x, box.y, 0}) / UIRoot::SCALE;
    const auto count = static_cast<std::int32_t>(options_.size());
    // With the corner at -100, half the height 480 and a box of 40 there is room for 9 rows, so 20
    // options need 3 columns. At least one row is kept, as the columns are divided by it.
    const std::int32_t rows = std::max(static_cast<std::int32_t>((corner.y + half.y) / box.height), 1);
    const std::int32_t columns = (count + rows - 1) / rows;
    // What sticks out at the right moves the list left, but not past the left edge: a corner at
    // 300, two columns of 200 and half a width of 640 move it by 60.
    const float tooWide = corner.x + static_cast<float>(columns) * box.width - half.x;
    const float first = box.center().x - std::clamp(tooWide, 0.F, std::max(corner.x + half.x, 0.F));
    for (std::int32_t i = 0; i < count; ++i) {
        const auto row = world.Create(options_[static_cast<std::size_t>(i)], list_.get());
        row->SetIdentity();
        row->SetPosition({first + static_cast<float>(i / rows) * box.width,
                          box.y - (static_cast<float>(i % rows) + 0.5F) * box.height, 0});
        const auto back = row->AddComponent<TextureWidget>();
        back->SetPlain(true);
        back->SetSize(box.size());
        back->SetColor(i == value_ ? CHOSEN : BACK);
        row->AddComponent<BoxCollider>();
        const auto option = row->AddComponent<CanvasOption>();
        option->dropdown_ = this;
        option->value_ = i;

        const auto text = world.Create("text", row.get())->AddComponent<Label>();
        text->object().SetIdentity();
        text->SetText(options_[static_cast<std::size_t>(i)]);
        text->SetSize(box.size());
        text->SetDepth(1);
        if (!label_) continue;
        text->SetStyle(label_->style());
        text->SetSize({label_->size().x, box.height});
        // Measured from the middle of the box, as each row's object stands at the middle of its
        // own.
        const float left = object().ToLocal(label_->object().worldPosition()).x - box.center().x;
        text->object().SetPosition({left, 0, 0});
    }
}

void CanvasDropdown::Close() {
    // `list_` is emptied before the list is destroyed, so an OnSelect that this sets off does not
    // close it again.
    if (list_) std::exchange(list_, nullptr)->Destroy();
}

}  // namespace engine
