// The open machines in a plain row, for as long as the lobby has no list of its own.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Grid.h"

namespace Kd521 {

class MachineRow : public PjSystem::SceneObjectBase {
protected:
    void OnStart() override;

private:
    static void Play(const std::string& slotID);

    engine::Ref<engine::Grid> row;
    ObjectRef card;  // copied for each machine

    TEMPLATE_FIELDS(MachineRow, row, card)
};

}  // namespace Kd521
