// Small components that only templates name.
#include "core/Names.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// Takes the picture from the object's sprite when the object goes, even if somebody still holds the sprite.
class AutoUnloadUISpriteMainTexture : public Component {
protected:
    void OnRemove() override {
        if (const auto sprite = GetComponent<Sprite>(); sprite.wasSet()) sprite->SetAtlas(nullptr);
    }
};
REGISTER_COMPONENT(AutoUnloadUISpriteMainTexture)

// For objects that stand in a template only while it is worked on.
class DestroyWhenReleaseRom : public Component {
protected:
    void OnCreate() override { object().Destroy(); }
};
REGISTER_COMPONENT(DestroyWhenReleaseRom)

}  // namespace Kd521
