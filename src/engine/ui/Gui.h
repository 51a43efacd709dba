// Controls that are called anew on every frame, for developers' tools. They are ordinary widgets in front of all
// others; places are canvas units from the top left corner, y downwards.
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

#include "engine/SceneObject.h"
#include "engine/Geometry.h"

namespace engine {

// Draws controls while it is active.
class GuiComponent : public Component {
protected:
    virtual void OnGui() = 0;
    void AfterUpdate() final;
};

namespace gui {

struct Style {
    float fontSize = 16;
    Color color;
};

void Label(const Rect& place, const std::string& text, const Style& style = {});
void Box(const Rect& place, const std::string& text = "");
// Whether it has been clicked since the last frame.
bool Button(const Rect& place, const std::string& text, const Style& style = {});
// The state after a click, if there was one.
bool Toggle(const Rect& place, bool on, const std::string& text);
// The text or value after what the player has done to it.
std::string TextField(const Rect& place, const std::string& text, const Style& style = {});
std::string TextArea(const Rect& place, const std::string& text, const Style& style = {});
float Slider(const Rect& place, float value, float least, float most);
// One entry a row; gives the chosen one.
std::int32_t SelectionGrid(const Rect& place, std::int32_t chosen, const std::vector<std::string>& entries,
                           std::int32_t columns = 1);
// What the content draws is moved by the scroll position, which the wheel and drags change, and cut at the place.
Vec2 ScrollArea(const Rect& place, Vec2 position, const Rect& extent, const std::function<void()>& content);
// A titled area that can be dragged; gives where it is by then. Places in it count from its corner.
Rect Window(std::int32_t id, const Rect& place, const std::string& title, const std::function<void()>& content);

}  // namespace gui
}  // namespace engine
