// What the windows about the connection and the phone's services have in common: they stand in front of
// everything, and while one of them is open the game's time stands still and nothing below can be touched.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/ClickButton.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class SystemWindow : public SceneObjectBase {
protected:
    // A copy of a template; none when there is no such template.
    template <class T>
    static Ref<T> Create(const std::string& address) {
        const Ref<SceneObject> object = CreateObject(address);
        return object ? object->GetComponent<T>() : nullptr;
    }

    void OnCreate() override;
    void FrameUpdate() override;
    void OnRemove() override { Release(); }

    // Lets the game go on unless another window holds it.
    void Release();
    // The same, and the window shrinks away.
    void Leave();

    // Leaves the label's own text when the new one is empty.
    static void SetText(const Ref<Label>& label, const std::string& text);
    static std::string OkText();
    static void PlayOpeningSound();

private:
    static Ref<SceneObject> CreateObject(const std::string& address);
    static void HoldGame(bool holds);

    Ref<Widget> mask_;
    bool holds_ = false;

    TEMPLATE_FIELDS(SystemWindow, mask_)
};

// Hides what is drawn in front of the windows, the fade screen or the restart screen, until Show.
class HiddenCanvas {
public:
    void Hide();
    void Show();

private:
    Ref<SceneObject> canvas_;
};

}  // namespace Kd521
