// What is held down and what has changed in this frame, for code that looks each frame instead of listening.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

namespace engine {

struct PlatformEvent;

class InputState {
public:
    // A finger, or the mouse while its button is held; the one that came first stands first. Positions are
    // canvas units from the top left corner, y downwards.
    struct Touch {
        std::int32_t pointer;
        Vec2 position;
        std::int32_t since;  // the frame in which it came

        bool isNew() const;
    };
    const std::vector<Touch>& touches() const { return touches_; }

    // By the key's name, such as "Space", "Left Shift" or "F".
    bool IsHeld(std::string_view key) const;
    bool WentDown(std::string_view key) const;
    bool WentUp(std::string_view key) const;

    void Note(const PlatformEvent& event);

private:
    struct Key {
        bool held = false;
        std::int32_t down = -1;  // the frames of the last changes
        std::int32_t up = -1;
    };
    const Key& Find(std::string_view name) const;

    std::vector<Touch> touches_;
    std::map<std::string, Key, std::less<>> keys_;
};

}  // namespace engine
