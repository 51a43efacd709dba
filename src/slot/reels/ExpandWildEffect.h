// A wild that grows over a whole reel.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class ExpandWildEffect : public SceneObjectBase {
public:
    // From the symbol that shows this sprite. The row chooses the animation: "Hit02" for "Hit0" and row 2.
    // Ends with it.
    Task<void> CreateExpandWildEffectAsync(std::int32_t rowIndex, std::string expandWildSpriteName,
                                           std::string animBaseName);
    void ClearExpandWildEffect();
    void SymbolAnimationIfNeeded();  // its win animation, once

private:
    RefList<Sprite> symbolLocatorList;  // of the reel's symbols
    ObjectRef expandWildForm;
    ObjectRef effectLocator;
    ObjectRef createdExpandWildSymbol;
    bool isStartSymbolAnimation = false;

    TEMPLATE_FIELDS(ExpandWildEffect, symbolLocatorList, expandWildForm, effectLocator)
};

}  // namespace Kd521
