// Widgets that their owners find by a number: FindUIPart<parts::Label>(window, 0). In templates they are
// called PartLabel, PartPanel, PartSprite and PartScroll.
#pragma once

#include "core/SceneObjects.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "ui/window/UIPart.h"

namespace Kd384varn {

// The first part of a kind with this number, inactive ones included.
template <class T>
Ref<T> FindUIPart(const ObjectRef& object, std::int32_t id) {
    for (const auto& part : SafeGetComponentsInChildren<T>(object, true)) {
        if (part->partID() == id) return part;
    }
    return nullptr;
}

namespace parts {

class Label : public UIPart {
public:
    Ref<engine::Label> uiLabel() const { return GetComponent<engine::Label>(); }
    void Text(const std::string& text) {
        if (uiLabel()) uiLabel()->SetText(text);
    }
    void SetColor(const Color& color) {
        if (uiLabel()) uiLabel()->SetColor(color);
    }
};

class Panel : public UIPart {
public:
    Ref<engine::Panel> uiPanel() const { return GetComponent<engine::Panel>(); }
};

class Sprite : public UIPart {
public:
    void SetSprite(const std::string& name) {
        if (const auto sprite = GetComponent<engine::Sprite>()) sprite->SetSprite(name);
    }
};

class PartScroll : public UIPart {
public:
    Ref<BoxCollider> col() const { return GetComponent<BoxCollider>(); }
    void CanUse() {
        if (col()) col()->SetEnabled(true);
    }
    void CanNotUse() {
        if (col()) col()->SetEnabled(false);
    }
};

}  // namespace parts
}  // namespace Kd384varn
