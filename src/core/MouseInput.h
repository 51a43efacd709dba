// Calls back for touches of single colliders, beside the events that their objects hear. So far nobody asks
// for any.
//
//     MouseInput::ContentInput(collider, MouseInput::MOUSE_KEY::LEFT, {this, &Map::Zoom},
//                              MouseInput::EVENT_TYPE::DOUBLE_CLICK, false);
#pragma once

#include <map>

#include "core/ExternalInput.h"
#include "engine/ui/BoxCollider.h"

namespace Kd521 {

class MouseInput : public ExternalInput {
public:
    static constexpr const char* NAME = "MouseInput";
    static constexpr std::int32_t HOVER_CHECK_INV = 5;  // frames

    // A finger is the left key; devices report no other key. Callbacks for HOVER and OUT go with NONE.
    MEMBER_ENUM(MOUSE_KEY, NONE = -1, LEFT, RIGHT, MIDDLE, KEY_4, KEY_5)
    MEMBER_ENUM(EVENT_TYPE, TRIGGER, RELEASE, PUSH, ONE_CLICK, DOUBLE_CLICK, HOVER, OUT)

    static void ContentInput(const Ref<BoxCollider>& collider, MOUSE_KEY key, Callback<> callback,
                             EVENT_TYPE type, bool isTemporary);
    static void HoverUpdate();  // begins to look for HOVER and OUT
    static void SetValid(bool isValid);
    static void Clear();

protected:
    void OnCreate() override { ins_ = this; }
    void InputUpdate() override;
    void Uninit() override;

private:
    using Key = std::pair<MOUSE_KEY, Ref<BoxCollider>>;

    Ref<InputContent> Find(MOUSE_KEY key, const Ref<BoxCollider>& collider) const;
    static Ref<BoxCollider> HitCollider();
    Routine CheckHover();

    inline static Ref<MouseInput> ins_;

    Traced<std::map<Key, Ref<InputContent>>> mouseContent_;
    Ref<BoxCollider> hitCollider_;  // pressed, until it is released
    Ref<BoxCollider> saveHoverCollider_;
};

}  // namespace Kd521
