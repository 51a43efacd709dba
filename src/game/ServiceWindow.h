// Asks the player what the stand-ins of the phone's services answer: whether the purchase goes through, or
// which name the on-screen keyboard gives. As on a phone, the game stands still behind it.
#pragma once

#include "engine/Fields.h"
#include "engine/device/ServiceDesk.h"
#include "engine/ui/Grid.h"
#include "engine/ui/TextInput.h"
#include "net/SystemWindow.h"

namespace game {

class ServiceWindow : public Kd521::SystemWindow {
public:
    // From now on, a window opens for each question. Only developers choose how a service fails.
    static void OpenFor(engine::ServiceDesk& desk, bool offersFailures = false);

protected:
    void OnStart() override;

private:
    void Ask(engine::ServiceDesk& desk, std::int64_t number, const engine::ServiceQuestion& question,
             bool offersFailures);
    void Answer(std::string word);

    engine::ServiceDesk* desk_ = nullptr;
    std::int64_t number_ = 0;
    engine::Ref<engine::Label> title_;
    engine::Ref<engine::Label> text_;
    engine::Ref<engine::TextInput> entry_;
    engine::Ref<engine::Grid> answers_;
    engine::Ref<engine::SceneObject> answer_;  // a button, copied for each word

    TEMPLATE_FIELDS(ServiceWindow, title_, text_, entry_, answers_, answer_)
};

}  // namespace game
