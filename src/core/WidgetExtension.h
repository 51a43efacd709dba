// Small help with widgets.
#pragma once

#include <string>

#include "core/Names.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class WidgetExtension {
public:
    // Shows another picture, at the size in which it was drawn.
    static void MakePixelPerfect(const engine::Ref<engine::Sprite>& sprite, const std::string& spriteName) {
        if (!sprite) return;
        sprite->SetSprite(spriteName);
        sprite->SetNativeSize();
    }
};

}  // namespace Kd521
