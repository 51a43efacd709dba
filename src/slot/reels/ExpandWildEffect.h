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
    // Lets the wild grow from the symbol that shows this sprite. The row chooses the animation, with which
    // the task ends: "Hit02" for "Hit0" and row 2.
    Task<void> CreateExpandWildEffectAsync(std::int32_t rowIndex, std::string expandWildSpriteName,
                                           std::string animBaseName);
    void ClearExpandWildEffect();
    void SymbolAnimationIfNeeded();  // the win animation of the wild, once

private:
    RefList<Sprite> symbolLocatorList;  // of the reel's symbols
    ObjectRef expandWildForm;
    ObjectRef effectLocator;
    ObjectRef createdExpandWildSymbol;
    bool isStartSymbolAnimation = false;

    TEMPLATE_FIELDS(ExpandWildEffect, symbolLocatorList, expandWildForm, effectLocator)
};

}  // namespace Kd521
