// Controls that are called anew on every frame, for developers' tools. They are ordinary widgets in front of
// all others. Places are canvas units from the top left corner, y downwards.
//
//   class SpeedTool : public GuiComponent {
//       void OnGui() override {
//           gui::Label({0, 0, 200, 30}, "Speed");
//           if (gui::Button({0, 30, 80, 30}, "Fast")) World::current().clock().SetTimeScale(2);
//       }
//   };
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace engine {

class GuiControl;

// Draws its controls while it is active. Only `OnGui` may call them.
class GuiComponent : public Component {
public:
    // The control of this call, made or taken over from the last frame.
    GuiControl& Next();
    std::int32_t calls() const { return static_cast<std::int32_t>(used_); }  // in this frame

protected:
    virtual void OnGui() = 0;
    void AfterUpdate() final;
    void OnDeactivate() override { HideFrom(0); }
    void OnRemove() override;

private:
    void HideFrom(std::size_t index);

    RefList<GuiControl> controls_;  // in the order of the calls
    std::size_t used_ = 0;
};

namespace gui {

struct Style {
    float fontSize = 16;
    Color color;
};

void Label(const Rect& place, const std::string& text, const Style& style = {});
void Box(const Rect& place, const std::string& text = "", const Style& style = {});
// Whether it has been clicked since the last frame.
bool Button(const Rect& place, const std::string& text, const Style& style = {});
// Whether it is on, after a click if there was one.
bool Toggle(const Rect& place, bool on, const std::string& text, const Style& style = {});
// The text after what the player has written. The return key ends a field and breaks the line of an area.
std::string TextField(const Rect& place, const std::string& text, const Style& style = {});
std::string TextArea(const Rect& place, const std::string& text, const Style& style = {});
float Slider(const Rect& place, float value, float least, float most);
// The chosen one of many entries, a button each.
std::int32_t SelectionGrid(const Rect& place, std::int32_t chosen, const std::vector<std::string>& entries,
                           std::int32_t columns = 1);
// What the content draws counts from the corner of the place, is moved by the position and cut at the place.
// Gives the position after the wheel and drags, as far as a content of this size lets it.
Vec2 ScrollArea(const Rect& place, Vec2 position, Vec2 contentSize, const std::function<void()>& content);
// A titled area whose content counts from its corner. Gives where the player has dragged it.
Rect Window(const Rect& place, const std::string& title, const std::function<void()>& content);

}  // namespace gui
}  // namespace engine
