// Which buttons of the scene can be pressed. They stand in layers, of which only the topmost one reacts: a
// window with a mask disables it, and a presentation that needs the screen for itself puts a new one on top.
//
//     ControlManager::instance()->PushLayer();     ... now only buttons that are added from here on react
//     ControlManager::instance()->PopLayer();
//
// Buttons tagged "button" add themselves when they start. Those in windows have no part in this, see
// Button.h.
#pragma once

#include <set>

#include "core/SingletonSceneObject.h"
#include "engine/ui/BoxCollider.h"
#include "ui/window/Button.h"

namespace Kd384varn {

class ControlManager : public SingletonSceneObject<ControlManager> {
public:
    static constexpr const char* BUTTON_TAG = "button";
    static constexpr const char* BOX_COLLIDER_TAG = "boxCollider";

    class ControlLayer {
    public:
        void AddButton(const Ref<Button>& button) { buttons_.insert(button); }
        void RemoveButton(const Ref<Button>& button) { buttons_.erase(button); }
        void AddBoxCollider(const Ref<BoxCollider>& collider) { boxColliders_.insert(collider); }
        void RemoveBoxCollider(const Ref<BoxCollider>& collider) { boxColliders_.erase(collider); }
        bool Contains(const Ref<Button>& button) const { return buttons_.contains(button); }
        void RemoveAllUIInTopLayer() { *this = {}; }

        bool disabled() const { return disabled_; }
        void Disable() { SetEnabled(false); }
        void Enable() { SetEnabled(true); }  // unlocks its buttons, whoever has locked them

    private:
        friend void VisitObjects(ControlLayer& layer, const ObjectVisitor& visitor) {
            VisitObjects(layer.buttons_, visitor);
            VisitObjects(layer.boxColliders_, visitor);
        }
        void SetEnabled(bool enabled);

        std::set<Ref<Button>> buttons_;
        std::set<Ref<BoxCollider>> boxColliders_;
        bool disabled_ = false;
    };

    // --- layers ---
    ControlLayer* topLayer() { return layerStack_.empty() ? nullptr : &layerStack_.back(); }
    void PushLayer();
    void PopLayer();  // only by who has pushed it
    void DisableTopLayer();
    void EnableTopLayer();
    // The same, if there is a manager.
    static void DisableTop() {
        if (instance()) instance()->DisableTopLayer();
    }
    static void EnableTop() {
        if (instance()) instance()->EnableTopLayer();
    }
    void RemoveAllUIInTopLayer();  // forgets the buttons without changing them, with each new scene

    // --- what is in the topmost layer; buttons of windows stay outside ---
    void AddButton(const Ref<Button>& button);
    void AddButton(std::string_view tag, const Ref<Button>& button);  // only one with this tag
    void RemoveButton(const Ref<Button>& button);
    void AddBoxCollider(const Ref<BoxCollider>& collider);
    void RemoveBoxCollider(const Ref<BoxCollider>& collider);
    // Add all buttons and colliders of the scene that have the tags.
    void FindObjWithTag();
    void FindButtonWithTag();
    void FindBoxColliderWithTag();

    bool Contains(const Ref<Button>& button) const;  // in any layer
    bool IsDisabled(const Ref<Button>& button);      // by the layers; false when it is in none

private:
    Traced<std::vector<ControlLayer>> layerStack_{std::vector<ControlLayer>(1)};
};

}  // namespace Kd384varn
