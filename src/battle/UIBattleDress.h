// What a battle takes from its event and its machine, beside the symbols.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// The weapons that fly at bosses, any of the event's sheet "Weapons", and the item that they break loose.
class UIBattleWeapons : public SceneObjectBase {
protected:
    void OnStart() override { DressAsync(); }

private:
    Task<void> DressAsync();

    Ref<Sprite> weapon_;
    RefList<Sprite> items_;

    TEMPLATE_FIELDS(UIBattleWeapons, weapon_, items_)
};

// The ground and the frame of the reels: sprites of the machine's own sheet, named after it, such as
// "htb01_ground". Without such sprites both look as in all battles.
class UIBattleReels : public SceneObjectBase {
public:
    void Dress(const Ref<Atlas>& symbols, const std::string& machine);

private:
    Ref<Sprite> ground_, frame_;

    TEMPLATE_FIELDS(UIBattleReels, ground_, frame_)
};

}  // namespace Kd521
