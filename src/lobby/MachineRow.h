// The open machines in a row as wide as the screen, which scrolls when they need more room.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class MachineRow : public PjSystem::SceneObjectBase {
protected:
    void OnStart() override;
    void AfterUpdate() override;  // the window can get another width

private:
    void FitIntoScreen();
    static void Play(const std::string& slotID);

    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::Grid> row;
    ObjectRef card;  // copied for each machine

    TEMPLATE_FIELDS(MachineRow, view, row, card)
};

}  // namespace Kd521
