// Shows which version of the game this is: "Ver.2.9.31".
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Canvas.h"

namespace Kd521 {

class VersionRenderer : public PjSystem::SceneObjectBase {
protected:
    void Reset() override { text_ = GetComponent<engine::CanvasText>(); }
    void OnStart() override;

private:
    engine::Ref<engine::CanvasText> text_;

    TEMPLATE_FIELDS(VersionRenderer, text_)
};

}  // namespace Kd521
