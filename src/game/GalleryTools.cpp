// The gallery's controls of the immediate kind: how fast game time goes.
#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Gui.h"

namespace game {

// Draws the controls anew at each OnGui and ends by setting the pace of the world's clock from
// them. The two fields keep the choice between calls, and a pause leaves the slider's speed as it
// was.
class GalleryTools : public engine::GuiComponent {
protected:
    void OnGui() override {
        namespace gui = engine::gui;
        engine::Clock& clock = engine::World::current().clock();
        // Shows the pace set by an earlier call, as this one sets its own last.
        gui::Label({20, 12, 220, 26}, fmt::format("Game time: {:.1f}", clock.timeScale()));
        speed_ = gui::Slider({20, 44, 220, 22}, speed_, 0, 2);
        isPaused_ = gui::Toggle({260, 12, 120, 26}, isPaused_, "Pause");
        if (gui::Button({260, 42, 120, 26}, "Normal")) {
            speed_ = 1;
            isPaused_ = false;
        }
        clock.SetTimeScale(isPaused_ ? 0 : speed_);
    }
    void OnRemove() override {
        // The clock is the world's and would keep the gallery's pace.
        engine::World::current().clock().SetTimeScale(1);
        GuiComponent::OnRemove();
    }

private:
    float speed_ = 1;
    bool isPaused_ = false;
};
REGISTER_COMPONENT(GalleryTools)

}  // namespace game
